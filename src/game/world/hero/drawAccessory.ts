/*
 * Paints one layer of an accessory by trying its sources in a fixed order, where the first that
 * has a drawing wins: pixel drawings, then pass accessories, then the loaded sets, then the
 * built-in table. A trail goes through the same steps, and its stream of particles is added on the
 * back layer.
 */
import { accessories } from '#game/art/accessories/accessories.ts'
import { drawPassAccessory } from '#game/art/accessories/passAccessories.ts'
import { drawSprite } from '#game/art/paint/drawSprite.ts'
import { loadedSets } from '#game/art/sets/loadedSets.ts'
import { drawTrailParticle } from '#game/art/trails/drawTrail.ts'
import { customItemPixels } from '#game/model/catalog/customCreations.ts'
import { isTrailId } from '#game/model/catalog/itemIds.ts'
import { spriteOverride } from '#game/model/sprites/overrides.ts'
import type { PixelSprite } from '#game/model/sprites/pixelSprite.ts'
import { spriteLeft, spriteTop } from './heroLetters.ts'
import { getStudioTryArt, STUDIO_TRY_ID } from './studioTry.ts'

export type AccessoryLayer = 'back' | 'front'

const ACCESSORY_OUTLINE = '#16303a'
/**
 * `drawAccessoryLayer` also passes this width to `drawTurned` for hats.
 */
export const accessoryOutlineWidth = 1.2

/** Draws one layer of the hero's accessory, relative to his feet. Trails appear as a stream below him. */
export function drawAccessory(
  ctx: CanvasRenderingContext2D,
  accessoryId: string | null | undefined,
  layer: AccessoryLayer,
  time: number,
  vy: number,
  pixel = false,
): void {
  if (!accessoryId) return
  const drawing = accessoryId === STUDIO_TRY_ID ? getStudioTryArt() : drawingOf(accessoryId, pixel)
  if (drawing) {
    drawCells(ctx, drawing, time, layer)
    return
  }
  if (drawPassAccessory(ctx, accessoryId, layer, time, pixel)) return
  // `loadedSets` can be empty, in which case both set lookups are skipped.
  if (loadedSets?.zodiacItem(ctx, accessoryId, layer, time, vy, pixel)) return
  if (loadedSets?.holidayItem(ctx, accessoryId, layer, time, pixel)) return

  // Grows from 0 to 1 with the upward speed: a `vy` of -350 gives 0.5, -700 or faster gives 1, and
  // falling gives 0.
  const rise = vy < 0 ? Math.min(1, -vy / 700) : 0
  ctx.save()
  ctx.lineWidth = accessoryOutlineWidth
  ctx.strokeStyle = pixel ? 'rgba(0,0,0,0)' : ACCESSORY_OUTLINE
  ctx.lineJoin = 'round'
  // An unknown id, or an accessory without this layer, draws nothing.
  accessories.get(accessoryId)?.[layer]?.(ctx, time, rise, pixel, vy)
  if (layer === 'back' && isTrailId(accessoryId)) drawTrailPreview(ctx, accessoryId, time, rise)
  ctx.restore()
}

/**
 * Returns an operator's drawing for the accessory, if there is one. For built-in accessories, such drawings are used
 * only in pixel art.
 */
function drawingOf(accessoryId: string, pixel: boolean): PixelSprite | null {
  return customItemPixels(accessoryId) ?? (pixel ? spriteOverride(`item:${accessoryId}`) : null)
}

function drawCells(ctx: CanvasRenderingContext2D, drawing: PixelSprite, time: number, layer: AccessoryLayer) {
  ctx.save()
  ctx.translate(spriteLeft, spriteTop)
  drawSprite(ctx, drawing, time, layer)
  ctx.restore()
}

function drawTrailPreview(ctx: CanvasRenderingContext2D, trailId: string, time: number, rise: number) {
  for (let serial = 0; serial < 7; serial++) {
    // Spreads the seven particles evenly over a cycle of 1 / 0.9, or about 1.1 seconds. At time 0
    // their ages are 0, 1/7 and so on up to 6/7.
    const age = (0.9 * time + serial / 7) % 1
    const x = Math.sin(2.3 * serial + 3 * time) * (4 + 7 * age)
    // Particles sink from -6 to 20 while he stands, and to 42 at full rise.
    const y = -6 + age * (26 + 22 * rise)
    ctx.save()
    // Multiplying keeps any transparency that the caller has set.
    ctx.globalAlpha *= 0.9 * (1 - age)
    drawTrailParticle(ctx, trailId, x, y, 1.2 + 2.2 * (1 - age), serial, time, age)
    ctx.restore()
  }
}
