import type { BodyArt } from '#game/art/outfits/outfitArt.ts'

/** The outfits that the season pass gives. */
export const passBodies = {} satisfies Record<string, BodyArt>
