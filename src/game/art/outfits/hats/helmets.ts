import type { HatArt } from '#game/art/outfits/outfitArt.ts'

/** Helmets and headsets. */
export const helmets = {} satisfies Record<string, HatArt>
