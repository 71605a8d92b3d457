import type { Session } from '@supabase/supabase-js'
import { gameFunctionIds } from '#game/account/functionIds.ts'
import { dropKeptSession, mayBeSignedIn, readKeptSession } from '#game/account/session/keptSession.ts'
import { asRecord } from '#game/model/rawData.ts'
import { backend, backendSessionKey } from '#shell/backend.ts'
import { withTimeout } from '#shell/network.ts'
import { callServerFunction } from '#shell/serverFunctions.ts'
import { backendKey, backendUrl } from '#shell/settings.ts'
import { endSession } from '#shell/signOuts.ts'
import { localStore } from '#shell/storage.ts'
import type { ProgressRecord } from './progressRecord.ts'
import type { SyncBatch } from './syncBatch.ts'

/**
 * What the cloud save asks of the backend. A request carries the token of the user for whom it was made: another tab
 * can sign somebody else in at any moment. All of them reject when they fail.
 */

/** A request that got stuck must not hold up the other tabs. */
const longestRequestMs = 20_000

export interface SignedInUser {
  id: string
  access_token: string
}

/** Who is signed in, as the backend itself confirms. */
export async function signedInUser(): Promise<SignedInUser | null> {
  const user = await sessionUser()
  if (!user) return null
  const { auth } = await backend()
  const { error } = await withTimeout(auth.getUser(user.access_token), longestRequestMs)
  if (!error) return user
  if (error.status !== 401 && error.status !== 403) throw error
  // With a slow clock the device takes a token for good that has expired.
  const renewed = await withTimeout(auth.refreshSession(), longestRequestMs)
  if (renewed.error) throw renewed.error
  return userOf(renewed.data.session)
}

/** Who is signed in as far as this device knows. */
export async function sessionUser(): Promise<SignedInUser | null> {
  if (!mayBeSignedIn()) return null
  const { auth } = await backend()
  const { data, error } = await withTimeout(auth.getSession(), longestRequestMs)
  if (error) throw error
  return userOf(data.session)
}

function userOf(session: Session | null): SignedInUser | null {
  return session && { id: session.user.id, access_token: session.access_token }
}

/** Whether no tab has signed the user out since. */
export function isStillSignedIn(user: SignedInUser): boolean {
  return storedUserId() === user.id
}

/** Whose account the device is signed in to. Without a network it alone knows. */
export async function accountHere(): Promise<string | null> {
  const stored = () => storedUserId() ?? readKeptSession()?.uid ?? null
  return sessionUser().then((user) => user?.id ?? null, stored)
}

/** Whose session the backend's client has stored. */
export function storedUserId(): string | null {
  const { user } = asRecord(localStore.readJson(backendSessionKey()))
  const { id } = asRecord(user)
  return typeof id === 'string' ? id : null
}

/** The user's cloud copy; an empty record while there is none. */
export async function readCloudRecord(user: SignedInUser): Promise<ProgressRecord> {
  const rows = await askTable(user, `player_progress?select=data&user_id=eq.${user.id}`)
  return asRecord(asRecord(rows[0]).data)
}

/** Leaves nothing of the cloud copy but the time of its reset. Only a later reset than the last one counts. */
export async function emptyCloudRecord(user: SignedInUser, epoch: number): Promise<void> {
  const row = { user_id: user.id, data: { epoch }, updated_at: new Date(epoch).toISOString() }
  await askTable(user, 'player_progress?on_conflict=user_id', {
    method: 'POST',
    body: JSON.stringify(row),
    headers: { 'Content-Type': 'application/json', Prefer: 'resolution=merge-duplicates' },
  })
}

/** A bundle that the operators gave to the player. */
export interface PlayerGrant {
  id: string
  items: unknown
  /** When it was taken back; null while it counts. */
  reversed_at: string | null
}

/** The newest first. */
export async function readGrants(user: SignedInUser, most?: number): Promise<PlayerGrant[]> {
  const order = most ? `&order=created_at.desc&limit=${most}` : ''
  const rows = await askTable(user, `player_grants?select=id,items,reversed_at&user_id=eq.${user.id}${order}`)
  return rows as PlayerGrant[]
}

async function askTable(user: SignedInUser, query: string, request: RequestInit = {}): Promise<unknown[]> {
  const answer = await fetch(`${backendUrl}/rest/v1/${query}`, {
    ...request,
    headers: { apikey: backendKey, Authorization: `Bearer ${user.access_token}`, ...request.headers },
    signal: AbortSignal.timeout(longestRequestMs),
  })
  if (!answer.ok) throw new Error(`The backend answered with status ${answer.status}`)
  return request.method === 'POST' ? [] : answer.json()
}

interface BatchAnswer {
  ok: boolean
  /** The cloud copy afterwards, as JSON. */
  data?: string
  /** `foreign_batch`: it will never be accepted. */
  error?: string
}

/** Sends a batch in the name of its own user, or not at all. */
export async function applySyncBatch(batch: SyncBatch): Promise<BatchAnswer> {
  const user = await sessionUser()
  if (user?.id !== batch.uid) throw new Error('Somebody else is signed in')
  return withTimeout(
    callServerFunction<BatchAnswer>(gameFunctionIds.applySyncBatch, batch, { session: user }),
    longestRequestMs,
  )
}

/** Signs this device out, with or without a network. The player's other devices stay signed in. */
export async function signOutHere(): Promise<void> {
  const { access_token } = asRecord(localStore.readJson(backendSessionKey()))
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
