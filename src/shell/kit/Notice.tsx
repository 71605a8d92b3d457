import type { ComponentProps } from 'react'
import { useScrollToElement } from './scrollToElement.ts'

/** What became of something that the visitor did, in a line that comes into sight by itself. */
export function Notice({ event, ...attributes }: ComponentProps<'p'> & { event?: unknown }) {
  return <p role="status" {...attributes} ref={useScrollToElement<HTMLParagraphElement>(event)} />
}
