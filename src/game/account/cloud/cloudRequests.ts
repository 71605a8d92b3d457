import { type SignedInUser, sessionUser } from '#game/account/session/signedIn.ts'
import { asRecord } from '#game/model/rawData.ts'
import { gameFunctionIds } from '#game/model/requests/functionIds.ts'
import type { PlayerGrant } from '#game/model/save/grants.ts'
import type { ProgressRecord } from '#game/model/save/progressRecord.ts'
import type { SyncBatch } from '#game/model/save/syncBatch.ts'
import { fetchFromHost } from '#shell/network.ts'
import { callServerFunction } from '#shell/serverFunctions.ts'
import { backendKey, backendUrl } from '#shell/settings.ts'

/**
 * The cloud save's requests to the backend. Each request carries its user's token, because another tab may sign in
 * somebody else at any moment. Failed requests reject.
 */

/** Resolves with the user's cloud copy, or an empty record if there is none. */
export async function readCloudRecord(user: SignedInUser): Promise<ProgressRecord> {
  const rows = await requestRows(user, `player_progress?select=data&user_id=eq.${user.id}`)
  return asRecord(asRecord(rows[0]).data)
}

/**
 * Empties the cloud copy and records the time of the reset. The backend ignores the request if the copy already has a
 * later reset time.
 */
export async function clearCloudRecord(user: SignedInUser, epoch: number): Promise<void> {
  const row = { user_id: user.id, data: { epoch }, updated_at: new Date(epoch).toISOString() }
  await requestRows(user, 'player_progress?on_conflict=user_id', {
    method: 'POST',
    body: JSON.stringify(row),
    headers: { 'Content-Type': 'application/json', Prefer: 'resolution=merge-duplicates' },
  })
}

/** Resolves with all of the user's grants, or the newest `maxCount` of them, newest first. */
export async function readGrants(user: SignedInUser, maxCount?: number): Promise<PlayerGrant[]> {
  const order = maxCount ? `&order=created_at.desc&limit=${maxCount}` : ''
  const rows = await requestRows(
    user,
    `player_grants?select=id,items,reversed_at&user_id=eq.${user.id}${order}`,
  )
  return rows as PlayerGrant[]
}

async function requestRows(user: SignedInUser, query: string, request: RequestInit = {}): Promise<unknown[]> {
  const response = await fetchFromHost(`${backendUrl}/rest/v1/${query}`, {
    ...request,
    headers: { apikey: backendKey, Authorization: `Bearer ${user.access_token}`, ...request.headers },
  })
  if (!response.ok) throw new Error(`The backend responded with status ${response.status}`)
  return request.method === 'POST' ? [] : response.json()
}

interface BatchResponse {
  ok: boolean
  /** The cloud copy after the batch, as JSON. */
  data?: string
  /** `foreign_batch`: the host will never accept this batch. */
  error?: string
}

/** Sends a batch if its user is signed in, or with the session that they are signing out of. Rejects otherwise. */
export async function applySyncBatch(batch: SyncBatch, endedSession?: SignedInUser): Promise<BatchResponse> {
  const user = endedSession ?? (await sessionUser())
  if (user?.id !== batch.uid) throw new Error('Somebody else is signed in')
  // Don't wait for a speed test to end: the calling task has already done that, and other tabs can't sync until the
  // task finishes.
  return callServerFunction(gameFunctionIds.applySyncBatch, batch, { session: user, isUrgent: true })
}
