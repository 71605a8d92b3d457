import { seededNoise } from '#game/art/paint/seededNoise.ts'
import { clamp, fraction, positiveMod } from '#game/model/numbers.ts'

/** The building blocks of fur patterns. */

/** Channels from 0 to 255, possibly fractional. */
export type Rgb = readonly [red: number, green: number, blue: number]

/**
 * Returns a fur's colour at a point in hero coordinates, at a time in seconds. `x` runs from -17 to 17, or further
 * where the coat wraps around him; `y` runs from -47 (top) to 3.
 */
export type PatternArt = (colours: readonly Rgb[], x: number, y: number, time: number) => Rgb

export const white: Rgb = [255, 255, 255]

export function readHex(colour: string): Rgb {
  const value = Number.parseInt(colour.slice(1), 16)
  return [(value >> 16) & 255, (value >> 8) & 255, value & 255]
}

/** Returns 0 at `from`, 1 at `to`, and a smooth transition in between. `from` may be the larger one. */
export function smoothStep(from: number, to: number, value: number): number {
  const share = clamp((value - from) / (to - from), 0, 1)
  return share * share * (3 - 2 * share)
}

export function mixRgb(from: Rgb, to: Rgb, share: number): Rgb {
  return [
    from[0] + (to[0] - from[0]) * share,
    from[1] + (to[1] - from[1]) * share,
    from[2] + (to[2] - from[2]) * share,
  ]
}

/** Returns a colour from the list, with smooth transitions. The list repeats each time `value` grows by 1. */
export function ramp(colours: readonly Rgb[], value: number): Rgb {
  const place = fraction(value) * colours.length
  const at = Math.floor(place)
  const from = colours[at % colours.length]!
  return mixRgb(from, colours[(at + 1) % colours.length]!, smoothStep(0, 1, place - at))
}

/** Interpolates between the colours in the list, from the first one at 0 to the last one at 1. */
export function linearRamp(colours: readonly Rgb[], value: number): Rgb {
  if (colours.length < 2) return colours[0]!
  const place = clamp(value, 0, 1) * (colours.length - 1)
  const at = Math.min(colours.length - 2, Math.floor(place))
  return mixRgb(colours[at]!, colours[at + 1]!, place - at)
}

/** Returns the colour at this index. The list repeats in both directions. */
export function cycle(colours: readonly Rgb[], at: number): Rgb {
  return colours[positiveMod(at, colours.length)]!
}

/** Returns the colour at this index, not counting the first colour, which is the background. */
export function accent(colours: readonly Rgb[], at: number): Rgb {
  return colours[1 + positiveMod(at, colours.length - 1)] ?? white
}

/** Takes the hue in degrees, and the saturation and lightness in percent. */
export function hslToRgb(hue: number, saturation: number, lightness: number): Rgb {
  const light = lightness / 100
  const reach = (saturation / 100) * Math.min(light, 1 - light)
  const turn = positiveMod(hue, 360) / 30
  const channel = (offset: number) => {
    const place = (offset + turn) % 12
    return 255 * (light - reach * Math.max(-1, Math.min(place - 3, 9 - place, 1)))
  }
  return [channel(0), channel(8), channel(4)]
}

/** Returns a pseudo-random number in [0, 1) that is always the same for the same two numbers. */
export const patternHash = seededNoise

/**
 * The size of the area whose hashes are cached, in cells, starting at (-128, -256). Patterns use this area most, and
 * computing a hash takes a slow `Math.sin`.
 */
const latticeWidth = 256
const latticeHeight = 512
const lattice = new Float64Array(latticeWidth * latticeHeight)

/** Like `patternHash`, but only for whole numbers, and cached where possible. */
export function cellHash(x: number, y: number): number {
  const column = x + latticeWidth / 2
  const row = y + latticeHeight / 2
  if (column < 0 || column >= latticeWidth || row < 0 || row >= latticeHeight) return patternHash(x, y)
  const at = row * latticeWidth + column
  lattice[at] ||= patternHash(x, y)
  return lattice[at]
}

/** Returns smooth noise from 0 to 1, interpolated between random values at whole coordinates. */
export function valueNoise(x: number, y: number): number {
  const [left, top] = [Math.floor(x), Math.floor(y)]
  const [dx, dy] = [x - left, y - top]
  const across = dx * dx * (3 - 2 * dx)
  const down = dy * dy * (3 - 2 * dy)
  const above = cellHash(left, top) * (1 - across) + cellHash(left + 1, top) * across
  const below = cellHash(left, top + 1) * (1 - across) + cellHash(left + 1, top + 1) * across
  return above * (1 - down) + below * down
}

/** Returns the sum of three layers of noise, each finer and weaker than the one before. */
export function fbmNoise(x: number, y: number): number {
  return 0.55 * valueNoise(x, y) + 0.3 * valueNoise(2.1 * x, 2.1 * y) + 0.15 * valueNoise(4.3 * x, 4.3 * y)
}

/** Several times faster than `Math.hypot`, which matters for thousands of calls per frame. */
export function fastHypot(x: number, y: number): number {
  return Math.sqrt(x * x + y * y)
}

/**
 * Divides the plane into irregular cells, as in a Voronoi diagram. Returns the point's distance from the nearest
 * border, and a random number from 0 to 1 that identifies its cell.
 */
export function voronoiEdge(x: number, y: number, size: number): { edge: number; id: number } {
  const [column, row] = [Math.floor(x / size), Math.floor(y / size)]
  let nearest = 9
  let second = 9
  let id = 0
  for (let j = row - 1; j <= row + 1; j++) {
    for (let i = column - 1; i <= column + 1; i++) {
      const distance = fastHypot(x - (i + cellHash(i, j)) * size, y - (j + cellHash(j, i + 7)) * size)
      if (distance < nearest) {
        second = nearest
        nearest = distance
        id = cellHash(i + 3, j + 5)
      } else if (distance < second) second = distance
    }
  }
  return { edge: second - nearest, id }
}

/** Returns the point's angle and distance from the middle of the head. */
export function headPolar(x: number, y: number): { angle: number; radius: number } {
  return { angle: Math.atan2(y + 21, x), radius: fastHypot(x, y + 21) }
}
