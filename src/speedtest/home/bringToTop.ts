import type { RefObject } from 'react'

/** Scrolls an element to the top of the window once the page has its new layout. */
export function bringToTop({ current }: RefObject<HTMLElement | null>): void {
  const scroll = () => current?.scrollIntoView({ block: 'start' })
  requestAnimationFrame(() => requestAnimationFrame(scroll))
}
