import { apkLoginKey } from '#game/model/progress/keys.ts'
import { asRecord } from '#game/model/rawData.ts'
import { backend, backendSessionKey } from '#shell/backend.ts'
import { forgetArrivedSession } from '#shell/signInReturn.ts'
import { localStore } from '#shell/storage.ts'
import { isApkWrapper, type SessionTokens, validSessionTokens } from './apkShell.ts'
import { dropKeptSession, keepSession, readKeptSession, returnedSession, storedUserId } from './signedIn.ts'

/** `unknown` while the backend cannot be asked: the session may still come back. */
export type RestoreOutcome = 'restored' | 'signed-out' | 'unknown'

let restoring: Promise<RestoreOutcome> | null = null

/**
 * Gives the backend's client the session with which somebody came back from a sign-in, else the kept one. Who asks
 * meanwhile gets the same answer.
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
  const returned = returnedSession()
  if (returned) {
    const outcome = await openSession(returned)
    if (outcome === 'unknown') return outcome
    forgetArrivedSession()
    if (isApkWrapper()) localStore.remove(apkLoginKey)
    if (outcome === 'restored') return outcome
  }
  const kept = readKeptSession()
  // The client still holds one, and only failed to renew it.
  if (!kept) return storedUserId() ? 'unknown' : 'signed-out'
  const outcome = await openSession({ access_token: kept.at, refresh_token: kept.rt })
  if (outcome !== 'signed-out') return outcome
  // Another tab may have kept a newer one meanwhile.
  if (readKeptSession()?.rt !== kept.rt) return 'unknown'
  dropKeptSession()
  return 'signed-out'
}

/** Gives the backend's client a session that it has lost sight of. Answers whether it did. */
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

/** Gives the backend's client a session, and keeps it. `signed-out`: it is refused for good. */
async function openSession({ access_token, refresh_token }: SessionTokens): Promise<RestoreOutcome> {
  if (!navigator.onLine) return 'unknown'
  const { auth } = await backend()
  let { data, error } = await auth.setSession({ access_token, refresh_token })
  // With a slow clock the device takes a token for good that has expired.
  if (error?.code === 'bad_jwt') ({ data, error } = await auth.refreshSession({ refresh_token }))
  if (!data.session) return isDefinitiveAuthFailure(error, navigator.onLine) ? 'signed-out' : 'unknown'
  keepSession(data.session)
  return 'restored'
}

/** Whether the backend has refused the tokens for good. */
export function isDefinitiveAuthFailure(error: unknown, online: boolean): boolean {
  const { name, status } = asRecord(error)
  if (!online || name === 'AuthRetryableFetchError' || typeof status !== 'number') return false
  return status >= 400 && status < 500 && status !== 408 && status !== 429
}

let isWatching = false

/** Keeps the copy up to date for as long as the page lives. */
export async function watchAuthTokens(): Promise<void> {
  if (isWatching || typeof window === 'undefined') return
  isWatching = true
  try {
    const { auth } = await backend()
    // The client waits for what its listeners return, so they return nothing.
    auth.onAuthStateChange((event, session) => {
      if (session && event !== 'SIGNED_OUT') keepSession(session)
    })
  } catch {
    isWatching = false
  }
}
