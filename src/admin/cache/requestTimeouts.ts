import { ADMIN_TIMEOUT_MS, withTimeout } from '#shell/network.ts'

/**
 * Sends a request to the backend with a timeout, which also cancels it: a request that was reported as failed must
 * not take effect later.
 */
export function sendWithTimeout<Result>(
  request: { abortSignal: (signal: AbortSignal) => PromiseLike<Result> },
  limitMs = ADMIN_TIMEOUT_MS,
): Promise<Result> {
  return withTimeout(request.abortSignal(AbortSignal.timeout(limitMs)), limitMs)
}

/** Enough to download a whole configuration, which the host compresses, on a slow connection. */
export const downloadTimeoutMs = 120_000

/**
 * Returns the timeout for sending a string. Assumes a slow mobile connection that sends 32 characters per millisecond.
 */
export function uploadTimeoutMs(text: string): number {
  return 20_000 + text.length / 32
}
