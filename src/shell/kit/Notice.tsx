import { type ComponentProps, useEffect, useRef } from 'react'

/**
 * Tells what became of something that the visitor did. It comes into sight by itself, again with each new `event`, since
 * what stands above it may fill the screen.
 */
export function Notice({ event, ...attributes }: ComponentProps<'p'> & { event?: unknown }) {
  const element = useRef<HTMLParagraphElement>(null)
  // biome-ignore lint/correctness/useExhaustiveDependencies: the same words may tell of a new event
  useEffect(() => {
    // Ends a smooth scroll that is still under way, and would carry the message out of sight.
    window.scrollTo({ top: window.scrollY, behavior: 'instant' })
    element.current!.scrollIntoView({ block: 'nearest' })
  }, [event])
  return <p role="status" {...attributes} ref={element} />
}
