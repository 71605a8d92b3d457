import { asRecord } from '#game/model/rawData.ts'
import { readAnonymously } from '#shell/backend.ts'
import { configKey } from '#shell/channel.ts'
import { applyLiveConfig } from './apply.ts'
import { cacheConfig, readCachedConfig, readLargeCachedConfig } from './configCache.ts'
import type { LiveConfig } from './state.ts'

const table = 'game_config'
const webKey = configKey('web')

let started = false
/** Whether the applied configuration came from the backend. */
let hasAppliedBackendConfig = false

/** Applies the cached configuration, then fetches and applies the current one. Does nothing after the first call. */
export function loadLiveConfig(): void {
  if (started || typeof window === 'undefined') return
  started = true
  const known = readCachedConfig(cacheKey(configKey()))
  if (known) applyLiveConfig(known)
  else applyLargeCachedConfig().catch(() => {})
  // If the request fails, keep using the cached configuration until the next page load.
  refresh().catch(() => {})
}

async function applyLargeCachedConfig(): Promise<void> {
  const known = await readLargeCachedConfig(cacheKey(configKey()))
  if (known && !hasAppliedBackendConfig) applyLiveConfig(known)
}

async function refresh(): Promise<void> {
  const channelKey = configKey()
  const keys = [...new Set([channelKey, webKey])]
  const rows = (await readAnonymously(`${table}?select=key,data&key=in.(${keys})`)).map(asRecord)
  // Channels without their own configuration use that of the web version.
  const row = rows.find(({ key }) => key === channelKey) ?? rows.find(({ key }) => key === webKey)
  if (row) cacheAndApplyConfig(asRecord(row.data))
}

/** Applies a configuration, and caches it for the next page load. */
export function cacheAndApplyConfig(config: LiveConfig): void {
  hasAppliedBackendConfig = true
  // Ignore errors: without a cached copy, the next page just starts with the built-in values.
  cacheConfig(cacheKey(configKey()), config).catch(() => {})
  applyLiveConfig(config)
}

function cacheKey(key: string): string {
  return key === webKey ? 'zorboclimb.live-config' : `zorboclimb.live-config:${key}`
}
