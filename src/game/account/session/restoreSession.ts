import { apkLoginKey } from '#game/model/progress/keys.ts'
import { asRecord } from '#game/model/rawData.ts'
import { backend, backendSessionKey } from '#shell/backend.ts'
import { forgetSignIn } from '#shell/signInReturn.ts'
import { isSignOutPending } from '#shell/signOuts.ts'
import { localStore } from '#shell/storage.ts'
import { isApkWrapper, type SessionTokens, validSessionTokens } from './androidApp.ts'
import {
  dropKeptSession,
  endSession,
  expectedSession,
  keepSession,
  readKeptSession,
  storedUserId,
} from './signedIn.ts'

/** `unknown`: the backend can't be reached, so the session may still be restored later. */
export type RestoreOutcome = 'restored' | 'signed-out' | 'unknown'

let restoring: Promise<RestoreOutcome> | null = null

/**
 * Restores the session of a sign-in that has just redirected here, or else the game's stored copy of the session.
 * Concurrent calls share the result.
 */
export function restoreSession(): Promise<RestoreOutcome> {
  restoring ??= restore()
    .catch((): RestoreOutcome => 'unknown')
    .finally(() => {
      restoring = null
    })
  return restoring
}

async function restore(): Promise<RestoreOutcome> {
  const arrived = expectedSession()
  if (arrived) {
    const outcome = await openSession(arrived)
    if (outcome === 'unknown') return outcome
    forgetSignIn()
    if (isApkWrapper()) localStore.remove(apkLoginKey)
    if (outcome === 'restored') return outcome
  }
  const kept = readKeptSession()
  // If the backend's client still stores a session, a later attempt to renew it may succeed.
  if (!kept) return storedUserId() ? 'unknown' : 'signed-out'
  const outcome = await openSession({ access_token: kept.at, refresh_token: kept.rt })
  if (outcome !== 'signed-out') return outcome
  // Don't delete the stored session if another tab has replaced it with a newer one in the meantime.
  if (readKeptSession()?.rt !== kept.rt) return 'unknown'
  dropKeptSession()
  return 'signed-out'
}

/**
 * If the backend's client has no session, signs it in with the one in local storage. Resolves with whether that worked.
 */
export async function adoptStoredSession(): Promise<boolean> {
  const key = backendSessionKey()
  const tokens = validSessionTokens(localStore.readJson(key))
  if (!tokens) {
    localStore.remove(key)
    return false
  }
  const { auth } = await backend()
  const { data } = await auth.getSession()
  const outcome = data.session ? 'unknown' : await openSession(tokens)
  if (outcome === 'signed-out') localStore.remove(key)
  return outcome === 'restored'
}

/**
 * Signs the backend's client in with a session, and stores a copy for the game. Resolves with `signed-out` if the
 * backend has refused the session for good.
 */
async function openSession({ access_token, refresh_token }: SessionTokens): Promise<RestoreOutcome> {
  if (!navigator.onLine) return 'unknown'
  const { auth } = await backend()
  let { data, error } = await auth.setSession({ access_token, refresh_token })
  // If the device's clock is slow, the client doesn't notice that the token has expired, so renew it here.
  if (error?.code === 'bad_jwt') ({ data, error } = await auth.refreshSession({ refresh_token }))
  if (!data.session) return isDefinitiveAuthFailure(error, navigator.onLine) ? 'signed-out' : 'unknown'
  // The player may have signed out in another tab during the request.
  if (isSignOutPending(access_token)) {
    endSession()
    return 'signed-out'
  }
  keepSession(data.session)
  return 'restored'
}

/** Returns whether the backend has refused the tokens for good. */
export function isDefinitiveAuthFailure(error: unknown, online: boolean): boolean {
  const { name, status } = asRecord(error)
  if (!online || name === 'AuthRetryableFetchError' || typeof status !== 'number') return false
  return status >= 400 && status < 500 && status !== 408 && status !== 429
}

let isWatching = false

/** Keeps the game's copy of the session up to date while the page is open. */
export async function watchAuthTokens(): Promise<void> {
  if (isWatching || typeof window === 'undefined') return
  isWatching = true
  try {
    const { auth } = await backend()
    // This listener must not return a promise, because the client would wait for it.
    auth.onAuthStateChange((_event, session) => {
      // Another tab may report a new token just after the player has signed out.
      if (session && storedUserId() === session.user.id) keepSession(session)
    })
  } catch {
    isWatching = false
  }
}
