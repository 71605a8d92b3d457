import type { LiveConfig } from '#game/model/live/state.ts'
import { backend } from '#shell/backend.ts'
import { configKey } from '#shell/channel.ts'
import { type SaveError, saveLiveConfig } from './saveLiveConfig.ts'

/** A channel's stored configuration. Channels without one use the web channel's. */
export interface ConfigRow {
  key: string
  data: LiveConfig | null
  /** The row's version. Missing in cached copies that were updated after a save. */
  updated_at?: string
}

/** Where configurations are stored. `read` and `cancelPendingWrite` reject on any error. */
export interface ConfigTable {
  /** Resolves with the rows of this channel and the web channel. */
  read: (key: string) => Promise<ConfigRow[]>
  /**
   * Replaces version `from` with version `to`, and fails if the row no longer has version `from`. `from` is null if
   * there was no row, and undefined to replace any version.
   */
  write: (
    key: string,
    data: LiveConfig,
    from: string | null | undefined,
    to: string,
  ) => Promise<SaveError | null>
  /**
   * Gives the row a new version. An earlier write that got no response then fails if it arrives late, because it
   * expects version `from`. Resolves with false if the row no longer had version `from`, perhaps because that write was
   * stored.
   */
  cancelPendingWrite: (key: string, from: string) => Promise<boolean>
}

const webKey = configKey('web')

export const configTable: ConfigTable = {
  async read(key) {
    const client = await backend()
    const { data, error } = await client
      .from('game_config')
      .select('key, data, updated_at')
      .in('key', [...new Set([key, webKey])])
      .retry(false)
    if (error) throw error
    return data as ConfigRow[]
  },
  write: (key, data, from, to) => saveLiveConfig(data, key, from === undefined ? undefined : { from, to }),
  async cancelPendingWrite(key, from) {
    const client = await backend()
    const { data, error } = await client
      .from('game_config')
      .update({ updated_at: versionAfter(from) })
      .eq('key', key)
      .eq('updated_at', from)
      .select('key')
    if (error) throw error
    return data.length > 0
  },
}

/** Returns the current time, or a time just after `version` if the clock that set `version` is ahead. */
export function versionAfter(version: string | null | undefined): string {
  return new Date(Math.max(Date.now(), (version ? Date.parse(version) : 0) + 1)).toISOString()
}

/** Returns the row that a channel uses: its own, or else the web channel's. */
export function rowOfChannel(rows: readonly ConfigRow[], key: string): ConfigRow | undefined {
  return rows.find((row) => row.key === key) ?? rows.find((row) => row.key === webKey)
}
