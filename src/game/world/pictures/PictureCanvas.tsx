import { type RefObject, useEffect } from 'react'

interface PictureCanvasProps {
  ref: RefObject<HTMLCanvasElement | null>
  /** In CSS pixels. */
  size: number
  /** Defaults to `size`. */
  height?: number
  /** The width and height of the canvas in pixels, unless the drawing code sets them. */
  side?: number
  /** Whether to keep edges sharp, for pixel art. */
  pixel: boolean
  className?: string
}

/** The canvas of a small decorative picture, hidden from screen readers. */
export function PictureCanvas({ ref, size, height = size, side, pixel, className }: PictureCanvasProps) {
  // Frees the canvas's pixels when it is removed. Browsers keep removed elements in memory if they were scrolled, with
  // every canvas inside them.
  useEffect(() => {
    const canvas = ref.current
    const release = () => {
      if (canvas && !canvas.isConnected) canvas.width = 0
    }
    // Wait a moment: a closing dialog shows a copy of itself, which is painted from this canvas.
    return () => void setTimeout(release)
  }, [ref])
  return (
    // biome-ignore lint/a11y/noAriaHiddenOnFocusable: a canvas can't get the focus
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
