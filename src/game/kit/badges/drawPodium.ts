/*
 * Draws the podium steps, their shadow and falling confetti, as smooth shapes or as pixel art.
 * Both styles read the same step data and get their confetti from one function of the time, so
 * nothing is stored between frames and the pieces follow the same paths in either style.
 */
import { fill, fillStroke, roundedBox } from '#game/art/paint/paths.ts'
import { confettiColours, podiumSteps, stepDigits } from './trophy.data.ts'
import { fillCell, TROPHY_INK } from './trophyScene.ts'

/** Draws the podium and its confetti as smooth shapes. `t` is in seconds. */
export function drawPodiumVector(context: CanvasRenderingContext2D, t: number): void {
  // These settings serve all steps and stay on the context after the call; only the confetti is
  // wrapped in save and restore.
  context.strokeStyle = TROPHY_INK
  context.lineWidth = 1.6
  context.font = 'bold 11px system-ui, sans-serif'
  context.textAlign = 'center'
  for (const { label, x, y, width, height, gradient } of podiumSteps) {
    const paint = context.createLinearGradient(x, y, x + width, y + height)
    paint.addColorStop(0, gradient[0])
    paint.addColorStop(1, gradient[1])
    fillStroke(roundedBox(context, x, y, width, height, 3), paint)
    fillCell(context, 'rgb(255 255 255 / 0.55)', x + 2, y + 2, width - 4, 2)
    context.fillStyle = TROPHY_INK
    context.fillText(label, x + width / 2, y + 16)
  }
  context.beginPath()
  context.ellipse(60, 91, 50, 3, 0, 0, 2 * Math.PI)
  fill(context, 'rgb(0 0 0 / 0.18)')
  for (const { n, x, y, colour, fallen } of confettiAt(t)) {
    context.save()
    context.translate(x, y)
    context.rotate(3 * t + n)
    // Multiplying keeps any transparency the caller has set. A piece fades to nothing as it
    // reaches the bottom, which hides its jump back to the top.
    context.globalAlpha *= 1 - fallen
    fillCell(context, colour, -1.5, -1, 3, 2)
    context.restore()
  }
}

/** Draws the podium and its confetti as pixel art. */
export function drawPodiumPixel(context: CanvasRenderingContext2D, t: number): void {
  for (const { label, x, y, width, height, cells } of podiumSteps) {
    // The order matters: the ink fills the whole step, and the inset layers leave a border of one
    // unit. Highlights and shade then cover parts of the middle colour.
    fillCell(context, TROPHY_INK, x, y, width, height)
    fillCell(context, cells[1], x + 1, y + 1, width - 2, height - 2)
    fillCell(context, cells[0], x + 1, y + 1, width - 2, 2)
    fillCell(context, cells[0], x + 1, y + 1, 1, height - 2)
    fillCell(context, cells[2], x + width - 3, y + 3, 2, height - 4)
    fillCell(context, cells[3], x + 1, y + height - 2, width - 2, 1)
    drawDigit(context, stepDigits[label], x + Math.floor(width / 2) - 2, y + 7)
  }
  fillCell(context, 'rgb(0 0 0 / 0.25)', 12, 91, 96)
  for (const { n, x, y, colour, fallen } of confettiAt(t)) {
    // Pixel confetti doesn't fade, so it disappears at 0.85 of the way, at y 51.
    if (fallen > 0.85) continue
    // Switches between two widths four times a second, so that the piece seems to turn. Adding `n`
    // makes neighbouring pieces alternate.
    const isWide = Math.floor(4 * t + n) % 2 === 1
    fillCell(context, colour, Math.round(x), Math.round(y), isWide ? 2 : 1)
  }
}

function drawDigit(context: CanvasRenderingContext2D, rows: readonly string[], x: number, y: number): void {
  // Lists lit cells as column and row, row by row: `010` in row 2 gives [1, 2].
  const lit = rows.flatMap((cells, row) =>
    [...cells].flatMap((cell, at) => (cell === '1' ? [[at, row]] : [])),
  )
  // Draws the cells from the top left, so that each one covers the shadows of earlier cells.
  for (const [column, row] of lit) {
    fillCell(context, TROPHY_INK, x + column! + 1, y + row! + 1)
    fillCell(context, '#fffdf2', x + column!, y + row!)
  }
}

/** Returns ten pieces of confetti that fall in an endless loop. */
function confettiAt(t: number) {
  return Array.from({ length: 10 }, (_, n) => {
    // One fall takes 1 / 0.35, or about 2.9 seconds. `t` mustn't be negative, because the
    // remainder would be negative too.
    const fallen = (0.35 * t + 0.13 * n) % 1
    // Spreads the pieces without randomness: piece 3 has 111 % 104 = 7, so it falls around x 15
    // and sways by up to 3.
    const x = 8 + ((37 * n) % 104) + 3 * Math.sin(2 * t + n)
    return { n, x, y: 60 * fallen, colour: confettiColours[n % 4]!, fallen }
  })
}
