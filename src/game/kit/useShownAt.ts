import { type RefObject, useLayoutEffect, useRef } from 'react'

/**
 * Returns a ref to the time when `shown` last appeared on the screen, for `isDoublePress`. Not the time of the press
 * that led to it: a slow phone takes up to a second to show the effect of a press.
 */
export function useShownAt(shown: unknown): RefObject<number> {
  const shownAt = useRef(Number.NEGATIVE_INFINITY)
  useLayoutEffect(() => {
    if (shown) shownAt.current = performance.now()
  }, [shown])
  return shownAt
}
