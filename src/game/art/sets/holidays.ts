import { fillStarPath, type PixelPlot } from '#game/art/paint/artPrimitives.ts'
import {
  type HolidaySetDef,
  holidayByItemId,
  holidayOutfitById,
  holidayTrailById,
} from '#game/model/sets/holidays.ts'
import { drawSetItem } from './drawSetItem.ts'
import { holidayArt } from './holidayArt.ts'
import { itemExtras } from './itemExtras.ts'
import { outfitDrawings } from './outfitDrawings.ts'
import type { Cell } from './setArt.ts'

/**
 * Other code draws the holiday sets only through this file. Its functions draw nothing for ids that don't belong to a
 * holiday set.
 */

export const {
  front: holidayFront,
  pixFront: holidayPixFront,
  sil: holidaySil,
  pixSil: holidayPixSil,
} = outfitDrawings(holidayOutfitById, holidayArt, 1.3)

/** Draws the emblem on the outfit's back. */
export function holidayEmblem(ctx: CanvasRenderingContext2D, outfitId: string, time: number): void {
  const set = holidayOutfitById(outfitId)
  if (!set) return
  const art = holidayArt.get(set.id)
  ctx.save()
  if (art?.emblem) art.emblem(ctx, time)
  else {
    ctx.globalAlpha *= 0.8
    ctx.fillStyle = set.a
    fillStarPath(ctx, 0, -4, 2.6, 1.1)
  }
  ctx.restore()
}

export function holidayPixEmblem(plot: PixelPlot, outfitId: string): void {
  const set = holidayOutfitById(outfitId)
  if (!set) return
  const art = holidayArt.get(set.id)
  if (art?.pixEmblem) art.pixEmblem(plot)
  else {
    plot(-1, -9, 2, 1, set.a)
    plot(-2, -8, 4, 1, set.a)
    plot(-1, -7, 2, 1, set.a)
  }
}

/**
 * Draws the part of the accessory that belongs on this layer. Returns false for an id that doesn't belong to a holiday
 * set.
 */
export function holidayItem(
  ctx: CanvasRenderingContext2D,
  accessoryId: string,
  layer: 'back' | 'front',
  time: number,
  pixel: boolean,
): boolean {
  const set = holidayByItemId(accessoryId)
  if (!set) return false
  drawSetItem(ctx, set, holidayArt.get(set.id)!, layer, time, pixel, (cell) =>
    holidayItemExtras(ctx, set, time, pixel, cell),
  )
  return true
}

const heightOfSlot = { head: -40, face: -22, back: -16 } as const

export function holidayItemExtras(
  ctx: CanvasRenderingContext2D,
  set: HolidaySetDef,
  time: number,
  pixel: boolean,
  cell: Cell,
): void {
  const art = holidayArt.get(set.id)
  if (!art?.extras) return
  ctx.save()
  ctx.lineWidth = 0.7
  art.extras(itemExtras(ctx, time, pixel, cell, heightOfSlot[set.slot]))
  ctx.restore()
}

/** Draws one particle of the trail. Returns false for an id that doesn't belong to a holiday set. */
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
  holidayArt.get(set.id)?.trail(ctx, x, y, size, serial, time, age, pixel)
  ctx.restore()
  return true
}
