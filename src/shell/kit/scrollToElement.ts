import { useEffect, useRef } from 'react'

/** Scrolls just far enough to show the whole element. Can also be used as a ref. */
export function scrollToElement(element?: Element | null): void {
  if (!element) return
  // Stops a smooth scroll in progress, which would carry the element out of view again.
  window.scrollTo({ top: window.scrollY, behavior: 'instant' })
  element.scrollIntoView({ block: 'nearest' })
}

/** Scrolls an element into view when it appears, and again whenever `event` changes. Returns a ref for the element. */
export function useScrollToElement<T extends HTMLElement>(event?: unknown) {
  const element = useRef<T>(null)
  // biome-ignore lint/correctness/useExhaustiveDependencies: every new `event` has to scroll again
  useEffect(() => scrollToElement(element.current), [event])
  return element
}
