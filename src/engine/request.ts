/** Raised by every measurement whose caller called it off; never shown as an error. */
export class TestCancelledError extends Error {
  override name = 'TestCancelledError'

  constructor() {
    super('cancelled')
  }
}

export function throwIfCancelled(signal?: AbortSignal): void {
  if (signal?.aborted) throw new TestCancelledError()
}

/** Makes a request's address its own, so that no cache between here and the server answers for it. */
export function randomToken(): string {
  return Math.random().toString(36).slice(2)
}

/** A controller that follows the caller's signal and can also be aborted alone, which ends the following. */
export function linkAbort(signal?: AbortSignal): AbortController {
  const controller = new AbortController()
  if (signal?.aborted) controller.abort()
  signal?.addEventListener('abort', () => controller.abort(), { once: true, signal: controller.signal })
  return controller
}

/** Waits, but no longer than until the signal is aborted. */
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
