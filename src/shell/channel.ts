import { parseUrl } from './parseUrl.ts'
import { itchGameUrl, itchStoreDomain } from './settings.ts'
import { sessionStore } from './storage.ts'

export const CHANNELS = ['web', 'itch', 'steam', 'google_play'] as const
export type Channel = (typeof CHANNELS)[number]

export const channelKey = 'zq:channel'

let decided: Channel | undefined

/** Returns this page's distribution channel, which is determined once per page and kept for the browser session. */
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

/** Returns the key under which a channel's live game configuration is stored. */
export function configKey(of: Channel = channel()): string {
  return of === 'web' ? 'live' : `live:${of}`
}

function decideChannel(): Channel {
  const asked = new URLSearchParams(location.search).get('canal')
  if (!asked) return parseChannel(sessionStore.read(channelKey))
  const chosen = parseChannel(asked)
  return sessionStore.write(channelKey, chosen) ? chosen : 'web'
}

/**
 * Returns the URL of the game's page on the game store: `pageUrl` if its path contains the game's name, or else the
 * configured URL. Null if the result isn't an HTTPS URL of the store.
 */
export function itchPageUrl(pageUrl?: string): string | null {
  const url = parseUrl(pageUrl && /\/zorbo-climb(?=[/?#]|$)/.test(pageUrl) ? pageUrl : itchGameUrl)
  if (url?.protocol !== 'https:') return null
  if (url.hostname !== itchStoreDomain && !url.hostname.endsWith(`.${itchStoreDomain}`)) return null
  return url.origin + url.pathname.replace(/\/donate\/?$/, '')
}
