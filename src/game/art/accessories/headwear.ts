import type { AccessoryArt } from './accessoryArt.ts'

/** Hats and what is worn like one. */
export const headwear = {} satisfies Record<string, AccessoryArt>
