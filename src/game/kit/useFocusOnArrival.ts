import { type RefObject, useEffect, useRef } from 'react'

const modalDialogs = '[role="dialog"][aria-modal="true"]'
const panelButtons = '.zorbo-dock, .zorbo-pills, [aria-haspopup="dialog"]'

/**
 * Gives the focus to an element as soon as it is the next thing to press, unless a dialog has it, or the button that
 * opened a panel, to which it returns from there.
 */
export function useFocusOnArrival<T extends HTMLElement>(isDue: boolean): RefObject<T | null> {
  const element = useRef<T>(null)
  useEffect(() => {
    if (!isDue || document.querySelector(modalDialogs) || document.activeElement?.closest(panelButtons))
      return
    element.current?.focus({ preventScroll: true })
  }, [isDue])
  return element
}
