import type { ComponentProps } from 'react'

/** The game's large main button, such as the one that continues a climb. */
export function PlayButton({ className = '', ...attributes }: ComponentProps<'button'>) {
  return <button type="button" {...attributes} className={`zorbo-play-btn ${className}`} />
}
