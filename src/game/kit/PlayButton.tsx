import type { ComponentProps } from 'react'

/** The large button that leads into the climb. */
export function PlayButton({ className = '', ...attributes }: ComponentProps<'button'>) {
  return <button type="button" {...attributes} className={`zorbo-play-btn ${className}`} />
}
