import type { Ref } from 'react'

interface PictureCanvasProps {
  ref: Ref<HTMLCanvasElement>
  /** In CSS pixels. */
  size: number
  /** Other than its width. */
  height?: number
  /** The side of its bitmap, unless whoever draws it sets that. */
  side?: number
  /** Pixel art, the edges of which stay sharp. */
  pixel: boolean
  className?: string
}

/** The canvas of a small picture that says nothing to those who can't see it. */
export function PictureCanvas({ ref, size, height = size, side, pixel, className }: PictureCanvasProps) {
  return (
    // biome-ignore lint/a11y/noAriaHiddenOnFocusable: a canvas takes no focus
    <canvas
      ref={ref}
      aria-hidden="true"
      width={side}
      height={side}
      className={className}
      style={{ width: size, height, imageRendering: pixel ? 'pixelated' : 'auto' }}
    />
  )
}
