import { parseUrl } from './parseUrl.ts'
import { itchGameUrl, itchStoreDomain } from './settings.ts'
import { sessionStore } from './storage.ts'

export const CHANNELS = ['web', 'itch', 'steam', 'google_play'] as const
export type Channel = (typeof CHANNELS)[number]

export const channelKey = 'zq:channel'

let decided: Channel | undefined

/** The distribution build this page runs as, decided once a page and kept for the browser session. */
export function channel(): Channel {
  if (typeof window === 'undefined') return 'web'
  decided ??= decideChannel()
  return decided
}

export function isItch(): boolean {
  return channel() === 'itch'
}

export function parseChannel(value: string | null): Channel {
  return CHANNELS.find((known) => known === value) ?? 'web'
}

/** Key of the live game configuration of a channel. */
export function configKey(of: Channel = channel()): string {
  return of === 'web' ? 'live' : `live:${of}`
}

function decideChannel(): Channel {
  const asked = new URLSearchParams(location.search).get('canal')
  if (!asked) return parseChannel(sessionStore.read(channelKey))
  const chosen = parseChannel(asked)
  return sessionStore.write(channelKey, chosen) ? chosen : 'web'
}

/** The game's page on the store to link back to: the given address if it is one, else the configured one. */
export function itchPageUrl(address?: string): string | null {
  const url = parseUrl(address && /\/zorbo-climb(?=[/?#]|$)/.test(address) ? address : itchGameUrl)
  if (url?.protocol !== 'https:') return null
  if (url.hostname !== itchStoreDomain && !url.hostname.endsWith(`.${itchStoreDomain}`)) return null
  return url.origin + url.pathname.replace(/\/donate\/?$/, '')
}
