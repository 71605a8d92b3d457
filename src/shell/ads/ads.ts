import { channelKey } from '#shell/channel.ts'
import { readConsent } from '#shell/consent.ts'
import { adClientId, adLoaderUrl } from '#shell/settings.ts'
import { sessionStore } from '#shell/storage.ts'

/** The loader's address as every page that carries it names it. */
export const adScriptUrl = `${adLoaderUrl}?client=${adClientId}`

let loaderRequested = false

/** Whether this page may show ads at all, by its place, its channel and the visitor's consent. */
export function adsAllowed(): boolean {
  if (typeof window === 'undefined' || adClientId === '') return false
  if (sessionStore.read(channelKey) === 'itch') return false
  if (/(^|\/)(adm|jogo)(\/|$)/.test(location.pathname)) return false
  return readConsent().ads
}

/** Adds the ad network's loader once a page, unless the document already carries it. */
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
