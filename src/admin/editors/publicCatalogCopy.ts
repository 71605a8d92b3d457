import type { LiveConfig } from '#game/model/live/state.ts'
import type { Channel } from '#shell/channel.ts'
import { localStore } from '#shell/storage.ts'

const publicFields = ['items', 'cards', 'ach', 'achCustom', 'seasons', 'tabs', 'daily'] as const

/** Saves a copy of a channel's public catalog on this device: the parts of its configuration that players see. */
export function savePublicCatalogCopy(channel: Channel, config: LiveConfig): void {
  const fields = publicFields.flatMap((name) => (config[name] === undefined ? [] : [[name, config[name]]]))
  const copy = { at: new Date().toISOString(), config: Object.fromEntries(fields) }
  localStore.writeJson(`zorbo-adm-public-catalog.v1:${channel}`, copy)
}
