import type { HatArt } from '#game/art/outfits/outfitArt.ts'

/** Hats with a brim. */
export const brims = {} satisfies Record<string, HatArt>
