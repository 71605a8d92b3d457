import { asRecord } from '#game/model/rawData.ts'
import { backend, readAnonymously } from '#shell/backend.ts'
import { configKey } from '#shell/channel.ts'
import { whenNoTestRuns } from '#shell/testRunning.ts'
import { applyLiveConfig } from './apply.ts'
import { keepCopy, readCopy, readLargeCopy } from './keptCopy.ts'
import type { LiveConfig } from './state.ts'

const table = 'game_config'
const webKey = configKey('web')
/** The database's word for a second row of the same key. */
const rowExists = '23505'

let started = false
/** Whether what is applied came from the backend. */
let isCurrent = false

/** Applies the configuration that the device knows, then the current one. Only the page's first call does. */
export function loadLiveConfig(): void {
  if (started || typeof window === 'undefined') return
  started = true
  const known = readCopy(cacheKey(configKey()))
  if (known) applyLiveConfig(known)
  else applyLargeCopy().catch(() => {})
  // Without an answer the known one stays until the next page.
  refresh().catch(() => {})
}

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
  key = webKey,
  step?: VersionStep,
): Promise<SaveError | null> {
  const error = await publish(config, key, step)
  if (error) return error
  if (key === configKey()) keepAndApply(config)
  return null
}

async function applyLargeCopy(): Promise<void> {
  const known = await readLargeCopy(cacheKey(configKey()))
  if (known && !isCurrent) applyLiveConfig(known)
}

async function refresh(): Promise<void> {
  const own = configKey()
  await whenNoTestRuns()
  const keys = [...new Set([own, webKey])]
  const rows = (await readAnonymously(`${table}?select=key,data&key=in.(${keys})`)).map(asRecord)
  // A channel without a configuration of its own runs with that of the web.
  const row = rows.find(({ key }) => key === own) ?? rows.find(({ key }) => key === webKey)
  if (row) keepAndApply(asRecord(row.data))
}

async function publish(data: LiveConfig, key: string, step?: VersionStep): Promise<SaveError | null> {
  try {
    const rows = (await backend()).from(table)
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

function keepAndApply(config: LiveConfig): void {
  isCurrent = true
  // Without a copy the next page starts with the built-in values.
  keepCopy(cacheKey(configKey()), config).catch(() => {})
  applyLiveConfig(config)
}

function cacheKey(key: string): string {
  return key === webKey ? 'zorboclimb.live-config' : `zorboclimb.live-config:${key}`
}
