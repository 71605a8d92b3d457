import { type RefObject, useEffect, useRef } from 'react'

/**
 * Returns a `ref` for a button that is disabled while its request runs, and therefore loses the focus. If the request
 * fails, the button gets the focus back.
 */
export function useFocusAfterFailure(failure: unknown): RefObject<HTMLButtonElement | null> {
  const button = useRef<HTMLButtonElement>(null)
  useEffect(() => {
    if (failure && document.activeElement === document.body) button.current?.focus()
  }, [failure])
  return button
}
