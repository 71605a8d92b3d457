import { useLayoutEffect, useRef } from 'react'
import { animate } from '#game/world/hero/runAvatar.ts'
import { drawTrophyScene } from './drawTrophyScene.ts'
import { TROPHY_CANVAS_HEIGHT, TROPHY_CANVAS_WIDTH } from './trophyScene.ts'

/** The hero on the top step of a podium, with his trophy. */
export function TrophyCanvas({
  pixel,
  size = 120,
}: {
  pixel: boolean /** Its width in CSS pixels. */
  size?: number
}) {
  const canvas = useRef<HTMLCanvasElement>(null)
  useLayoutEffect(() => {
    const element = canvas.current!
    const context = element.getContext('2d')
    if (!context) return
    const scale = pixel ? 1 : (Math.min(3, window.devicePixelRatio || 1) * size) / TROPHY_CANVAS_WIDTH
    element.width = Math.round(TROPHY_CANVAS_WIDTH * scale)
    element.height = Math.round(TROPHY_CANVAS_HEIGHT * scale)
    const draw = (seconds: number) => drawTrophyScene(context, scale, pixel, seconds)
    draw(0)
    if (matchMedia('(prefers-reduced-motion: reduce)').matches) return
    return animate(element, draw, 33)
  }, [pixel, size])

  return (
    // biome-ignore lint/a11y/noAriaHiddenOnFocusable: a canvas takes no focus
    <canvas
      ref={canvas}
      aria-hidden="true"
      style={{
        width: size,
        height: (size * TROPHY_CANVAS_HEIGHT) / TROPHY_CANVAS_WIDTH,
        imageRendering: pixel ? 'pixelated' : 'auto',
      }}
    />
  )
}
