import type { AccessoryArt } from './accessoryArt.ts'

/** What is worn on the face. */
export const eyewear = {} satisfies Record<string, AccessoryArt>
