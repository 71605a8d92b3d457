import type { FurPattern } from './furPatterns.data.ts'

/** Light, middle and dark of one facet of a cut stone. */
export type FurFacet = readonly [light: string, mid: string, dark: string]

/** The colours of the hero's coat. The letters are those of the pixel sprite's shades. */
export interface FurPalette {
  /** Light, main, dark and darkest. */
  L: string
  T: string
  D: string
  K: string
  /** Highlight. */
  H: string
  /** Inner ears, paw pads and nose, and their shadow. */
  O: string
  o: string
  /** Runs over the head, from its upper left to its lower right. */
  grad?: readonly string[]
  /** Sparkles over the coat. */
  stars?: boolean
  facet?: readonly FurFacet[]
  /** A pattern that takes the place of the flat shades, and its colours. Without any it gets L, T and D. */
  fx?: FurPattern
  fc?: readonly string[]
}

/** A palette as the tables write it. */
export interface FurRow extends Pick<FurPalette, 'grad' | 'stars' | 'facet'> {
  fur: readonly [L: string, T: string, D: string, K: string, H: string, O: string, o: string]
}

export function furPalette({ fur, grad, stars, facet }: FurRow): FurPalette {
  const [L, T, D, K, H, O, o] = fur
  return { L, T, D, K, H, O, o, ...(grad && { grad }), ...(stars && { stars }), ...(facet && { facet }) }
}
