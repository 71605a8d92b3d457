import { keepAndApply } from '#game/model/live/load.ts'
import type { LiveConfig } from '#game/model/live/state.ts'
import { backend } from '#shell/backend.ts'
import { configKey } from '#shell/channel.ts'

/** The database's word for a second row of the same key. */
const rowExists = '23505'

/** Puts a configuration in the place of the version that was read, and of no other. Versions are the times of a row. */
interface VersionStep {
  /** Null where there was no row. */
  from: string | null
  to: string
  signal: AbortSignal
}

export interface SaveError {
  message: string
  /** Another version was stored meanwhile, so this one was not. */
  isOutdated?: boolean
  /** No answer came, or none that says whether it was stored. */
  isUnclear?: boolean
}

/**
 * Publishes a channel's configuration, whatever there is or only in place of one version. Answers what went wrong, or
 * null when players will get it.
 */
export async function saveLiveConfig(
  config: LiveConfig,
  key = configKey('web'),
  step?: VersionStep,
): Promise<SaveError | null> {
  const error = await publish(config, key, step)
  if (error) return error
  if (key === configKey()) keepAndApply(config)
  return null
}

async function publish(data: LiveConfig, key: string, step?: VersionStep): Promise<SaveError | null> {
  try {
    const rows = (await backend()).from('game_config')
    const row = { key, data, updated_at: step?.to ?? new Date().toISOString() }
    if (!step) return (await rows.upsert(row)).error
    const request =
      step.from === null ? rows.insert(row) : rows.update(row).eq('key', key).eq('updated_at', step.from)
    const { data: stored, error, status } = await request.select('key').abortSignal(step.signal)
    // Another row in the way of a new one is an error; in that of a change, there is nothing to change.
    const isOutdated = error ? error.code === rowExists : step.from !== null && stored?.length === 0
    if (!error) return isOutdated ? { message: 'Another version is there', isOutdated } : null
    // With its own word for the fault the database has taken everything back.
    return { ...error, isOutdated, isUnclear: status === 0 || (status >= 500 && !error.code) }
  } catch (error) {
    return { message: String(error) }
  }
}
