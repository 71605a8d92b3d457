export const ADMIN_TIMEOUT_MS = 8_000

/**
 * Small requests end after this time at the latest. If the connection has silently died, they would otherwise stay open
 * for much longer, and six of them would block all later requests to the site. Large downloads may take longer.
 */
export const maxRequestMs = 60_000

/** Returns whether the browser reports being offline. If it doesn't, there may still be no network. */
export function isOffline(): boolean {
  return typeof navigator !== 'undefined' && navigator.onLine === false
}

/** Resolves with whether the site's host responds, and not only a proxy in front of it. */
export function isSiteReachable(): Promise<boolean> {
  return fetch('', { method: 'HEAD', redirect: 'manual', signal: AbortSignal.timeout(4000) }).then(
    ({ status }) => status < 502,
    () => false,
  )
}

const retryDelayMs = 2000

/** Waits until the site responds or the signal is aborted. Resolves with whether the first request failed. */
export async function waitUntilSiteReachable(signal?: AbortSignal): Promise<boolean> {
  let wasSilent = false
  while (!signal?.aborted && !(await isSiteReachable())) {
    wasSilent = true
    await new Promise((resolve) => setTimeout(resolve, retryDelayMs))
  }
  return wasSilent
}

/** Requests may still fail for this long after the browser reports being back online. */
const settlingMs = 1000

/** Waits for the network, and then a little longer, because requests may still fail just after it returns. */
export async function waitUntilOnline(): Promise<void> {
  if (isOffline()) await new Promise((online) => addEventListener('online', online, { once: true }))
  await new Promise((settled) => setTimeout(settled, settlingMs))
}

/** Returns whether a call failed because of the network, and not because of the backend's response. */
export function isNetworkError(error: unknown): boolean {
  if (isOffline()) return true
  if (!error || typeof error !== 'object') return false
  const { name, status, message } = error as { name?: unknown; status?: unknown; message?: unknown }
  return (
    name === 'AuthRetryableFetchError' ||
    name === 'TypeError' ||
    status === 0 ||
    /fetch|network|load failed|timeout|offline/i.test(String(message ?? ''))
  )
}

/** Settles like the given promise, or rejects with a network error after the timeout. */
export function withTimeout<T>(promise: PromiseLike<T>, limitMs = ADMIN_TIMEOUT_MS): Promise<T> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error('timeout')), limitMs)
    promise.then(resolve, reject).then(() => clearTimeout(timer))
  })
}
