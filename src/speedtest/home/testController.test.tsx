/*
 * Runs the controller with fakes in place of the turn, the servers, the measurement and the
 * reports, so that each test decides how a measurement goes. What the controller publishes is read
 * from its view; what it reports or stores lands in one list, which makes the order across these
 * channels testable.
 */
import { expect, test, vi } from 'vitest'
import { TestCancelledError } from '#engine/request.ts'
import type { SpeedTestCallbacks, SpeedTestResult } from '#engine/runSpeedTest.ts'
import type { TestServer } from '#engine/servers.ts'
import { createTestController } from './testController.ts'

const server = { server_id: 'a', name: 'A', endpoint: '' } as TestServer
const choice = { purpose: 'geral', selection: 'auto', lang: 'en' } as const
const result = { id: '1', server: { id: 'a', name: 'A' }, download: 90, score: 88 } as SpeedTestResult

type Measure = (callbacks: SpeedTestCallbacks, signal?: AbortSignal) => Promise<SpeedTestResult>

/** Creates a controller with a fake measurement, and records everything it reports, in order. */
function setUp(measure: Measure, latency: number | null = 10) {
  const reported: unknown[] = []
  const controller = createTestController({
    takeTurn: async () => () => {},
    listServers: () => [server],
    probeServers: async () => [{ server, latency }],
    runSpeedTest: (_, signal, callbacks = {}) => measure(callbacks, signal),
    trackEvent: (action, parameters) => reported.push([action, parameters]),
    crmEvent: (event) => reported.push(event),
    appendHistory: ({ id }) => reported.push(`history ${id}`),
  })
  return { controller, reported }
}

/**
 * Never resolves, and on abort rejects with an ordinary error instead of a `TestCancelledError`.
 * The controller therefore has to recognise the cancellation by the signal.
 */
const untilAborted = (_: SpeedTestCallbacks, signal?: AbortSignal) =>
  new Promise<never>((_, reject) =>
    signal?.addEventListener('abort', () => reject(new Error('fetch aborted'))),
  )

test('a run shows its phases, and its result is kept before it is reported', async () => {
  const states: string[] = []
  const { controller, reported } = setUp(async ({ onPhase, onLive }) => {
    onPhase?.('latency')
    onLive?.('ping', 12)
    onPhase?.('download')
    // Sends 70 values where the view keeps 60, so 11 to 70 remain.
    for (let value = 1; value <= 70; value += 1) onLive?.('download', value)
    const { ping, download } = controller.view().values
    expect([ping, download.length, download.at(-1)]).toEqual([[12], 60, 70])
    return result
  })
  // Subscribers also hear of live values and of the server, so repeats of the same state are
  // skipped.
  controller.subscribe(() => {
    if (states.at(-1) !== controller.view().state) states.push(controller.view().state)
  })
  await controller.start(choice)
  // `waiting` is absent because the fake turn is granted without calling back.
  expect(states).toEqual(['preparing', 'server', 'latency', 'download', 'done'])
  expect(reported).toEqual([
    ['test_started', { purpose: 'geral' }],
    ['server_selected', { server: 'a', mode: 'auto' }],
    'history 1',
    'speed_result',
    ['test_completed', { score: 88 }],
  ])
})

test('a cancelled test shows no error, whatever the measurement fails with, and stores nothing', async () => {
  const { controller, reported } = setUp(untilAborted)
  const run = controller.start(choice)
  // The two reports are the start and the selected server, after which the measurement is called.
  // Cancelling earlier would test a different wait.
  await vi.waitFor(() => expect(reported).toHaveLength(2))
  controller.cancel()
  await run
  expect(controller.view()).toMatchObject({ state: 'cancelled', result: null, errorText: null })
  expect(reported.slice(2)).toEqual(['test_cancelled'])
})

test('a run can be cancelled while it is fetching what the page needs afterwards', async () => {
  // This `prepare` never settles, so the run can end promptly only if the aborted signal gets it
  // out of its waits.
  const controller = createTestController({ prepare: () => new Promise(() => {}) })
  const run = controller.start(choice)
  controller.cancel()
  await run
  expect(controller.view().state).toBe('cancelled')
})

test("a run that was replaced by a newer one doesn't change its state", async () => {
  const { controller } = setUp(untilAborted)
  // Starting again aborts the first run, whose failure arrives when the second already owns the
  // view.
  const replaced = controller.start(choice)
  const newer = controller.start(choice)
  await replaced
  expect(controller.view().state).not.toBe('cancelled')
  // The newer run would otherwise never settle, since its measurement ends only on abort.
  controller.cancel()
  await newer
})

// For a network failure the visitor reads a friendlier text while the report keeps the browser's
// words. In the last case the null latency stops the run before the measurement, so its error is
// never thrown.
test.each([
  ['a network failure', new TypeError('Failed to Fetch'), 10, /^A network failure/, 'Failed to Fetch'],
  ['its own message', new Error('No latency replies'), 10, /^No latency replies$/, 'No latency replies'],
  ['no message', undefined, 10, /^Unknown error$/, 'Unknown error'],
  ['no server', new TestCancelledError(), null, /^No test server responded/, /^No test server responded/],
])('a run that fails with %s says so', async (_, error, latency, shown, reason) => {
  const { controller, reported } = setUp(() => Promise.reject(error), latency)
  await controller.start(choice)
  expect(controller.view().state).toBe('error')
  expect(controller.view().errorText?.en).toMatch(shown)
  // Only the last two are compared, because a run without a server lacks the `server_selected`
  // report.
  expect(reported.slice(-2)).toEqual([
    'test_failed',
    ['test_failed', { reason: typeof reason === 'string' ? reason : expect.stringMatching(reason) }],
  ])
})
