import type { PatternArt } from '#game/art/furs/patternKit.ts'

/** Coats that animals wear. */
export const hides = {} satisfies Record<string, PatternArt>
