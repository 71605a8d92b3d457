import { channelKey } from '#shell/channel.ts'
import { readConsent } from '#shell/consent.ts'
import { adClientId, adLoaderUrl } from '#shell/settings.ts'
import { sessionStore } from '#shell/storage.ts'

/** The URL of the ad network's script, for all pages that may show ads. */
export const adScriptUrl = `${adLoaderUrl}?client=${adClientId}`

let loaderRequested = false

/** Returns whether this page may show ads, judging by its path, its channel and the visitor's consent. */
export function adsAllowed(): boolean {
  if (typeof window === 'undefined' || adClientId === '') return false
  if (sessionStore.read(channelKey) === 'itch') return false
  if (/(^|\/)(adm|jogo)(\/|$)/.test(location.pathname)) return false
  return readConsent().ads
}

/** Adds the ad network's loader to the page, unless it is already there. */
export function loadAdScript(): void {
  if (loaderRequested || !adsAllowed()) return
  loaderRequested = true
  if (document.querySelector(`script[src^="${adLoaderUrl}"]`)) return
  const script = document.createElement('script')
  script.async = true
  script.src = adScriptUrl
  script.crossOrigin = 'anonymous'
  document.head.append(script)
}
