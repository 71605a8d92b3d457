import type { Appearance } from '#game/model/appearance.ts'
import { CATALOG } from '#game/model/catalog/catalog.ts'
import { relicTable } from '#game/model/wallet/relics.ts'
import { type Lang, languages } from '#shell/languages.ts'
import { baseAccessories } from './collection.ts'
import { ACCESSORY_TIER_HEIGHTS, type AchievementSetting } from './feats.data.ts'
import { loadAchievements, recordAchievementCounters } from './record.ts'
import { activeAchievements } from './table.ts'

/** Counters that the game world keeps during a run, by metric. */
export type AchCounters = Readonly<Record<string, number>>

/**
 * Counts the current run towards badges for accessories, relics, settings and languages. Safe to call every second: it
 * only writes when a counter changes.
 */
export function recordGearAchievements(
  { accessory, relics, skin }: Appearance,
  adventure: boolean,
  /** Whether each setting stayed on for as much of the climb as its badge requires. */
  settings: Partial<Record<AchievementSetting, boolean>>,
  /** The language used for enough of the climb to count towards badges, or an empty string. */
  language: Lang | '',
  height = Infinity,
): void {
  const { counters } = loadAchievements()
  const reached: Record<string, number> = {}
  const item = CATALOG.find(({ id }) => id === accessory)
  if (item && height >= 300) reached[`usedItem:${item.id}`] = 1
  if (item && height >= ACCESSORY_TIER_HEIGHTS[item.tier]) reached[`usedTier:${item.tier}`] = 1
  if (adventure) Object.assign(reached, reachedWithRelics(relics, skin, height))
  for (const [key, isReached] of Object.entries(settings)) if (isReached) reached[`setting:${key}`] = 1
  if (language) reached[`language:${language}`] = 1

  const isMarked = (metric: string) => Boolean(counters[metric] || reached[metric])
  reached.usedItems = baseAccessories.filter((id) => isMarked(`usedItem:${id}`)).length
  reached.usedLanguages = languages.filter((lang) => isMarked(`language:${lang}`)).length
  const isNew = Object.entries(reached).some(([metric, value]) => value > (counters[metric] ?? 0))
  if (isNew) recordAchievementCounters({}, reached)
}

function reachedWithRelics(relics: readonly string[], skin: string | null, height: number) {
  const active = relicTable.filter(({ id }) => relics.includes(id))
  const reached: Record<string, number> = {}
  if (height >= 500) for (const { id } of active) reached[`usedRelic:${id}`] = 1
  if (height >= 1000) reached.allRelicsRun = active.length
  if (height >= 1500 && skin === 'celestial' && active.length === relicTable.length) reached.allRelicsRank = 1
  return reached
}

/**
 * Updates the badge counters with the run's progress since the last call. `seen` holds the amounts already added during
 * this run. If only the height has increased, stores nothing unless the height earns a badge.
 */
export function recordInRunAchievements(
  worldCounters: AchCounters,
  seen: Record<string, number>,
  height: number,
): void {
  const grown = Object.entries(worldCounters)
    .map(([metric, value]) => [metric, value - (seen[metric] ?? 0)] as const)
    .filter(([, delta]) => delta > 0)
  const metres = Math.floor(height)
  if (grown.length === 0 && !earnsHeightBadge(metres)) return
  for (const [metric] of grown) seen[metric] = worldCounters[metric]!
  recordAchievementCounters(Object.fromEntries(grown), { height: metres })
}

function earnsHeightBadge(metres: number): boolean {
  const { counters, unlocked } = loadAchievements()
  if (metres <= (counters.height ?? 0)) return false
  return activeAchievements.some(
    ({ id, metric, target }) => metric === 'height' && target <= metres && !unlocked[id],
  )
}
