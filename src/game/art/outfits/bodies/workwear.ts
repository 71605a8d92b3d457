import type { BodyArt } from '#game/art/outfits/outfitArt.ts'

/** What one cooks and gardens in. */
export const workwear = {} satisfies Record<string, BodyArt>
