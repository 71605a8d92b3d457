import type { AccessoryArt } from './accessoryArt.ts'

/** What he holds in everyday life. */
export const handhelds = {} satisfies Record<string, AccessoryArt>
