import type { Session } from '@supabase/supabase-js'
import { apkLoginKey, wardrobeKey } from '#game/model/progress/keys.ts'
import { asRecord } from '#game/model/rawData.ts'
import { backend, backendSessionKey } from '#shell/backend.ts'
import { type ArrivedSession, arrivedSession, forgetArrivedSession } from '#shell/signInReturn.ts'
import { localStore } from '#shell/storage.ts'
import { isApkWrapper, isHandOverUnderWay } from './apkShell.ts'

/**
 * The game's own copy of the session. From it, a session that the backend's client has lost is restored, and it tells
 * a lost network from a sign-out: only the latter takes the player's progress off the device.
 */
export interface KeptSession {
  /** The access token, the refresh token and the user's id. */
  at: string
  rt: string
  uid: string
}

export const keptSessionKey = 'zorboclimb.auth.keep.v1'

export function readKeptSession(): KeptSession | null {
  const { at, rt, uid } = asRecord(localStore.readJson(keptSessionKey))
  return typeof at === 'string' && typeof rt === 'string' && typeof uid === 'string' ? { at, rt, uid } : null
}

export function keepSession({ access_token: at, refresh_token: rt, user }: Session): void {
  if (at && rt) localStore.writeJson(keptSessionKey, { at, rt, uid: user.id } satisfies KeptSession)
}

export function dropKeptSession(): void {
  localStore.remove(keptSessionKey)
}

export function hasKeptSession(): boolean {
  return readKeptSession() !== null
}

/** Whether anybody can be signed in. If not, the backend's client need not be loaded to say so. */
export function mayBeSignedIn(): boolean {
  return isSignedInHere() || returnedSession() !== null
}

function isSignedInHere(): boolean {
  return isClientSignedIn() || hasKeptSession()
}

function isClientSignedIn(): boolean {
  return localStore.read(backendSessionKey()) !== null
}

/** With what somebody has just come back from a sign-in that began here. A session that others sent is not taken. */
export function returnedSession(): ArrivedSession | null {
  const arrived = arrivedSession()
  return arrived?.origin === 'own' || (arrived?.origin === 'app' && isAwaitedByApp()) ? arrived : null
}

/**
 * Any page can open the Android app with a session, and the browser that signs in for it cannot send more than that
 * along. So the app takes one only while it waits for it, or where there is nothing yet to be lost.
 */
function isAwaitedByApp(): boolean {
  return isApkWrapper() && (isHandOverUnderWay() || !(isSignedInHere() || localStore.read(wardrobeKey)))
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
    const outcome = await takeReturned(returned)
    if (outcome !== 'signed-out') return outcome
  }
  const kept = readKeptSession()
  // The client still holds one, and only failed to renew it.
  if (!kept) return isClientSignedIn() ? 'unknown' : 'signed-out'
  if (!navigator.onLine) return 'unknown'
  const { data, error } = await openSession(kept.at, kept.rt)
  if (data.session) {
    keepSession(data.session)
    return 'restored'
  }
  // Another tab may have kept a newer one meanwhile.
  const isCurrent = readKeptSession()?.rt === kept.rt
  if (!isCurrent || !isDefinitiveAuthFailure(error, navigator.onLine)) return 'unknown'
  dropKeptSession()
  return 'signed-out'
}

async function takeReturned({ access_token, refresh_token }: ArrivedSession): Promise<RestoreOutcome> {
  if (!navigator.onLine) return 'unknown'
  const { data, error } = await openSession(access_token, refresh_token)
  if (!data.session && !isDefinitiveAuthFailure(error, navigator.onLine)) return 'unknown'
  forgetArrivedSession()
  if (isApkWrapper()) localStore.remove(apkLoginKey)
  if (!data.session) return 'signed-out'
  keepSession(data.session)
  return 'restored'
}

async function openSession(access_token: string, refresh_token: string) {
  const { auth } = await backend()
  const answer = await auth.setSession({ access_token, refresh_token })
  // With a slow clock the device takes a token for good that has expired.
  return answer.error?.code === 'bad_jwt' ? auth.refreshSession({ refresh_token }) : answer
}

/** Whether the backend has refused the tokens for good. */
export function isDefinitiveAuthFailure(error: unknown, online: boolean): boolean {
  const { name, status } = asRecord(error)
  if (!online || name === 'AuthRetryableFetchError' || typeof status !== 'number') return false
  return status >= 400 && status < 500 && status !== 408 && status !== 429
}
