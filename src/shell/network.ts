export const ADMIN_TIMEOUT_MS = 8_000

/** A browser that says so is right; one that doesn't may be offline all the same. */
export function isOffline(): boolean {
  return typeof navigator !== 'undefined' && navigator.onLine === false
}

/** Whether the site's host is there, and not only a proxy in front of it. */
export function siteAnswers(): Promise<boolean> {
  return fetch('', { method: 'HEAD', redirect: 'manual', signal: AbortSignal.timeout(4000) }).then(
    ({ status }) => status < 502,
    () => false,
  )
}

const betweenQuestionsMs = 2000

/** Waits until the site answers or the signal is aborted. Resolves with whether the site was silent at first. */
export async function untilSiteAnswers(signal?: AbortSignal): Promise<boolean> {
  let wasSilent = false
  while (!signal?.aborted && !(await siteAnswers())) {
    wasSilent = true
    await new Promise((resolve) => setTimeout(resolve, betweenQuestionsMs))
  }
  return wasSilent
}

/** So long after a browser says that it is back online, requests may still fail. */
const settlingMs = 1000

/** Waits for the network. What begins without one may also fail just after its return. */
export async function untilOnline(): Promise<void> {
  if (isOffline()) await new Promise((online) => addEventListener('online', online, { once: true }))
  await new Promise((settled) => setTimeout(settled, settlingMs))
}

/** Whether a call failed for want of a network rather than by the backend's own answer. */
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

/** Settles as the promise does, or fails as a network error when the limit passes first. */
export function withTimeout<T>(promise: PromiseLike<T>, limitMs = ADMIN_TIMEOUT_MS): Promise<T> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error('timeout')), limitMs)
    promise.then(resolve, reject).then(() => clearTimeout(timer))
  })
}
