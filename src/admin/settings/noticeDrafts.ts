import { currentOperator } from '#admin/access/adminRole.ts'
import { loadChannelConfig, saveChannelConfig } from '#admin/config/channelConfig.ts'
import { type ConfigRow, rowOfChannel } from '#admin/config/configTable.ts'
import { createDrafts } from '#admin/config/drafts.ts'
import type { LiveConfig } from '#game/model/live/state.ts'
import { configKey } from '#shell/channel.ts'

export type Notice = NonNullable<LiveConfig['notice']>

export const noNotice: Notice = { on: false, text: {} }

/** Returns a channel's own notice. Channels may inherit the web channel's settings, but not its notice. */
function noticeOf(rows: readonly ConfigRow[], key: string): Notice {
  return { ...noNotice, ...rows.find((row) => row.key === key)?.data?.notice }
}

/** Resolves with the notice that the panel has cached, which may be outdated, or null if it has none. */
export async function loadNoticeCopy(key: string): Promise<Notice | null> {
  const rows = await loadChannelConfig(key)
  return rows && noticeOf(rows, key)
}

/**
 * Drafts that contain only a channel's notice. Saving one replaces the published notice, even if others have changed it
 * since. So drafts never start from a cached copy.
 */
export const noticeDrafts = createDrafts({
  async load(key) {
    const rows = await loadChannelConfig(key, true)
    // On a new site without any row, other channels already follow the web channel.
    const row = rows && (rowOfChannel(rows, key) ?? { key: configKey('web') })
    return row && [{ ...row, data: { notice: noticeOf(rows, key) } }]
  },
  async save(key, { working: { notice = noNotice } }) {
    const result = await saveChannelConfig(key, { base: {}, working: { notice }, unclear: [] })
    return typeof result === 'string' ? result : { notice: result.notice }
  },
  operator: currentOperator,
})
