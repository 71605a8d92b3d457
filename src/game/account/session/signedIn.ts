import type { Session } from '@supabase/supabase-js'
import { wardrobeKey } from '#game/model/progress/keys.ts'
import { asRecord } from '#game/model/rawData.ts'
import { backend, backendSessionKey } from '#shell/backend.ts'
import { isOffline, withTimeout } from '#shell/network.ts'
import { type ArrivedSession, arrivedSession } from '#shell/signInReturn.ts'
import { endSession } from '#shell/signOuts.ts'
import { localStore } from '#shell/storage.ts'
import { isApkWrapper, isHandOverUnderWay } from './apkShell.ts'

/**
 * Who is signed in. The backend's client stores the session, and the game keeps a copy of its own. From that one comes
 * back what the client has lost (`restoreSession`), and it tells a lost network from a sign-out: only the latter takes
 * the player's progress off the device.
 */

export interface SignedInUser {
  id: string
  access_token: string
}

/** A request that got stuck must not hold up the other tabs. */
const requestTimeoutMs = 20_000

/** Whether anybody can be signed in. If not, the backend's client need not be loaded to say so. */
export function mayBeSignedIn(): boolean {
  return userIdHere() !== null || returnedSession() !== null
}

/** Who is signed in as far as this device knows. */
export async function sessionUser(): Promise<SignedInUser | null> {
  if (!mayBeSignedIn()) return null
  const { auth } = await backend()
  const { data, error } = await withTimeout(auth.getSession(), requestTimeoutMs)
  if (error) throw error
  return userOf(data.session)
}

/** Who is signed in, as the backend itself confirms. */
export async function signedInUser(): Promise<SignedInUser | null> {
  const user = await sessionUser()
  if (!user) return null
  const { auth } = await backend()
  const { error } = await withTimeout(auth.getUser(user.access_token), requestTimeoutMs)
  if (!error) return user
  if (error.status !== 401 && error.status !== 403) throw error
  // With a slow clock the device takes a token for good that has expired.
  const renewed = await withTimeout(auth.refreshSession(), requestTimeoutMs)
  if (renewed.error) throw renewed.error
  return userOf(renewed.data.session)
}

function userOf(session: Session | null): SignedInUser | null {
  return session && { id: session.user.id, access_token: session.access_token }
}

/** Whose account the device is signed in to. Without a network it alone knows. */
export async function accountHere(): Promise<string | null> {
  if (isOffline()) return userIdHere()
  return sessionUser().then((user) => user?.id ?? null, userIdHere)
}

function userIdHere(): string | null {
  return storedUserId() ?? readKeptSession()?.uid ?? null
}

/** Whose session the backend's client has stored. */
export function storedUserId(): string | null {
  const { id } = storedUser()
  return typeof id === 'string' ? id : null
}

/** The same user as the backend has described them. */
export function storedUser() {
  return asRecord(storedSession().user)
}

function storedSession() {
  return asRecord(localStore.readJson(backendSessionKey()))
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
  return isApkWrapper() && (isHandOverUnderWay() || !(userIdHere() || localStore.read(wardrobeKey)))
}

/** The game's own copy: the access token, the refresh token and the user's id. */
export interface KeptSession {
  at: string
  rt: string
  uid: string
}

export const keptSessionKey = 'zorboclimb.auth.keep.v1'

export function readKeptSession(): KeptSession | null {
  const { at, rt, uid } = asRecord(localStore.readJson(keptSessionKey))
  return typeof at === 'string' && typeof rt === 'string' && typeof uid === 'string' ? { at, rt, uid } : null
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

/** Signs this device out, with or without a network. The player's other devices stay signed in. */
export async function signOutHere(): Promise<void> {
  const { access_token } = storedSession()
  const token = typeof access_token === 'string' ? access_token : readKeptSession()?.at
  // On a full device this makes room to note the sign-out.
  dropKeptSession()
  await Promise.all([token && endSession(token), forgetSession()])
}

/** Leaves nothing here of a session that is over. */
export async function forgetSession(): Promise<void> {
  dropKeptSession()
  localStore.remove(backendSessionKey())
  const { auth } = await backend()
  // It finds no session to end, and tells the page's listeners and the other tabs.
  await auth.signOut({ scope: 'local' })
}
