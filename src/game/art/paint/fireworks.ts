import { fillCircle, fillRectColor } from './artPrimitives.ts'

const BURST_COLORS = ['#ff668e', '#ffd565', '#65d8ff', '#b59aff', '#73efb8', '#ffab69'] as const

/** Draws three bursts that take turns above and beside the hero's head. The origin is between his feet. */
export function fireworksTrio(ctx: CanvasRenderingContext2D, time: number, pixel: boolean): void {
  for (let burst = 0; burst < 3; burst++) {
    const cycle = 0.48 * time + burst / 3
    const round = Math.floor(cycle)
    const y = burst === 1 ? -49 : -31
    fireworkBurst(ctx, (burst - 1) * 21, y, 17, cycle - round, 3 * round + burst, pixel)
  }
}

/**
 * Draws one burst around (x, y). As `phase` runs from 0 to 1, sparks with short tails shoot out as far as `size`, hang,
 * sink a little and flicker out. The seed determines their number, colours and directions.
 */
export function fireworkBurst(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  size: number,
  phase: number,
  seed: number,
  pixel: boolean,
): void {
  const dot = pixel ? fillCells : fillCircle
  const rays = 9 + (seed % 4)
  const colour = BURST_COLORS[seed % 6]!
  const innerColour = BURST_COLORS[(seed + 2 + (seed % 3)) % 6]!
  // Rotates each burst by the golden angle from the previous one, so that their rays don't line up.
  const turn = 2.4 * seed
  const reach = 0.9 * size * (1 - (1 - phase) ** 3)
  const middle = y + 0.12 * size * phase ** 2

  ctx.save()
  ctx.globalAlpha *= 1 - phase ** 3
  for (let ray = 0; ray < rays; ray++) {
    const flickers = phase > 0.55 && (ray + Math.floor(24 * phase)) % 3 === 0
    if (flickers) continue
    const angle = turn + (2 * Math.PI * ray) / rays
    const length = ray % 2 ? 0.84 * reach : reach
    const spark = (share: number, radius: number, fill: string) =>
      dot(
        ctx,
        x + share * length * Math.cos(angle),
        middle + share * length * Math.sin(angle),
        radius * size,
        fill,
      )
    spark(0.45, 0.045, innerColour)
    spark(0.7, 0.025, colour)
    spark(0.85, 0.04, colour)
    spark(1, 0.06, colour)
  }
  if (phase < 0.3) dot(ctx, x, y, 0.4 * size * (0.3 - phase), '#ffffff')
  ctx.restore()
}

/** Fills a square of whole cells, used in pixel art instead of a disc. */
function fillCells(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  radius: number,
  colour: string,
): void {
  const side = Math.max(1, Math.round(2 * radius))
  fillRectColor(ctx, Math.round(x - side / 2), Math.round(y - side / 2), side, side, colour)
}
