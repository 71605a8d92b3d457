/*
 * Checks the whole catalogue for missing pictures, in the smooth and the pixel style. The failing
 * ids are collected and compared with an empty list, so a failure names them.
 */
import { expect, test } from 'vitest'
import '#game/art/sets/allSets.ts'
import { drawTrailParticle } from '#game/art/trails/drawTrail.ts'
import { CATALOG } from '#game/model/catalog/catalog.ts'
import { isFurId, isTrailId } from '#game/model/catalog/itemIds.ts'
import { FUR_PALETTES } from '#game/model/furs/palettes.ts'
import { itemBounds } from './drawItem.ts'

test('everything that players can own has a picture in both styles', () => {
  expect(
    CATALOG.map((item) => item.id).filter((id) => ![false, true].every((pixel) => hasPicture(id, pixel))),
  ).toEqual([])
})

/**
 * Furs need only a palette, whatever the style; trails must leave visible particles, and other
 * items must have bounds.
 */
function hasPicture(id: string, pixel: boolean): boolean {
  if (isFurId(id)) return FUR_PALETTES.has(id)
  return isTrailId(id) ? leavesParticles(id, pixel) : itemBounds(id, pixel) !== null
}

function leavesParticles(id: string, pixel: boolean): boolean {
  const ctx = new OffscreenCanvas(60, 60).getContext('2d', { willReadFrequently: true })!
  // All six particles share one canvas, so a trail passes even if some of them draw nothing.
  for (let serial = 0; serial < 6; serial += 1) {
    drawTrailParticle(ctx as unknown as CanvasRenderingContext2D, id, 30, 30, 4, serial, 1, 0.3, pixel)
  }
  // A new canvas is all zeros, so one non-zero byte proves that something was drawn.
  return ctx.getImageData(0, 0, 60, 60).data.some((value) => value > 0)
}
