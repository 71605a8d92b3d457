import type { BodyArt } from '#game/art/outfits/outfitArt.ts'

/** Coats for the street. */
export const coats = {} satisfies Record<string, BodyArt>
