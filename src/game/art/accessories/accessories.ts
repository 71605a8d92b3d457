import type { AccessoryArt } from './accessoryArt.ts'
import { backs } from './backs.ts'
import { charms } from './charms.ts'
import { eyewear } from './eyewear.ts'
import { handhelds } from './handhelds.ts'
import { headwear } from './headwear.ts'
import { instruments } from './instruments.ts'
import { neckwear } from './neckwear.ts'

/** All accessories, except those of the sets and the season pass. */
export const accessories: ReadonlyMap<string, AccessoryArt> = new Map(
  Object.entries<AccessoryArt>({
    ...backs,
    ...instruments,
    ...handhelds,
    ...neckwear,
    ...eyewear,
    ...headwear,
    ...charms,
  }),
)
