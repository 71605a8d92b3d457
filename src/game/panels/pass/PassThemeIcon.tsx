/*
 * Draws a theme's emblem on a canvas in one of two styles, chosen by the pixel art mode. An effect
 * sizes the canvas for the style and redraws it when theme, size or mode changes. Pixel art comes
 * from the rectangles in passEmblems, smooth art from the path functions in shapes. Both use
 * coordinates from -16 to 16 around the centre, so each style only has to map those units to the
 * side of the canvas.
 */
import { useLayoutEffect, useRef } from 'react'
import { fillStarPath } from '#game/art/paint/artPrimitives.ts'
import { curve, ellipse, fill, fillStroke, line, polygon } from '#game/art/paint/paths.ts'
import type { PassThemeId } from '#game/model/pass/themes.data.ts'
import { usePixelArtMode } from '#game/model/settings/usePixelArtMode.ts'
import { sharpCanvasSize } from '#game/world/pictures/livePicture.ts'
import { PictureCanvas } from '#game/world/pictures/PictureCanvas.tsx'
import { passEmblems } from './passEmblems.data.ts'

/** The side length of the square in which the icons are drawn. */
const units = 32
const ink = '#17243a'

/** The emblem of a season's theme. */
export function PassThemeIcon({ theme, size = 28 }: { theme: PassThemeId; size?: number }) {
  const pixel = usePixelArtMode()
  const canvas = useRef<HTMLCanvasElement>(null)

  // A layout effect runs before the browser paints, so no empty canvas flashes up.
  useLayoutEffect(() => {
    const context = canvas.current!.getContext('2d')
    if (!context) return
    const side = pixel ? Math.round(size) : sharpCanvasSize(size)
    // Setting the width also resets the context. Without that, the translate and scale in
    // drawShapes would add up from one run to the next.
    canvas.current!.width = canvas.current!.height = side
    if (pixel) drawCells(context, theme, side)
    else drawShapes(context, theme, side)
  }, [theme, size, pixel])

  return <PictureCanvas ref={canvas} size={size} pixel={pixel} className="shrink-0" />
}

/**
 * Example for a side of 28: x = -10 with a width of 20 has its edges at 5.25 and 22.75, which
 * become 5 and 23.
 */
function drawCells(ctx: CanvasRenderingContext2D, theme: PassThemeId, side: number): void {
  // Aligns every edge to whole pixels at any size.
  const at = (unit: number) => Math.round((unit / units + 0.5) * side)
  // Later rectangles cover earlier ones.
  for (const [x, y, width, height, colour] of passEmblems[theme]) {
    ctx.fillStyle = colour
    // The size is the difference of two rounded edges, not a rounded size, so rectangles that
    // share an edge meet without a gap or an overlap.
    ctx.fillRect(at(x), at(y), at(x + width) - at(x), at(y + height) - at(y))
  }
}

function drawShapes(ctx: CanvasRenderingContext2D, theme: PassThemeId, side: number): void {
  // Moves the origin to the centre, then makes 32 units span the canvas. With a side of 56 the
  // scale is 1.75, and x = -12 lands on pixel 7.
  ctx.translate(side / 2, side / 2)
  ctx.scale(side / units, side / units)
  // The line width is in units, as it is set under the scale. The star of the fairy theme is
  // stroked directly with these settings.
  Object.assign(ctx, { strokeStyle: ink, lineWidth: 2, lineJoin: 'round' })
  shapes[theme](ctx)
}

const shapes: Readonly<Record<PassThemeId, (ctx: CanvasRenderingContext2D) => void>> = {
  /** A shell with a pearl, and a bubble. */
  ocean(ctx) {
    const light = '#d5fff1'
    const bends = [
      [-11, -10, 0, -12],
      [11, -10, 12, 8],
      [0, 3, -12, 8],
    ]
    fillStroke(curve(ctx, [-12, 8], bends), '#68e0d2')
    for (const x of [-7, 0, 7]) line(polygon(ctx, [0, -10, x, 5], false), light, 2)
    fill(ellipse(ctx, 0, -1, 3), '#fff4d0')
    line(ctx, light, 2)
    line(ellipse(ctx, 10, -11, 2.5), light, 2)
  },
  fairy(ctx) {
    // The star helper takes no colour, so the fill style has to be set first.
    ctx.fillStyle = '#d5b2ff'
    fillStarPath(ctx, 0, 0, 13, 5)
    ctx.stroke()
    fill(ellipse(ctx, 0, 0, 3), '#fff0a8')
  },
  /** A dinosaur's back with its plates. */
  dino(ctx) {
    const plate = '#b9dd62'
    fillStroke(ellipse(ctx, 0, 5, 7, 5), '#65a953')
    fillStroke(ellipse(ctx, -8, -5, 3, 7, -0.4), plate)
    fillStroke(ellipse(ctx, 0, -9, 3, 7), plate)
    fillStroke(ellipse(ctx, 8, -5, 3, 7, 0.4), plate)
  },
  /** Two feathers. */
  rainforest(ctx) {
    fillStroke(ellipse(ctx, -3, -1, 5, 13, -0.45), '#218bd0')
    fillStroke(ellipse(ctx, 4, 1, 4, 11, 0.35), '#f3c847')
    line(polygon(ctx, [-7, -11, 7, 12], false), '#fff0b0', 2)
  },
}
