import '#game/art/sets/allSets.ts'
import { applyRetroFilter } from '#game/kit/retroFilter.ts'
import { isTrailId } from '#game/model/catalog/itemIds.ts'
import { spriteOverrideKey } from '#game/model/sprites/overrides.ts'
import { drawAccessory } from '#game/world/hero/drawAccessory.ts'
import { ITEM_X_OFFSETS, ITEM_Y_OFFSETS, LARGE_ITEM_IDS, SMALL_ITEM_IDS } from './items.data.ts'

/** The side length in pixels of an item's picture in pixel art. */
export const ITEM_PIXEL_SIZE = 36

/** The area that an item covers, in hero coordinates. */
export interface ItemBounds {
  /** The middle of the area. */
  x: number
  y: number
  /** The longer side of the area. */
  span: number
}

/** Draws an item alone, in the middle of a square canvas, as it looks at `time` in seconds. */
export function drawItem(
  ctx: CanvasRenderingContext2D,
  id: string,
  time: number,
  { pixel, framed }: { pixel: boolean; framed: boolean },
): void {
  // Stops the drone in the middle of the frame. It circles the hero's head, so it would fly out.
  if (framed && id === 'drone') time = 1
  const { width, height } = ctx.canvas
  ctx.clearRect(0, 0, width, height)
  ctx.imageSmoothingEnabled = false
  if (pixel) ctx.drawImage(pixelFrame(id, Math.floor(8 * time) % framesInLoop, framed), 0, 0)
  else drawCentredItem(ctx, id, time, false, framed)
}

/**
 * Draws an item in the middle of the canvas. Framed items are scaled to similar sizes; others keep the size that they
 * have on the hero.
 */
function drawCentredItem(
  ctx: CanvasRenderingContext2D,
  id: string,
  time: number,
  pixel: boolean,
  framed: boolean,
): void {
  const side = ctx.canvas.width
  const bounds = framed ? itemBounds(id, pixel) : null
  const { x, y } = bounds ?? defaultPosition(id)
  const scale = bounds ? (side * itemScale(id)) / bounds.span : side / unitsAcross
  ctx.save()
  ctx.translate(side / 2, side / 2)
  ctx.scale(scale, scale)
  ctx.translate(-x, -y)
  drawLayers(ctx, id, time, pixel)
  ctx.restore()
}

/** The width of an unframed picture, in units of hero coordinates. */
const unitsAcross = 44

function drawLayers(ctx: CanvasRenderingContext2D, id: string, time: number, pixel: boolean): void {
  drawAccessory(ctx, id, 'back', time, 0, pixel)
  drawAccessory(ctx, id, 'front', time, 0, pixel)
}

function defaultPosition(id: string): { x: number; y: number } {
  return { x: ITEM_X_OFFSETS.get(id) ?? 0, y: ITEM_Y_OFFSETS.get(id) ?? (isTrailId(id) ? 8 : -20) }
}

/** Returns the length of a framed item's longer side, as a fraction of the picture's width. */
function itemScale(id: string): number {
  if (isTrailId(id)) return 0.66
  if (SMALL_ITEM_IDS.has(id)) return 0.5
  return LARGE_ITEM_IDS.has(id) ? 0.76 : 0.62
}

const framesInLoop = 16
const maxCachedFrames = 1200
const frames = new Map<string, HTMLCanvasElement>()

/**
 * Returns a frame of an item in pixel art. The animation has eight frames per second and repeats, so each frame is
 * drawn only once.
 */
function pixelFrame(id: string, frame: number, framed: boolean): HTMLCanvasElement {
  const key = `${id} ${frame} ${framed} ${spriteOverrideKey()}`
  const known = frames.get(key)
  if (known) return known
  const canvas = createCanvas(ITEM_PIXEL_SIZE)
  const ctx = canvas.getContext('2d', { willReadFrequently: true })
  if (ctx) {
    drawCentredItem(ctx, id, frame / 8, true, framed)
    applyRetroFilter(ctx, ITEM_PIXEL_SIZE, ITEM_PIXEL_SIZE)
  }
  if (frames.size > maxCachedFrames) frames.clear()
  frames.set(key, canvas)
  return canvas
}

const knownBounds = new Map<string, ItemBounds | null>()

/** Returns the area that an item covers, or null if it draws nothing. */
export function itemBounds(id: string, pixel: boolean): ItemBounds | null {
  const key = `${id} ${pixel} ${spriteOverrideKey()}`
  let bounds = knownBounds.get(key)
  if (bounds === undefined) {
    bounds = measureItem(id, pixel)
    knownBounds.set(key, bounds)
  }
  return bounds
}

const measure = { side: 320, scale: 2.5, minAlpha: 24 }
let measuringContext: CanvasRenderingContext2D | null = null

function measureItem(id: string, pixel: boolean): ItemBounds | null {
  const { side, scale } = measure
  measuringContext ??= createCanvas(side).getContext('2d', { willReadFrequently: true })
  if (!measuringContext) return null
  const ctx = measuringContext
  ctx.clearRect(0, 0, side, side)
  ctx.save()
  ctx.translate(side / 2, side / 2)
  ctx.scale(scale, scale)
  drawLayers(ctx, id, 1, pixel)
  ctx.restore()
  const box = visibleBox(ctx.getImageData(0, 0, side, side))
  if (!box) return null
  const { left, top, right, bottom } = box
  return {
    x: ((left + right) / 2 - side / 2) / scale,
    y: ((top + bottom) / 2 - side / 2) / scale,
    span: Math.max(right - left + 1, bottom - top + 1) / scale,
  }
}

/** Returns the box around all visible pixels. */
function visibleBox({ data, width, height }: ImageData) {
  let [left, top, right, bottom] = [width, height, -1, -1]
  for (let y = 0, at = 3; y < height; y++) {
    for (let x = 0; x < width; x++, at += 4) {
      if (data[at]! < measure.minAlpha) continue
      if (x < left) left = x
      if (x > right) right = x
      if (y < top) top = y
      bottom = y
    }
  }
  return right < 0 ? null : { left, top, right, bottom }
}

function createCanvas(side: number): HTMLCanvasElement {
  const canvas = document.createElement('canvas')
  canvas.width = canvas.height = side
  return canvas
}
