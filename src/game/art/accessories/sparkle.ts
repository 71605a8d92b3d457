/*
 * Fills the sparkle inside the `atOpacity` callback, so the given opacity applies, and hands
 * `fillSparkle` half the given radius.
 */
import { atOpacity } from '#game/art/paint/paths.ts'
import { fillSparkle } from '#game/art/paint/relicLook.ts'

/** Draws a white, four-pointed sparkle. */
export function sparkle(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  radius: number,
  opacity: number,
): void {
  atOpacity(ctx, opacity, () => {
    ctx.fillStyle = '#ffffff'
    fillSparkle(ctx, x, y, radius / 2)
  })
}
