import {
  fillRectColor,
  fillStarPath,
  type PixelPlot,
  SET_OUTLINE_COLOR,
} from '#game/art/paint/artPrimitives.ts'
import type { SetPalette } from '#game/model/sets/cosmeticSet.ts'
import {
  type HolidaySetDef,
  holidayByItemId,
  holidayOutfitById,
  holidayTrailById,
} from '#game/model/sets/holidays.ts'
import { itemExtras } from './itemExtras.ts'
import { loadedSet } from './loadedSets.ts'
import { outfitDrawings } from './outfitDrawings.ts'
import type { Cell } from './setArt.ts'
import { placedPlot } from './setKit.ts'

/** The one way to the art of the holiday sets. Whoever asks with an id of another kind gets nothing. */

export const {
  front: holidayFront,
  pixFront: holidayPixFront,
  sil: holidaySil,
  pixSil: holidayPixSil,
} = outfitDrawings(holidayOutfitById, 1.3)

/** What the outfit shows on its back. */
export function holidayEmblem(ctx: CanvasRenderingContext2D, outfitId: string, time: number): void {
  const set = holidayOutfitById(outfitId)
  if (!set) return
  ctx.save()
  if (set.id === 'turkey') paintFeathers(ctx, set, time)
  else if (set.id === 'fireworks') paintKickingLegs(ctx, set, time)
  else {
    ctx.globalAlpha *= 0.8
    ctx.fillStyle = set.a
    fillStarPath(ctx, 0, -8, 2.6, 1.1)
  }
  ctx.restore()
}

function paintFeathers(ctx: CanvasRenderingContext2D, { lc, a, c, b }: SetPalette, time: number) {
  for (let feather = 0; feather < 7; feather++) {
    const angle = Math.PI * (1.1 + 0.13 * feather) + 0.03 * Math.sin(2 * time)
    ctx.fillStyle = [lc, a, c, b][feather % 4]!
    ctx.beginPath()
    const [x, y] = [10 * Math.cos(angle), -8 + 10 * Math.sin(angle)]
    ctx.ellipse(x, y, 2, 5, angle + Math.PI / 2, 0, 2 * Math.PI)
    ctx.fill()
  }
}

function paintKickingLegs(ctx: CanvasRenderingContext2D, { d }: SetPalette, time: number) {
  const kick = Math.sin(3 * time)
  ctx.fillStyle = d
  ctx.beginPath()
  ctx.moveTo(-6, -4)
  ctx.lineTo(-3, 6 + kick)
  ctx.lineTo(0, -2)
  ctx.lineTo(3, 6 - kick)
  ctx.lineTo(6, -4)
  ctx.fill()
}

export function holidayPixEmblem(plot: PixelPlot, outfitId: string): void {
  const set = holidayOutfitById(outfitId)
  if (!set) return
  const { lc, a, c, b, d } = set
  if (set.id === 'turkey') {
    for (let feather = 0; feather < 7; feather++) {
      plot(-7 + 2 * feather, -14 + Math.abs(feather - 3), 2, 6, [lc, a, c, b][feather % 4]!)
    }
  } else if (set.id === 'fireworks') {
    plot(-4, -2, 3, 5, d)
    plot(1, -2, 3, 5, d)
  } else {
    plot(-1, -9, 2, 1, a)
    plot(-2, -8, 4, 1, a)
    plot(-1, -7, 2, 1, a)
  }
}

/** Accessories of the back that are worn before the body all the same. */
const FRONT_DRAWN_HOLIDAY_ITEMS: ReadonlySet<string> = new Set([
  'turkey',
  'chocolatier',
  'cart',
  'beach',
  'frevo',
  'surf',
  'dragon',
  'gratitude',
])

/** Draws the accessory on its own layer. False for an id that is none of a holiday set. */
export function holidayItem(
  ctx: CanvasRenderingContext2D,
  accessoryId: string,
  layer: 'back' | 'front',
  time: number,
  pixel: boolean,
): boolean {
  const set = holidayByItemId(accessoryId)
  if (!set) return false
  const ownLayer = set.slot === 'back' && !FRONT_DRAWN_HOLIDAY_ITEMS.has(set.id) ? 'back' : 'front'
  if (layer !== ownLayer) return true
  ctx.save()
  setItemInk(ctx, pixel)
  const cell = cellOn(ctx)
  const plot: PixelPlot = (x, y, w, h, colour) => cell(x, y, colour, w, h)
  const placement = HOLIDAY_ITEM_PLACEMENT.get(set.id)
  ctx.save()
  if (placement && !pixel) ctx.transform(...matrixOf(placement, false))
  const placed = placement && pixel ? placedPlot(plot, placing(matrixOf(placement, true))) : plot
  loadedSet(set.id)?.item(ctx, time, pixel, placed, layer)
  ctx.restore()
  holidayItemExtras(ctx, set, time, pixel, cell)
  ctx.restore()
  return true
}

export function setItemInk(ctx: CanvasRenderingContext2D, pixel: boolean) {
  ctx.lineWidth = 1
  ctx.strokeStyle = pixel ? 'rgba(0,0,0,0)' : SET_OUTLINE_COLOR
  ctx.lineJoin = 'round'
}

export function cellOn(ctx: CanvasRenderingContext2D): Cell {
  return (x, y, colour, w = 1, h = 1) => fillRectColor(ctx, Math.round(x), Math.round(y), w, h, colour)
}

/** Scale and turn about a pivot, then an offset; pixel art may have its own. */
interface Placement {
  px?: number
  py?: number
  r?: number
  s?: number
  sx?: number
  dy?: number
  pdy?: number
}

const HOLIDAY_ITEM_PLACEMENT: ReadonlyMap<string, Placement> = new Map([
  ['eskimo', { dy: 3.4, pdy: 3 }],
  ['patriot', { dy: 3, pdy: 3 }],
  ['emcee', { dy: 4.5 }],
  ['windup', { px: -3, py: -12, r: -Math.PI / 2, s: 1.6 }],
  ['arraia', { px: 3, s: 1.2 }],
  ['boxrocket', { py: -18, sx: 1.3, s: 1.12 }],
  ['dragon', { px: 8.6, py: -2.8, s: 1.1 }],
  ['orchid', { py: -16, s: 1.25 }],
])

type Matrix = readonly [a: number, b: number, c: number, d: number, e: number, f: number]

/** In the order in which a canvas takes its transform. */
function matrixOf(placement: Placement, pixel: boolean): Matrix {
  const { px = 0, py = 0, r = 0, s = 1, sx = s, dy = 0, pdy = dy } = placement
  const [cos, sin] = [Math.cos(r), Math.sin(r)]
  const [a, b, c, d] = [sx * cos, sx * sin, -s * sin, s * cos]
  const [fromX, fromY] = [-px, (pixel ? pdy : dy) - py]
  return [a, b, c, d, px + a * fromX + c * fromY, py + b * fromX + d * fromY]
}

function placing([a, b, c, d, e, f]: Matrix) {
  return (x: number, y: number) => [a * x + c * y + e, b * x + d * y + f] as const
}

const heightOfSlot = { head: -40, face: -22, back: -16 } as const

export function holidayItemExtras(
  ctx: CanvasRenderingContext2D,
  set: HolidaySetDef,
  time: number,
  pixel: boolean,
  cell: Cell,
): void {
  const art = loadedSet(set.id)
  if (!art?.extras) return
  ctx.save()
  ctx.lineWidth = 0.7
  art.extras(itemExtras(ctx, time, pixel, cell, heightOfSlot[set.slot]))
  ctx.restore()
}

/** One particle of the trail. False for an id that is none of a holiday set. */
export function holidayTrail(
  ctx: CanvasRenderingContext2D,
  trailId: string,
  x: number,
  y: number,
  size: number,
  serial: number,
  time: number,
  age: number,
  pixel = false,
): boolean {
  const set = holidayTrailById(trailId)
  if (!set) return false
  ctx.save()
  ctx.globalAlpha *= 1 - age
  loadedSet(set.id)?.trail(ctx, x, y, size, serial, time, age, pixel)
  ctx.restore()
  return true
}
