import type { ComponentProps } from 'react'
import { useScrollToElement } from './scrollToElement.ts'

/** A message about the result of the visitor's last action. Scrolls itself into view. */
export function Notice({ event, ...attributes }: ComponentProps<'p'> & { event?: unknown }) {
  return <p role="status" {...attributes} ref={useScrollToElement<HTMLParagraphElement>(event)} />
}
