import type { PixelPlot } from '#game/art/paint/artPrimitives.ts'
import type { OutfitRecipe } from './recipes.ts'

/** Paints the rounded crown that many pixel hats share, from row `top` to `bottom`, lit from the left. */
export function hatDome(
  plot: PixelPlot,
  { h, hl, hd }: OutfitRecipe,
  top: number,
  bottom: number,
  w: number,
  main = h,
  light = hl,
  dark = hd,
): void {
  for (let y = top; y <= bottom; y++) {
    const share = (y - top) / Math.max(1, bottom - top)
    const half = Math.round(w * Math.sqrt(Math.min(1, 0.25 + 1.2 * share)))
    plot(-half, y, 2 * half, 1, main)
    plot(-half, y, 2, 1, light)
    plot(half - 2, y, 2, 1, dark)
  }
}
