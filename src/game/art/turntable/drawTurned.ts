import { clamp, positiveMod } from '#game/model/numbers.ts'
import { readPicture } from './picture.ts'
import { rowRings } from './rowRings.ts'
import { splitInk } from './splitInk.ts'
import { TURN_UNIT, type TurnAnalysis, turnImage } from './turnImage.ts'

/** Where the hero's feet are on the canvas on which drawings are turned, which is `TURN_UNIT` units wide. */
const TURN_ORIGIN_X = 48
const TURN_ORIGIN_Y = 72

const angleSteps = 32
const timeStepsPerSecond = 8
const timeSteps = 64

interface Rendered {
  canvas: HTMLCanvasElement
  ctx: CanvasRenderingContext2D
  analysis?: TurnAnalysis
}

const renders = new Map<string, Rendered>()
const maxRenders = 64
const vectorImages = new Map<string, HTMLCanvasElement>()
const maxVectorImages = 96
const pixelImages = new Map<string, HTMLCanvasElement>()
const maxPixelImages = 192

/**
 * Draws something as if it were a solid object that turns with the hero. The key must identify everything that affects
 * the drawing except the time, which `draw` gets in steps of an eighth of a second. `outlineWidth` is the visible width
 * of the outlines in the smooth style. If it is too large, small parts are mistaken for outlines and turn black.
 */
export function drawTurned(
  ctx: CanvasRenderingContext2D,
  key: string,
  angle: number,
  time: number,
  pixel: boolean,
  draw: (ctx: CanvasRenderingContext2D, time: number) => void,
  outlineWidth = 2,
): void {
  if (typeof document === 'undefined') return
  const step = Math.round((positiveMod(angle, 2 * Math.PI) * angleSteps) / (2 * Math.PI)) % angleSteps
  if (!pixel && step === 0) {
    ctx.save()
    draw(ctx, time)
    ctx.restore()
    return
  }
  const scale = pixel ? 1 : clamp(Math.ceil(scaleOf(ctx)), 2, 4)
  const timeStep = positiveMod(Math.floor(time * timeStepsPerSecond), timeSteps)
  const renderKey = `${key} ${pixel} ${scale} ${timeStep}`
  const [images, maxImages] = pixel ? [pixelImages, maxPixelImages] : [vectorImages, maxVectorImages]
  const imageKey = `${renderKey} ${step}`
  let image = images.get(imageKey)
  if (!image) {
    const rendered = render(renderKey, scale, (target) => draw(target, timeStep / timeStepsPerSecond))
    if (!rendered) return
    const turned =
      step === 0
        ? rendered.canvas
        : turn(rendered, scale, (step * 2 * Math.PI) / angleSteps, pixel, outlineWidth)
    if (!turned) return
    image = turned
    keep(images, maxImages, imageKey, turned)
  }
  const { imageSmoothingEnabled } = ctx
  ctx.imageSmoothingEnabled = !pixel
  ctx.drawImage(image, -TURN_ORIGIN_X, -TURN_ORIGIN_Y, TURN_UNIT, TURN_UNIT)
  ctx.imageSmoothingEnabled = imageSmoothingEnabled
}

/**
 * Returns the number of canvas pixels per unit, minus a small tolerance. Without it, a slight stretch of the hero would
 * make the caller round up to the next scale and miss the cached pictures.
 */
function scaleOf(ctx: CanvasRenderingContext2D): number {
  const { a, b, c, d } = ctx.getTransform()
  return Math.sqrt(Math.abs(a * d - b * c)) - 0.15
}

function render(key: string, scale: number, draw: (ctx: CanvasRenderingContext2D) => void): Rendered | null {
  const known = renders.get(key)
  if (known) return known
  const ctx = newContext(TURN_UNIT * scale)
  if (!ctx) return null
  ctx.setTransform(scale, 0, 0, scale, TURN_ORIGIN_X * scale, TURN_ORIGIN_Y * scale)
  draw(ctx)
  const rendered = { canvas: ctx.canvas, ctx }
  keep(renders, maxRenders, key, rendered)
  return rendered
}

/** Turns the drawing. The slow analysis is only done once, and then reused for all angles. */
function turn(
  rendered: Rendered,
  scale: number,
  angle: number,
  pixel: boolean,
  outlineWidth: number,
): HTMLCanvasElement | null {
  const size = TURN_UNIT * scale
  const ctx = newContext(size)
  if (!ctx) return null
  rendered.analysis ??= analyse(rendered.ctx, size, pixel ? 1 : 1.1 * outlineWidth * scale)
  const { image } = rendered.analysis
  if (image.rows > 0) {
    const pixels = turnImage(rendered.analysis, angle, pixel ? 1 : outlineWidth * scale)
    ctx.putImageData(new ImageData(pixels as ImageDataArray, size), 0, image.top)
  }
  return ctx.canvas
}

function analyse(ctx: CanvasRenderingContext2D, size: number, outlineWidth: number): TurnAnalysis {
  const image = readPicture(ctx, size)
  return { image, rows: rowRings(image), ...splitInk(image, outlineWidth) }
}

function newContext(size: number): CanvasRenderingContext2D | null {
  const canvas = document.createElement('canvas')
  canvas.width = canvas.height = size
  return canvas.getContext('2d', { willReadFrequently: true })
}

function keep<T>(cache: Map<string, T>, maxEntries: number, key: string, value: T) {
  cache.set(key, value)
  if (cache.size > maxEntries) cache.delete(cache.keys().next().value!)
}
