import type { HatArt } from '#game/art/outfits/outfitArt.ts'

/** Soft hats and bands. */
export const cloth = {} satisfies Record<string, HatArt>
