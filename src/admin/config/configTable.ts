import type { LiveConfig } from '#game/model/live/state.ts'
import { backend } from '#shell/backend.ts'
import { configKey } from '#shell/channel.ts'
import { type SaveError, saveLiveConfig } from './saveLiveConfig.ts'

/** A channel's configuration as it is stored. Channels without one of their own run with that of the web. */
export interface ConfigRow {
  key: string
  data: LiveConfig | null
  /** The row's version; copies don't have it. */
  updated_at?: string
}

/** Where configurations are stored. All of it may fail for want of an answer. */
export interface ConfigTable {
  /** The channel's row and that of the web. */
  read: (key: string) => Promise<ConfigRow[]>
  /**
   * Puts a version in the place of the one that was read. `from` is null where there was no row; without any version
   * it replaces whatever there is.
   */
  write: (
    key: string,
    data: LiveConfig,
    from: string | null | undefined,
    to: string,
  ) => Promise<SaveError | null>
  /**
   * Sees to it that a write without an answer can't arrive any more. Answers false when the version in whose place it
   * was to come is gone, be it through that write.
   */
  withdraw: (key: string, from: string) => Promise<boolean>
}

const webKey = configKey('web')
/** For a large configuration on a slow line. What takes longer is ended, or it would be published after all. */
export const requestTimeoutMs = 20_000

export const configTable: ConfigTable = {
  async read(key) {
    const client = await backend()
    const { data, error } = await client
      .from('game_config')
      .select('key, data, updated_at')
      .in('key', [...new Set([key, webKey])])
      .retry(false)
      .abortSignal(AbortSignal.timeout(requestTimeoutMs))
    if (error) throw error
    return data as ConfigRow[]
  },
  write: (key, data, from, to) => {
    const signal = AbortSignal.timeout(requestTimeoutMs)
    return saveLiveConfig(data, key, from === undefined ? undefined : { from, to, signal })
  },
  async withdraw(key, from) {
    const client = await backend()
    const { data, error } = await client
      .from('game_config')
      .update({ updated_at: versionAfter(from) })
      .eq('key', key)
      .eq('updated_at', from)
      .select('key')
      .abortSignal(AbortSignal.timeout(requestTimeoutMs))
    if (error) throw error
    return data.length > 0
  },
}

/** Later than the one before, also where that came from a clock that is ahead. */
export function versionAfter(version: string | null | undefined, now = Date.now()): string {
  return new Date(Math.max(now, (version ? Date.parse(version) : 0) + 1)).toISOString()
}

/** The row that a channel runs with. */
export function rowOfChannel(rows: readonly ConfigRow[], key: string): ConfigRow | undefined {
  return rows.find((row) => row.key === key) ?? rows.find((row) => row.key === webKey)
}
