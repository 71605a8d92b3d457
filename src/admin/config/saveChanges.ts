import type { BuilderElement } from '#game/model/custom/elements.ts'
import { DEFAULT_DAILY_DAYS } from '#game/model/daily/dailyConfig.ts'
import { carryOver, editableConfig } from '#game/model/live/carryOver.ts'
import type { LiveConfig } from '#game/model/live/state.ts'
import { sameContent } from '#shell/sameJson.ts'
import { type ConfigTable, rowOfChannel, versionAfter } from './configTable.ts'
import { deletedElsewhere, withoutElements } from './deletedElsewhere.ts'
import { mergeChanges } from './mergeChanges.ts'

/** The stored configuration, or `refused` if nothing was stored, or `unclear` if that is unknown. */
export type SaveAnswer = LiveConfig | 'refused' | 'unclear'

/** Asks whether to restore elements that were edited here and deleted by somebody else in the meantime. */
export type AskForDeleted = (elements: readonly BuilderElement[]) => boolean

/** A save starts again whenever somebody else was faster, but that won't happen this often in a row. */
const maxAttempts = 8

export interface Changes {
  /** The version that the changes started from. */
  base: LiveConfig
  working: LiveConfig
  /** Configurations whose saves since `base` got no clear result, so they may have been stored. The latest is last. */
  unclear: readonly LiveConfig[]
}

/**
 * Merges the changes made since `base` into the newest version, and stores the result only if that version is still
 * the newest. Otherwise it starts again from the version that somebody else has saved.
 */
export async function saveChanges(
  table: ConfigTable,
  key: string,
  { base, working, unclear }: Changes,
  bringBack: AskForDeleted = () => true,
): Promise<SaveAnswer> {
  const now = Date.now()
  /** Whether one of the writes may have been stored although no response confirmed it. */
  let mayBeStored = false
  let outdated: string | null | undefined
  const givenUp = askOnce(bringBack)
  const failed = () => (mayBeStored ? 'unclear' : 'refused')
  for (let attempt = 0; attempt < maxAttempts; attempt += 1) {
    const rows = await table.read(key).catch(() => null)
    if (!rows) return failed()
    const own = rows.find((row) => row.key === key)
    // The write found no row with this version, yet the row still has it: the operator has no right to change it.
    if (outdated && own?.updated_at === outdated) return 'refused'
    const published = rowOfChannel(rows, key)?.data ?? {}
    const newest = editableConfig(published)
    const isInForce = (saved: LiveConfig) => sameContent(merge(base, saved, newest), newest)
    if (mayBeStored && own && isInForce(working)) return published
    let from = unclear.findLast(isInForce) ?? base
    let changed = working
    const deleted = deletedElsewhere(from, working, newest)
    if (deleted.length > 0) {
      // Restored elements are stored whole, as new ones. For the others, the edits made here are dropped.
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
      // A new row can't be withdrawn, but a second attempt shows whether it was stored.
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

/**
 * Returns a function that asks about deleted elements, and returns those that stay deleted. It asks about each only
 * once, even if the save starts again.
 */
function askOnce(bringBack: AskForDeleted) {
  const comeBack = new Map<string, boolean>()
  return (elements: readonly BuilderElement[]) => {
    const unasked = elements.filter(({ id }) => !comeBack.has(id))
    const answer = unasked.length > 0 && bringBack(unasked)
    for (const { id } of unasked) comeBack.set(id, answer)
    return elements.filter(({ id }) => !comeBack.get(id))
  }
}

/**
 * Editing one daily reward stores all seven. The defaults filled in here keep the other six from counting as changes.
 */
function merge(base: LiveConfig, changed: LiveConfig, newest: LiveConfig): LiveConfig {
  const withDays = (config: LiveConfig): LiveConfig =>
    changed.daily?.days ? { ...config, daily: { days: DEFAULT_DAILY_DAYS, ...config.daily } } : config
  return mergeChanges(withDays(base), changed, withDays(newest))
}
