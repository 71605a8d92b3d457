import type { FurPattern } from '#game/model/furs/furPatterns.data.ts'
import { positiveMod } from '#game/model/numbers.ts'
import { chameleonHue } from './chameleon.ts'
import { ANIMATED_FUR_PATTERNS, patternArt, rgbList } from './patterns.ts'
import { wrapOnBody } from './wrapOnBody.ts'

/** Two texels per unit of hero coordinates. The texture covers the area from (-17, -47) to (17, 3). */
const width = 68
const height = 100
const framesPerSecond = 8
const angleSteps = 32
const maxTextures = 48
const maxSpares = 8

const textures = new Map<string, HTMLCanvasElement>()
const spares: HTMLCanvasElement[] = []

/**
 * Returns the fur's pattern as seen when the hero has turned by this angle, to be drawn over his head and body. Null
 * without a `document`.
 */
export function furPatternTexture(
  pattern: FurPattern,
  colours: readonly string[],
  time: number,
  angle: number,
): HTMLCanvasElement | null {
  if (typeof document === 'undefined') return null
  const frame = ANIMATED_FUR_PATTERNS.has(pattern) ? Math.floor(time * framesPerSecond) : 0
  const step = Math.round((positiveMod(angle, 2 * Math.PI) * angleSteps) / (2 * Math.PI)) % angleSteps
  const hue = pattern === 'chameleon' ? chameleonHue : 0
  const key = `${pattern} ${colours.join()} ${frame} ${step} ${hue}`
  const known = textures.get(key)
  if (known) {
    textures.delete(key)
    textures.set(key, known)
    return known
  }
  const canvas = spares.pop() ?? newCanvas()
  const ctx = canvas.getContext('2d')
  if (!ctx) return null
  ctx.putImageData(paintTexels(pattern, colours, frame / framesPerSecond, step), 0, 0)
  textures.set(key, canvas)
  if (textures.size > maxTextures) dropOldest()
  return canvas
}

function newCanvas(): HTMLCanvasElement {
  const canvas = document.createElement('canvas')
  canvas.width = width
  canvas.height = height
  return canvas
}

function dropOldest() {
  const [key, canvas] = textures.entries().next().value!
  textures.delete(key)
  if (spares.length < maxSpares) spares.push(canvas)
}

let image: ImageData | undefined

function paintTexels(pattern: FurPattern, colours: readonly string[], time: number, step: number): ImageData {
  image ??= new ImageData(width, height)
  const texels = new Uint32Array(image.data.buffer)
  const sample = patternArt(pattern)
  const list = rgbList(colours)
  const places = placesOnCoat(step)
  visibleTexels.forEach((texel, at) => {
    const [red, green, blue] = sample(list, places[at]!, Math.floor(texel / width) / 2 - 47, time)
    texels[texel] = 0xff000000 | (byte(blue) << 16) | (byte(green) << 8) | byte(red)
  })
  return image
}

function byte(channel: number): number {
  return channel <= 0 ? 0 : channel >= 255 ? 255 : Math.round(channel)
}

/** The texels that cover the hero's head and body, with a margin for smoothing. All others stay empty. */
const visibleTexels = Array.from({ length: width * height }, (_, texel) => texel).filter((texel) => {
  const [x, y] = [(texel % width) / 2 - 16.75, Math.floor(texel / width) / 2 - 46.75]
  return Math.hypot(x, y + 21) < 12.4 || Math.hypot(x / 9.9, (y + 8) / 8.4) < 1
})

const places: Float32Array[] = []

/** Maps each visible texel to an x coordinate in the fur's pattern, for one step of the hero's turn. */
function placesOnCoat(step: number): Float32Array {
  places[step] ??= Float32Array.from(visibleTexels, (texel) =>
    wrapOnBody(
      (texel % width) / 2 - 17,
      Math.floor(texel / width) / 2 - 47,
      (step * 2 * Math.PI) / angleSteps,
    ),
  )
  return places[step]
}
