import { ADMIN_TIMEOUT_MS, withTimeout } from '#shell/network.ts'

/**
 * Sends a request to the backend with a timeout, which also cancels it: a request that was reported as failed must
 * not take effect later.
 */
export function inTime<Answer>(
  request: { abortSignal: (signal: AbortSignal) => PromiseLike<Answer> },
  limitMs = ADMIN_TIMEOUT_MS,
): Promise<Answer> {
  return withTimeout(request.abortSignal(AbortSignal.timeout(limitMs)), limitMs)
}

/** Enough to download a whole configuration on a slow line, as the host compresses it. */
export const downloadTimeoutMs = 120_000

/** Returns how long sending a text may take. A slow phone line carries 32 characters per millisecond. */
export function uploadTimeoutMs(text: string): number {
  return 20_000 + text.length / 32
}
