import { formatHexColour } from '#game/art/paint/colours.ts'
import { currentFurBasePalette } from '#game/model/furs/currentFur.ts'
import type { FurFacet, FurPalette } from '#game/model/furs/furPalette.ts'
import type { FurPattern } from '#game/model/furs/furPatterns.data.ts'
import { positiveMod } from '#game/model/numbers.ts'
import { chameleonHue } from './chameleon.ts'
import { mixRgb, type Rgb, white } from './patternKit.ts'
import { ANIMATED_FUR_PATTERNS, samplePattern } from './patterns.ts'

/** Letters in the hero's pixel sprite that take their colour from the fur's pattern. */
type FurShadeLetter = 'H' | 'L' | 'T' | 'D' | 'K'

const framesPerSecond = 12
const frames = 16 * framesPerSecond

export function nowSeconds(): number {
  return typeof performance === 'undefined' ? 0 : performance.now() / 1000
}

/** Returns the colours of the hero's current fur. With an animated pattern, they change from frame to frame. */
export function currentFurPalette(): FurPalette | null {
  const fur = currentFurBasePalette()
  return fur?.fx ? patternedPalette(fur, fur.fx, furFrameIndex()) : fur
}

/** Returns the animation frame of the current fur: 1 to 192, repeating every 16 seconds, or 0 if it isn't animated. */
export function furFrameIndex(): number {
  const pattern = currentFurBasePalette()?.fx
  if (!pattern || !ANIMATED_FUR_PATTERNS.has(pattern)) return 0
  return 1 + (Math.floor(nowSeconds() * framesPerSecond) % frames)
}

export function furFrameTime(frame = furFrameIndex()): number {
  return frame ? (frame - 1) / framesPerSecond : 0
}

/** Returns the colours of a fur's pattern. */
export function patternColours({ fc, L, T, D }: FurPalette): readonly string[] {
  return fc ?? [L, T, D]
}

const palettes = new Map<string, FurPalette>()
const maxPalettes = 600

function patternedPalette(fur: FurPalette, pattern: FurPattern, frame: number): FurPalette {
  const key = `${pattern} ${patternColours(fur).join()} ${fur.O} ${frame} ${pattern === 'chameleon' ? chameleonHue : ''}`
  const known = palettes.get(key)
  if (known) return known
  if (palettes.size > maxPalettes) palettes.clear()
  const palette = { ...fur, ...patternBodyShades(pattern, patternColours(fur), furFrameTime(frame)) }
  palettes.set(key, palette)
  return palette
}

/** Returns the sprite's shades for a fur pattern: the average of two sampled colours, lightened and darkened. */
export function patternBodyShades(
  pattern: FurPattern,
  colours: readonly string[],
  time: number,
): Pick<FurPalette, FurShadeLetter> {
  const upper = samplePattern(pattern, colours, -4, -26, time)
  const body = mixRgb(upper, samplePattern(pattern, colours, 4, -16, time), 0.5)
  return {
    L: furShade(body, 'L'),
    T: furShade(body, 'T'),
    D: furShade(body, 'D'),
    K: furShade(body, 'K'),
    H: furShade(body, 'H'),
  }
}

export function furShade(colour: Rgb, letter: string): string {
  return formatHexColour(furShadeValue(colour, letter))
}

/** Returns the colour, lightened or darkened for this letter of the pixel sprite, as 0xrrggbb. */
export function furShadeValue(colour: Rgb, letter: string): number {
  const [red, green, blue] = shade(colour, letter)
  return (byte(red) << 16) | (byte(green) << 8) | byte(blue)
}

function shade(colour: Rgb, letter: string): Rgb {
  const [red, green, blue] = colour
  if (letter === 'H') return mixRgb(colour, white, 0.55)
  if (letter === 'L') return mixRgb(colour, white, 0.12)
  if (letter === 'D') return [0.74 * red, 0.74 * green, 0.78 * blue]
  if (letter === 'K') return [0.48 * red, 0.48 * green, 0.55 * blue]
  return colour
}

function byte(channel: number): number {
  return Math.round(Math.min(255, Math.max(0, channel)))
}

/** Returns the colours of the gem facet at this cell of the sprite, or null if the fur has no facets. */
export function facetColor(
  { facet }: Pick<FurPalette, 'facet'>,
  column: number,
  row: number,
): FurFacet | null {
  if (!facet) return null
  const across = Math.floor((column + 0.55 * row) / 4)
  const down = Math.floor((row - 0.45 * column) / 5)
  return facet[positiveMod(3 * across + 2 * down, facet.length)]!
}
