/*
 * Measures simulated connections on a fake clock, so that measurements of many seconds end at once
 * and their durations can be compared exactly. A test installs its simulated network first,
 * because the measurement sends its requests through it, and then mostly leaves the waiting to
 * `timed`. The expected rates follow from how long data flowed after the warm-up. The hooks
 * restore clock, globals and spies, so no simulation leaks into the next test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { TestCancelledError } from './request.ts'
import { type Fault, simulateNetwork, simulateSafariWorkerDownload } from './simulatedNetwork.fixture.ts'
import { measureDownload, measureUpload, type ThroughputResult } from './throughput.ts'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
})

/** Runs a measurement to its end on the fake clock. Resolves with its result and duration. */
async function timed<T>(measurement: Promise<T>) {
  const start = performance.now()
  let duration = 0
  // The duration is taken when the measurement settles, because the clock below runs on to 15
  // seconds regardless.
  const result = measurement.finally(() => {
    duration = performance.now() - start
  })
  // A measurement may reject while the clock is still advancing, before `await result` handles it.
  // This keeps that from being reported as an unhandled rejection, and the caller still gets the
  // error.
  result.catch(() => {})
  // This must outlast the measurement: nothing moves the fake clock afterwards, so a longer one
  // would never settle.
  await vi.advanceTimersByTimeAsync(15_000)
  return { result: await result, duration }
}

test.each([10, 100, 1000])('a steady connection of %d Mbps is measured within one percent', async (mbps) => {
  simulateNetwork({ mbps: () => mbps })
  const live = vi.fn()
  const { result, duration } = await timed(measureDownload('', { onProgress: live }))
  expect(result.mbps! / mbps).toBeCloseTo(1, 2)
  expect(duration).toBe(10_000)
  // The fourth tick comes after one second, so ticks are 250 ms apart. For downloads, the live
  // rate and the sample are the same number.
  expect(result.samples[3]).toEqual({ t: 1, v: live.mock.calls[3]![0] })
  expect(result.samples.at(-1)!.v / mbps).toBeCloseTo(1, 1)
})

test('the first two seconds of a download only affect the live rate', async () => {
  const start = performance.now()
  simulateNetwork({ mbps: (time) => (time - start < 1900 ? 10 : 80) })
  const { result } = await timed(measureDownload(''))
  expect(result.mbps).toBeCloseTo(80, 0)
  expect(result.samples[5]!.v).toBeLessThan(11)
  // The clock is already past the slow phase here. A download of 1.5 seconds has no mark after the
  // warm-up, so its rate falls back to the average since the start, which includes the
  // connection's start and stays a little below 80.
  const short = await timed(measureDownload('', { duration: 1500, streams: 1 }))
  expect(short.result.mbps).toBeGreaterThan(70)
})

// If the page pauses, data still arrives and is only noticed late, so the rate should stay near
// 100. If the connection pauses, data is really missing. With a pause from 5000, data flows for 3
// of the 8 seconds after the warm-up, which gives 37.5. With one from 1500, nothing follows the
// warm-up, so the average since the start counts: just under 1.5 of 10 seconds, or 14.9.
test.each([
  { rests: 'page', from: 0, to: 2000, expected: 100 },
  { rests: 'page', from: 1050, to: 2050, expected: 100 },
  { rests: 'page', from: 1400, to: 2400, expected: 100 },
  { rests: 'page', from: 8990, to: 9990, expected: 100 },
  { rests: 'page', from: 9200, to: 10_200, expected: 100 },
  { rests: 'page', from: 1500, to: 15_000, expected: 99.3 },
  { rests: 'connection', from: 1050, to: 2050, expected: 99.4 },
  { rests: 'connection', from: 1400, to: 2400, expected: 95 },
  { rests: 'connection', from: 9000, to: 10_200, expected: 87.5 },
  { rests: 'connection', from: 5000, to: 15_000, expected: 37.5 },
  { rests: 'connection', from: 1500, to: 15_000, expected: 14.9 },
])('100 Mbps are measured as $expected if the $rests pauses from $from to $to ms', async (rest) => {
  const isResting = (time: number) => time >= rest.from && time < rest.to
  const never = () => false
  const [line, page] = rest.rests === 'connection' ? [isResting, never] : [never, isResting]
  simulateSafariWorkerDownload(100, line, page)
  const { result } = await timed(measureDownload('', { streams: 1, mayBeDelayed: true }))
  expect(result.mbps! / rest.expected).toBeCloseTo(1, 2)
})

test('a download is measured correctly even if the page is slow all the time', async () => {
  const isStarting = (time: number) => time < 800
  // After the first second, the page gets only about 20 of every 400 ms: it runs from 1200 to
  // 1220, then is blocked until 1600.
  const isSlow = (time: number) => time > 1000 && time % 400 > 20
  simulateSafariWorkerDownload(100, isStarting, isSlow)
  const { result } = await timed(measureDownload('', { streams: 1, mayBeDelayed: true }))
  expect(result.mbps! / 100).toBeCloseTo(1, 1)
})

test('after the page has been frozen for long, the rate isn’t based on the last moments alone', async () => {
  const isPausing = (time: number) => time >= 9500
  const isResting = (time: number) => time >= 1500 && time < 9100
  simulateSafariWorkerDownload(100, isPausing, isResting)
  const { result } = await timed(measureDownload('', { streams: 1, mayBeDelayed: true }))
  // Data flows for 8 of the 8.5 seconds between the start of the freeze and the end, about 94
  // percent. The last 0.9 seconds alone hold only 0.4 seconds of data and would give less than
  // half.
  expect(result.mbps! / 94).toBeCloseTo(1, 2)
})

// A stream checks whether to give up only after a failed attempt and the pause that follows it. A
// hanging request never fails, so only the deadline at 10 seconds ends it.
test.each<[Fault, number]>([
  ['refuse', 4160],
  ['empty', 4160],
  ['fail', 4160],
  ['filter', 4160],
  ['hang', 10_000],
])('a server whose downloads %s gives no rate after %d ms', async (fault, expected) => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue()
  const requests = simulateNetwork({ fault: () => fault })
  const { result, duration } = await timed(measureDownload(''))
  expect(result).toMatchObject({ mbps: null, bytes: 0 })
  expect(result.samples.every(({ v }) => v === 0)).toBe(true)
  expect(duration).toBe(expected)
  expect(requests.length).toBeLessThanOrEqual(6 * 13)
  expect(warn).toHaveBeenCalledOnce()
  // Streams that give up early leave the ticker and both deadlines pending, so `runStreams` has to
  // clear them itself.
  expect(vi.getTimerCount()).toBe(0)
})

test('uploads grow while they are fast, count when they are complete, and survive single failures', async () => {
  const requests = simulateNetwork({ mbps: () => 400, fault: (_, n) => (n === 1 ? 'fail' : undefined) })
  const { result, duration } = await timed(measureUpload('', { streams: 1 }))
  const sizes = requests.map(({ bytes }) => bytes / 131_072)
  // Sizes are in units of 128 KiB. The second request fails, so its size of 2 is sent again before
  // the growth continues.
  expect(sizes.slice(0, 9)).toEqual([1, 2, 2, 4, 8, 16, 32, 64, 64])
  expect(duration).toBe(9000)
  // Leaves out the last request, which is unfinished when time is up, and the 2 units of the
  // failed one.
  const completed = sizes.slice(0, -1).reduce((sum, size) => sum + size, 0) - 2
  expect(result.bytes).toBe(completed * 131_072)
  expect(result.mbps).toBeCloseTo((result.bytes * 8) / 9_000_000, 5)
})

test('behind a proxy that refuses large requests, uploads continue with the size that gets through', async () => {
  const requests = simulateNetwork({ mbps: () => 400, maxBytes: 1_048_576 })
  const { result } = await timed(measureUpload(''))
  expect(result.mbps).toBeGreaterThan(250)
  // All streams share one `limit` object, so they needn't each find out the proxy's maximum again
  // and again.
  expect(requests.filter(({ bytes }) => bytes > 1_048_576).length).toBeLessThanOrEqual(4)
})

test('the live upload rate is the average so far, its samples are the rate of each tick', async () => {
  const start = performance.now()
  simulateNetwork({ latency: 1, mbps: (time) => (time - start < 2000 ? 8 : 80) })
  const live: number[] = []
  const { result } = await timed(measureUpload('', { onProgress: (rate) => live.push(rate) }))
  // Ticks are equally long, so the mean of the first eight samples equals the average rate since
  // the start.
  const average = result.samples.slice(0, 8).reduce((sum, { v }) => sum + v, 0) / 8
  expect(live[7]).toBeCloseTo(average, 5)
})

test('an upload’s curve shows the speed of the connection, without jumps', async () => {
  simulateNetwork({ mbps: () => 60 })
  const { result } = await timed(measureUpload(''))
  const peak = (samples: readonly { v: number }[]) => Math.max(...samples.map(({ v }) => v))
  // A request's bytes all count in the tick in which it completes, so single samples can exceed
  // the 60 Mbps of the line. The curve must not.
  expect(peak(result.samples)).toBeGreaterThan(80)
  expect(peak(result.curve)).toBeGreaterThan(50)
  expect(peak(result.curve)).toBeLessThan(61)
  expect(result.curve.length).toBeGreaterThan(10)
  expect(result.curve.map(({ t }) => t)).toEqual(
    result.samples.slice(0, result.curve.length).map(({ t }) => t),
  )
})

test.each<[string, (endpoint: string, options: { signal: AbortSignal }) => Promise<ThroughputResult>]>([
  ['download', measureDownload],
  ['upload', measureUpload],
])('a cancelled %s stops at once and sends nothing more', async (_, measure) => {
  const requests = simulateNetwork({})
  const caller = new AbortController()
  const result = measure('', { signal: caller.signal })
  // The expectation is attached before the abort, so the rejection is handled as soon as it
  // happens.
  const outcome = expect(result).rejects.toThrow(TestCancelledError)
  await vi.advanceTimersByTimeAsync(3000)
  caller.abort()
  // The clock stands still here, so this would hang if cancelling had to wait for a timer.
  await outcome
  const sent = requests.length
  await vi.advanceTimersByTimeAsync(10_000)
  expect(requests).toHaveLength(sent)
})
