import { type RefObject, useEffect, useRef } from 'react'

/** Gives the focus to an element as soon as it is the next thing to press. */
export function useFocusOnArrival<T extends HTMLElement>(isDue: boolean): RefObject<T | null> {
  const element = useRef<T>(null)
  useEffect(() => {
    if (isDue) element.current?.focus({ preventScroll: true })
  }, [isDue])
  return element
}
