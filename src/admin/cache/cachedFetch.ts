import { ADMIN_TIMEOUT_MS, withTimeout } from '#shell/network.ts'
import {
  ADMIN_FRESH_MS,
  adminCacheOwner,
  adminFreshMarks,
  adminMemoryCache,
  adminRefreshing,
  markAdminSync,
  readAdminCache,
  writeAdminCache,
} from './adminCache.ts'
import { cacheUpdatedEvent } from './refresh.ts'
import { sameResponse } from './sameResponse.ts'

/** A view's data, when it was fetched, and whether it counts as up to date. */
export interface CachedResult<T> {
  data: T
  at: number
  fresh: boolean
}

export interface ReadOptions<T> {
  /** Waits briefly for the network, and uses the cached copy only if the request is slow or fails. */
  freshFirst?: boolean
  /** Called when a refresh in the background returns data that differs from the cached copy. */
  onFresh?: (result: CachedResult<T>) => void
  /** Cancels the read, for instance when its view is closed. */
  signal?: AbortSignal
  /** The timeout of the whole read. `Infinity` for reads that send several requests, each with its own timeout. */
  limitMs?: number
}

/**
 * Reads a view's data. `copy` is the cached data: long lists request only newer rows, and return `copy` itself if
 * there are none. `signal` aborts when the result is no longer needed.
 */
export type Fetcher<T> = (copy: T | undefined, signal: AbortSignal) => Promise<T>

const offlineErrorMessage = 'offline_no_cache'
const freshFirstTimeoutMs = 2500

/**
 * Resolves with the operator's cached copy if there is one, and refreshes it in the background. Without a copy, it
 * waits for the network.
 */
export async function cachedFetch<T>(
  key: string,
  fetcher: Fetcher<T>,
  { freshFirst = false, onFresh, signal, limitMs = ADMIN_TIMEOUT_MS }: ReadOptions<T> = {},
): Promise<CachedResult<T>> {
  const owner = adminCacheOwner()
  const entry = `${owner}:${key}`
  const stored = await readAdminCache(key)
  const copy = stored as { data: T; at: number } | undefined
  const isOnline = navigator.onLine !== false
  if (!copy) {
    if (!isOnline) throw new Error(offlineErrorMessage)
    return fetchAndCache(key, owner, fetcher, undefined, limitMs, signal)
  }
  if (!isOnline) return { ...copy, fresh: false }
  if (Date.now() - (adminFreshMarks.get(entry) ?? Number.NEGATIVE_INFINITY) < ADMIN_FRESH_MS) {
    return { ...copy, fresh: true }
  }
  if (freshFirst) {
    try {
      return await fetchAndCache(key, owner, fetcher, copy.data, freshFirstTimeoutMs, signal)
    } catch {
      return { ...copy, fresh: false }
    }
  }
  if (!adminRefreshing.has(entry)) {
    adminRefreshing.add(entry)
    fetchAndCache(key, owner, fetcher, copy.data, limitMs, signal)
      .then((result) => {
        // Ignore an outdated response: somebody else may have signed in, or a later request may have finished first.
        const isKept = adminMemoryCache.get(entry)?.data === result.data
        if (!isKept || owner !== adminCacheOwner() || sameResponse(result.data, copy.data)) return
        onFresh?.(result)
        window.dispatchEvent(new Event(cacheUpdatedEvent))
      })
      // Ignored: the view keeps showing the cached copy, and the panel shows how old it is.
      .catch(() => {})
      .finally(() => adminRefreshing.delete(entry))
  }
  return { ...copy, fresh: false }
}

/** Reads from the network even if the copy is fresh, for instance after a write. */
export function refetch<T>(
  key: string,
  fetcher: Fetcher<T>,
  { limitMs = ADMIN_TIMEOUT_MS, signal }: Pick<ReadOptions<T>, 'limitMs' | 'signal'> = {},
): Promise<CachedResult<T>> {
  return fetchAndCache(key, adminCacheOwner(), fetcher, undefined, limitMs, signal)
}

/**
 * The number of the request that produced each cached entry, so that a late response to an earlier request can't
 * overwrite newer data.
 */
const storedRequestNumbers = new Map<string, number>()
let requests = 0

async function fetchAndCache<T>(
  key: string,
  owner: string,
  fetcher: Fetcher<T>,
  copy: T | undefined,
  limitMs: number,
  signal?: AbortSignal,
): Promise<CachedResult<T>> {
  requests += 1
  const request = requests
  const cancellation = new AbortController()
  const stop = () => cancellation.abort()
  try {
    const pendingData = fetcher(copy, cancellation.signal)
    const data = await rejectOnAbort(
      limitMs === Infinity ? pendingData : withTimeout(pendingData, limitMs),
      signal,
    )
    const at = Date.now()
    const entry = `${owner}:${key}`
    if (owner === adminCacheOwner() && request > (storedRequestNumbers.get(entry) ?? 0)) {
      storedRequestNumbers.set(entry, request)
      // If no rows are new, update only the memory: writing a year of rows to the database takes seconds.
      if (data === copy && typeof data === 'object') adminMemoryCache.set(entry, { data, at })
      else void writeAdminCache(key, data, at, owner)
      markAdminSync(at)
      adminFreshMarks.set(entry, at)
    }
    return { data, at, fresh: true }
  } finally {
    // Cancels the request after a timeout or an abort. Does nothing if it has finished.
    stop()
  }
}

function rejectOnAbort<T>(promise: Promise<T>, signal?: AbortSignal): Promise<T> {
  if (!signal) return promise
  return new Promise((resolve, reject) => {
    const rejectWithReason = () => reject(signal.reason)
    if (signal.aborted) rejectWithReason()
    signal.addEventListener('abort', rejectWithReason, { once: true })
    promise.then(resolve, reject).then(() => signal.removeEventListener('abort', rejectWithReason))
  })
}
