import type { HatArt } from '#game/art/outfits/outfitArt.ts'

/** The hats that the season pass gives. */
export const passHats = {} satisfies Record<string, HatArt>
