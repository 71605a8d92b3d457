import type { PixelPlot } from '#game/art/paint/artPrimitives.ts'
import { placedPlot } from './setKit.ts'

/**
 * Moves a drawing vertically by `dy`, then scales it and turns it about (`px`, `py`). Pixel art may have its own
 * offset, `pdy`.
 */
export interface Placement {
  px?: number
  py?: number
  r?: number
  s?: number
  sx?: number
  dy?: number
  pdy?: number
}

export function placeOnCanvas(ctx: CanvasRenderingContext2D, placement: Placement): void {
  ctx.transform(...matrixOf(placement, placement.dy))
}

export function placePlot(plot: PixelPlot, placement: Placement): PixelPlot {
  const [a, b, c, d, e, f] = matrixOf(placement, placement.pdy ?? placement.dy)
  return placedPlot(plot, (x, y) => [a * x + c * y + e, b * x + d * y + f])
}

/** Returns the matrix in the order of `ctx.transform`'s arguments. */
function matrixOf({ px = 0, py = 0, r = 0, s = 1, sx = s }: Placement, dy = 0) {
  const [cos, sin] = [Math.cos(r), Math.sin(r)]
  const [a, b, c, d] = [sx * cos, sx * sin, -s * sin, s * cos]
  const [fromX, fromY] = [-px, dy - py]
  return [a, b, c, d, px + a * fromX + c * fromY, py + b * fromX + d * fromY] as const
}
