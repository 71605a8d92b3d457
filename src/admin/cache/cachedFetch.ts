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
import { freshEvent } from './refresh.ts'
import { saysTheSame } from './saysTheSame.ts'

/** What a view is given: its data, when that arrived, and whether it was fetched just now. */
export interface CachedResult<T> {
  data: T
  at: number
  fresh: boolean
}

export interface ReadOptions<T> {
  /** Waits a moment for the network, and takes the copy only when that is slow. */
  freshFirst?: boolean
  /** Gets the data of a refresh in the background that differs from the copy. */
  onFresh?: (result: CachedResult<T>) => void
  /** Ends the read when nobody waits for it any more. */
  signal?: AbortSignal
  /** A read in many steps limits each of them itself, and is given `Infinity`. */
  limitMs?: number
}

/**
 * Reads a view's data. It is given the copy that is kept, to go on from there, and a signal that says when its answer
 * is no longer wanted. Long lists hold the copy's own rows, and are the copy itself when nothing has come.
 */
export type Fetcher<T> = (copy: T | undefined, signal: AbortSignal) => Promise<T>

const offlineWithoutCopy = 'offline_no_cache'
const freshFirstMs = 2500

/** Answers from the operator's own copy where there is one, and keeps it up to date behind the scenes. */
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
    if (!isOnline) throw new Error(offlineWithoutCopy)
    return fetchAndKeep(key, owner, fetcher, undefined, limitMs, signal)
  }
  if (!isOnline) return { ...copy, fresh: false }
  if (Date.now() - (adminFreshMarks.get(entry) ?? Number.NEGATIVE_INFINITY) < ADMIN_FRESH_MS) {
    return { ...copy, fresh: true }
  }
  if (freshFirst) {
    try {
      return await fetchAndKeep(key, owner, fetcher, copy.data, freshFirstMs, signal)
    } catch {
      return { ...copy, fresh: false }
    }
  }
  if (!adminRefreshing.has(entry)) {
    adminRefreshing.add(entry)
    fetchAndKeep(key, owner, fetcher, copy.data, limitMs, signal)
      .then((result) => {
        // Somebody else may have signed in, or a later answer have come first.
        const isKept = adminMemoryCache.get(entry)?.data === result.data
        if (!isKept || owner !== adminCacheOwner() || saysTheSame(result.data, copy.data)) return
        onFresh?.(result)
        window.dispatchEvent(new Event(freshEvent))
      })
      // The copy stays, and its age is shown.
      .catch(() => {})
      .finally(() => adminRefreshing.delete(entry))
  }
  return { ...copy, fresh: false }
}

/** Reads from the network whatever is kept, as after a write. */
export function refetch<T>(
  key: string,
  fetcher: Fetcher<T>,
  { limitMs = ADMIN_TIMEOUT_MS, signal }: Pick<ReadOptions<T>, 'limitMs' | 'signal'> = {},
): Promise<CachedResult<T>> {
  return fetchAndKeep(key, adminCacheOwner(), fetcher, undefined, limitMs, signal)
}

/** Which request the copy of an entry came from: answers overtake each other. */
const keptRequests = new Map<string, number>()
let requests = 0

async function fetchAndKeep<T>(
  key: string,
  owner: string,
  fetcher: Fetcher<T>,
  copy: T | undefined,
  limitMs: number,
  signal?: AbortSignal,
): Promise<CachedResult<T>> {
  requests += 1
  const request = requests
  const unwanted = new AbortController()
  const stop = () => unwanted.abort()
  try {
    const answer = fetcher(copy, unwanted.signal)
    const data = await untilAborted(limitMs === Infinity ? answer : withTimeout(answer, limitMs), signal)
    const at = Date.now()
    const entry = `${owner}:${key}`
    if (owner === adminCacheOwner() && request > (keptRequests.get(entry) ?? 0)) {
      keptRequests.set(entry, request)
      // The database needs seconds for a year of rows, and has them already.
      if (data === copy && typeof data === 'object') adminMemoryCache.set(entry, { data, at })
      else void writeAdminCache(key, data, at, owner)
      markAdminSync(at)
      adminFreshMarks.set(entry, at)
    }
    return { data, at, fresh: true }
  } finally {
    // What came too late, or is not wanted any more, need not come at all.
    stop()
  }
}

function untilAborted<T>(promise: Promise<T>, signal?: AbortSignal): Promise<T> {
  if (!signal) return promise
  return new Promise((resolve, reject) => {
    const give = () => reject(signal.reason)
    if (signal.aborted) give()
    signal.addEventListener('abort', give, { once: true })
    promise.then(resolve, reject).then(() => signal.removeEventListener('abort', give))
  })
}
