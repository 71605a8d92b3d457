import { arrivedSessionKey, signInStateKey } from './sessionCapture.ts'
import { backendUrl } from './settings.ts'
import { sessionStore } from './storage.ts'
import { randomUuid } from './uuid.ts'

/**
 * A sign-in ends at a page to which a session is passed. An attacker could send someone a link with the attacker's
 * session. So a tab only accepts a session if it started that sign-in, which it recognises by the `state`.
 */

/** Records that this tab is leaving for a sign-in. Returns the `state` that has to come back with the session. */
export function createSignInState(): string {
  const state = randomUuid().replaceAll('-', '')
  sessionStore.write(signInStateKey, state)
  return state
}

export interface ArrivedSession {
  access_token: string
  refresh_token: string
  /**
   * `own`: this tab began the sign-in. `app`: the session was handed over to the Android app. `recovery`: it comes
   * from an email for setting a new password. `foreign`: none of these.
   */
  origin: 'own' | 'app' | 'recovery' | 'foreign'
}

/** Returns the session that was passed to this tab, or null. */
export function arrivedSession(): ArrivedSession | null {
  const sent = new URLSearchParams(sessionStore.read(arrivedSessionKey) ?? '')
  const isForApp = sent.has('apk_at')
  const access_token = sent.get(isForApp ? 'apk_at' : 'access_token')
  const refresh_token = sent.get(isForApp ? 'apk_rt' : 'refresh_token')
  if (!access_token || !refresh_token) return null
  const isRecovery = sent.get('type') === 'recovery'
  const origin = isForApp
    ? 'app'
    : isRecovery
      ? 'recovery'
      : isExpectedState(sent.get('state'))
        ? 'own'
        : 'foreign'
  return { access_token, refresh_token, origin }
}

/** Drops a session that this tab didn't ask for. The tab still accepts the session of a sign-in that it has begun. */
export function refuseArrivedSession(): void {
  sessionStore.remove(arrivedSessionKey)
}

/** Forgets the sign-in that this tab has begun, and its session if one has arrived. */
export function forgetSignIn(): void {
  sessionStore.remove(arrivedSessionKey)
  sessionStore.remove(signInStateKey)
}

function isExpectedState(state: string | null): boolean {
  const begun = sessionStore.read(signInStateKey)
  // Only a hosted backend may leave out the `state`.
  return begun !== null && (state === begun || (state === null && backendUrl !== ''))
}
