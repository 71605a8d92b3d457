/*
 * Draws the carrot, the halo behind pickups and the effects around the hero. Fixed shapes go
 * through the picture cache, while pulsing, flickering and bobbing are applied outside it through
 * opacity and position, so the cached pictures stay valid. The magnet ring turns and is therefore
 * drawn directly. Functions that change the opacity of a pen or the dash settings of the canvas
 * put them back themselves.
 */
import { ellipse, line, polygon } from '#game/art/paint/paths.ts'
import { Pen } from '#game/art/paint/pen.ts'
import { drawPicture } from '#game/art/paint/picture.ts'
import { hasFineDetail, paintMask } from './pixelMask.ts'

export function drawCarrotPixel(ctx: CanvasRenderingContext2D, x: number, y: number): void {
  drawPicture(new Pen(ctx, true), 'carrot', x, y, [8, 18, 8, 10], paintCarrot)
}

const carrotMask = [
  ' g   g ',
  ' gl lg ',
  '  glg  ',
  'yyoooos',
  'yooooos',
  ' yooos ',
  ' yddds ',
  ' yooos ',
  '  yos  ',
  '  yos  ',
  '   o   ',
]
const carrotColours = { g: '#2f9a3f', l: '#7fdc6a', y: '#ffc27a', o: '#ff8a2a', d: '#d8641c', s: '#b84e12' }

function paintCarrot(pen: Pen): void {
  const { box } = pen
  if (!hasFineDetail(pen)) {
    // The detailed carrot reaches from y = -16 to 9, so the centred mask is moved up 4 units to
    // cover about the same place.
    pen.frame(0, -4, 1, (localPen) => paintMask(localPen, carrotMask, carrotColours))
    return
  }
  for (const side of [-1, 1]) {
    box(3 * side - 1, -14, 2, 6, '#2f9a3f')
    box(3 * side, -15, 1, 2, '#7fdc6a')
  }
  box(-1, -16, 2, 8, '#55c34f')
  box(-1, -16, 1, 3, '#a6f08a')
  for (let row = 0; row < 16; row += 1) {
    const y = row - 7
    // Tapers the root: row 0 gives 6.5, rounded to 7, so 14 units wide. Row 15 gives about 0.5,
    // and the minimum of 1 keeps it 2 units wide.
    const half = Math.max(1, Math.round(6.5 - 0.4 * row))
    box(-half, y, 2 * half, 1, row % 4 === 3 ? '#d8641c' : '#ff8a2a')
    box(half - 1, y, 1, 1, '#b84e12')
    // In the narrowest rows, where `half` is 1, this box would land on the shaded right edge and
    // hide it.
    if (half > 2) box(1 - half, y, 1, 1, '#ffa850')
    box(-half, y, 1, 1, '#ffc27a')
  }
}

/** Draws the glow behind a pickup. Its golden ring is visible even against a bright sky. */
export function drawPickupHalo(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  time: number,
  pixel = false,
): void {
  const pen = new Pen(ctx, pixel, time)
  // Pulses between 0.25 and 0.75.
  pen.opacity = 0.5 + 0.25 * Math.sin(5 * time)
  drawPicture(pen, 'pickup halo', x, y, [18, 18, 18, 18], paintHalo)
  pen.opacity = 1
}

function paintHalo(pen: Pen): void {
  const { ctx } = pen
  ctx.save()
  pen.blob(0, 0, 17.3, '#ffcf4a')
  // Erases the middle of the gold disc, leaving a ring 2.3 units wide (17.3 - 15). Only the
  // coverage of the next blob counts, not its colour.
  ctx.globalCompositeOperation = 'destination-out'
  pen.blob(0, 0, 15, '#000000')
  ctx.restore()
  pen.opacity = 0.5
  pen.blob(0, 0, 15, '#ffec8c')
  pen.opacity = 1
}

const magnetRadius = 34
const magnetDashes = 24

/**
 * Draws a ring around the hero while his magnet is active. The ring flickers shortly before the magnet's time is up.
 */
export function drawMagnetRing(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  time: number,
  magnetLeft: number,
  pixel = false,
): void {
  if (magnetLeft <= 0) return
  // With less than 2 left, the opacity swings between 0.3 and 0.6 instead of staying at 0.45.
  const opacity = magnetLeft < 2 ? 0.3 + 0.3 * Math.abs(Math.sin(10 * time)) : 0.45
  if (pixel) {
    const pen = new Pen(ctx, true)
    pen.opacity = opacity
    for (let dash = 0; dash < magnetDashes; dash += 1) {
      for (const end of [0, 0.3]) {
        // Each dash is a pair of dots, 0.3 of a slot apart. A slot is about 8.9 units long, close
        // to the 4 + 5 of the smooth dashes. Dividing by the radius turns 30 units along the ring
        // into an angle, so both styles turn at the same speed.
        const angle = ((dash + end) * 2 * Math.PI) / magnetDashes + (30 * time) / magnetRadius
        const [across, down] = [magnetRadius * Math.cos(angle), magnetRadius * Math.sin(angle)]
        pen.box(x + across - 1, y - 15 + down - 1, 2, 2, '#e23d4b')
      }
    }
    pen.opacity = 1
    return
  }
  ctx.setLineDash([4, 5])
  ctx.lineDashOffset = -30 * time
  line(ellipse(ctx, x, y - 15, magnetRadius), `rgba(226,61,75,${opacity})`, 2)
  // No save surrounds this, so the dashes must be reset by hand or later strokes would be dashed
  // too.
  ctx.setLineDash([])
  ctx.lineDashOffset = 0
}

/** Draws arrows while the controls are reversed. The arrows flicker shortly before the controls return to normal. */
export function drawChaosArrows(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  time: number,
  chaosLeft: number,
  pixel = false,
): void {
  const pen = new Pen(ctx, pixel, time)
  // Nothing here checks whether `chaosLeft` has run out, so the caller has to stop calling.
  pen.opacity = chaosLeft < 2 ? 0.35 + 0.65 * Math.abs(Math.sin(10 * time)) : 0.9
  drawPicture(pen, 'chaos arrows', x, y + 1.5 * Math.sin(5 * time), [12, 12, 12, 12], (localPen) => {
    if (hasFineDetail(localPen)) paintArrows(localPen.ctx)
    else paintMask(localPen, arrowsMask, '#d9c2ff', '#2a1458')
  })
  pen.opacity = 1
}

const arrowsMask = ['     x ', 'xxxxxxx', '     x ', ' x     ', 'xxxxxxx', ' x     ']

function paintArrows(ctx: CanvasRenderingContext2D): void {
  ctx.lineCap = ctx.lineJoin = 'round'
  // The dark pass for both arrows comes before the light one and shows as a rim of 1.15 units,
  // (4.5 - 2.2) / 2, on either side.
  for (const [colour, width] of [
    ['#2a1458', 4.5],
    ['#d9c2ff', 2.2],
  ] as const) {
    for (const side of [1, -1]) {
      const y = side > 0 ? -3 : 4
      line(polygon(ctx, [-8 * side, y, 8 * side, y], false), colour, width)
      const head = [4.5 * side, y - 3.5, 8 * side, y, 4.5 * side, y + 3.5]
      line(polygon(ctx, head, false), colour, width)
    }
  }
}
