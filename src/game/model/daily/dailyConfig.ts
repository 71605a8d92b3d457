import { CATALOG } from '#game/model/catalog/catalog.ts'
import { skinIds } from '#game/model/catalog/skins.ts'
import { type CostRecord, currencies } from '#game/model/cost.ts'
import { currentLiveConfig } from '#game/model/live/state.ts'
import { asList, asRecord, wholeNumber } from '#game/model/rawData.ts'

/**
 * The built-in rewards for a cycle of seven claims. The seventh is empty, because that claim gives a piece of the
 * zodiac set.
 */
export const DEFAULT_DAILY_DAYS: readonly Readonly<CostRecord>[] = [
  { coins: 120 },
  { coins: 160, ruby: 2 },
  { coins: 200, emerald: 2 },
  { coins: 250, star: 1 },
  { coins: 300, diamond: 1 },
  { coins: 350, diamond: 2, star: 2 },
  {},
]

export const daysPerCycle = DEFAULT_DAILY_DAYS.length

export interface DailyRewardConfig {
  on: boolean
  days: readonly Readonly<CostRecord>[]
  /** Unused by the game. Kept because operators can still edit it in the panel. */
  rotation: string[]
  /** Paid instead of the seventh day's cosmetic item if the player already owns it. */
  duplicate: Readonly<CostRecord>
}

/** Returns the rules of the daily reward: the built-in ones, overridden by operators' settings. */
export function dailyRewardConfig(daily: unknown = currentLiveConfig().daily): DailyRewardConfig {
  const { on, days, rotation, duplicate } = asRecord(daily)
  return {
    on: on !== false,
    days: DEFAULT_DAILY_DAYS.map((amounts, day) => readAmounts(asList(days)[day]) ?? amounts),
    rotation: asList(rotation).filter(isPrize),
    duplicate: readAmounts(duplicate) ?? { star: 5, diamond: 2 },
  }
}

function readAmounts(raw: unknown): CostRecord | undefined {
  if (typeof raw !== 'object' || raw === null) return undefined
  const amounts = asRecord(raw)
  const paid = currencies.map((currency) => [currency, wholeNumber(amounts[currency], 1e7)] as const)
  return Object.fromEntries(paid.filter(([, amount]) => amount > 0))
}

function isPrize(id: unknown): id is string {
  return typeof id === 'string' && (skinIds.has(id) || CATALOG.some((item) => item.id === id))
}
