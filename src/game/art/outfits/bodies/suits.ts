import type { BodyArt } from '#game/art/outfits/outfitArt.ts'

/** Armour and suits made of metal or for space. */
export const suits = {} satisfies Record<string, BodyArt>
