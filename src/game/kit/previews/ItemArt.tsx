import { useLayoutEffect, useRef } from 'react'
import { isTrailId } from '#game/model/catalog/itemIds.ts'
import { usePixelArtMode } from '#game/model/settings/usePixelArtMode.ts'
import { animate, renderWhenVisible, sharpCanvasSize } from '#game/world/pictures/livePicture.ts'
import { PictureCanvas } from '#game/world/pictures/PictureCanvas.tsx'
import { trailBackground } from './animateTrail.ts'
import { drawItem, ITEM_PIXEL_SIZE } from './drawItem.ts'

interface ItemArtProps {
  id: string
  /** In CSS pixels. */
  size?: number
  className?: string
  /** Whether to draw a single picture instead of an animation. */
  still?: boolean
  /** Whether to wait until the picture is visible before drawing it. Only affects still pictures. */
  lazy?: boolean
  /** Whether the item fills the picture, regardless of its size on the hero. */
  framed?: boolean
  /** Whether to draw pixel art. Defaults to the game's current style. */
  pixel?: boolean
}

/** An accessory or other item, shown without the hero. */
export function ItemArt({
  id,
  size = 40,
  className = '',
  still = false,
  lazy = false,
  framed = true,
  pixel: givenStyle,
}: ItemArtProps) {
  const isPixelArt = usePixelArtMode()
  const pixel = givenStyle ?? isPixelArt
  const canvas = useRef<HTMLCanvasElement>(null)

  useLayoutEffect(() => {
    const element = canvas.current!
    const side = pixel ? ITEM_PIXEL_SIZE : sharpCanvasSize(size)
    const draw = (seconds: number) => {
      // Gets the context only when drawing, so that canvases that never come into view take no memory.
      const context = element.getContext('2d')
      if (!context) return
      if (element.width !== side) element.width = element.height = side
      drawItem(context, id, 1 + seconds, { pixel, framed })
    }
    if (still && lazy) return renderWhenVisible(element, () => draw(0))
    draw(0)
    if (still || matchMedia('(prefers-reduced-motion: reduce)').matches) return
    return animate(element, draw, 33)
  }, [id, size, still, lazy, framed, pixel])

  return (
    <PictureCanvas
      ref={canvas}
      size={size}
      pixel={pixel}
      className={isTrailId(id) ? `${trailBackground} ${className}` : className}
    />
  )
}
