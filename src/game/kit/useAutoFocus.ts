import { type RefObject, useEffect, useRef } from 'react'

const modalDialogs = '[role="dialog"][aria-modal="true"]'
const panelButtons = '.zorbo-dock, .zorbo-pills, [aria-haspopup="dialog"]'

/**
 * Focuses the element as soon as `isDue` is true. Does nothing while a modal dialog is open, or if the focus is on a
 * button that opens a panel: closing the panel returns the focus to that button.
 */
export function useAutoFocus<T extends HTMLElement>(isDue: boolean): RefObject<T | null> {
  const element = useRef<T>(null)
  useEffect(() => {
    if (!isDue || document.querySelector(modalDialogs) || document.activeElement?.closest(panelButtons))
      return
    element.current?.focus({ preventScroll: true })
  }, [isDue])
  return element
}
