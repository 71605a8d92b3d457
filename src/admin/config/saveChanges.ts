import type { BuilderElement } from '#game/model/custom/elements.ts'
import { DEFAULT_DAILY_DAYS } from '#game/model/daily/dailyConfig.ts'
import { carryOver, editableConfig } from '#game/model/live/carryOver.ts'
import type { LiveConfig } from '#game/model/live/state.ts'
import { sameContent } from '#shell/sameJson.ts'
import { type ConfigTable, rowOfChannel, versionAfter } from './configTable.ts'
import { deletedElsewhere, withoutElements } from './deletedElsewhere.ts'
import { mergeChanges } from './mergeChanges.ts'

/** What is stored now; or that nothing was, or that nobody can say. */
export type SaveAnswer = LiveConfig | 'refused' | 'unclear'

/** Whether elements that somebody else has deleted, while they were edited here, are to come back. */
export type AskForDeleted = (elements: readonly BuilderElement[]) => boolean

/** Others may save at the same time, but not that often. */
const maxAttempts = 8

export interface Changes {
  /** What was read or saved before they were made. */
  base: LiveConfig
  working: LiveConfig
  /** Saves since, the last one at the end, of which nobody knows whether they are stored. */
  unclear: readonly LiveConfig[]
}

/**
 * Stores what was changed since `base` on top of the newest version, and of no other: when somebody else was quicker,
 * his version is read and the changes are merged into that.
 */
export async function saveChanges(
  table: ConfigTable,
  key: string,
  { base, working, unclear }: Changes,
  bringBack: AskForDeleted = () => true,
): Promise<SaveAnswer> {
  const now = Date.now()
  /** The version in whose place a write was to come is gone: perhaps through that write, whose answer was lost. */
  let mayBeStored = false
  let outdated: string | null | undefined
  const givenUp = askOnce(bringBack)
  const failed = () => (mayBeStored ? 'unclear' : 'refused')
  for (let attempt = 0; attempt < maxAttempts; attempt += 1) {
    const rows = await table.read(key).catch(() => null)
    if (!rows) return failed()
    const own = rows.find((row) => row.key === key)
    // Nobody has replaced it, so it is he who may not.
    if (outdated && own?.updated_at === outdated) return 'refused'
    const published = rowOfChannel(rows, key)?.data ?? {}
    const newest = editableConfig(published)
    const isInForce = (saved: LiveConfig) => sameContent(merge(base, saved, newest), newest)
    if (mayBeStored && own && isInForce(working)) return published
    let from = unclear.findLast(isInForce) ?? base
    let changed = working
    const deleted = deletedElsewhere(from, working, newest)
    if (deleted.length > 0) {
      // Either they come back whole, as new ones, or what was done to them counts for nothing.
      from = withoutElements(from, deleted)
      const gone = givenUp(deleted)
      if (gone.length > 0) changed = withoutElements(working, gone)
    }
    const merged = merge(from, changed, newest)

    const replaced = own ? own.updated_at : null
    const next = carryOver(published, merged, now)
    const error = await table.write(key, next, replaced, versionAfter(replaced))
    if (!error) return next
    if (error.isUnclear) {
      const isWithdrawn = replaced ? await table.withdraw(key, replaced).catch(() => null) : false
      if (isWithdrawn) return failed()
      // A new row can't be withdrawn. Trying once more tells whether it has come.
      const isSecondTry = !replaced && mayBeStored
      mayBeStored = true
      if (isWithdrawn === null || isSecondTry) return failed()
    } else if (error.isOutdated) {
      mayBeStored = true
      outdated = replaced
    } else return failed()
  }
  return failed()
}

/** Answers which of the elements stay deleted. Each is asked about once, however often others are quicker. */
function askOnce(bringBack: AskForDeleted) {
  const comeBack = new Map<string, boolean>()
  return (elements: readonly BuilderElement[]) => {
    const unasked = elements.filter(({ id }) => !comeBack.has(id))
    const answer = unasked.length > 0 && bringBack(unasked)
    for (const { id } of unasked) comeBack.set(id, answer)
    return elements.filter(({ id }) => !comeBack.get(id))
  }
}

/** Who changes a day of the reward writes all seven, so that the others look new where none was written before. */
function merge(base: LiveConfig, changed: LiveConfig, newest: LiveConfig): LiveConfig {
  const withDays = (config: LiveConfig): LiveConfig =>
    changed.daily?.days ? { ...config, daily: { days: DEFAULT_DAILY_DAYS, ...config.daily } } : config
  return mergeChanges(withDays(base), changed, withDays(newest))
}
