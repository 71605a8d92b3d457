import type { ComponentProps } from 'react'
import { useScrollToElement } from './scrollToElement.ts'

/** Reports the outcome of something the visitor did, and scrolls into view. */
export function Notice({ event, ...attributes }: ComponentProps<'p'> & { event?: unknown }) {
  return <p role="status" {...attributes} ref={useScrollToElement<HTMLParagraphElement>(event)} />
}
