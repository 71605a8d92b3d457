import { env } from './env.ts'

// Settings of a deployment, from the build's environment or the file `.env`.

/** The site's URL, without a trailing slash. If it is empty, canonical links are relative to the root. */
export const siteUrl = completeUrl(env.ZORBO_SITE_URL)
/** Used if `siteUrl` is empty but an absolute URL is required, for example for the share image. */
export const defaultSiteUrl = 'https://zorbotest.com'
/** The host name whose root opens the panel. */
export const adminHost = (env.ZORBO_ADMIN_HOST || 'adm.zorbotest.com').toLowerCase()
export const contactEmail = env.ZORBO_CONTACT_EMAIL || 'contato@zorbotest.com'

/** URL of the hosted backend. If it is empty, the site's host is the backend. */
export const backendUrl = (env.ZORBO_BACKEND_URL ?? '').replace(/\/$/, '')
export const backendKey = env.ZORBO_BACKEND_KEY || 'local'

export const adClientId = env.ZORBO_AD_CLIENT ?? ''
export const adLoaderUrl =
  env.ZORBO_AD_LOADER_URL || 'https://pagead2.googlesyndication.com/pagead/js/adsbygoogle.js'
export const searchVerificationToken = env.ZORBO_SEARCH_VERIFICATION ?? ''

/** The URL of the game's page on the external game store. */
export const itchGameUrl = env.ZORBO_ITCH_GAME_URL || 'https://zorbotest.itch.io/zorbo-climb'
export const itchStoreDomain = env.ZORBO_ITCH_DOMAIN || 'itch.io'

/**
 * Origin of a web font service's stylesheets, such as `https://fonts.example`. If it is empty, the site serves the
 * fonts itself.
 */
export const fontStylesheetHost = env.ZORBO_FONT_STYLE_HOST ?? ''
/** Origin of the web font service's font files. */
export const fontFileHost = env.ZORBO_FONT_FILE_HOST || fontStylesheetHost

/** Preview and development environments, recognised by the prefix or the domain of their host name. */
export const previewHosts = {
  prefixes: listOf(env.ZORBO_PREVIEW_PREFIXES),
  domains: listOf(env.ZORBO_PREVIEW_DOMAINS),
}

/** Normalises a base URL that was typed by hand: `zorbotest.com/` becomes `https://zorbotest.com`. */
export function completeUrl(text = ''): string {
  return addScheme(text).replace(/\/+$/, '')
}

/** Adds the `https://` that people leave out. An empty URL or a path on this site needs none. */
function addScheme(text: string): string {
  const url = text.trim()
  return url === '' || /^([a-z]+:\/)?\//i.test(url) ? url : `https://${url}`
}

function listOf(text = ''): string[] {
  return text.split(',').flatMap((entry) => entry.trim().toLowerCase() || [])
}

/** The ad network's slot ids. A slot without an id shows no ads. */
export const adSlots = {
  content: env.ZORBO_AD_SLOT_CONTENT ?? '',
  result: env.ZORBO_AD_SLOT_RESULT ?? '',
  bottom: env.ZORBO_AD_SLOT_BOTTOM ?? '',
}

/** The URL to which the partner's banner links. */
export const partnerUrl = addScheme(env.ZORBO_PARTNER_URL || 'https://velmora.example/')
/** The chat app's URL for sharing a text. */
export const chatShareUrl = env.ZORBO_CHAT_SHARE_URL || 'https://wa.me/'

/** A public service that returns an IP address's provider and region. By default, the site's host does this. */
export const ipLookupUrl = env.ZORBO_IP_LOOKUP_URL || '/api/lookup'

/** More servers to measure against, as a JSON list of `TestServer` records. */
export const testServers = env.ZORBO_TEST_SERVERS ?? ''

/** The Android app's package name. If empty, browsers can't pass a sign-in on to the app. */
export const apkPackageId = env.ZORBO_APK_PACKAGE ?? ''

/** The author named in the game's about text. If empty, the text names the site's team. */
export const gameCredit = env.ZORBO_GAME_CREDIT ?? ''
