import type { SetArt } from './setArt.ts'
import { aquarius } from './zodiac/aquarius.ts'
import { aries } from './zodiac/aries.ts'
import { cancer } from './zodiac/cancer.ts'
import { capricorn } from './zodiac/capricorn.ts'
import { gemini } from './zodiac/gemini.ts'
import { leo } from './zodiac/leo.ts'
import { libra } from './zodiac/libra.ts'
import { pisces } from './zodiac/pisces.ts'
import { sagittarius } from './zodiac/sagittarius.ts'
import { scorpio } from './zodiac/scorpio.ts'
import { taurus } from './zodiac/taurus.ts'
import { virgo } from './zodiac/virgo.ts'

/** The art of every zodiac set, by the set's id. */
export const zodiacArt: ReadonlyMap<string, SetArt> = new Map(
  Object.entries({
    capricorn,
    aquarius,
    pisces,
    aries,
    taurus,
    gemini,
    cancer,
    leo,
    virgo,
    libra,
    scorpio,
    sagittarius,
  }),
)
