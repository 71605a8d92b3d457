import { useLayoutEffect, useRef } from 'react'
import type { GemIcon } from '#game/art/paint/relicLook.ts'
import { drawGemCarrot } from '#game/art/relics/gemCarrot.ts'
import { usePixelArtMode } from '#game/model/settings/usePixelArtMode.ts'
import { animate, renderWhenVisible, sharpCanvasSize } from '#game/world/pictures/livePicture.ts'
import { PictureCanvas } from '#game/world/pictures/PictureCanvas.tsx'

/** A low frame rate is enough for the slow glitter, and there may be dozens of icons. */
const frameIntervalMs = 62
/** The side length of the drawing, in its own units. */
const units = 22

interface CurrencyIconProps {
  /** A currency, or the gem of a relic. */
  id: GemIcon
  /** In CSS pixels. */
  size?: number
  /** Whether to disable the glitter animation. */
  still?: boolean
  /** Whether to wait until the icon is visible before drawing it. Only affects still icons. */
  lazy?: boolean
}

/** The glittering carrot that stands for a currency. */
export function CurrencyIcon({ id, size = 20, still = false, lazy = false }: CurrencyIconProps) {
  const pixel = usePixelArtMode()
  const canvas = useRef<HTMLCanvasElement>(null)

  useLayoutEffect(() => {
    const element = canvas.current!
    const side = pixel ? units : sharpCanvasSize(size)
    const draw = (seconds: number) => {
      const context = element.getContext('2d')
      if (!context) return
      if (element.width !== side) element.width = element.height = side
      context.setTransform(side / units, 0, 0, side / units, 0, 0)
      context.clearRect(0, 0, units, units)
      drawGemCarrot(context, 11, 13, id, pixel, 0.3 + seconds)
    }
    if (still && lazy) return renderWhenVisible(element, () => draw(0))
    draw(0)
    return still ? undefined : animate(element, draw, frameIntervalMs)
  }, [id, size, pixel, still, lazy])

  return <PictureCanvas ref={canvas} size={size} pixel={pixel} className="inline-block shrink-0" />
}
