import { forEachColour, type PixelSprite } from '#game/model/sprites/pixelSprite.ts'

/** Draws the sprite's animation frame for this time (in seconds), one unit per cell. */
export function drawSprite(
  ctx: CanvasRenderingContext2D,
  sprite: PixelSprite,
  time = 0,
  side: 'front' | 'back' = 'front',
): void {
  const frame = frameAt(sprite, time)
  const layer = side === 'back' ? frame.back : frame
  const image = layer && imageOf(layer)
  if (!image) return
  const { ox = 0, oy = 0 } = frame
  const isSmooth = ctx.imageSmoothingEnabled
  ctx.imageSmoothingEnabled = false
  ctx.drawImage(image, -ox, -oy)
  ctx.imageSmoothingEnabled = isSmooth
}

function frameAt(sprite: PixelSprite, time: number): PixelSprite {
  if (!sprite.frames?.length) return sprite
  const frames = [sprite, ...sprite.frames]
  return frames[Math.floor(Math.max(0, time) * (sprite.fps || 6)) % frames.length]!
}

/** Caches the image of each sprite and frame, because painting even a few of them cell by cell would take too long. */
const images = new WeakMap<PixelSprite, HTMLCanvasElement | null>()

function imageOf(layer: PixelSprite): HTMLCanvasElement | null {
  const known = images.get(layer)
  if (known !== undefined) return known
  const image = paint(layer)
  images.set(layer, image)
  return image
}

function paint(layer: PixelSprite): HTMLCanvasElement | null {
  let width = 0
  let height = 0
  forEachColour(layer, (_, x, y) => {
    width = Math.max(width, x + 1)
    height = Math.max(height, y + 1)
  })
  // `drawImage` throws an error if the canvas has no size.
  if (width === 0) return null
  const image = document.createElement('canvas')
  Object.assign(image, { width, height })
  const ctx = image.getContext('2d')!
  forEachColour(layer, (colour, x, y) => {
    ctx.fillStyle = colour
    ctx.fillRect(x, y, 1, 1)
  })
  return image
}
