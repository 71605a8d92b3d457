import * as z from 'zod/mini'
import { languageTags } from '#shell/languages.ts'

const amount = z.number().check(z.minimum(0), z.maximum(Number.MAX_SAFE_INTEGER))
const id = z.string().check(z.maxLength(80))
const worn = z.nullable(id)
const ids = (maxLength: number) => z.array(id).check(z.maxLength(maxLength))
/** The maximum number of entries in `skin`, `acc` or `trail`. The game has fewer outfits, accessories and trails. */
const maxCountEntries = 400
const counts = z.record(id, amount).check(z.refine((record) => Object.keys(record).length <= maxCountEntries))

/** A page's report on its device and player, for the operators' player registry. The host checks it. */
export const PlayerReport = z.object({
  channel: z.enum(['web', 'itch', 'steam', 'google_play']),
  device: z.uuid(),
  lang: z.optional(z.enum(languageTags)),
  /** Whether the game runs as an installed app. */
  installed: z.boolean(),
  /** Whether a run has just ended. */
  ran: z.boolean(),
  stats: z.object({
    runsClassic: amount,
    runsAdv: amount,
    playSec: amount,
    firstPlay: z.optional(z.string().check(z.maxLength(40))),
    skin: counts,
    acc: counts,
    trail: counts,
    browser: z.string().check(z.maxLength(30)),
    os: z.string().check(z.maxLength(30)),
    device: z.enum(['mobile', 'tablet', 'desktop']),
    /** The best height, in metres. */
    bestH: amount,
    bestAdv: amount,
    bestStreak: amount,
    coins: amount,
    ruby: amount,
    emerald: amount,
    diamond: amount,
    stars: amount,
    /** The number of owned outfits. `items` and `relics` are counts too, and `ach` counts earned badges. */
    skins: amount,
    items: amount,
    relics: amount,
    ach: amount,
    ownedSkins: ids(200),
    ownedItems: ids(300),
    ownedRelics: ids(50),
    equipped: z.object({ skin: worn, acc: worn, trail: worn }),
  }),
})
export type PlayerReport = z.infer<typeof PlayerReport>
