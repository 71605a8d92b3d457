/** The side length of a prop's square frame, in units. The prop's foot is at (`footX`, `footY`). */
const side = 56
const footX = 28
const footY = 54

/** Pixels with at least this alpha become solid, all others transparent. */
const solid = 110
const outline = [0x1a, 0x12, 0x0c] as const

interface Sprite {
  name: string
  canvas: HTMLCanvasElement
  /** The position of the prop's foot on the canvas, in pixels. */
  column: number
  row: number
  scale: number
}

const PROP_SPRITE_CACHE = new Map<string, Sprite>()
const maxSprites = 800

/** Sprites may be enlarged by this factor. Beyond it, their pixels would be visibly too large. */
const maxStretch = 1.5
/** The current frame's animation time and the scales of its sprites. */
let frame = { time: Number.NaN, scales: new Set<number>() }
let previousFrame = frame

/**
 * Draws pixel art at the canvas's resolution, and caches the sprite. `paint` returns whether the sprite still needs an
 * outline and shaded edges. Pass the same `time` for all sprites of a frame.
 */
export function drawPropSprite(
  ctx: CanvasRenderingContext2D,
  name: string,
  x: number,
  y: number,
  time: number,
  paint: (ctx: CanvasRenderingContext2D) => boolean,
): void {
  if (typeof document === 'undefined') return
  const { a: scale, e, f } = ctx.getTransform()
  const key = scale === 1 ? name : `${name}|${scale}`
  const isSettled = isScaleSettled(scale, time)
  const sprite =
    PROP_SPRITE_CACHE.get(key) ??
    (isSettled ? undefined : standIn(name, scale)) ??
    createCachedSprite(name, key, scale, paint)
  if (!sprite) return
  const { canvas } = sprite
  const stretch = scale / sprite.scale
  ctx.save()
  ctx.setTransform(1, 0, 0, 1, 0, 0)
  ctx.imageSmoothingEnabled = false
  ctx.drawImage(
    canvas,
    Math.round(x * scale + e - sprite.column * stretch),
    Math.round(y * scale + f - sprite.row * stretch),
    Math.round(canvas.width * stretch),
    Math.round(canvas.height * stretch),
  )
  ctx.restore()
}

/**
 * Returns whether the previous frame had sprites at this scale, too. While the view zooms, every frame has new scales,
 * so painting each sprite would be wasted work.
 */
function isScaleSettled(scale: number, time: number): boolean {
  if (time !== frame.time) {
    previousFrame = frame
    frame = { time, scales: new Set() }
  }
  frame.scales.add(scale)
  return previousFrame.scales.has(scale)
}

/** Returns the sprite of the most similar size, to be stretched until the view has stopped zooming. */
function standIn(name: string, scale: number): Sprite | undefined {
  const difference = (sprite: Sprite) => Math.abs(Math.log(scale / sprite.scale))
  return [...PROP_SPRITE_CACHE.values()]
    .filter((sprite) => sprite.name === name && scale / sprite.scale <= maxStretch)
    .sort((a, b) => difference(a) - difference(b))[0]
}

function createCachedSprite(
  name: string,
  key: string,
  scale: number,
  paint: (ctx: CanvasRenderingContext2D) => boolean,
): Sprite | null {
  const sprite = makeSprite(name, scale, paint)
  if (!sprite) return null
  if (PROP_SPRITE_CACHE.size >= maxSprites) {
    PROP_SPRITE_CACHE.delete(PROP_SPRITE_CACHE.keys().next().value!)
  }
  PROP_SPRITE_CACHE.set(key, sprite)
  return sprite
}

function makeSprite(
  name: string,
  scale: number,
  paint: (ctx: CanvasRenderingContext2D) => boolean,
): Sprite | null {
  const canvas = document.createElement('canvas')
  canvas.width = canvas.height = Math.ceil(side * scale)
  const ctx = canvas.getContext('2d', { willReadFrequently: true })
  if (!ctx) return null
  const [column, row] = [Math.round(footX * scale), Math.round(footY * scale)]
  ctx.setTransform(scale, 0, 0, scale, column, row)
  const needsEdges = paint(ctx)
  const image = ctx.getImageData(0, 0, canvas.width, canvas.height)
  if (needsEdges) addEdges(image, !isCoarse(ctx))
  else for (let at = 3; at < image.data.length; at += 4) image.data[at] = image.data[at]! < solid ? 0 : 255
  ctx.putImageData(image, 0, 0)
  return { name, canvas, column, row, scale }
}

/** Returns whether the canvas has too few pixels per unit for outlines. */
export function isCoarse(ctx: CanvasRenderingContext2D): boolean {
  return ctx.getTransform().a < 1
}

/**
 * Makes every pixel solid or transparent. Lightens the edges towards the upper left, where the light comes from, and
 * darkens the others. Adds an outline if `outlined` is set.
 */
function addEdges({ data, width, height }: ImageData, outlined: boolean): void {
  const isSolid = new Uint8Array(width * height)
  for (let at = 0; at < isSolid.length; at += 1) isSolid[at] = Number(data[4 * at + 3]! >= solid)
  for (let y = 0; y < height; y += 1) {
    for (let x = 0; x < width; x += 1) {
      const at = y * width + x
      const up = y > 0 ? isSolid[at - width] : undefined
      const left = x > 0 ? isSolid[at - 1] : undefined
      const down = y < height - 1 ? isSolid[at + width] : undefined
      const right = x < width - 1 ? isSolid[at + 1] : undefined
      if (!isSolid[at]) {
        const isOutline = outlined && (up || left || down || right)
        data.set(isOutline ? [...outline, 255] : [0, 0, 0, 0], 4 * at)
        continue
      }
      const lit = up === 0 || left === 0
      const shaded = down === 0 || right === 0
      for (let channel = 4 * at; channel < 4 * at + 3; channel += 1) {
        const value = data[channel]!
        if (lit && !shaded) data[channel] = value + (255 - value) * 0.28
        if (shaded && !lit) data[channel] = value * 0.7
      }
      data[4 * at + 3] = 255
    }
  }
}
