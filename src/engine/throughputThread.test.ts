/*
 * Runs whole speed tests through a fake `Worker` that hands messages to the real worker code in
 * the same thread. The listener which that code registers is caught in `listen`, and its replies
 * go to the page's `onmessage`.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { defaultServer } from './servers.ts'
import { type Line, simulateNetwork } from './simulatedNetwork.fixture.ts'
import { runSpeedTestInWorker } from './throughputThread.ts'

type Listener = (event: { data: unknown }) => void

let listen: Listener
vi.stubGlobal('addEventListener', (_: string, listener: Listener) => {
  listen = listener
})
vi.stubGlobal('postMessage', () => {})
// A static import would run before the stubs above, and `listen` would stay unset.
await import('./throughputWorker.ts')

/** Runs the worker's code in this thread. The clocks of the page and the worker differ by `clocksApart`. */
function startRun(line: Line, clocksApart = 0) {
  simulateNetwork(line)
  // Make `fetch` look like native code, as bound functions do. Otherwise, the page wouldn't start a worker.
  vi.stubGlobal('fetch', fetch.bind(undefined))
  const origin = performance.timeOrigin
  const pagesOrigin = vi.spyOn(performance, 'timeOrigin', 'get').mockReturnValue(origin)
  let worker: FakeWorker | undefined
  class FakeWorker {
    onmessage?: Listener
    onerror?: (event: { message: string }) => void
    constructor() {
      worker = this
      // Sends the first message, which `openThread` takes as the sign that the thread has started.
      // The delay gives it time to set `onmessage`.
      setTimeout(postMessage, 20, {})
    }
    postMessage = (data: unknown) => void setTimeout(listen, 1, { data: structuredClone(data) })
    terminate() {
      worker = undefined
    }
  }
  vi.stubGlobal('Worker', FakeWorker)
  vi.stubGlobal('postMessage', (data: unknown) => {
    // Both sides share one `performance` object, so its origin is shifted only while the page
    // handles a message.
    pagesOrigin.mockReturnValue(origin + clocksApart)
    worker?.onmessage?.({ data: structuredClone(data) })
    pagesOrigin.mockReturnValue(origin)
  })
  const result = runSpeedTestInWorker({ ...defaultServer, endpoint: 'https://a.example' }, undefined, {})
  result.catch(() => {})
  return { result, die: () => worker!.onerror!({ message: 'out of memory' }) }
}

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

test('a change of network is noticed even if the clocks of page and thread are an hour apart', async () => {
  const changesAt = performance.now() + 6000
  const isDead = () => performance.now() >= changesAt && performance.now() < changesAt + 1500
  const run = startRun({ mbps: (now) => (now < changesAt ? 50 : 8), isDead }, 3_600_000)
  await vi.advanceTimersByTimeAsync(25_000)
  await expect(run.result).rejects.toThrow('trocou de rede')
})

test('a thread that dies before it has anything to do ends the test', async () => {
  const run = startRun({})
  // The thread must have started by now, since an error before that makes the page measure by
  // itself. The failure is kept as a rejected promise, which ends the first measurement that races
  // against it.
  await vi.advanceTimersByTimeAsync(1000)
  run.die()
  await vi.advanceTimersByTimeAsync(5000)
  await expect(run.result).rejects.toThrow('out of memory')
})
