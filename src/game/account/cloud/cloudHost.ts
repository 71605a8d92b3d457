import { gameFunctionIds } from '#game/account/functionIds.ts'
import { type SignedInUser, sessionUser } from '#game/account/session/signedIn.ts'
import { asRecord } from '#game/model/rawData.ts'
import { callServerFunction } from '#shell/serverFunctions.ts'
import { backendKey, backendUrl } from '#shell/settings.ts'
import type { ProgressRecord } from './progressRecord.ts'
import type { SyncBatch } from './syncBatch.ts'

/**
 * What the cloud save asks of the backend. A request carries the token of the user for whom it was made: another tab
 * can sign somebody else in at any moment. All of them reject when they fail.
 */

/** A request that got stuck must not hold up the other tabs. */
const requestTimeoutMs = 20_000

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
export async function readGrants(user: SignedInUser, maxCount?: number): Promise<PlayerGrant[]> {
  const order = maxCount ? `&order=created_at.desc&limit=${maxCount}` : ''
  const rows = await askTable(user, `player_grants?select=id,items,reversed_at&user_id=eq.${user.id}${order}`)
  return rows as PlayerGrant[]
}

async function askTable(user: SignedInUser, query: string, request: RequestInit = {}): Promise<unknown[]> {
  const answer = await fetch(`${backendUrl}/rest/v1/${query}`, {
    ...request,
    headers: { apikey: backendKey, Authorization: `Bearer ${user.access_token}`, ...request.headers },
    signal: AbortSignal.timeout(requestTimeoutMs),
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
  // Other tabs wait for the task that sends it, and it has waited for its turn.
  const options = { session: user, isUrgent: true, timeoutMs: requestTimeoutMs }
  return callServerFunction(gameFunctionIds.applySyncBatch, batch, options)
}
