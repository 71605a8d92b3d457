import { fillRectColor, type PixelPlot, SET_OUTLINE_COLOR } from '#game/art/paint/artPrimitives.ts'
import type { CosmeticSet } from '#game/model/sets/cosmeticSet.ts'
import { placeOnCanvas, placePlot } from './placement.ts'
import type { Cell, SetArt } from './setArt.ts'

/**
 * Draws the part of a set's accessory that belongs on this layer. If the accessory uses both layers, its extras are
 * only drawn on the front one.
 */
export function drawSetItem(
  ctx: CanvasRenderingContext2D,
  set: CosmeticSet,
  art: SetArt,
  layer: 'back' | 'front',
  time: number,
  pixel: boolean,
  drawExtras: (cell: Cell) => void,
): void {
  const { itemLayer = set.slot === 'back' ? 'back' : 'front', itemPlacement } = art
  if (itemLayer !== 'both' && itemLayer !== layer) return
  ctx.save()
  ctx.lineWidth = 1
  ctx.strokeStyle = pixel ? 'rgba(0,0,0,0)' : SET_OUTLINE_COLOR
  ctx.lineJoin = 'round'
  const cell: Cell = (x, y, colour, w = 1, h = 1) =>
    fillRectColor(ctx, Math.round(x), Math.round(y), w, h, colour)
  const plot: PixelPlot = (x, y, w, h, colour) => cell(x, y, colour, w, h)
  ctx.save()
  if (itemPlacement && !pixel) placeOnCanvas(ctx, itemPlacement)
  art.item(ctx, time, pixel, itemPlacement && pixel ? placePlot(plot, itemPlacement) : plot, layer)
  ctx.restore()
  if (itemLayer !== 'both' || layer === 'front') drawExtras(cell)
  ctx.restore()
}
