import type { HatArt } from '#game/art/outfits/outfitArt.ts'

/** Caps with a tip that sways. */
export const caps = {} satisfies Record<string, HatArt>
