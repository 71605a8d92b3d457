import type { AccessoryArt } from './accessoryArt.ts'

/** What he holds: tools of kings, bards and mages. */
export const instruments = {} satisfies Record<string, AccessoryArt>
