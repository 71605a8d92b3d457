import { forEachColour, type PixelSprite } from '#game/model/sprites/pixelSprite.ts'

/** Draws the picture of that moment (in seconds), one unit a cell. Draw it into an image once, not every frame. */
export function drawSprite(
  ctx: CanvasRenderingContext2D,
  sprite: PixelSprite,
  time = 0,
  side: 'front' | 'back' = 'front',
): void {
  const frame = frameAt(sprite, time)
  const layer = side === 'back' ? frame.back : frame
  if (!layer) return
  const { ox = 0, oy = 0 } = frame
  forEachColour(layer, (colour, x, y) => {
    ctx.fillStyle = colour
    ctx.fillRect(x - ox, y - oy, 1, 1)
  })
}

function frameAt(sprite: PixelSprite, time: number): PixelSprite {
  if (!sprite.frames?.length) return sprite
  const frames = [sprite, ...sprite.frames]
  return frames[Math.floor(Math.max(0, time) * (sprite.fps || 6)) % frames.length]!
}
