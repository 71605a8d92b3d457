import { closestLanguage, type Lang, languageFromPath, localizePath } from '#shell/languages.ts'

/** People open the URLs below this path in their browser, so even errors get a page there. */
export const signInFolder = '/~oauth/'
/** Where the game's sign-in button leads. */
export const signInPath = '/~oauth/initiate'
/** The path to which Google sends players back. The site's owner registers it with Google. */
export const googleReturnPath = '/~oauth/google'
/** The page where players ask for a link to set a new password, and the one that the link opens. */
export const recoverPath = '/~oauth/recover'
export const newPasswordPath = '/~oauth/new-password'
/**
 * The path of the panel's reset links. The service worker doesn't cache URLs below `/~oauth`, and these contain a token.
 */
export const resetPath = '/~oauth/reset'
/** The panel's page to which such a link leads. */
export const panelPasswordPath = '/adm/nova-senha'

/**
 * Returns the query with which a page opened the sign-in. For players who come back from Google, it is in the `state`.
 */
export function openingQuery({ pathname, searchParams }: URL): URLSearchParams {
  if (pathname !== googleReturnPath) return searchParams
  const [text = ''] = searchParams.get('state')?.split('.') ?? []
  return new URLSearchParams(Buffer.from(text, 'base64url').toString())
}

/**
 * Returns the path and query of the page to which a sign-in leads back. `query` is the one with which that page began
 * it. Never returns another site's URL.
 */
export function pathToReturnTo(query: URLSearchParams, host: string): string {
  const wanted = URL.parse(query.get('redirect_uri') ?? '/jogo', `http://${host}`)
  const isHere = wanted?.host === host && isOwnPath(wanted.pathname)
  return isHere ? wanted.pathname + wanted.search : '/jogo'
}

/** Browsers would open a path such as "//example.com" on another site. */
function isOwnPath(path: string): boolean {
  return /^\/(?![/\\])/.test(path)
}

/** Returns whether a sign-in is for the Android app. The browser then only passes the session on to the app. */
export function isForApp(query: URLSearchParams): boolean {
  return query.get('redirect_uri')?.includes('apk-login') ?? false
}

/** Returns the language of the page that opened the sign-in, or else the browser's. */
export function languageOf(request: Request): Lang {
  const query = openingQuery(new URL(request.url))
  const opener = query.get('redirect_uri')
  // The Android app names the same page in every language.
  if (opener !== null && !isForApp(query))
    return languageFromPath(URL.parse(opener, request.url)?.pathname ?? '/')
  // The header begins with the preferred language, or with "*" if there is none.
  return closestLanguage(request.headers.get('accept-language')?.replace('*', 'pt') || 'pt')
}

/** Returns the query that makes a sign-in lead back to the game in a language. */
export function gameQuery(lang: Lang): { redirect_uri: string } {
  return { redirect_uri: localizePath('/jogo', lang) }
}
