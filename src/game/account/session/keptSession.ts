import type { Session } from '@supabase/supabase-js'
import { asRecord } from '#game/model/rawData.ts'
import { backend, backendSessionKey } from '#shell/backend.ts'
import { localStore } from '#shell/storage.ts'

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
  return isClientSignedIn() || hasKeptSession() || isReturnFromSignIn()
}

function isClientSignedIn(): boolean {
  return localStore.read(backendSessionKey()) !== null
}

/** The address carries a sign-in that the backend's client takes over once it is loaded. */
function isReturnFromSignIn(): boolean {
  return typeof location !== 'undefined' && /[#?&](access_token|code)=/.test(location.search + location.hash)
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

/** Gives the backend's client the kept session. Who asks meanwhile gets the same answer. */
export function restoreSession(): Promise<RestoreOutcome> {
  restoring ??= restore()
    .catch((): RestoreOutcome => 'unknown')
    .finally(() => {
      restoring = null
    })
  return restoring
}

async function restore(): Promise<RestoreOutcome> {
  const kept = readKeptSession()
  // The client still holds one, and only failed to renew it.
  if (!kept) return isClientSignedIn() ? 'unknown' : 'signed-out'
  if (!navigator.onLine) return 'unknown'
  const { auth } = await backend()
  const { data, error } = await auth.setSession({ access_token: kept.at, refresh_token: kept.rt })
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

/** Whether the backend has refused the tokens for good. */
export function isDefinitiveAuthFailure(error: unknown, online: boolean): boolean {
  const { name, status } = asRecord(error)
  if (!online || name === 'AuthRetryableFetchError' || typeof status !== 'number') return false
  return status >= 400 && status < 500 && status !== 408 && status !== 429
}
