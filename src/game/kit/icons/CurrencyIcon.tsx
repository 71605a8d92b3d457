import { useLayoutEffect, useRef } from 'react'
import type { GemIcon } from '#game/art/paint/relicLook.ts'
import { drawGemCarrot } from '#game/art/relics/gemCarrot.ts'
import { usePixelArtMode } from '#game/model/settings/usePixelArtMode.ts'
import { animate } from '#game/world/hero/runAvatar.ts'

/** The side of the drawing, in its own units. */
const units = 22

interface CurrencyIconProps {
  /** A currency, or the gem of a relic. */
  id: GemIcon
  /** In CSS pixels. */
  size?: number
  /** Without the glitter, where frames are dear. */
  still?: boolean
}

/** A currency's carrot, which glitters a little. */
export function CurrencyIcon({ id, size = 20, still = false }: CurrencyIconProps) {
  const pixel = usePixelArtMode()
  const canvas = useRef<HTMLCanvasElement>(null)

  useLayoutEffect(() => {
    const context = canvas.current!.getContext('2d')
    if (!context) return
    const side = pixel ? units : Math.round(size * Math.min(3, window.devicePixelRatio || 1))
    canvas.current!.width = side
    canvas.current!.height = side
    const draw = (seconds: number) => {
      context.setTransform(side / units, 0, 0, side / units, 0, 0)
      context.clearRect(0, 0, units, units)
      drawGemCarrot(context, 11, 13, id, pixel, 0.3 + seconds)
    }
    draw(0)
    return still ? undefined : animate(canvas.current!, draw, 33)
  }, [id, size, pixel, still])

  return (
    // biome-ignore lint/a11y/noAriaHiddenOnFocusable: a canvas takes no focus
    <canvas
      ref={canvas}
      aria-hidden="true"
      className="inline-block shrink-0"
      style={{ width: size, height: size, imageRendering: pixel ? 'pixelated' : 'auto' }}
    />
  )
}
