import { useEffect, useRef } from 'react'

/** Scrolls as little as it takes to show all of an element. Used as a ref, too. */
export function scrollToElement(element?: Element | null): void {
  if (!element) return
  // Ends a smooth scroll that is still under way, and would carry the element out of sight.
  window.scrollTo({ top: window.scrollY, behavior: 'instant' })
  element.scrollIntoView({ block: 'nearest' })
}

/**
 * Brings an element into sight when it first shows, since what stands above it may fill the screen, and again with each
 * new `event`, which may have the same outcome. Answers its ref.
 */
export function useScrollToElement<T extends HTMLElement>(event?: unknown) {
  const element = useRef<T>(null)
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  useEffect(() => scrollToElement(element.current), [event])
  return element
}
