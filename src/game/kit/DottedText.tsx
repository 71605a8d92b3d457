import { Fragment } from 'react'

/** Text whose lines may break after a separator dot, but never before it: `Drag · or use the keys`. */
export function DottedText({ children }: { children: string }) {
  const parts = children.split(' · ')
  return parts.map((part, index) => (
    <Fragment key={part}>
      {index > 0 && ' '}
      <span className="inline-block">{index < parts.length - 1 ? `${part} ·` : part}</span>
    </Fragment>
  ))
}
