import { toBrasilia } from '#game/model/calendar/brasilia.ts'
import { isEventActive } from '#game/model/calendar/events.ts'
import type { Cell } from './setArt.ts'

/** Strokes and signs that several sets share. */

export const SET_CONFETTI_COLORS = ['#ff2a4a', '#ffd23a', '#2a8aff', '#3ac84a', '#ff8a1a', '#c84aff'] as const

/** Corners as [x, y]. */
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

/** Digits of 3 by 5 cells: five rows from the top, the left cell in the highest bit. */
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

/** The last two digits of the year that the New Year's pieces celebrate. */
export function newYearDigits(now = new Date()): string {
  const there = toBrasilia(now)
  const hasBegun = there.getUTCMonth() === 0 && isEventActive('anonovo', null, now)
  return String(there.getUTCFullYear() + (hasBegun ? 0 : 1)).slice(-2)
}
