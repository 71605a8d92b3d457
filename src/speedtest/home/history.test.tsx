import { beforeEach, expect, test } from 'vitest'
import type { SpeedTestResult } from '#engine/runSpeedTest.ts'
import { appendHistory, clearHistory, historyAverage, readHistory } from './history.ts'

beforeEach(() => localStorage.clear())

const result = (id: number, download: number | null = 50): SpeedTestResult => ({
  id: String(id),
  date: '2026-12-01T12:00:00.000Z',
  server: { id: 'a', name: 'A' },
  download,
  upload: 10,
  ping: 20,
  jitter: 2,
  packetLoss: 0,
  stability: 90,
  score: 80,
  pingSamples: [1],
  downloadSamples: [],
  uploadSamples: [],
})

test('the history keeps the newest fifty tests, without their samples', () => {
  for (let id = 1; id <= 51; id += 1) appendHistory(result(id))
  const history = readHistory()
  expect([history.length, history[0]?.id, history.at(-1)?.id]).toEqual([50, '51', '2'])
  expect(history[0]).not.toHaveProperty('pingSamples')
  clearHistory()
  expect(readHistory()).toEqual([])
})

test.each(['x', '{}', 'null', '[null]'])(
  'an unreadable history (%s) counts as empty and is replaced',
  (stored) => {
    localStorage.setItem('qx:history:v1', stored)
    expect(readHistory()).toEqual([])
    appendHistory(result(1))
    expect(readHistory()).toHaveLength(1)
  },
)

test('an average needs three measured values', () => {
  expect(historyAverage([result(1, 100), result(2, null), result(3, 50)], 'download')).toBeNull()
  expect(historyAverage([result(1, 100), result(2, null), result(3, 50), result(4, 30)], 'download')).toBe(60)
})
