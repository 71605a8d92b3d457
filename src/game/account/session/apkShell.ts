import { apkLoginKey } from '#game/model/progress/keys.ts'
import { asRecord } from '#game/model/rawData.ts'
import { apkPackageId } from '#shell/settings.ts'
import { localStore } from '#shell/storage.ts'
import { signInAddress } from './googleSignIn.ts'

/** The Android app shows the game's pages, and takes a sign-in over from the browser. */

/** So long the app waits for the session of a sign-in. */
const apkLoginLifetimeMs = 900_000
/** "1" once this tab has tried to sign in for it. */
export const apkLoginTriedKey = 'zorboclimb.apkLoginTried'

/** Whether the page runs in the Android app. */
export function isApkWrapper(): boolean {
  return typeof navigator !== 'undefined' && navigator.userAgent.includes('ZorboClimbWebApk')
}

/** Whether somebody signs in for the Android app at the moment. The app and the browser each have a note of it. */
export function isHandOverUnderWay(): boolean {
  const start = Number(localStore.read(apkLoginKey) ?? 0)
  return start > 0 && Date.now() - start <= apkLoginLifetimeMs
}

/** Leaves for the sign-in, which comes back to the game's page. From now on the app waits for a session. */
export function startApkGoogleLogin(): void {
  localStore.write(apkLoginKey, `${Date.now()}`)
  location.assign(signInAddress(`${location.origin}/jogo?apk-login=1`))
}

/** A link that opens the app. */
export function apkIntentLink(path: string, query: string): string {
  return `intent://${path}?${query}#Intent;scheme=zorboclimb;package=${apkPackageId};end`
}

/** A link that opens the app signed in; null when the session doesn't hold, or any other app could take the link. */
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
