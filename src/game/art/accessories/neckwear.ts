import type { AccessoryArt } from './accessoryArt.ts'

/** Scarves, ties and belts. */
export const neckwear = {} satisfies Record<string, AccessoryArt>
