import type { Session } from '@supabase/supabase-js'
import { signInKey, wardrobeKey } from '#game/model/progress/keys.ts'
import { asList, asRecord } from '#game/model/rawData.ts'
import { backend, backendSessionKey } from '#shell/backend.ts'
import { isOffline, withTimeout } from '#shell/network.ts'
import { type ArrivedSession, arrivedSession } from '#shell/signInReturn.ts'
import { isSignOutPending, storeSignOut } from '#shell/signOuts.ts'
import { localStore, transaction } from '#shell/storage.ts'
import { isApkWrapper, isAppSignInPending, type SessionTokens } from './androidApp.ts'

/**
 * Who is signed in. The backend's client stores the session, and the game keeps a copy. If the client loses the
 * session, `restoreSession` gets it back from the copy. The copy also shows whether the player has signed out or is
 * only offline: only a sign-out removes their progress from the device.
 */

export interface SignedInUser {
  id: string
  access_token: string
}

/** Without a timeout, a stuck request would block other tabs. */
const requestTimeoutMs = 20_000

/**
 * Returns whether this device has a session, valid or not. Without one, there is no need to load the backend's client.
 */
export function hasLocalSession(): boolean {
  return localUserId() !== null || expectedSession() !== null
}

/** Resolves with the user of this device's session, which may already have ended elsewhere. */
export async function sessionUser(): Promise<SignedInUser | null> {
  if (!hasLocalSession()) return null
  const { auth } = await backend()
  const { data, error } = await withTimeout(auth.getSession(), requestTimeoutMs)
  if (error) throw error
  return userOf(data.session)
}

/** Resolves with the signed-in user, confirmed by the backend. */
export async function confirmedUser(): Promise<SignedInUser | null> {
  const user = await sessionUser()
  if (!user) return null
  const { auth } = await backend()
  const { error } = await withTimeout(auth.getUser(user.access_token), requestTimeoutMs)
  if (!error) return user
  if (error.status !== 401 && error.status !== 403) throw error
  // If the device's clock is slow, the client doesn't notice that the token has expired, so renew it here.
  const renewed = await withTimeout(auth.refreshSession(), requestTimeoutMs)
  if (renewed.error) throw renewed.error
  return userOf(renewed.data.session)
}

function userOf(session: Session | null): SignedInUser | null {
  return session && { id: session.user.id, access_token: session.access_token }
}

/** Resolves with the signed-in user's id. Offline, uses the stored session. */
export async function userIdEvenOffline(): Promise<string | null> {
  if (isOffline()) return localUserId()
  return sessionUser().then((user) => user?.id ?? null, localUserId)
}

function localUserId(): string | null {
  return storedUserId() ?? readKeptSession()?.uid ?? null
}

/** Returns the id of the user whose session the backend's client has stored. */
export function storedUserId(): string | null {
  const { id } = storedUser()
  return typeof id === 'string' ? id : null
}

/** Returns the user in the stored session, or an empty record if there is no session. */
export function storedUser() {
  return asRecord(storedSession().user)
}

/** Returns whether a backend user has ever signed in with Google. */
export function isGoogleUser(user: unknown): boolean {
  const { app_metadata, identities } = asRecord(user)
  const { provider, providers } = asRecord(app_metadata)
  return (
    provider === 'google' ||
    asList(providers).includes('google') ||
    asList(identities).some((identity) => asRecord(identity).provider === 'google')
  )
}

function storedSession() {
  return asRecord(localStore.readJson(backendSessionKey()))
}

/** Returns the session that has arrived from a sign-in begun by this tab or the Android app, not one sent by others. */
export function expectedSession(): ArrivedSession | null {
  const arrived = arrivedSession()
  return arrived?.origin === 'own' || (arrived?.origin === 'app' && mayAppAcceptSession()) ? arrived : null
}

/**
 * Returns whether the Android app may accept a session. Any page can open the app with one, so the app accepts it only
 * during a sign-in, or if there is no account or progress to lose.
 */
function mayAppAcceptSession(): boolean {
  return isApkWrapper() && (isAppSignInPending() || !(localUserId() || localStore.read(wardrobeKey)))
}

/** The game's copy of the session: the access token, the refresh token and the user's id. */
export interface KeptSession {
  at: string
  rt: string
  uid: string
}

export const keptSessionKey = 'zorboclimb.auth.keep.v1'

export function readKeptSession(): KeptSession | null {
  const { at, rt, uid } = asRecord(localStore.readJson(keptSessionKey))
  // Ignores the copy of a finished session. A tab that learns of a sign-out late may have stored it again.
  const isOpen = typeof at === 'string' && !isSignOutPending(at)
  return isOpen && typeof rt === 'string' && typeof uid === 'string' ? { at, rt, uid } : null
}

export function hasKeptSession(): boolean {
  return readKeptSession() !== null
}

export function keepSession({ access_token: at, refresh_token: rt, user }: Session): void {
  if (at && rt) localStore.writeJson(keptSessionKey, { at, rt, uid: user.id } satisfies KeptSession)
}

export function dropKeptSession(): void {
  localStore.remove(keptSessionKey)
}

/** A session that this device no longer stores, but the backend still accepts until `reportSignOut`. */
export type EndedSession = SignedInUser & SessionTokens

/** Signs this device out immediately, in all tabs and even offline. The player's other devices stay signed in. */
export function endSession(): EndedSession | null {
  const id = localUserId()
  const kept = readKeptSession()
  const { access_token = kept?.at, refresh_token = kept?.rt } = storedSession()
  const hasTokens = typeof access_token === 'string' && typeof refresh_token === 'string'
  const session = id && hasTokens ? { id, access_token, refresh_token } : null
  transaction(() => {
    // Other tabs see these changes in the same order. Without the first, they would restore the session from its copy.
    if (session) storeSignOut(session.access_token)
    dropKeptSession()
    localStore.remove(backendSessionKey())
    // Remove the snapshot taken at the sign-in. If the progress hasn't been merged with the cloud copy yet, it belongs
    // to a guest again.
    localStore.remove(signInKey)
  })
  return session
}
