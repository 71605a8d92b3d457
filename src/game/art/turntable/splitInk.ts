import type { Rgb } from '#game/art/furs/patternKit.ts'
import { chamferDistance } from './chamferDistance.ts'
import { type Picture, TURN_ALPHA } from './picture.ts'

/** A drawing without its outline, which is added again after the drawing has been turned. */
export interface InkSplit {
  /** The pixels, with the outline replaced by the colours beside it. */
  skin: Uint8ClampedArray
  /** Marks pixels that get no outline after turning: thin lines, and parts whose edge had none before. */
  thin: Uint8Array
  /** The outline's colour; null if the drawing has none. */
  ink: Rgb | null
}

/** One pixel in the units of `chamferDistance`. */
const pixel = 3
/**
 * Colours within this many pixels of the outline are mixed with ink, so the outline is filled with colours from further
 * away.
 */
const softEdge = 2

/** Separates a drawing's dark outline from the shapes inside it. `inkWidth` is in pixels. */
export function splitInk({ pixels, size }: Picture, inkWidth: number): InkSplit {
  const length = pixels.length / 4
  const work = workspace(length)
  const { toOutside, toInk, toSource, source, toEdge, edge, mask } = work
  const isOpaque = (at: number) => pixels[4 * at + 3]! >= TURN_ALPHA
  const mark = (test: (at: number) => boolean) => {
    for (let at = 0; at < length; at++) mask[at] = test(at) ? 1 : 0
    return mask
  }

  chamferDistance(
    mark((at) => !isOpaque(at)),
    size,
    toOutside,
  )
  const band = Math.max(1, inkWidth / 2) * pixel
  const ink = outlineColour(pixels, (at) => isOpaque(at) && toOutside[at]! <= band)
  const thin = new Uint8Array(length)
  if (!ink) return { skin: pixels, thin, ink }

  const isInk = (at: number) => {
    const cell = 4 * at
    const difference =
      Math.abs(pixels[cell]! - ink[0]) +
      Math.abs(pixels[cell + 1]! - ink[1]) +
      Math.abs(pixels[cell + 2]! - ink[2])
    return difference < 96
  }
  const deep = 2 * inkWidth * pixel
  // Pixel art has no anti-aliasing, so even the colours right beside the outline are pure.
  const clearance = inkWidth > 1 ? softEdge * pixel : 0
  chamferDistance(
    mark((at) => isOpaque(at) && toOutside[at]! <= deep && isInk(at)),
    size,
    toInk,
  )
  chamferDistance(
    mark((at) => isOpaque(at) && toOutside[at]! > pixel && toInk[at]! > clearance && !isInk(at)),
    size,
    toSource,
    source,
  )
  chamferDistance(
    mark((at) => isOpaque(at) && toOutside[at]! <= pixel),
    size,
    toEdge,
    edge,
  )

  const skin = pixels.slice()
  for (let at = 0; at < length; at++) {
    if (!isOpaque(at)) continue
    if (!isInk(edge[at]!)) thin[at] = 1
    if (toOutside[at]! > deep || !toSource[at]) continue
    if (toSource[at]! > deep - toOutside[at]! + 2 * pixel + clearance) {
      thin[at] = 1
      continue
    }
    const from = 4 * source[at]!
    skin.set(pixels.subarray(from, from + 3), 4 * at)
  }
  return { skin, thin, ink }
}

/** Returns the most common dark colour along the edge, or null if too little of the edge is dark. */
function outlineColour(pixels: Uint8ClampedArray, isInBand: (at: number) => boolean): Rgb | null {
  const groups = new Map<number, { count: number; red: number; green: number; blue: number }>()
  let bandPixels = 0
  let darkPixels = 0
  for (let at = 0; at < pixels.length / 4; at++) {
    if (!isInBand(at)) continue
    bandPixels++
    const [red, green, blue] = [pixels[4 * at]!, pixels[4 * at + 1]!, pixels[4 * at + 2]!]
    if (0.3 * red + 0.59 * green + 0.11 * blue >= 95) continue
    darkPixels++
    const key = ((red >> 4) << 8) | ((green >> 4) << 4) | (blue >> 4)
    const group = groups.get(key) ?? { count: 0, red: 0, green: 0, blue: 0 }
    group.count++
    group.red += red
    group.green += green
    group.blue += blue
    groups.set(key, group)
  }
  if (!bandPixels || darkPixels < 0.45 * bandPixels) return null
  const { count, red, green, blue } = [...groups.values()].reduce((most, group) =>
    group.count > most.count ? group : most,
  )
  return [red / count, green / count, blue / count]
}

interface Workspace {
  mask: Uint8Array
  toOutside: Int32Array
  toInk: Int32Array
  toSource: Int32Array
  source: Int32Array
  toEdge: Int32Array
  edge: Int32Array
}

let kept = new ArrayBuffer(0)

/** Returns buffers that all analyses share, because allocating them each time would take longer than the analysis. */
function workspace(length: number): Workspace {
  if (kept.byteLength < 25 * length) kept = new ArrayBuffer(25 * length)
  const distances = (at: number) => new Int32Array(kept, 4 * at * length, length)
  return {
    toOutside: distances(0),
    toInk: distances(1),
    toSource: distances(2),
    source: distances(3),
    toEdge: distances(4),
    edge: distances(5),
    mask: new Uint8Array(kept, 24 * length, length),
  }
}
