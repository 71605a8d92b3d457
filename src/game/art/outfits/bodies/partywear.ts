import type { BodyArt } from '#game/art/outfits/outfitArt.ts'

/** What one celebrates and sleeps in. */
export const partywear = {} satisfies Record<string, BodyArt>
