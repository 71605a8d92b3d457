import { env } from './env.ts'

// What a deployment may set, in the build's environment or in the file `.env`.

/** The site's own address, without a trailing slash; empty keeps canonical links root-relative. */
export const siteUrl = completeAddress(env.ZORBO_SITE_URL)
/** Stands in where an absolute address is a must, such as the share image. */
export const defaultSiteUrl = 'https://zorbotest.com'
/** Host name on which the bare address leads to the panel. */
export const adminHost = (env.ZORBO_ADMIN_HOST || 'adm.zorbotest.com').toLowerCase()
export const contactEmail = env.ZORBO_CONTACT_EMAIL || 'contato@zorbotest.com'

/** Address of the hosted backend; empty means the site's own origin. */
export const backendUrl = (env.ZORBO_BACKEND_URL ?? '').replace(/\/$/, '')
export const backendKey = env.ZORBO_BACKEND_KEY || 'local'

export const adClientId = env.ZORBO_AD_CLIENT ?? ''
export const adLoaderUrl =
  env.ZORBO_AD_LOADER_URL || 'https://pagead2.googlesyndication.com/pagead/js/adsbygoogle.js'
export const searchVerificationToken = env.ZORBO_SEARCH_VERIFICATION ?? ''

/** The game's page on the game store, and the store's domain. */
export const itchGameUrl = env.ZORBO_ITCH_GAME_URL || 'https://zorbotest.itch.io/zorbo-climb'
export const itchStoreDomain = env.ZORBO_ITCH_DOMAIN || 'itch.io'

/** A web-font service's stylesheet host and font-file host; empty serves the fonts from the site itself. */
export const fontStylesheetHost = env.ZORBO_FONT_STYLE_HOST ?? ''
export const fontFileHost = env.ZORBO_FONT_FILE_HOST || fontStylesheetHost

/** Host names of preview and development environments, told by how they begin or the domain they lie under. */
export const previewHosts = {
  prefixes: listOf(env.ZORBO_PREVIEW_PREFIXES),
  domains: listOf(env.ZORBO_PREVIEW_DOMAINS),
}

/** An address as people write it, "zorbotest.com/", becomes one that links can begin with. */
export function completeAddress(text = ''): string {
  const address = text.trim().replace(/\/$/, '')
  return address === '' || /^https?:\/\//i.test(address) ? address : `https://${address}`
}

function listOf(text = ''): string[] {
  return text.split(',').flatMap((entry) => entry.trim().toLowerCase() || [])
}

/** The ad network's slot ids; a slot without one never shows. */
export const adSlots = {
  content: env.ZORBO_AD_SLOT_CONTENT ?? '',
  result: env.ZORBO_AD_SLOT_RESULT ?? '',
  bottom: env.ZORBO_AD_SLOT_BOTTOM ?? '',
}

/** Where the partner's banner leads, and the chat app's public address for sharing a text. */
export const partnerUrl = env.ZORBO_PARTNER_URL || 'https://velmora.example/'
export const chatShareUrl = env.ZORBO_CHAT_SHARE_URL || 'https://wa.me/'

/** A public service that tells an address's provider and region; the local host answers in its place. */
export const ipLookupUrl = env.ZORBO_IP_LOOKUP_URL || '/api/lookup'

/** Further servers to measure against, as a JSON list of `TestServer` records. */
export const testServers = env.ZORBO_TEST_SERVERS ?? ''

/** The Android app's package name; without it, no sign-in is handed to the app. */
export const apkPackageId = env.ZORBO_APK_PACKAGE ?? ''

/** Who made the game, as its about text tells; empty names the site's team. */
export const gameCredit = env.ZORBO_GAME_CREDIT ?? ''
