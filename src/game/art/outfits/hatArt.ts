import { brims } from './hats/brims.ts'
import { caps } from './hats/caps.ts'
import { cloth } from './hats/cloth.ts'
import { crowns } from './hats/crowns.ts'
import { helmets } from './hats/helmets.ts'
import { passHats } from './hats/passHats.ts'
import type { HatArt } from './outfitArt.ts'

/** The drawings of every hat. */
export const hatArt: ReadonlyMap<string, HatArt> = new Map(
  Object.entries<HatArt>({ ...crowns, ...caps, ...brims, ...cloth, ...helmets, ...passHats }),
)
