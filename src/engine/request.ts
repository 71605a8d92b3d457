/** Thrown when the caller cancels a measurement. Never shown as an error. */
export class TestCancelledError extends Error {
  override name = 'TestCancelledError'

  constructor() {
    super('cancelled')
  }
}

export function throwIfCancelled(signal?: AbortSignal): void {
  if (signal?.aborted) throw new TestCancelledError()
}

/** Returns a token that makes a request's URL unique, so that no cache responds instead of the server. */
export function randomToken(): string {
  return Math.random().toString(36).slice(2)
}

/** Creates an abort controller that also aborts when the caller's signal does. */
export function linkAbort(signal?: AbortSignal): AbortController {
  const controller = new AbortController()
  if (signal?.aborted) controller.abort()
  signal?.addEventListener('abort', () => controller.abort(), { once: true, signal: controller.signal })
  return controller
}

/** Resolves after the duration, or as soon as the signal is aborted. */
export function pause(duration: number, signal?: AbortSignal): Promise<void> {
  return new Promise((resolve) => {
    if (signal?.aborted) return resolve()
    const timer = setTimeout(end, duration)
    signal?.addEventListener('abort', end)
    function end() {
      clearTimeout(timer)
      signal?.removeEventListener('abort', end)
      resolve()
    }
  })
}
