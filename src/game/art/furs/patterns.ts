/*
 * Finds the function that paints a fur pattern and feeds it parsed colours. `samplePattern` does
 * both for a single point; code that paints many points can call `patternArt` and `rgbList` once
 * and reuse the results.
 */
import type { FurPattern } from '#game/model/furs/furPatterns.data.ts'
import type { PatternArt, Rgb } from './patternKit.ts'
import { readHex, white } from './patternKit.ts'
import { cloths } from './patterns/cloths.ts'
import { elements } from './patterns/elements.ts'
import { hides } from './patterns/hides.ts'
import { lights } from './patterns/lights.ts'

/**
 * Names must be unique across the four groups, since a later group replaces an equal name.
 */
const patterns: ReadonlyMap<string, PatternArt> = new Map(
  Object.entries({ ...lights, ...elements, ...hides, ...cloths }),
)

/**
 * A pattern that uses `time` must be listed here, or its frame stays 0 and it stands still.
 */
export const ANIMATED_FUR_PATTERNS: ReadonlySet<FurPattern> = new Set([
  'clockwork',
  'iris',
  'led',
  'chameleon',
  'magma',
  'galaxy',
  'glitter',
  'halo',
  'flame',
  'verdant',
  'duality',
  'sunburst',
  'wheat',
  'seesaw',
  'venom',
  'comet',
  'kintsugi',
  'tide',
  'scales',
  'confetti',
  'bunting',
  'blueprint',
  'flag',
  'rhombus',
  'burst',
  'crystal',
  'ribbon',
  'leaves',
  'wisp',
  'bubbles',
  'heartbeat',
  'velvet',
  'sunset',
  'twinkle',
  'pearlsea',
  'unicornmane',
  'fossilhide',
  'macaw',
])

/** Returns the pattern's colour at a point in hero coordinates. */
export function samplePattern(
  pattern: FurPattern,
  colours: readonly string[],
  x: number,
  y: number,
  time: number,
): Rgb {
  return patternArt(pattern)(rgbList(colours), x, y, time)
}

export function patternArt(pattern: FurPattern): PatternArt {
  // An unknown pattern becomes a flat coat in the first colour, or white if the list is empty.
  return patterns.get(pattern) ?? (([first = white]) => first)
}

const lists = new Map<string, readonly Rgb[]>()

/** Parses the colours and caches the result. The cache needs no size limit, since there is only one entry per fur. */
export function rgbList(colours: readonly string[]): readonly Rgb[] {
  // The joined text lets equal lists in separate arrays share one entry.
  const key = colours.join()
  const known = lists.get(key)
  if (known) return known
  const list = colours.map(readHex)
  lists.set(key, list)
  return list
}
