import type { BuilderElement } from '#game/model/custom/elements.ts'
import { DEFAULT_DAILY_DAYS } from '#game/model/daily/dailyConfig.ts'
import { editableConfig, keepContentInUse } from '#game/model/live/keepContentInUse.ts'
import type { LiveConfig } from '#game/model/live/state.ts'
import { sameContent } from '#shell/sameJson.ts'
import { type ConfigTable, rowOfChannel, versionAfter } from './configTable.ts'
import { deletedElsewhere, withoutElements } from './deletedElsewhere.ts'
import { mergeChanges } from './mergeChanges.ts'

/** The stored configuration, or `refused` if nothing was stored, or `unclear` if that is unknown. */
export type SaveResult = LiveConfig | 'refused' | 'unclear'

/** Asks whether to restore elements that were edited here and deleted by somebody else in the meantime. */
export type ConfirmRestore = (elements: readonly BuilderElement[]) => Promise<boolean>

/** The maximum number of attempts per save. Another attempt is needed whenever somebody else saves first. */
const maxAttempts = 8

export interface Changes {
  /** The version that the changes started from. */
  base: LiveConfig
  working: LiveConfig
  /**
   * Configurations that may have been stored since `base`, because saving them got no clear response. The latest is
   * last.
   */
  unclear: readonly LiveConfig[]
}

/**
 * Merges the changes made since `base` into the newest version, and stores the result. If somebody else saves in the
 * meantime, merges the changes into that version instead.
 */
export async function saveChanges(
  table: ConfigTable,
  key: string,
  { base, working, unclear }: Changes,
  confirmRestore: ConfirmRestore = async () => true,
): Promise<SaveResult> {
  const now = Date.now()
  /** Whether one of the writes may have been stored although no response confirmed it. */
  let mayBeStored = false
  let outdated: string | null | undefined
  const askWhichStayDeleted = createRestorePrompt(confirmRestore)
  const failed = () => (mayBeStored ? 'unclear' : 'refused')
  for (let attempt = 0; attempt < maxAttempts; attempt += 1) {
    const rows = await table.read(key).catch(() => null)
    if (!rows) return failed()
    const currentRow = rows.find((row) => row.key === key)
    // If the row still has the version that the last write tried to replace, that write failed because the operator
    // isn't allowed to change the row.
    if (outdated && currentRow?.updated_at === outdated) return 'refused'
    const published = rowOfChannel(rows, key)?.data ?? {}
    const newest = editableConfig(published)
    const isPublished = (saved: LiveConfig) => sameContent(merge(base, saved, newest), newest)
    if (mayBeStored && currentRow && isPublished(working)) return published
    let from = unclear.findLast(isPublished) ?? base
    let changed = working
    const deleted = deletedElsewhere(from, working, newest)
    if (deleted.length > 0) {
      // Remove the deleted elements from the base version. If the operator restores one, the merge then treats it as
      // new and adds it.
      from = withoutElements(from, deleted)
      const gone = await askWhichStayDeleted(deleted)
      if (gone.length > 0) changed = withoutElements(working, gone)
    }
    const version = currentRow ? currentRow.updated_at : null
    const next = keepContentInUse(published, merge(from, changed, newest), now)
    const outcome = await replaceVersion(table, key, version, next)
    if (outcome === 'stored') return next
    if (outcome === 'refused') return failed()
    // Only a new row is worth another attempt, which finds the row if it was stored.
    if (outcome === 'unclear' && (version || mayBeStored)) return 'unclear'
    mayBeStored = true
    outdated = version
  }
  return failed()
}

/**
 * Stores a configuration in place of a version, or in a new row if there is none. Resolves with `outdated` if the row
 * has another version by now. That may be this very configuration: browsers repeat a request if its connection breaks.
 */
async function replaceVersion(
  table: ConfigTable,
  key: string,
  version: string | null | undefined,
  next: LiveConfig,
): Promise<'stored' | 'refused' | 'outdated' | 'unclear'> {
  const error = await table.write(key, next, version, versionAfter(version))
  if (!error) return 'stored'
  if (error.isOutdated) return 'outdated'
  if (!error.isUnclear) return 'refused'
  // A write that creates a row can't be cancelled.
  if (!version) return 'unclear'
  return table.cancelPendingWrite(key, version).then(
    (isCancelled) => (isCancelled ? 'refused' : 'outdated'),
    () => 'unclear',
  )
}

/**
 * Returns a function that asks whether to restore deleted elements, and returns those that stay deleted. It asks only
 * once about each element, even if the save is repeated.
 */
function createRestorePrompt(confirmRestore: ConfirmRestore) {
  const restoreChoices = new Map<string, boolean>()
  return async (elements: readonly BuilderElement[]) => {
    const unasked = elements.filter(({ id }) => !restoreChoices.has(id))
    const answer = unasked.length > 0 && (await confirmRestore(unasked))
    for (const { id } of unasked) restoreChoices.set(id, answer)
    return elements.filter(({ id }) => !restoreChoices.get(id))
  }
}

/**
 * Editing one daily reward stores all seven. The defaults filled in here keep the other six from counting as changes.
 */
function merge(base: LiveConfig, changed: LiveConfig, newest: LiveConfig): LiveConfig {
  const withDefaultDays = (config: LiveConfig): LiveConfig =>
    changed.daily?.days ? { ...config, daily: { days: DEFAULT_DAILY_DAYS, ...config.daily } } : config
  return mergeChanges(withDefaultDays(base), changed, withDefaultDays(newest))
}
