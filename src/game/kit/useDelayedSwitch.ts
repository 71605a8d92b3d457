import { useEffect, useState } from 'react'

/**
 * Follows a value a little later, so that what shows it can fade out first. Answers the value to show, and whether
 * another one is about to take its place.
 */
export function useDelayedSwitch<T>(value: T, delay = 160): [shown: T, switching: boolean] {
  const [shown, setShown] = useState(value)
  useEffect(() => {
    if (Object.is(value, shown)) return
    // A function given to the setter would be called.
    const timer = setTimeout(() => setShown(() => value), delay)
    return () => clearTimeout(timer)
  }, [value, shown, delay])
  return [shown, !Object.is(value, shown)]
}

/** The style classes of what `useDelayedSwitch` shows. */
export function fadeClass(switching: boolean): string {
  return `transition-opacity duration-150 ${switching ? 'opacity-0' : ''}`
}
