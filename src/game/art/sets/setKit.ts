import { fillCircle, fillStarPath, type PixelPlot } from '#game/art/paint/artPrimitives.ts'
import { curve, fill } from '#game/art/paint/paths.ts'
import { toBrasilia } from '#game/model/calendar/brasilia.ts'
import { isEventActive } from '#game/model/calendar/events.ts'
import type { SetPalette } from '#game/model/sets/cosmeticSet.ts'
import { holidaySetById } from '#game/model/sets/holidays.ts'
import { ZODIAC_SETS } from '#game/model/sets/zodiac.ts'
import { facingFactors } from './mirrorPlot.ts'
import type { Cell } from './setArt.ts'

/**
 * Drawing functions that several sets share. See also `art/paint/paths.ts` for paths, outlined shapes and lines,
 * `art/paint/artPrimitives.ts` for discs, stars and glows, and `mirrorPlot.ts` for mirrored cells.
 */

/** Returns the colours of a holiday or zodiac set, by the set's id. */
export function coloursOfSet(setId: string): SetPalette {
  const set = holidaySetById(setId) ?? ZODIAC_SETS.find(({ id }) => id === setId)
  if (!set) throw new Error(`No set is called ${setId}`)
  return set
}

/**
 * How far a silhouette sways to the side: `swayAt` in units for the smooth style, `cellSwayAt` in whole cells for pixel
 * art.
 */
export const swayAt = (time: number) => 0.8 * Math.sin(3 * time)
export const cellSwayAt = (time: number) => Math.round(Math.sin(3 * time))

/**
 * Paints the left side, then the right one, each with the x axis pointing outwards: anything drawn at a positive x
 * appears on both sides. When drawing a silhouette, pass its `facing`, so that both sides get narrower as the hero
 * turns.
 */
export function bothSides(ctx: CanvasRenderingContext2D, paint: (side: number) => void, facing = 1): void {
  const { sc, fl } = facingFactors(facing)
  for (const side of [-fl, fl]) {
    ctx.save()
    ctx.scale(side * sc, 1)
    paint(side)
    ctx.restore()
  }
}

/** Returns a vertical gradient from one colour at `top` to another at `bottom`. */
export function verticalFade(
  ctx: CanvasRenderingContext2D,
  top: number,
  topColour: string,
  bottom: number,
  bottomColour: string,
): CanvasGradient {
  const gradient = ctx.createLinearGradient(0, top, 0, bottom)
  gradient.addColorStop(0, topColour)
  gradient.addColorStop(1, bottomColour)
  return gradient
}

/** Returns a gradient from the middle of a disc to its rim. */
export function radialFade(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  radius: number,
  inner: string,
  rim: string,
): CanvasGradient {
  const gradient = ctx.createRadialGradient(x, y, 0, x, y, radius)
  gradient.addColorStop(0, inner)
  gradient.addColorStop(1, rim)
  return gradient
}

/**
 * Traces the outline of a tailcoat's right tail. Call it in `bothSides`, which mirrors it. The tails meet behind the
 * body: if they hung apart, they would look like trouser legs.
 */
export function coatTailPath(ctx: CanvasRenderingContext2D, wind: number): CanvasRenderingContext2D {
  const edges = [
    [9, -14],
    [15, -2, 18 + wind, 9],
    [8, 8, 0, 2],
  ]
  return curve(ctx, [0, -14], edges)
}

/** A tailcoat's right tail in pixel art: the inner and outer end of each row, from the top down. */
export const coatTailRows = Array.from({ length: 19 }, (_, row) => ({
  y: row - 12,
  inner: Math.max(0, 3 * (row - 14)),
  outer: 7 + Math.round(0.45 * row),
}))

/** Traces the outline of a flame or drop. It is round at (x, y), with its tip `height` above and `lean` to the side. */
export function flamePath(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  width: number,
  height: number,
  lean = 0,
): CanvasRenderingContext2D {
  const half = width / 2
  return curve(
    ctx,
    [x, y],
    [
      [x - 1.3 * half, y, x - half, y - 0.5 * height, x + lean, y - height],
      [x + half, y - 0.5 * height, x + 1.3 * half, y, x, y],
    ],
  )
}

/** Draws a five-pointed star. The smaller its inner radius, the slimmer it is. */
export function drawStar(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  outerRadius: number,
  innerRadius: number,
  paint: string | CanvasGradient,
): void {
  ctx.fillStyle = paint
  fillStarPath(ctx, x, y, outerRadius, innerRadius)
}

/** Draws a flower with five round petals. */
export function drawFlower(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  petals: { colour: string; radius: number; distance: number; turn?: number },
  middle: { colour: string; radius: number },
): void {
  ctx.beginPath()
  for (let petal = 0; petal < 5; petal++) {
    const angle = (petals.turn ?? 0) + (2 * Math.PI * petal) / 5
    const [petalX, petalY] = [x + petals.distance * Math.cos(angle), y + petals.distance * Math.sin(angle)]
    ctx.moveTo(petalX + petals.radius, petalY)
    ctx.arc(petalX, petalY, petals.radius, 0, 2 * Math.PI)
  }
  fill(ctx, petals.colour)
  fillCircle(ctx, x, y, middle.radius, middle.colour)
}

/**
 * Returns a `PixelPlot` that moves, turns or scales cells. Scaling the canvas instead would blur them. Coordinates are
 * rounded after the transformation, because rounding them first would leave gaps.
 */
export function placedPlot(
  plot: PixelPlot,
  place: (x: number, y: number) => readonly [x: number, y: number],
): PixelPlot {
  return (x, y, w, h, colour) => {
    const [startX, startY] = place(x, y).map(Math.round) as [number, number]
    const [endX, endY] = place(x + w, y + h).map(Math.round) as [number, number]
    const [left, top] = [Math.min(startX, endX), Math.min(startY, endY)]
    plot(left, top, Math.max(startX, endX) - left, Math.max(startY, endY) - top, colour)
  }
}

export const SET_CONFETTI_COLORS = ['#ff2a4a', '#ffd23a', '#2a8aff', '#3ac84a', '#ff8a1a', '#c84aff'] as const

/** Fills the polygon with corners at `points`, and outlines it unless `outline` is false. */
export function fillPolygon(
  ctx: CanvasRenderingContext2D,
  points: readonly (readonly [x: number, y: number])[],
  colour: string,
  outline = true,
): void {
  ctx.fillStyle = colour
  ctx.beginPath()
  for (const [x, y] of points) ctx.lineTo(x, y)
  ctx.closePath()
  ctx.fill()
  if (outline) ctx.stroke()
}

export function drawSetHeart(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  size: number,
  colour: string,
  pixel: boolean,
  cell: Cell,
): void {
  if (pixel) {
    cell(x - 1, y, colour)
    cell(x + 1, y, colour)
    cell(x - 1, y + 1, colour, 3, 1)
    cell(x, y + 2, colour)
    return
  }
  const [tip, notch] = [y + 1.2 * size, y - 0.2 * size]
  ctx.fillStyle = colour
  ctx.beginPath()
  ctx.moveTo(x, tip)
  ctx.bezierCurveTo(x - 1.6 * size, y, x - size, y - size, x, notch)
  ctx.bezierCurveTo(x + size, y - size, x + 1.6 * size, y, x, tip)
  ctx.fill()
}

/**
 * A bitmap font for the digits 0 to 9, each 3 cells wide and 5 high. A digit is a list of its rows from top to bottom,
 * and the highest bit of a row is its left cell.
 */
export const DIGIT_FONT_3X5 = [
  [7, 5, 5, 5, 7],
  [2, 6, 2, 2, 7],
  [7, 1, 7, 4, 7],
  [7, 1, 3, 1, 7],
  [5, 5, 7, 1, 1],
  [7, 4, 7, 1, 7],
  [7, 4, 7, 5, 7],
  [7, 1, 2, 2, 2],
  [7, 5, 7, 5, 7],
  [7, 5, 7, 1, 7],
] as const

/** Returns the last two digits of the year that the New Year's items celebrate. */
export function newYearDigits(now = new Date()): string {
  const brasiliaTime = toBrasilia(now)
  const hasBegun = brasiliaTime.getUTCMonth() === 0 && isEventActive('anonovo', null, now)
  return String(brasiliaTime.getUTCFullYear() + (hasBegun ? 0 : 1)).slice(-2)
}
