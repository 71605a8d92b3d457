/*
 * Draws a gold cup with a sparkle, either as smooth shapes that sway or as cells that bob. Both
 * styles share the same gold and ink colours and depend only on the position and time passed in.
 */
import { curve, ellipse, fillStroke, polygon, roundedBox } from '#game/art/paint/paths.ts'
import { trophyCells } from './trophy.data.ts'
import { fillCell, TROPHY_GOLD, TROPHY_INK } from './trophyScene.ts'

const { hi, base, mid, sh } = TROPHY_GOLD

/** Draws a swaying trophy cup. (x, y) is near its foot; `t` is in seconds. */
export function drawTrophyVector(context: CanvasRenderingContext2D, x: number, y: number, t: number): void {
  context.save()
  context.translate(x, y)
  // Turns around (x, y) by at most 0.08 radians. Everything up to the restore, including the
  // gradient and the sparkle, sways along.
  context.rotate(0.08 * Math.sin(3 * t))
  context.strokeStyle = TROPHY_INK
  context.lineWidth = 1.4
  const gold = context.createLinearGradient(-7, -14, 7, 0)
  gold.addColorStop(0, hi)
  gold.addColorStop(0.45, base)
  gold.addColorStop(1, sh)

  // The handles are half circles open towards the cup. They come first so that the cup covers
  // their ends.
  ellipse(context, -7, -10, 3.5, 3.5, 0, Math.PI / 2, 1.5 * Math.PI).stroke()
  ellipse(context, 7, -10, 3.5, 3.5, 0, -Math.PI / 2, Math.PI / 2).stroke()
  const cup = curve(
    context,
    [-7, -15],
    [
      [7, -15],
      [7, -3, 0, -2],
      [-7, -3, -7, -15],
    ],
  )
  fillStroke(cup, gold)
  fillStroke(polygon(context, [-1.5, -2, 1.5, -2, 1.5, 2, -1.5, 2]), mid)
  fillStroke(roundedBox(context, -5, 2, 10, 3, 1), sh)
  fillCell(context, `rgb(255 255 255 / ${0.7 + 0.3 * Math.sin(5 * t)})`, -4.5, -13, 1.5, 6)
  fillStroke(ellipse(context, 0, 1, 3.6, 2.6), '#fff7ea')

  // Moves on from the swaying position of the cup, so the sparkle stays beside its rim while it
  // spins.
  context.translate(8, -17)
  context.rotate(t)
  context.fillStyle = '#ffffff'
  // The rays grow and shrink between 0.8 and 3.2 units.
  const length = 2 + 1.2 * Math.sin(4 * t)
  for (let quarter = 0; quarter < 4; quarter++) {
    polygon(context, [0, 0, 0.8, length, -0.8, length]).fill()
    context.rotate(Math.PI / 2)
  }
  context.restore()
}

const cellColours: Readonly<Record<string, string>> = { k: TROPHY_INK, h: hi, b: base, m: mid, s: sh }

/** Draws the cup as pixel art, bobbing up and down. */
export function drawTrophyPixel(context: CanvasRenderingContext2D, x: number, y: number, t: number): void {
  const left = Math.round(x)
  // The bobbing is rounded on its own, so the foot moves by -1, 0 or 1 whole cells.
  const foot = Math.round(y) + Math.round(Math.sin(3 * t))
  for (const [row, cells] of trophyCells.entries()) {
    for (const [column, cell] of [...cells].entries()) {
      // Characters without a colour are left transparent.
      const colour = cellColours[cell]
      if (colour) fillCell(context, colour, left - 6 + column, foot - 16 + row)
    }
  }
  // The plate goes over the finished cup; the smaller fills leave one cell of ink around it.
  fillCell(context, TROPHY_INK, left - 3, foot - 6, 6, 4)
  fillCell(context, '#fff7ea', left - 2, foot - 5, 4, 2)
  fillCell(context, '#e8cfab', left - 2, foot - 4, 4)
  // The sparkle shows for the first third of each second: at 0.2 s the remainder is 0, at 0.5 s it
  // is 1.
  if (Math.floor(3 * t) % 3 !== 0) return
  fillCell(context, '#ffffff', left + 7, foot - 19)
  fillCell(context, '#ffffff', left + 6, foot - 18, 3)
  fillCell(context, '#ffffff', left + 7, foot - 17)
}
