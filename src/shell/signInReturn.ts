import { parseUrl } from './parseUrl.ts'
import { arrivedKey, begunKey } from './sessionCapture.ts'
import { backendUrl } from './settings.ts'
import { sessionStore } from './storage.ts'
import { randomUuid } from './uuid.ts'

/**
 * A sign-in ends at an address that carries the session. Anybody can send somebody such an address, with a session of
 * their own in it. So it counts only in the tab that began that sign-in, as the `state` that went along tells.
 */

/** Notes that this tab leaves for a sign-in, and gives the `state` that has to come back. */
export function beginSignIn(): string {
  const state = randomUuid().replaceAll('-', '')
  sessionStore.write(begunKey, state)
  return state
}

export interface ArrivedSession {
  access_token: string
  refresh_token: string
  /**
   * `own`: this tab began the sign-in. `app`: it was handed to the Android app. `recovery`: it comes out of a mail, to
   * set a new password.
   */
  origin: 'own' | 'app' | 'recovery' | 'foreign'
}

/** The session that came with the address; null without one. */
export function arrivedSession(): ArrivedSession | null {
  const sent = new URLSearchParams(sessionStore.read(arrivedKey) ?? '')
  const isForApp = sent.has('apk_at')
  const access_token = sent.get(isForApp ? 'apk_at' : 'access_token')
  const refresh_token = sent.get(isForApp ? 'apk_rt' : 'refresh_token')
  if (!access_token || !refresh_token) return null
  const isRecovery = sent.get('type') === 'recovery'
  const origin = isForApp ? 'app' : isRecovery ? 'recovery' : isAwaited(sent.get('state')) ? 'own' : 'foreign'
  return { access_token, refresh_token, origin }
}

/** Drops a session that nobody here has asked for. One that was asked for may still arrive. */
export function refuseArrivedSession(): void {
  sessionStore.remove(arrivedKey)
}

/** Ends a sign-in, whether or not a session has come of it. */
export function forgetArrivedSession(): void {
  sessionStore.remove(arrivedKey)
  sessionStore.remove(begunKey)
}

function isAwaited(state: string | null): boolean {
  const begun = sessionStore.read(begunKey)
  // A hosted platform may keep the `state` to itself. Where it stands at this very address, nobody else can lead on to
  // here from it.
  const mayLackState = backendUrl !== '' || parseUrl(document.referrer)?.origin === location.origin
  return begun !== null && (state === null ? mayLackState : state === begun)
}
