import { useEffect, useEffectEvent, useState } from 'react'
import { readAdminCache } from './adminCache.ts'
import { cachedFetch, type Fetcher, type ReadOptions, refetch } from './cachedFetch.ts'
import { freshEvent, refreshEvent } from './refresh.ts'

interface AdminData<T> {
  /** Nothing until the first read has ended. */
  data: T | undefined
  /** The last read failed, and there is no copy. The data is then what is shown instead, if anything. */
  error: Error | null
  isLoading: boolean
  /** Puts in what a write has just changed. */
  show: (data: T) => void
  /** Reads again, from the network when the copy is no longer fresh. */
  reload: () => void
  /** Reads again from the network, whatever is kept, as after a write. Answers whether that went well. */
  refetch: () => Promise<boolean>
}

interface Shown<T> {
  key: string
  data?: T
  error?: Error
}

interface ViewOptions<T> extends Pick<ReadOptions<T>, 'freshFirst' | 'limitMs'> {
  /** Finds something like it among other copies, where there is neither a network nor a copy. */
  instead?: () => Promise<T | undefined>
}

/**
 * What a view shows: the copy at once, then what the network says, also after "Atualizar dados" and when the
 * connection comes back. Another key is another view.
 */
export function useAdminData<T>(
  key: string,
  fetcher: Fetcher<T>,
  { instead, ...options }: ViewOptions<T> = {},
): AdminData<T> {
  const [shown, setShown] = useState<Shown<T>>({ key })
  /** Unless another view has taken the place meanwhile. */
  const put = (next: Omit<Shown<T>, 'key'>) =>
    setShown((before) => (before.key === key ? { key, ...next } : before))

  async function load(signal?: AbortSignal) {
    // A new attempt is under way, so after a failure the view waits again.
    setShown((before) => (before.key === key && !before.error ? before : { key }))
    try {
      const { data } = await cachedFetch(key, fetcher, { ...options, signal })
      if (!signal?.aborted) put({ data })
    } catch (error) {
      const data = await instead?.()
      if (signal?.aborted) return
      setShown((before) => {
        const isShown = before.key !== key || before.data !== undefined
        return isShown ? before : { key, error: error as Error, data }
      })
    }
  }
  const loadFirst = useEffectEvent(load)
  const takeCopy = useEffectEvent(async (signal: AbortSignal) => {
    const copy = await readAdminCache(key)
    if (copy && !signal.aborted) put({ data: copy.data as T })
  })
  // biome-ignore lint/correctness/useExhaustiveDependencies: another key is another view
  useEffect(() => {
    const leaving = new AbortController()
    const { signal } = leaving
    const load = () => void loadFirst(signal)
    load()
    window.addEventListener('online', load, { signal })
    window.addEventListener(refreshEvent, load, { signal })
    // Something new has arrived, here or in another view. To ask the network again for it would never end.
    window.addEventListener(freshEvent, () => void takeCopy(signal), { signal })
    return () => leaving.abort()
  }, [key])

  const present = shown.key === key ? shown : { key }
  return {
    data: present.data,
    error: present.error ?? null,
    isLoading: present.data === undefined && !present.error,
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
