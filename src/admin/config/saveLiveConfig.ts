import { cacheAndApplyConfig } from '#game/model/live/load.ts'
import type { LiveConfig } from '#game/model/live/state.ts'
import { backend } from '#shell/backend.ts'
import { configKey } from '#shell/channel.ts'

/** The database's error code for a second row with the same key. */
const uniqueViolationCode = '23505'

/**
 * Restricts a save to the version that was read, so that it can't overwrite a newer one. A row's version is its
 * `updated_at`.
 */
interface VersionChange {
  /** The version to replace. Null if the channel had no row yet. */
  from: string | null
  to: string
}

export interface SaveError {
  message: string
  /** The version to replace wasn't found, so this request stored nothing. */
  isOutdated?: boolean
  /** There was no response, or none that says whether the configuration was stored. */
  isUnclear?: boolean
}

/**
 * Publishes a channel's configuration. With `change`, fails if the stored version isn't `change.from`. Resolves with
 * the error, or null if there was none.
 */
export async function saveLiveConfig(
  config: LiveConfig,
  key = configKey('web'),
  change?: VersionChange,
): Promise<SaveError | null> {
  const error = await publish(config, key, change)
  if (error) return error
  if (key === configKey()) cacheAndApplyConfig(config)
  return null
}

async function publish(data: LiveConfig, key: string, change?: VersionChange): Promise<SaveError | null> {
  try {
    const rows = (await backend()).from('game_config')
    const row = { key, data, updated_at: change?.to ?? new Date().toISOString() }
    if (!change) return (await rows.upsert(row)).error
    const request =
      change.from === null ? rows.insert(row) : rows.update(row).eq('key', key).eq('updated_at', change.from)
    const { data: stored, error, status } = await request.select('key')
    // If the version is outdated, an insert fails because the row exists, and an update finds no row.
    const isOutdated = error
      ? error.code === uniqueViolationCode
      : change.from !== null && stored?.length === 0
    if (!error) return isOutdated ? { message: 'The row has another version', isOutdated } : null
    // If the error has a database code, the database has rolled the write back, so the outcome is clear.
    return { ...error, isOutdated, isUnclear: status === 0 || (status >= 500 && !error.code) }
  } catch (error) {
    return { message: String(error) }
  }
}
