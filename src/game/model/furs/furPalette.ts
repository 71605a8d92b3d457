import type { FurPattern } from './furPatterns.data.ts'

/** Light, middle and dark of one facet of a cut stone. */
export type FurFacet = readonly [light: string, mid: string, dark: string]

/** The colours of the hero's coat. The letters match the shades of the pixel sprite. */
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
  /** A gradient across the head, from the upper left to the lower right. */
  grad?: readonly string[]
  /** Whether the coat sparkles. */
  stars?: boolean
  facet?: readonly FurFacet[]
  /** A pattern that replaces the flat shades, and its colours. They default to L, T and D. */
  fx?: FurPattern
  fc?: readonly string[]
}

/** A palette as written in the data tables. */
export interface FurRow extends Pick<FurPalette, 'grad' | 'stars' | 'facet'> {
  fur: readonly [L: string, T: string, D: string, K: string, H: string, O: string, o: string]
}

export function furPalette({ fur, grad, stars, facet }: FurRow): FurPalette {
  const [L, T, D, K, H, O, o] = fur
  return { L, T, D, K, H, O, o, ...(grad && { grad }), ...(stars && { stars }), ...(facet && { facet }) }
}
