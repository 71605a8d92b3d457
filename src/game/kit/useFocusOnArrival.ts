import { type RefObject, useEffect, useRef } from 'react'

const modalDialogs = '[role="dialog"][aria-modal="true"]'

/**
 * Gives the focus to an element as soon as it is the next thing to press, unless a dialog has it, or the dock, to which
 * it returns from a panel.
 */
export function useFocusOnArrival<T extends HTMLElement>(isDue: boolean): RefObject<T | null> {
  const element = useRef<T>(null)
  useEffect(() => {
    if (!isDue || document.querySelector(modalDialogs) || document.activeElement?.closest('.zorbo-dock'))
      return
    element.current?.focus({ preventScroll: true })
  }, [isDue])
  return element
}
