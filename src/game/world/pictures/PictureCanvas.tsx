import { type RefObject, useEffect } from 'react'

interface PictureCanvasProps {
  ref: RefObject<HTMLCanvasElement | null>
  /** In CSS pixels. */
  size: number
  /** The same as `size` by default. */
  height?: number
  /** The bitmap's width and height, unless the drawing code sets them. */
  side?: number
  /** Whether to keep edges sharp, for pixel art. */
  pixel: boolean
  className?: string
}

/** The canvas of a small decorative picture, hidden from screen readers. */
export function PictureCanvas({ ref, size, height = size, side, pixel, className }: PictureCanvasProps) {
  // If a removed element was scrolled, browsers keep it in memory, with every canvas inside it. This frees the pixels.
  useEffect(() => {
    const canvas = ref.current
    const release = () => {
      if (canvas && !canvas.isConnected) canvas.width = 0
    }
    // Not immediately: a closing dialog shows a copy of itself, which is painted from this canvas.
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
