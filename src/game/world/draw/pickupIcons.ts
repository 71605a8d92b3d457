import { curve, ellipse, fill, fillStroke, polygon, roundedBox } from '#game/art/paint/paths.ts'

type Context = CanvasRenderingContext2D

const ink = '#16303a'
const steel = '#f2f4f8'
const red = '#e23d4b'
const sides = [-1, 1] as const

/** A power-up as it lies on a platform, within 17 units of its middle. */
export function drawPickupIcon(
  ctx: Context,
  x: number,
  y: number,
  kind: string,
  time: number,
  glow = true,
): void {
  ctx.save()
  ctx.translate(Math.round(x), Math.round(y))
  if (glow) fill(ellipse(ctx, 0, 0, 15), `rgba(255,236,140,${(0.5 + 0.25 * Math.sin(5 * time)) * 0.5})`)
  ctx.lineWidth = 2
  ctx.strokeStyle = ink
  if (kind === 'magnet') drawMagnet(ctx)
  else if (kind === 'gun') drawGun(ctx)
  else if (kind === 'chaos') drawChaos(ctx)
  else drawLifebuoy(ctx)
  ctx.restore()
}

/** A power-up of a Classic run around the origin, for the ring that tells how long it lasts. */
export function drawPowerUpIcon(ctx: Context, kind: string): void {
  if (['magnet', 'gun', 'life', 'chaos'].includes(kind)) {
    drawPickupIcon(ctx, 0, 0, kind, 0, false)
    return
  }
  ctx.save()
  ctx.lineWidth = 2
  ctx.strokeStyle = ink
  if (kind === 'rocket') drawRocket(ctx)
  else drawShield(ctx)
  ctx.restore()
}

function drawMagnet(ctx: Context): void {
  ctx.beginPath()
  ctx.moveTo(-9, -9)
  ctx.arc(0, 1, 9, Math.PI, 0, true)
  ctx.lineTo(9, -9)
  ctx.lineTo(4, -9)
  ctx.arc(0, 1, 4, 0, Math.PI)
  ctx.lineTo(-4, -9)
  ctx.closePath()
  fillStroke(ctx, red)
  ctx.fillStyle = steel
  ctx.fillRect(-9, -9, 5, 4)
  ctx.fillRect(4, -9, 5, 4)
}

function drawGun(ctx: Context): void {
  fillStroke(roundedBox(ctx, -10, -6, 18, 8, 3), '#1fa3e0')
  fillStroke(roundedBox(ctx, -8, 1, 5, 8, 2), '#0b5f8f')
  fill(ellipse(ctx, 10, -2, 3), '#ffd23f')
}

/** Wings that turn left into right, and two arrows that say so. */
function drawChaos(ctx: Context): void {
  for (const side of sides) {
    const wing = [
      [6 * side, -6, 13 * side, -7],
      [14 * side, -2, 12 * side, 1],
      [11 * side, 5, 9 * side, 6],
      [5 * side, 9, 2 * side, 8],
    ]
    fillStroke(curve(ctx, [2 * side, 2], wing), side < 0 ? '#b98cff' : '#8a55f0')
  }
  ctx.strokeStyle = '#fff2a8'
  ctx.lineCap = ctx.lineJoin = 'round'
  for (const side of sides) {
    const y = side > 0 ? -1 : 6
    polygon(ctx, [-5 * side, y, 5 * side, y], false).stroke()
    polygon(ctx, [2 * side, y - 3, 5 * side, y, 2 * side, y + 3], false).stroke()
  }
}

function drawLifebuoy(ctx: Context): void {
  fillStroke(ellipse(ctx, 0, 0, 10), steel)
  ctx.strokeStyle = red
  ctx.lineWidth = 4
  for (let quarter = 0; quarter < 4; quarter++) {
    const from = (quarter * Math.PI) / 2
    ellipse(ctx, 0, 0, 8, 8, 0, from + 0.25, from + 1).stroke()
  }
  ctx.strokeStyle = ink
  ctx.lineWidth = 1.5
  fillStroke(ellipse(ctx, 0, 0, 4), '#e8f6f8')
}

function drawRocket(ctx: Context): void {
  ctx.translate(0, -2)
  for (const side of sides) {
    fillStroke(polygon(ctx, [7 * side, 8, 12 * side, 13, 6 * side, 2]), '#ff9a3c')
  }
  const body = [
    [9, -6, 7, 10],
    [-7, 10],
    [-9, -6, 0, -15],
  ]
  fillStroke(curve(ctx, [0, -15], body), steel)
  fillStroke(ellipse(ctx, 0, -3, 3.5), '#3b9be8')
  fill(polygon(ctx, [-4, 11, 0, 17, 4, 11]), '#ff9a3c')
}

function drawShield(ctx: Context): void {
  const edge = [
    [12, -9],
    [11, 7, 0, 14],
    [-11, 7, -12, -9],
  ]
  fillStroke(curve(ctx, [0, -14], edge), '#3b9be8')
  ctx.strokeStyle = steel
  ctx.lineWidth = 3
  polygon(ctx, [-5, 0, -1, 4, 6, -4], false).stroke()
}
