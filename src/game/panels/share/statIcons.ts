/*
 * Paints small stat icons on a 2D canvas. The entry point maps a box of 24 units onto the
 * requested square, then hands the context to the painter for that kind, which works purely in
 * those units. Painters change stroke colors, widths and line caps without undoing them, because
 * the surrounding save and restore does that. They therefore have to be called through the entry
 * point.
 */
import { curve, ellipse, fill, fillStroke, line, polygon, roundedBox } from '#game/art/paint/paths.ts'

type Context = CanvasRenderingContext2D
export type StatKind = 'carrot' | 'star' | 'clock' | 'platform' | 'trophy'

/** Draws a stat's icon in a square around (cx, cy). */
export function drawStatIcon(ctx: Context, kind: StatKind, cx: number, cy: number, size: number): void {
  ctx.save()
  // The shift comes before the scaling, so it is in the caller's units. For size 54 at cy 1088,
  // the box starts at 1061 and each unit is 54 / 24 = 2.25 wide.
  ctx.translate(cx - size / 2, cy - size / 2)
  ctx.scale(size / 24, size / 24)
  ctx.lineWidth = 1
  ctx.lineJoin = 'round'
  // The trophy has no entry in the map and is drawn through this fallback. The map's keys are
  // plain strings, so a new kind without an entry would compile and show a trophy.
  const draw = drawings.get(kind) ?? drawTrophy
  draw(ctx)
  ctx.restore()
}

// All icons are drawn in a box of 24 units, lit from the top left.

const drawings: ReadonlyMap<string, (ctx: Context) => void> = new Map([
  ['carrot', drawCarrot],
  ['star', drawStar],
  ['clock', drawClock],
  ['platform', drawPlatform],
])

/**
 * The gradient spans the whole box, not the shape, so a shape shows just its part of the range.
 * The platform, from (2, 9) to (22, 15.5), runs from about 23% to 78%.
 */
function shaded(ctx: Context, light: string, dark: string): CanvasGradient {
  const gradient = ctx.createLinearGradient(0, 0, 24, 24)
  gradient.addColorStop(0, light)
  gradient.addColorStop(1, dark)
  return gradient
}

function drawCarrot(ctx: Context): void {
  ctx.strokeStyle = '#1f7a36'
  // Each leaf is tilted by its angle and pushed 4.2 units from (17, 7) along its own length, so
  // the three fan out from one point. They come first so that the body covers their lower ends.
  for (const angle of [0.05, 0.75, 1.45]) {
    fillStroke(
      ellipse(ctx, 17 + 4.2 * Math.cos(angle - 1.53), 7 + 4.2 * Math.sin(angle - 1.53), 1.9, 4.4, angle),
      '#3fbf5c',
    )
  }
  ctx.strokeStyle = '#8a3c08'
  const body = curve(
    ctx,
    [13.2, 5.4],
    [
      [16.2, 3.9, 20.1, 7.8, 18.6, 10.8],
      [15.6, 16.2, 9.2, 20.4, 3.2, 21.9],
      [1.6, 22.3, 1.7, 22.4, 2.1, 20.8],
      [3.6, 14.8, 7.8, 8.4, 13.2, 5.4],
    ],
  )
  fillStroke(body, shaded(ctx, '#ffb35c', '#e0620c'))
  for (const [x, y] of [[9.4, 9.6] as const, [12.6, 12.4] as const, [7.2, 14.8] as const]) {
    line(polygon(ctx, [x, y, x + 2, y + 1.6], false), '#8a3c08', 0.9)
  }
}

function drawStar(ctx: Context): void {
  // Even corners are tips and odd ones notches, starting straight up. The centre is at 12.8
  // because a five-pointed star reaches less far down than up: it spans from 1.4 to about 22.
  const corners = Array.from({ length: 10 }, (_, corner) => {
    const angle = (corner * Math.PI) / 5 - Math.PI / 2
    const radius = corner % 2 ? 5 : 11.4
    return [12 + radius * Math.cos(angle), 12.8 + radius * Math.sin(angle)]
  })
  ctx.strokeStyle = '#a8730c'
  fillStroke(polygon(ctx, corners.flat()), shaded(ctx, '#fff3b0', '#d99a14'))
}

function drawClock(ctx: Context): void {
  ctx.strokeStyle = '#3b4566'
  ctx.lineWidth = 1.3
  fillStroke(ellipse(ctx, 12, 12, 10), shaded(ctx, '#ffffff', '#c3cbe0'))
  ctx.lineCap = 'round'
  line(polygon(ctx, [12, 6, 12, 12.5, 16, 14.5], false), '#e23d4b', 2)
}

function drawPlatform(ctx: Context): void {
  ctx.strokeStyle = '#164f80'
  fillStroke(roundedBox(ctx, 2, 9, 20, 6.5, 3.2), shaded(ctx, '#9fe2ff', '#2b8fd6'))
}

function drawTrophy(ctx: Context): void {
  for (const side of [-1, 1]) {
    // The left arc mirrors the right one: π − 1.24 ≈ 1.9 and π + 1.5 ≈ 4.64. The cup is painted
    // later and covers the inner ends.
    const handle = ellipse(ctx, 12 + 6 * side, 7, 3.6, 3.9, 0, side > 0 ? -1.5 : 1.9, side > 0 ? 1.24 : 4.64)
    line(handle, '#a8730c', 1.6)
  }
  const gold = shaded(ctx, '#fff3b0', '#d99a14')
  const cup = curve(
    ctx,
    [5.6, 2.5],
    [
      [18.4, 2.5],
      [18.4, 9.6, 16, 13.6, 12, 13.6],
      [8, 13.6, 5.6, 9.6, 5.6, 2.5],
    ],
  )
  fill(cup, gold)
  fill(polygon(ctx, [10.8, 13, 13.2, 13, 13.8, 18, 10.2, 18]), gold)
  fill(roundedBox(ctx, 7, 17.6, 10, 3.6, 1.2), gold)
}
