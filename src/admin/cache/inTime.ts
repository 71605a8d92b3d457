import { ADMIN_TIMEOUT_MS, withTimeout } from '#shell/network.ts'

/** Waits for a request to the backend, but not for long. It ends then, so that what has failed can't happen later. */
export function inTime<Answer>(request: {
  abortSignal: (signal: AbortSignal) => PromiseLike<Answer>
}): Promise<Answer> {
  return withTimeout(request.abortSignal(AbortSignal.timeout(ADMIN_TIMEOUT_MS)))
}
