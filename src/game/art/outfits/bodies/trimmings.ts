import { fillCircle, fillStarPath, type PixelPlot } from '#game/art/paint/artPrimitives.ts'
import { line } from '#game/art/paint/paths.ts'

/** Details that many coats share: buttons, stars, stitches and studs. `places` are given as x, y, x, y … */

export function dots(
  ctx: CanvasRenderingContext2D,
  radius: number,
  colour: string,
  places: readonly number[],
): void {
  for (let at = 0; at < places.length; at += 2) fillCircle(ctx, places[at]!, places[at + 1]!, radius, colour)
}

export function stars(
  ctx: CanvasRenderingContext2D,
  outerRadius: number,
  innerRadius: number,
  colour: string,
  places: readonly number[],
): void {
  ctx.fillStyle = colour
  for (let at = 0; at < places.length; at += 2) {
    fillStarPath(ctx, places[at]!, places[at + 1]!, outerRadius, innerRadius)
  }
}

/** Strokes the path as a dashed line, for stitches and chain links. */
export function stitch(
  ctx: CanvasRenderingContext2D,
  colour: string,
  width: number,
  length: number,
  gap: number,
): void {
  ctx.setLineDash([length, gap])
  line(ctx, colour, width)
  ctx.setLineDash([])
}

/** Paints single cells of a pixel drawing. */
export function cells(plot: PixelPlot, colour: string, places: readonly number[]): void {
  for (let at = 0; at < places.length; at += 2) plot(places[at]!, places[at + 1]!, 1, 1, colour)
}
