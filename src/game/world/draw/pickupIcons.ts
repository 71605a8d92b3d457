/*
 * Paints power-up icons in two styles. A pixel pen stamps a letter mask from a cached picture,
 * while a smooth pen traces canvas paths afresh on each call, between the save and restore of
 * `paintInked`. The `icons` table holds the mask colours and the path painter of the kinds that
 * can lie on a platform, and it also decides which kinds count as such. The rocket and the shield
 * stand outside the table because their callers choose the colours.
 */
import { curve, ellipse, fill, fillStroke, line, polygon, roundedBox } from '#game/art/paint/paths.ts'
import { Pen } from '#game/art/paint/pen.ts'
import { drawPicture } from '#game/art/paint/picture.ts'
import type { PlacedPowerUp } from '#game/world/sim/types.ts'
import { PICKUP_MASKS } from './pickupMasks.data.ts'
import { drawPickupHalo } from './pickups.ts'
import { paintMask } from './pixelMask.ts'

type Context = CanvasRenderingContext2D

const ink = '#16303a'
const steel = '#f2f4f8'
const red = '#e23d4b'
const orange = '#ff9a3c'
const blue = '#3b9be8'
const [gunBlue, gripBlue, muzzle] = ['#1fa3e0', '#0b5f8f', '#ffd23f']
const [leftWing, rightWing, arrows] = ['#b98cff', '#8a55f0', '#fff2a8']
const hole = '#e8f6f8'
const sides = [-1, 1] as const

/** Draws a power-up as it lies on a platform, within 17 units of (x, y). */
export function drawPickupIcon(
  ctx: Context,
  x: number,
  y: number,
  kind: string,
  time: number,
  glow = true,
  pixel = false,
): void {
  const pen = new Pen(ctx, pixel, time)
  // Rounds to a whole canvas pixel. At a scale of 0.5, 3.3 units are 1.65 pixels, which round to 2
  // pixels, or 4 units.
  const toPixel = (units: number) => Math.round(units * pen.scale) / pen.scale
  if (glow) drawPickupHalo(ctx, toPixel(x), toPixel(y), time, pixel)
  // A kind without an entry in `icons` is shown as the lifebuoy, so the lookup below can't fail.
  const shown = isPlaced(kind) ? kind : 'life'
  const { colours, paint } = icons[shown]
  if (pixel) stampMask(pen, x, y, shown, colours)
  else paintInked(ctx, toPixel(x), toPixel(y), () => paint(ctx))
}

/** Draws a Classic power-up around the origin, for the ring that shows how long it lasts. */
export function drawPowerUpIcon(ctx: Context, kind: string, pixel = false): void {
  const pen = new Pen(ctx, pixel)
  // Time 0 and no glow give a still icon without a halo. A kind that is neither in `icons` nor
  // 'rocket' ends up as the shield.
  if (isPlaced(kind)) drawPickupIcon(ctx, 0, 0, kind, 0, false, pixel)
  else if (kind === 'rocket') {
    // The flame starts where the hull ends: the shift of -2 puts the hull's flat bottom at y = 8,
    // and half of its 2-unit outline reaches 9.
    pen.shape([-4, 9, 0, 15, 4, 9], orange)
    drawRocket(pen, 0, -2, { fins: orange, body: steel, window: blue })
  } else drawShield(pen, 0, 0, blue, steel)
}

interface Icon {
  /** The colour for each letter of the icon's pixel mask. */
  colours: Readonly<Record<string, string>>
  paint: (ctx: Context) => void
}

/**
 * Each `colours` record needs an entry for every letter in its mask, because `paintMask` looks
 * letters up without a fallback.
 */
const icons: Readonly<Record<PlacedPowerUp, Icon>> = {
  magnet: { colours: { k: ink, w: steel, r: red }, paint: paintMagnet },
  gun: { colours: { k: ink, l: '#8fd8fa', b: gunBlue, d: gripBlue, y: muzzle }, paint: paintGun },
  chaos: { colours: { k: ink, p: leftWing, q: rightWing, y: arrows }, paint: paintChaos },
  life: { colours: { k: ink, w: steel, r: red, h: hole }, paint: paintLifebuoy },
}

/**
 * `Object.hasOwn` ignores inherited names, so a kind such as 'toString' isn't mistaken for an
 * entry.
 */
function isPlaced(kind: string): kind is PlacedPowerUp {
  return Object.hasOwn(icons, kind)
}

function stampMask(
  pen: Pen,
  x: number,
  y: number,
  kind: keyof typeof PICKUP_MASKS,
  colours: Readonly<Record<string, string>>,
): void {
  // The colours belong in the key: the rocket and shield masks can be stamped in different
  // colours, and a key of the kind alone would bring back the first picture painted.
  const key = `pickup ${kind} ${Object.values(colours).join()}`
  drawPicture(pen, key, x, y, [17, 17, 17, 17], (localPen) =>
    paintMask(localPen, PICKUP_MASKS[kind], colours),
  )
}

/**
 * Runs `paint` with the origin at (x, y) and a 2-unit ink outline preset. The restore lets
 * painters change line widths, caps and colours without cleaning up.
 */
function paintInked(ctx: Context, x: number, y: number, paint: () => void): void {
  ctx.save()
  ctx.translate(x, y)
  ctx.lineWidth = 2
  ctx.strokeStyle = ink
  paint()
  ctx.restore()
}

function paintMagnet(ctx: Context): void {
  ctx.beginPath()
  ctx.moveTo(-9, -9)
  // Anticlockwise from the left, this arc passes through the bottom. The inner arc returns the
  // same way, which leaves a U with legs 5 units wide (9 - 4).
  ctx.arc(0, 1, 9, Math.PI, 0, true)
  ctx.lineTo(9, -9)
  ctx.lineTo(4, -9)
  ctx.arc(0, 1, 4, 0, Math.PI)
  ctx.lineTo(-4, -9)
  ctx.closePath()
  fillStroke(ctx, red)
  ctx.fillStyle = steel
  // The steel tips come after the outline and cover its inner half there.
  ctx.fillRect(-9, -9, 5, 4)
  ctx.fillRect(4, -9, 5, 4)
}

function paintGun(ctx: Context): void {
  fillStroke(roundedBox(ctx, -10, -6, 18, 8, 3), gunBlue)
  fillStroke(roundedBox(ctx, -8, 1, 5, 8, 2), gripBlue)
  fill(ellipse(ctx, 10, -2, 3), muzzle)
}

/** Paints two wings with arrows in opposite directions, the symbol of reversed controls. */
function paintChaos(ctx: Context): void {
  for (const side of sides) {
    const wing = [
      [6 * side, -6, 13 * side, -7],
      [14 * side, -2, 12 * side, 1],
      [11 * side, 5, 9 * side, 6],
      [5 * side, 9, 2 * side, 8],
    ]
    fillStroke(curve(ctx, [2 * side, 2], wing), side < 0 ? leftWing : rightWing)
  }
  ctx.strokeStyle = arrows
  ctx.lineCap = ctx.lineJoin = 'round'
  for (const side of sides) {
    // The arrow to the right lies at y = -1 and the one to the left at y = 6, far enough apart for
    // heads that reach 3 units up and down.
    const y = side > 0 ? -1 : 6
    polygon(ctx, [-5 * side, y, 5 * side, y], false).stroke()
    polygon(ctx, [2 * side, y - 3, 5 * side, y, 2 * side, y + 3], false).stroke()
  }
}

function paintLifebuoy(ctx: Context): void {
  fillStroke(ellipse(ctx, 0, 0, 10), steel)
  ctx.strokeStyle = red
  ctx.lineWidth = 4
  for (let quarter = 0; quarter < 4; quarter++) {
    const from = (quarter * Math.PI) / 2
    // Each red band spans 0.75 of the quarter's 1.57 radians. A 4-unit stroke at radius 8 covers
    // radii 6 to 10, out to the edge of the steel disc.
    ellipse(ctx, 0, 0, 8, 8, 0, from + 0.25, from + 1).stroke()
  }
  // The bands changed the stroke, so ink has to be set again before the hole is outlined.
  ctx.strokeStyle = ink
  ctx.lineWidth = 1.5
  fillStroke(ellipse(ctx, 0, 0, 4), hole)
}

/** Draws a rocket without its flame. */
export function drawRocket(
  pen: Pen,
  x: number,
  y: number,
  { fins, body, window }: { fins: string; body: string; window: string },
): void {
  if (pen.pixel) {
    stampMask(pen, x, y, 'rocket', { k: ink, a: fins, w: body, b: window })
    return
  }
  const { ctx } = pen
  const hull = [
    [9, -6, 7, 10],
    [-7, 10],
    [-9, -6, 0, -15],
  ]
  paintInked(ctx, x, y, () => {
    // The fins go first, so that the hull covers their inner edges.
    for (const side of sides) fillStroke(polygon(ctx, [7 * side, 8, 12 * side, 13, 6 * side, 2]), fins)
    fillStroke(curve(ctx, [0, -15], hull), body)
    fillStroke(ellipse(ctx, 0, -3, 3.5), window)
  })
}

export function drawShield(pen: Pen, x: number, y: number, colour: string, checkMark: string): void {
  if (pen.pixel) {
    stampMask(pen, x, y, 'shield', { k: ink, b: colour, w: checkMark })
    return
  }
  const { ctx } = pen
  const edge = [
    [12, -9],
    [11, 7, 0, 14],
    [-11, 7, -12, -9],
  ]
  paintInked(ctx, x, y, () => {
    fillStroke(curve(ctx, [0, -14], edge), colour)
    line(polygon(ctx, [-5, 0, -1, 4, 6, -4], false), checkMark, 3)
  })
}
