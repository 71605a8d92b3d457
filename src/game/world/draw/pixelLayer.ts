import { crispAlpha } from '#game/art/paint/crispAlpha.ts'
import { contextOfSize } from '#game/art/paint/sharedCanvas.ts'
import { crispFilterUrl, gpuFiltersAvailable } from './paletteFilter.ts'

/**
 * A canvas that turns smooth drawings into pixel art: when it is copied to the game's canvas, half-transparent pixels
 * become either opaque or transparent. There is only one layer, so call `compositePixelLayer` before the next
 * `beginPixelLayer`.
 */
let layer: CanvasRenderingContext2D | null = null

/**
 * Clears the pixel layer and returns its context, with the same transform as `ctx`. Null if the browser can't create
 * it.
 */
export function beginPixelLayer(ctx: CanvasRenderingContext2D): CanvasRenderingContext2D | null {
  const { width, height } = ctx.canvas
  layer = contextOfSize(layer, width, height, { willReadFrequently: !gpuFiltersAvailable() })
  if (!layer) return null
  layer.setTransform(1, 0, 0, 1, 0, 0)
  layer.clearRect(0, 0, width, height)
  layer.setTransform(ctx.getTransform())
  layer.globalAlpha = 1
  layer.lineCap = 'butt'
  layer.lineJoin = 'miter'
  return layer
}

export function compositePixelLayer(ctx: CanvasRenderingContext2D, alpha = 1, crisp = true): void {
  if (!layer) return
  const { width, height } = layer.canvas
  const isFiltered = crisp && gpuFiltersAvailable()
  if (crisp && !isFiltered) crispAlpha(layer, width, height)
  ctx.save()
  ctx.setTransform(1, 0, 0, 1, 0, 0)
  ctx.globalAlpha = alpha
  ctx.imageSmoothingEnabled = false
  if (isFiltered) ctx.filter = crispFilterUrl()
  ctx.drawImage(layer.canvas, 0, 0)
  ctx.restore()
}
