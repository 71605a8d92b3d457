import { type RefObject, useEffect } from 'react'

interface PictureCanvasProps {
  ref: RefObject<HTMLCanvasElement | null>
  /** In CSS pixels. */
  size: number
  /** The same as `size` by default. */
  height?: number
  /** The bitmap's width and height, unless the drawing code sets them. */
  side?: number
  /** Whether it shows pixel art, whose edges stay sharp. */
  pixel: boolean
  className?: string
}

/** The canvas of a small decorative picture, hidden from screen readers. */
export function PictureCanvas({ ref, size, height = size, side, pixel, className }: PictureCanvasProps) {
  // Browsers hold on to removed elements that were scrolled, and so to every canvas in them. This frees the pixels.
  useEffect(() => {
    const canvas = ref.current
    const release = () => {
      if (canvas && !canvas.isConnected) canvas.width = 0
    }
    // Not immediately: a closing dialog leaves a copy of itself, which is painted from this canvas.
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
