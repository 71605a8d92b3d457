import { useEffect, useState } from 'react'

/**
 * A setting as its control shows it: what was chosen there, even where nothing can be stored, until another device, a
 * backup or another tab stores it anew.
 */
export function useSetting<T>(read: () => T): [T, (value: T) => void] {
  const [value, setValue] = useState(read)
  useEffect(() => {
    const renew = () => setValue(read())
    const stop = new AbortController()
    for (const event of ['zorbo-prefs-restored', 'storage']) {
      window.addEventListener(event, renew, { signal: stop.signal })
    }
    return () => stop.abort()
  }, [read])
  return [value, setValue]
}
