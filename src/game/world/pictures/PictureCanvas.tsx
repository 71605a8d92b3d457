import { type RefObject, useEffect } from 'react'

interface PictureCanvasProps {
  ref: RefObject<HTMLCanvasElement | null>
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
  // The page's history holds on to whatever was scrolled, which would keep the pixels of every picture in it.
  useEffect(() => {
    const canvas = ref.current
    const release = () => {
      if (canvas && !canvas.isConnected) canvas.width = 0
    }
    // Not at once: a closed dialog leaves a copy, which is painted from it.
    return () => void setTimeout(release)
  }, [ref])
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
