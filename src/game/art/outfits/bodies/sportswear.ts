import type { BodyArt } from '#game/art/outfits/outfitArt.ts'

/** What one runs and skates in. */
export const sportswear = {} satisfies Record<string, BodyArt>
