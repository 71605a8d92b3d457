/*
 * Checks which errors count as network failures and when a request is given up. The tests with
 * long waits use fake timers and a stubbed `fetch`, so minutes pass instantly. The hook after each
 * test restores both, or later tests would inherit them.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { fetchFromHost, isNetworkError, withTimeout } from './network.ts'

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test.each([
  [new TypeError('x'), true],
  [{ status: 0 }, true],
  [new Error('Failed to FETCH'), true],
  [Object.assign(new Error('permission denied'), { status: 500 }), false],
  [undefined, false],
])('%o is a network failure: %s', (error, expected) => {
  expect(isNetworkError(error)).toBe(expected)
})

test('a timeout counts as a network failure', async () => {
  const error = await withTimeout(new Promise(() => {}), 1).catch((reason) => reason)
  expect(isNetworkError(error)).toBe(true)
  await expect(withTimeout(Promise.resolve(5), 50)).resolves.toBe(5)
})

test('a call lasts as long as a slow line needs, but ends a minute after the last sign of the host', async () => {
  vi.useFakeTimers()
  let respond = (_: Response) => {}
  vi.stubGlobal('fetch', (_: string, { signal }: { signal: AbortSignal }) => {
    return new Promise((resolve, reject) => {
      respond = resolve
      // Rejects with the abort reason, as the real `fetch` does. Without this, the call would
      // never settle.
      signal.onabort = () => reject(signal.reason)
    })
  })
  const outcome = vi.fn()
  const wait = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000)
  // At 4 bytes per ms, 512,000 characters allow 128 seconds: still pending after 120, failed by
  // 130.
  fetchFromHost('/', { body: 'x'.repeat(512_000) }).catch(outcome)
  await wait(120)
  expect(outcome).not.toHaveBeenCalled()
  await wait(10)
  expect(isNetworkError(outcome.mock.lastCall![0])).toBe(true)

  const { readable, writable } = new TransformStream<Uint8Array>()
  const line = writable.getWriter()
  const response = fetchFromHost('/')
  respond(new Response(readable))
  const text = (await response).text()
  // The three waits add up to 150 seconds, but each chunk restarts the 60-second limit.
  for (const letter of 'abc') {
    await wait(50)
    await line.write(new TextEncoder().encode(letter))
  }
  await line.close()
  expect(await text).toBe('abc')
})

test('a response that has arrived can be read at any time', async () => {
  vi.useFakeTimers()
  const fetch = vi.fn(async (_url: string, _options: RequestInit) => new Response('abc'))
  vi.stubGlobal('fetch', fetch)
  await fetchFromHost('/')
  await vi.advanceTimersByTimeAsync(120_000)
  // The internal copy of the body was read to its end, which cleared the timer.
  expect(fetch.mock.lastCall![1].signal!.aborted).toBe(false)
})
