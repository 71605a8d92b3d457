import type { PatternArt } from '#game/art/furs/patternKit.ts'

/** Lamps, stars and fireworks. */
export const lights = {} satisfies Record<string, PatternArt>
