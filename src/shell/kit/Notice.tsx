import { type ComponentProps, useEffect, useRef } from 'react'

/** What became of something that the visitor did, in a line that comes into sight by itself. */
export function Notice({ event, ...attributes }: ComponentProps<'p'> & { event?: unknown }) {
  return <p role="status" {...attributes} ref={useBroughtIntoSight<HTMLParagraphElement>(event)} />
}

/**
 * Scrolls an element into sight when it first shows, since what stands above it may fill the screen, and again with each
 * new `event`, which may have the same outcome. Answers its ref.
 */
export function useBroughtIntoSight<T extends HTMLElement>(event?: unknown) {
  const element = useRef<T>(null)
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  useEffect(() => {
    // Ends a smooth scroll that is still under way, and would carry the element out of sight.
    window.scrollTo({ top: window.scrollY, behavior: 'instant' })
    element.current!.scrollIntoView({ block: 'nearest' })
  }, [event])
  return element
}
