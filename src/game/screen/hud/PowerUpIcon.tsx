/*
 * Draws a power-up's icon on a canvas, and draws it again before the browser paints whenever the
 * id, style or size changes. The pixel style always uses a 16 by 16 bitmap.
 */
import { useLayoutEffect, useRef } from 'react'
import { drawPowerUpIcon } from '#game/world/draw/pickupIcons.ts'
import { sharpCanvasSize } from '#game/world/pictures/livePicture.ts'
import { PictureCanvas } from '#game/world/pictures/PictureCanvas.tsx'

/** The width of a power-up's drawing, in the drawing's units. */
const pictureSize = 34

export function PowerUpIcon({ id, pixel, size = 22 }: { id: string; pixel: boolean; size?: number }) {
  const canvas = useRef<HTMLCanvasElement>(null)
  useLayoutEffect(() => {
    const element = canvas.current
    const context = element?.getContext('2d')
    if (!element || !context) return
    const side = pixel ? 16 : sharpCanvasSize(size)
    // Setting the size also clears what was drawn before.
    element.width = element.height = side
    context.imageSmoothingEnabled = !pixel
    context.translate(side / 2, side / 2)
    // Puts the origin in the centre. At a side of 16, one drawing unit becomes 16 / 34, or about
    // 0.47 canvas pixels.
    context.scale(side / pictureSize, side / pictureSize)
    drawPowerUpIcon(context, id, pixel)
  }, [id, pixel, size])
  return <PictureCanvas ref={canvas} size={size} pixel={pixel} />
}
