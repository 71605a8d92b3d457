import { readWardrobe } from '#game/model/progress/wardrobe.ts'
import { asRecord, wholeNumber } from '#game/model/rawData.ts'
import { wornSkin } from '#game/model/wallet/gemWallet.ts'
import { localStore } from '#shell/storage.ts'

type Counts = Readonly<Record<string, number>>

/**
 * How much was played on this device, and what Zorbo wore. Reported to the operators, but not part of the cloud save or
 * backups.
 */
export interface UsageCounters {
  runsClassic: number
  runsAdv: number
  playSec: number
  /** ISO time when the first run ended. */
  firstPlay?: string
  /** The number of runs with each outfit (`skin`), accessory (`acc`) and trail. `none` counts runs without one. */
  skin: Counts
  acc: Counts
  trail: Counts
}

const usageKey = 'zorboclimb.usage.v1'

export function readUsage(): UsageCounters {
  const { runsClassic, runsAdv, playSec, firstPlay, skin, acc, trail } = asRecord(
    localStore.readJson(usageKey),
  )
  return {
    runsClassic: wholeNumber(runsClassic),
    runsAdv: wholeNumber(runsAdv),
    playSec: wholeNumber(playSec),
    ...(typeof firstPlay === 'string' && { firstPlay }),
    skin: readCounts(skin),
    acc: readCounts(acc),
    trail: readCounts(trail),
  }
}

/** Counts a finished run. */
export function countRun(adventure: boolean, seconds: number): void {
  const usage = readUsage()
  const { equipped, trail } = readWardrobe()
  const run = adventure ? 'runsAdv' : 'runsClassic'
  localStore.writeJson(usageKey, {
    ...usage,
    [run]: usage[run] + 1,
    playSec: usage.playSec + Math.max(0, Math.round(seconds)),
    firstPlay: usage.firstPlay ?? new Date().toISOString(),
    skin: withOneMore(usage.skin, wornSkin()),
    acc: withOneMore(usage.acc, equipped),
    trail: withOneMore(usage.trail, trail),
  })
}

function withOneMore(counts: Counts, id: string | null | undefined): Counts {
  const name = id || 'none'
  return { ...counts, [name]: (Object.hasOwn(counts, name) ? counts[name]! : 0) + 1 }
}

function readCounts(raw: unknown): Counts {
  return Object.fromEntries(Object.entries(asRecord(raw)).map(([id, count]) => [id, wholeNumber(count)]))
}
