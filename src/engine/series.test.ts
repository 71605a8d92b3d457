/*
 * Checks the ping series against a simulated network, and the figures derived from it with tables
 * of samples. Fake timers make the durations exact: time passes only when a test advances it, so
 * each series is started first and awaited after the advance.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { TestCancelledError } from './request.ts'
import { computeJitter, computeLoss, computeStability, measurePingSeries } from './series.ts'
import { simulateNetwork } from './simulatedNetwork.fixture.ts'

const endpoint = 'https://a.example'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test('a series leaves out its warm-up and counts unanswered pings', async () => {
  // Three warm-up pings take the numbers 0 to 2, so request 4 is the second counted ping, which is
  // reported with index 1.
  const requests = simulateNetwork({ fault: (_, n) => (n === 4 ? 'refuse' : undefined) })
  const reported: unknown[] = []
  const series = measurePingSeries(endpoint, { count: 5, onSample: (...sample) => reported.push(sample) })
  await vi.advanceTimersByTimeAsync(1000)
  expect(await series).toEqual({
    samples: [20, 20, 20, 20],
    sent: 5,
    received: 4,
    ping: 20,
    min: 20,
    max: 20,
    avg: 20,
  })
  expect(reported.slice(0, 3)).toEqual([
    [20, 0],
    [null, 1],
    [20, 2],
  ])
  expect(requests).toHaveLength(8)
  // The gap covers the 20 ms response and the pause after it.
  expect(requests[4]!.time - requests[3]!.time).toBe(100)
})

test('a series whose pings all fail still gives a result', async () => {
  simulateNetwork({ fault: () => 'fail' })
  const series = measurePingSeries(endpoint)
  await vi.advanceTimersByTimeAsync(3000)
  expect(await series).toMatchObject({ samples: [], sent: 20, received: 0, ping: null, max: null, avg: null })
})

// The warm-up lasts 60 ms, so 30 ms falls within its second ping. At 400 ms, the series is in the
// pause after its fourth counted ping.
test.each([30, 400])('a series cancelled after %d ms fails without another ping', async (time) => {
  const requests = simulateNetwork({})
  const caller = new AbortController()
  const outcome = expect(measurePingSeries(endpoint, { signal: caller.signal })).rejects.toThrow(
    TestCancelledError,
  )
  await vi.advanceTimersByTimeAsync(time)
  const sent = requests.length
  caller.abort()
  await outcome
  expect(requests.length).toBe(sent)
})

// In the first row, the median is 12 and 300 is dropped as a spike, which leaves changes of 2, 1
// and 2. In the last row, the median is 100, so nothing is dropped and the changes are 0, 99 and
// 0.
test.each([
  [[10, 12, 11, 300, 13], 5 / 3],
  [[10, 12], null],
  [[7, 7, 7], 0],
  [[1, 1, 100, 100], 33],
])('the jitter of %j is %s', (samples, jitter) => {
  const measured = computeJitter(samples)
  if (jitter === null) expect(measured).toBeNull()
  else expect(measured).toBeCloseTo(jitter)
})

test('a loss is only calculated from at least five pings', () => {
  expect([computeLoss(4, 0), computeLoss(20, 19), computeLoss(20, 0)]).toEqual([null, 5, 100])
})

const even = [10, 10, 10, 10, 10]
const rates = (...values: number[]) => values.map((v, t) => ({ t, v }))

// The last two rows differ by one rate. The 0 is ignored, which leaves five rates, too few to
// count, or six with a mean of 100 and a deviation of 50, which cost 12 points.
test.each([
  [{ pings: even.slice(1), loss: 0 }, null],
  [{ pings: even, loss: null }, 100],
  [{ pings: even, loss: 2.5 }, 80],
  [{ pings: even, loss: 10 }, 60],
  [{ pings: [10, 10, 30, 30, 20], loss: 0 }, 87],
  [{ pings: [1, 1, 1, 1, 900], loss: 90 }, 15],
  [{ pings: even, loss: 0, throughput: rates(0, 50, 150, 50, 150, 50) }, 100],
  [{ pings: even, loss: 0, throughput: rates(0, 50, 150, 50, 150, 50, 150) }, 88],
])('the stability of %j is %s', (measured, stability) => {
  expect(computeStability(measured)).toBe(stability)
})
