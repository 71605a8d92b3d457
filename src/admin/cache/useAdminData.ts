import { useEffect, useEffectEvent, useState } from 'react'
import { readAdminCache } from './adminCache.ts'
import { cachedFetch, type Fetcher, type ReadOptions, refetch } from './cachedFetch.ts'
import { cacheUpdatedEvent, refreshEvent } from './refresh.ts'

interface AdminData<T> {
  /** Undefined until there is something to show. */
  data: T | undefined
  /** Set if the read failed and there is no cached copy. `data` may then come from `fallback`. */
  error: Error | null
  isLoading: boolean
  /** Shows data that a write has just changed, without a request. */
  show: (data: T) => void
  /** Reads the data again, from the network only if the cached copy is no longer fresh. */
  reload: () => void
  /** Reads the data again from the network, even if the cached copy is fresh. Resolves with whether that succeeded. */
  refetch: () => Promise<boolean>
}

interface Shown<T> {
  key: string
  data?: T
  error?: Error
}

interface AdminDataOptions<T> extends Pick<ReadOptions<T>, 'freshFirst' | 'limitMs'> {
  /** If the read fails and this view has no cached data, looks for similar data in the cache of other views. */
  fallback?: () => Promise<T | undefined>
}

/**
 * Returns a view's data: first the cached copy, then the network's. Reads it again after "Atualizar dados" and when the
 * connection returns. A new `key` loads another view's data.
 */
export function useAdminData<T>(
  key: string,
  fetcher: Fetcher<T>,
  { fallback, ...options }: AdminDataOptions<T> = {},
): AdminData<T> {
  const [shown, setShown] = useState<Shown<T>>({ key })
  /** Shows new data, unless the view has switched to another `key` since the request. */
  const put = (next: Omit<Shown<T>, 'key'>) =>
    setShown((before) => (before.key === key ? { key, ...next } : before))

  async function load(signal?: AbortSignal) {
    // After a failure, show the loading state again during the new attempt.
    setShown((before) => (before.key === key && !before.error ? before : { key }))
    try {
      const { data } = await cachedFetch(key, fetcher, { ...options, signal })
      if (!signal?.aborted) put({ data })
    } catch (error) {
      const data = await fallback?.()
      if (signal?.aborted) return
      setShown((before) => {
        const isShown = before.key !== key || before.data !== undefined
        return isShown ? before : { key, error: error as Error, data }
      })
    }
  }
  const loadFirst = useEffectEvent(load)
  const showCachedCopy = useEffectEvent(async (signal: AbortSignal) => {
    const copy = await readAdminCache(key)
    if (copy && !signal.aborted) put({ data: copy.data as T })
  })
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new key loads another view's data
  useEffect(() => {
    const leaving = new AbortController()
    const { signal } = leaving
    const load = () => void loadFirst(signal)
    load()
    window.addEventListener('online', load, { signal })
    window.addEventListener(refreshEvent, load, { signal })
    // When any view caches new data, show the copy without a request: a request could dispatch this event again, in an
    // endless loop.
    window.addEventListener(cacheUpdatedEvent, () => void showCachedCopy(signal), { signal })
    return () => leaving.abort()
  }, [key])

  const current = shown.key === key ? shown : { key }
  return {
    data: current.data,
    error: current.error ?? null,
    isLoading: current.data === undefined && !current.error,
    show: (data) => put({ data }),
    reload: () => void load(),
    refetch: () =>
      refetch(key, fetcher, { limitMs: options.limitMs }).then(
        ({ data }) => {
          put({ data })
          return true
        },
        () => false,
      ),
  }
}
