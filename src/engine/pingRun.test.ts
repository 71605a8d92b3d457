/*
 * Drives whole ping runs against a simulated network, with fake timers in place of real time. Each
 * test builds its network and store with `prepare`, starts a run without awaiting it, moves the
 * fake clock forward and then awaits the run before it checks the published view. Awaiting first
 * would hang, because no timer fires until the clock is moved. The tests cover the figures of a
 * finished run, the errors for dropped connections and sleeping devices, and what cancelling or
 * replacing a run leaves behind.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createPingRun } from './pingRun.ts'
import { type Line, simulateNetwork } from './simulatedNetwork.fixture.ts'

beforeEach(() => void vi.useFakeTimers())
// Also removes stubbed globals such as a hidden `document`, which would otherwise make later tests
// look like runs in the background.
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

/**
 * Turns a list of wanted outcomes into faults: `wanted[0]` applies to request 6. An index outside
 * the list gives undefined, which isn't false, so those pings succeed.
 */
const answered = (wanted: readonly boolean[]): Line => ({
  // The first six pings always succeed and don't count: three choose the server, and three are warm-ups.
  fault: (path, n) => (path === '/api/test/ping' && wanted[n - 6] === false ? 'refuse' : undefined),
})

/**
 * The network must be simulated before a run starts. `requests` keeps growing during the run, and
 * `report` takes the place of the real event tracking.
 */
function prepare(line: Line) {
  const requests = simulateNetwork(line)
  const report = vi.fn()
  return { requests, report, pings: createPingRun(report) }
}

test('a run shows each ping’s result as it arrives, and a summary at the end', async () => {
  // The unanswered pings 1, 3–4 and 6 form three interruptions. Four of six are lost, which is
  // 66.7%.
  const { report, pings } = prepare(answered([false, true, false, false, true, false]))
  const counts: number[] = []
  pings.subscribe(() => counts.push(pings.view().live.length))
  const run = pings.run({ count: 6, interval: 100 })
  // `run` publishes this state before its first await, so it is visible without advancing the
  // clock.
  expect(pings.view().state).toBe('running')
  await vi.advanceTimersByTimeAsync(2000)
  await run
  const { state, live, result } = pings.view()
  expect(state).toBe('done')
  expect(live).toEqual([null, 20, null, null, 20, null])
  expect(result).toMatchObject({
    samples: live,
    sent: 6,
    received: 2,
    interruptions: 3,
    min: 20,
    jitter: null,
  })
  expect(result!.loss).toBeCloseTo(66.7, 1)
  // The first 0 is the change to 'running', then there is one change for each ping. The second 6
  // is the final change, which adds the result.
  expect(counts).toEqual([0, 1, 2, 3, 4, 5, 6, 6])
  expect(report.mock.calls).toEqual([
    ['test_started', { type: 'ping' }],
    ['test_completed', { type: 'ping' }],
  ])
})

test('a planned duration is converted into a number of pings', async () => {
  const { report, pings } = prepare({ latency: 1 })
  const run = pings.run({ durationMs: 60_000 })
  await vi.advanceTimersByTimeAsync(60_000)
  await run
  // With the default interval of 200 ms and an assumed 60 ms for each ping, 60,000 / 260 = 230.8,
  // which rounds to 231.
  expect(pings.view().live).toHaveLength(231)
  expect(report).toHaveBeenCalledWith('test_completed', { type: 'stability' })
})

test('if no server responds, the error comes in the run’s language and in all others', async () => {
  const { report, pings } = prepare({ fault: () => 'refuse' })
  const run = pings.run({ count: 5, lang: 'en' })
  await vi.advanceTimersByTimeAsync(1000)
  await run
  expect(pings.view()).toMatchObject({
    state: 'error',
    error: 'No test server responded.',
    errorTexts: { es: 'Ningún servidor de prueba respondió.' },
    result: null,
  })
  expect(report).toHaveBeenLastCalledWith('test_failed')
})

/**
 * Requests 0 to 5 are the preliminary pings and 6 to 15 are ten counted ones, so the connection
 * drops at the eleventh counted ping.
 */
const faultsAfterTenPings = {
  hang: (path: string, n: number) => (path === '/api/test/ping' && n >= 16 ? 'hang' : undefined),
  fail: (path: string, n: number) => (path === '/api/test/ping' && n >= 16 ? 'fail' : undefined),
} as const

test.each([
  ['hang', 8500],
  ['fail', 16_000],
] as const)(
  'a ping test whose connection drops, so that pings %s, reports an error within %d ms',
  async (fault, maxMs) => {
    const { report, pings } = prepare({ fault: faultsAfterTenPings[fault] })
    const run = pings.run({ count: 30, interval: 150, lang: 'es' })
    // A run that took longer than this would never settle, since the fake clock stops here, and
    // the test would time out at the next await.
    await vi.advanceTimersByTimeAsync(maxMs)
    await run
    expect(pings.view()).toMatchObject({ state: 'error', result: null })
    expect(pings.view().error).toMatch(/^Hubo una falla de red/)
    expect(report).toHaveBeenLastCalledWith('test_failed')
  },
)

test('a server that refuses every ping doesn’t count as a dropped connection, however long the run takes', async () => {
  // Only the three pings that choose the server succeed. Even the warm-ups are refused.
  const { pings } = prepare({ fault: (_, n) => (n >= 3 ? 'refuse' : undefined), latency: 100 })
  const run = pings.run({ count: 100, interval: 60 })
  await vi.advanceTimersByTimeAsync(20_000)
  await run
  expect(pings.view()).toMatchObject({
    state: 'done',
    result: { sent: 100, received: 0, loss: 100, ping: null },
  })
})

test('a stability test reports a connection that drops, and ends', async () => {
  const { pings } = prepare({ fault: faultsAfterTenPings.hang })
  // A run with `durationMs` isn't held to the limit for dropped connections. All pings after the
  // tenth are lost in one unbroken row, hence a single interruption.
  const run = pings.run({ durationMs: 30_000 })
  await vi.advanceTimersByTimeAsync(40_000)
  await run
  expect(pings.view()).toMatchObject({ state: 'done', result: { received: 10, interruptions: 1 } })
  expect(pings.view().result!.stability).toBeLessThan(65)
})

test('a run ends when the device sleeps, since its pings would count as lost', async () => {
  const { pings } = prepare({})
  const run = pings.run({ count: 100, lang: 'en' })
  await vi.advanceTimersByTimeAsync(3000)
  vi.stubGlobal('document', { hidden: true })
  // Moves the date by a minute without firing the timers in between, as happens when a device
  // sleeps.
  vi.setSystemTime(Date.now() + 60_000)
  await vi.advanceTimersByTimeAsync(1000)
  await run
  expect(pings.view()).toMatchObject({
    state: 'error',
    error: expect.stringContaining('the screen turned off'),
  })
})

test('a stability test continues in the background, where browsers wake it once a minute', async () => {
  const { pings } = prepare({})
  // The hidden page and the jump in time are the same as in the previous test. Only `durationMs`
  // makes the difference between an error and a finished run.
  const run = pings.run({ durationMs: 30_000 })
  await vi.advanceTimersByTimeAsync(3000)
  vi.stubGlobal('document', { hidden: true })
  vi.setSystemTime(Date.now() + 60_000)
  await vi.advanceTimersByTimeAsync(30_000)
  await run
  expect(pings.view().state).toBe('done')
})

test.each(['is stopped', 'ends'])('a run that %s lets other tabs measure', async (how) => {
  const stored = new Map<string, string>()
  // A minimal storage in memory, whose size shows whether the run still holds its entry.
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, text: string) => stored.set(key, text),
    removeItem: (key: string) => stored.delete(key),
  })
  const { pings } = prepare({})
  const run = pings.run({ count: 5 })
  await vi.advanceTimersByTimeAsync(60)
  expect(stored.size).toBe(1)
  if (how === 'is stopped') pings.cancel()
  else await vi.advanceTimersByTimeAsync(5000)
  // After `cancel`, the run has to settle without any more fake time passing.
  await run
  expect(stored.size).toBe(0)
})

test.each([30, 500])('a run cancelled after %d ms isn’t an error, and sends nothing more', async (time) => {
  const { requests, report, pings } = prepare({})
  const run = pings.run({ count: 100 })
  await vi.advanceTimersByTimeAsync(time)
  pings.cancel()
  await run
  expect(pings.view()).toMatchObject({ state: 'cancelled', error: null })
  const sent = requests.length
  await vi.advanceTimersByTimeAsync(2000)
  expect(requests).toHaveLength(sent)
  // The only event is 'test_started': a cancelled run reports neither completion nor failure.
  expect(report).toHaveBeenCalledOnce()
})

test('a new run replaces the previous one', async () => {
  const { pings } = prepare({})
  const first = pings.run({ count: 100 })
  await vi.advanceTimersByTimeAsync(1000)
  const second = pings.run({ count: 5 })
  // The first run still resolves, but its outcome is dropped because its controller is no longer
  // the current one. The view therefore stays with the second run, which has no pings yet.
  await first
  expect(pings.view()).toMatchObject({ state: 'running', live: [] })
  await vi.advanceTimersByTimeAsync(3000)
  await second
  expect(pings.view().live).toHaveLength(5)
})
