import type { FurPattern } from './furPatterns.data.ts'

/** The light, middle and dark shade of one facet of a gemstone. */
export type FurFacet = readonly [light: string, mid: string, dark: string]

/** The colours of the hero's coat. The letters are those used in the pixel sprite. */
export interface FurPalette {
  /** The light shade. `T` is the main one, `D` the dark one, and `K` the darkest. */
  L: string
  T: string
  D: string
  K: string
  /** Highlight. */
  H: string
  /** The inner ears, paw pads and nose. `o` is their darker shade. */
  O: string
  o: string
  /** A gradient across the head, from the upper left to the lower right. */
  grad?: readonly string[]
  /** Whether the coat sparkles. */
  stars?: boolean
  facet?: readonly FurFacet[]
  /** A pattern that replaces the plain shades. `fc` lists its colours; by default, these are L, T and D. */
  fx?: FurPattern
  fc?: readonly string[]
}

/** The format of palettes in the data tables. */
export interface FurRow extends Pick<FurPalette, 'grad' | 'stars' | 'facet'> {
  fur: readonly [L: string, T: string, D: string, K: string, H: string, O: string, o: string]
}

export function createFurPalette({ fur, grad, stars, facet }: FurRow): FurPalette {
  const [L, T, D, K, H, O, o] = fur
  return { L, T, D, K, H, O, o, ...(grad && { grad }), ...(stars && { stars }), ...(facet && { facet }) }
}
