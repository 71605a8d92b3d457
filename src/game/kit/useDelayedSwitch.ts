import { useEffect, useState } from 'react'

/**
 * Delays changes of `value`, so that the old content can fade out first. Returns the value to show, and whether it is
 * about to change.
 */
export function useDelayedSwitch<T>(value: T, delay = 160): [shown: T, switching: boolean] {
  const [shown, setShown] = useState(value)
  useEffect(() => {
    if (Object.is(value, shown)) return
    // Wraps `value` in a function, because React would call `value` itself if it were a function.
    const timer = setTimeout(() => setShown(() => value), delay)
    return () => clearTimeout(timer)
  }, [value, shown, delay])
  return [shown, !Object.is(value, shown)]
}

/** Returns the classes that fade the content out while `switching`, and back in afterwards. */
export function fadeClass(switching: boolean): string {
  return `transition-opacity duration-150 ${switching ? 'opacity-0' : ''}`
}
