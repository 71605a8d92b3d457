/*
 * Paints the trophy scene as soon as the canvas is in the page, then animates it unless the user
 * prefers reduced motion.
 */
import { useLayoutEffect, useRef } from 'react'
import { animate, sharpCanvasSize } from '#game/world/pictures/livePicture.ts'
import { PictureCanvas } from '#game/world/pictures/PictureCanvas.tsx'
import { drawTrophyScene } from './drawTrophyScene.ts'
import { TROPHY_CANVAS_HEIGHT, TROPHY_CANVAS_WIDTH } from './trophyScene.ts'

/** The hero on the top step of a podium, with his trophy. */
export function TrophyCanvas({ pixel, size = 120 }: { pixel: boolean; size?: number }) {
  const canvas = useRef<HTMLCanvasElement>(null)
  useLayoutEffect(() => {
    const element = canvas.current!
    const context = element.getContext('2d')
    if (!context) return
    // Pixel art keeps the scene's own resolution. Otherwise the canvas width becomes
    // `sharpCanvasSize(size)`, and the height follows in proportion.
    const scale = pixel ? 1 : sharpCanvasSize(size) / TROPHY_CANVAS_WIDTH
    // Setting a canvas's size erases it, so this has to come before the first `draw`.
    element.width = Math.round(TROPHY_CANVAS_WIDTH * scale)
    element.height = Math.round(TROPHY_CANVAS_HEIGHT * scale)
    const draw = (seconds: number) => drawTrophyScene(context, scale, pixel, seconds)
    draw(0)
    if (matchMedia('(prefers-reduced-motion: reduce)').matches) return
    return animate(element, draw, 33)
  }, [pixel, size])

  return (
    <PictureCanvas
      ref={canvas}
      size={size}
      height={(size * TROPHY_CANVAS_HEIGHT) / TROPHY_CANVAS_WIDTH}
      pixel={pixel}
    />
  )
}
