import { apkLoginKey } from '#game/model/progress/keys.ts'
import { asRecord } from '#game/model/rawData.ts'
import { apkPackageId } from '#shell/settings.ts'
import { localStore } from '#shell/storage.ts'
import { signInUrl } from './signInUrls.ts'

/**
 * The Android app shows the game's pages. Its players sign in through the browser, which sends the session to the app.
 */

/** How long the app waits for a session after starting a sign-in in the browser. */
const apkLoginLifetimeMs = 900_000
/** Session storage key, set to "1" once this tab has started a sign-in for the app. */
export const apkLoginTriedKey = 'zorboclimb.apkLoginTried'

/** Returns whether the page runs in the Android app. */
export function isApkWrapper(): boolean {
  return typeof navigator !== 'undefined' && navigator.userAgent.includes('ZorboClimbWebApk')
}

/** Returns whether a sign-in for the Android app is in progress. The app and the browser each store when it began. */
export function isAppSignInPending(): boolean {
  const start = Number(localStore.read(apkLoginKey) ?? 0)
  return start > 0 && Date.now() - start <= apkLoginLifetimeMs
}

/** Redirects to the sign-in page, which leads back to the game. Also records that the app is waiting for a session. */
export function startApkGoogleLogin(): void {
  localStore.write(apkLoginKey, `${Date.now()}`)
  location.assign(signInUrl(`${location.origin}/jogo?apk-login=1`))
}

/** Returns a link that opens the app. */
export function apkIntentLink(path: string, query: string): string {
  return `intent://${path}?${query}#Intent;scheme=zorboclimb;package=${apkPackageId};end`
}

/**
 * Returns a link that opens the app and signs the player in. Null if the session isn't valid, or if no package name
 * is set, because any other app could then take the link.
 */
export function sessionIntentLink(session: unknown): string | null {
  const tokens = validSessionTokens(session)
  return tokens && apkPackageId ? apkIntentLink('auth', `${new URLSearchParams({ ...tokens })}`) : null
}

export interface SessionTokens {
  access_token: string
  refresh_token: string
}

export function validSessionTokens(session: unknown): SessionTokens | null {
  const { access_token, refresh_token } = asRecord(session)
  return isToken(access_token) && isToken(refresh_token) ? { access_token, refresh_token } : null
}

function isToken(value: unknown): value is string {
  return typeof value === 'string' && /^[\w.-]{4,4000}$/.test(value)
}
