import { zodiacByItemId, zodiacOutfitById, zodiacTrailById } from '#game/model/sets/zodiac.ts'
import { drawSetItem } from './drawSetItem.ts'
import { itemExtras } from './itemExtras.ts'
import { outfitDrawings } from './outfitDrawings.ts'
import type { Cell } from './setArt.ts'
import { zodiacArt } from './zodiacArt.ts'

/**
 * Other code draws the zodiac sets only through this file. Its functions draw nothing for ids that don't belong to a
 * zodiac set.
 */

export const {
  front: zodiacFront,
  pixFront: zodiacPixFront,
  sil: zodiacSil,
  pixSil: zodiacPixSil,
} = outfitDrawings(zodiacOutfitById, zodiacArt, 1.4)

/**
 * Draws the part of the accessory that belongs on this layer. Returns false for an id that doesn't belong to a sign.
 */
export function zodiacItem(
  ctx: CanvasRenderingContext2D,
  accessoryId: string,
  layer: 'back' | 'front',
  time: number,
  _vy: number,
  pixel: boolean,
): boolean {
  const sign = zodiacByItemId(accessoryId)
  if (!sign) return false
  drawSetItem(ctx, sign, zodiacArt.get(sign.id)!, layer, time, pixel, (cell) =>
    zodiacItemExtras(ctx, sign.id, time, pixel, cell),
  )
  return true
}

export function zodiacItemExtras(
  ctx: CanvasRenderingContext2D,
  signId: string,
  time: number,
  pixel: boolean,
  cell: Cell,
): void {
  zodiacArt.get(signId)?.extras?.(itemExtras(ctx, time, pixel, cell, 0))
}

/** Draws one particle of the trail. Returns false for an id that doesn't belong to a sign. */
export function zodiacTrail(
  ctx: CanvasRenderingContext2D,
  trailId: string,
  x: number,
  y: number,
  size: number,
  serial: number,
  time: number,
  age: number,
): boolean {
  const sign = zodiacTrailById(trailId)
  if (!sign) return false
  ctx.save()
  ctx.globalAlpha *= 1 - age
  zodiacArt.get(sign.id)?.trail(ctx, x, y, size, serial, time, age, false)
  ctx.restore()
  return true
}
