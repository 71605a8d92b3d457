import { bodiesOfSets } from './bodies/bodiesOfSets.ts'
import { coats } from './bodies/coats.ts'
import { partywear } from './bodies/partywear.ts'
import { passBodies } from './bodies/passBodies.ts'
import { robes } from './bodies/robes.ts'
import { sportswear } from './bodies/sportswear.ts'
import { suits } from './bodies/suits.ts'
import { workwear } from './bodies/workwear.ts'
import type { BodyArt } from './outfitArt.ts'

/** The drawings of every body style. */
export const bodyArt: ReadonlyMap<string, BodyArt> = new Map(
  Object.entries<BodyArt>({
    ...coats,
    ...robes,
    ...suits,
    ...sportswear,
    ...workwear,
    ...partywear,
    ...passBodies,
    ...bodiesOfSets,
  }),
)
