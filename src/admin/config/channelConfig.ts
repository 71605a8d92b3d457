import { adminCacheOwner, readAdminCache, writeAdminCache } from '#admin/cache/adminCache.ts'
import { cachedFetch } from '#admin/cache/cachedFetch.ts'
import { saveLiveConfig } from '#game/model/live/load.ts'
import type { LiveConfig } from '#game/model/live/state.ts'
import { backend } from '#shell/backend.ts'
import { CHANNELS, configKey } from '#shell/channel.ts'
import { withTimeout } from '#shell/network.ts'
import { isSameDocument, mergeChanges } from './mergeChanges.ts'

/** A channel's configuration as it is stored. Channels without one of their own run with that of the web. */
export interface ConfigRow {
  key: string
  data: LiveConfig | null
}

const webKey = configKey('web')
const saveLimitMs = 20_000

/** The channel's row and that of the web; null when neither the network nor a copy has them. */
export async function loadChannelConfig(key: string): Promise<ConfigRow[] | null> {
  try {
    const { data } = await cachedFetch(`config:${key}`, () => readConfigRows(key), { freshFirst: true })
    return data
  } catch {
    return null
  }
}

/** The row that a channel runs with. */
export function rowOfChannel(rows: readonly ConfigRow[], key: string): ConfigRow | undefined {
  return rows.find((row) => row.key === key) ?? rows.find((row) => row.key === webKey)
}

async function readConfigRows(key: string): Promise<ConfigRow[]> {
  const client = await backend()
  const keys = [...new Set([key, webKey])]
  const { data, error } = await client.from('game_config').select('key, data').in('key', keys).retry(false)
  if (error) throw error
  return data as ConfigRow[]
}

/** Saves of one channel follow one another. */
const queues = new Map<string, Promise<unknown>>()

/**
 * Stores what was changed since `base`, on top of the newest version. Answers what is stored now; null when nothing
 * could be.
 */
export function saveChanges(key: string, base: LiveConfig, changed: LiveConfig): Promise<LiveConfig | null> {
  const save = (queues.get(key) ?? Promise.resolve()).then(() => mergeAndSave(key, base, changed))
  queues.set(key, save)
  return save
}

async function mergeAndSave(key: string, base: LiveConfig, changed: LiveConfig): Promise<LiveConfig | null> {
  try {
    const rows = await withTimeout(readConfigRows(key), saveLimitMs)
    const merged = mergeChanges(base, changed, rowOfChannel(rows, key)?.data ?? {})
    const refusal = await withTimeout(saveLiveConfig(merged, key), saveLimitMs).catch(
      (error) => error as Error,
    )
    // An answer may get lost on its way: then the row itself tells.
    if (refusal && !(await isStored(key, merged))) return null
    await noteSavedConfig(key, merged)
    return merged
  } catch {
    return null
  }
}

async function isStored(key: string, config: LiveConfig): Promise<boolean> {
  const rows = await withTimeout(readConfigRows(key), saveLimitMs)
  return isSameDocument(rows.find((row) => row.key === key)?.data, config)
}

/** Puts a row that was just written into the copies that hold it. An editor that began with an old one would write it back. */
export async function noteSavedConfig(key: string, data: LiveConfig): Promise<void> {
  const owner = adminCacheOwner()
  for (const cacheKey of CHANNELS.map((channel) => `config:${configKey(channel)}`)) {
    const copy = await readAdminCache(cacheKey)
    if (!copy || !holds(cacheKey, key)) continue
    const others = (copy.data as ConfigRow[]).filter((row) => row.key !== key)
    await writeAdminCache(cacheKey, [...others, { key, data }], copy.at, owner)
  }
}

function holds(cacheKey: string, key: string): boolean {
  return key === webKey || cacheKey === `config:${key}`
}
