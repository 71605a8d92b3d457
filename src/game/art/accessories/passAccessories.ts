import { OUTFIT_INK_COLOR } from '#game/art/paint/passArt.ts'
import { PASS_HEAD_ITEMS } from '#game/model/pass/passPieces.ts'
import type { AccessoryPainter } from './accessoryArt.ts'

/** The accessories that the season pass gives, all worn before the hero. */
const painters: Readonly<Record<string, AccessoryPainter>> = {}

/** False for an id that is none of the season pass. */
export function drawPassAccessory(
  ctx: CanvasRenderingContext2D,
  accessoryId: string,
  layer: 'back' | 'front',
  time: number,
  pixel: boolean,
): boolean {
  if (!PASS_HEAD_ITEMS.includes(accessoryId)) return false
  if (layer === 'back') return true
  ctx.save()
  ctx.strokeStyle = pixel ? 'rgba(0,0,0,0)' : OUTFIT_INK_COLOR
  ctx.lineWidth = 1.3
  ctx.lineJoin = 'round'
  painters[accessoryId]?.(ctx, time, 0, pixel, 0)
  ctx.restore()
  return true
}
