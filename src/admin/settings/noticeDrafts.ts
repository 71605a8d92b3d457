import { loadChannelConfig, saveChannelConfig } from '#admin/config/channelConfig.ts'
import { currentOperator } from '#admin/config/channelDraft.ts'
import { createDrafts } from '#admin/config/drafts.ts'
import type { LiveConfig } from '#game/model/live/state.ts'

export type Notice = NonNullable<LiveConfig['notice']>

export const noNotice: Notice = { on: false, text: {} }

/**
 * Drafts that contain only a channel's notice. Saving one replaces the published notice, even if others have changed it
 * since.
 */
export const noticeDrafts = createDrafts({
  async load(key, mustBeNewest) {
    const rows = await loadChannelConfig(key, mustBeNewest)
    // Leaves out the web channel's notice: other channels may inherit its settings, but not its notice.
    return rows?.map((row) => ({ ...row, data: row.key === key ? { notice: row.data?.notice } : {} })) ?? null
  },
  async save(key, { working: { notice = noNotice } }) {
    const result = await saveChannelConfig(key, { base: {}, working: { notice }, unclear: [] })
    return typeof result === 'string' ? result : { notice: result.notice }
  },
  operator: currentOperator,
})
