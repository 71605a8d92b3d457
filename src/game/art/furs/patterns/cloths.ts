import type { PatternArt } from '#game/art/furs/patternKit.ts'

/** Stripes, checks and flags. */
export const cloths = {} satisfies Record<string, PatternArt>
