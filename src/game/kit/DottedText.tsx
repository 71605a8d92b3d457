import { Fragment } from 'react'

/** A text whose lines break after the dots that part it, never before one: `Drag · or use the keys`. */
export function DottedText({ children }: { children: string }) {
  const parts = children.split(' · ')
  return parts.map((part, place) => (
    <Fragment key={part}>
      {place > 0 && ' '}
      <span className="inline-block">{place < parts.length - 1 ? `${part} ·` : part}</span>
    </Fragment>
  ))
}
