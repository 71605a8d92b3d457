export const ADMIN_TIMEOUT_MS = 8_000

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

const maxSilenceMs = 60_000
/** Half of what a line with 64 kbit/s can send, because requests may have to share it. */
const slowestBytesPerMs = 4

/**
 * Like `fetch`, for requests to the host. Fails once the host has been silent for a minute: if the connection has
 * silently died, the request would otherwise stay open for much longer, and six of them would block all later ones. A
 * response that keeps arriving may take any time. The host is also silent while it receives a request, so this waits
 * longer if the body has more than 240 KB.
 */
export async function fetchFromHost(...[url, options = {}]: Parameters<typeof fetch>): Promise<Response> {
  const { body, signal } = options
  signal?.throwIfAborted()
  const call = new AbortController()
  signal?.addEventListener('abort', () => call.abort(signal.reason))
  let timer: ReturnType<typeof setTimeout> | undefined
  const waitAtMost = (ms: number) => {
    clearTimeout(timer)
    timer = setTimeout(() => call.abort(new Error('timeout')), ms)
  }
  waitAtMost(Math.max(maxSilenceMs, String(body ?? '').length / slowestBytesPerMs))
  const response = await fetch(url, { ...options, signal: call.signal })
  const write = () => waitAtMost(maxSilenceMs)
  response
    .clone()
    .body?.pipeTo(new WritableStream({ start: write, write, close: () => clearTimeout(timer) }))
    .catch(() => {})
  return response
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
