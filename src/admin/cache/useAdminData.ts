import { useEffect, useEffectEvent, useState } from 'react'
import { readAdminCache } from './adminCache.ts'
import { type CachedResult, cachedFetch, type Fetcher, type ReadOptions } from './cachedFetch.ts'
import { freshEvent, refreshEvent } from './refresh.ts'

export interface AdminData<T> {
  /** Nothing until the first read has ended. */
  data: T | undefined
  /** The last read failed, and there is no copy. */
  error: Error | null
  isLoading: boolean
  /** Puts in what a write has just changed. */
  show: (data: T) => void
  /** Reads again, from the network when the copy is no longer fresh. */
  reload: () => void
}

interface Shown<T> {
  key: string
  data?: T
  error?: Error
}

/**
 * What a view shows: the copy at once, then what the network says, also after "Atualizar dados" and when the
 * connection comes back. Another key is another view.
 */
export function useAdminData<T>(
  key: string,
  fetcher: Fetcher<T>,
  options: Pick<ReadOptions<T>, 'freshFirst' | 'limitMs'> = {},
): AdminData<T> {
  const [shown, setShown] = useState<Shown<T>>({ key })
  const read = useEffectEvent((signal: AbortSignal) => cachedFetch(key, fetcher, { ...options, signal }))
  useEffect(() => {
    const leaving = new AbortController()
    const { signal } = leaving
    const take = ({ data }: Pick<CachedResult<T>, 'data'>) => {
      if (!signal.aborted) setShown({ key, data })
    }
    const fail = (error: Error) => {
      if (!signal.aborted)
        setShown((before) => (before.key === key && 'data' in before ? before : { key, error }))
    }
    const load = () => {
      setShown(withoutError)
      void read(signal).then(take, fail)
    }
    load()
    window.addEventListener('online', load, { signal })
    window.addEventListener(refreshEvent, load, { signal })
    // Something new has arrived, here or in another view. To ask the network again for it would never end.
    window.addEventListener(
      freshEvent,
      () => void readAdminCache(key).then((copy) => copy && take(copy as { data: T; at: number })),
      { signal },
    )
    return () => leaving.abort()
  }, [key])
  /** Unless another view has taken the place meanwhile. */
  const put = (data: T) => setShown((before) => (before.key === key ? { key, data } : before))
  const present = shown.key === key ? shown : { key }
  return {
    data: present.data,
    error: present.error ?? null,
    isLoading: present.data === undefined && !present.error,
    show: put,
    reload: () => {
      setShown(withoutError)
      void cachedFetch(key, fetcher, options).then(
        ({ data }) => put(data),
        (error) =>
          setShown((before) => (before.key === key && !('data' in before) ? { key, error } : before)),
      )
    },
  }
}

/** A new attempt is under way, so the view waits again. */
function withoutError<T>(shown: Shown<T>): Shown<T> {
  return shown.error ? { key: shown.key } : shown
}
