import type { AccessoryArt } from './accessoryArt.ts'

/** Bows, and what floats or stands beside him. */
export const charms = {} satisfies Record<string, AccessoryArt>
