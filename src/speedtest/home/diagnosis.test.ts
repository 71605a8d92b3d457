import { expect, test } from 'vitest'
import { diagnose, resultBadge } from './diagnosis.ts'

const good = { download: 15, upload: 5, ping: 70, jitter: 20, packetLoss: 0.5, stability: 62 }

test('only values past their limits are reported, in order', () => {
  expect(diagnose(good)).toEqual([])
  const weak = { download: 14.96, upload: 4, ping: 70.4, jitter: 21, packetLoss: 0.6, stability: 61 }
  expect(diagnose(weak, 'en').map(({ title }) => title)).toEqual([
    'Low download',
    'Low upload',
    'High ping',
    'High ping variation (jitter)',
    'Packet loss detected',
    'Unstable connection',
  ])
  expect(diagnose(weak)[0]?.text).toContain('15.0 Mbps')
  expect(diagnose(weak)[2]?.text).toContain('70 ms')
  expect(diagnose({ ...weak, download: null })).toHaveLength(5)
})

test.each([
  [{ ping: 20, jitter: 5, download: 25 }, 'Competitive gaming connection'],
  [{ ping: 20, jitter: null, download: 30 }, 'Ready for 4K'],
  [{ ping: 149, download: 5 }, 'Good for calls'],
  [{ ping: 149, download: 4.9 }, null],
  [{ ping: null, download: 10 }, null],
])('a connection with %o earns "%s"', (metrics, badge) => {
  expect(resultBadge({ ...good, ...metrics }, 'en')).toBe(badge)
})
