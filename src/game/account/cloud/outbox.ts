import type { SignedInUser } from '#game/account/session/signedIn.ts'
import { oncePaymentsKey } from '#game/model/progress/keys.ts'
import { isRecord } from '#game/model/rawData.ts'
import type { ProgressRecord } from '#game/model/save/progressRecord.ts'
import { recoverLostProgress } from '#game/model/save/recoverLostProgress.ts'
import { makeSyncBatch } from '#game/model/save/syncBatch.ts'
import { readOncePayments } from '#game/model/wallet/oncePayments.ts'
import { localStore, transaction } from '#shell/storage.ts'
import { applySyncBatch } from './cloudRequests.ts'
import { readLocalRecord } from './localRecord.ts'
import { progressOwner, readBaseSnapshot, readOutbox, writeBaseSnapshot, writeOutbox } from './syncState.ts'

/** Moves all changes since the last sync to the outbox. Returns whether any were moved. */
export function captureDelta(uid: string): boolean {
  const current = readLocalRecord()
  const batch = changesOf(uid, current)
  if (!batch) return false
  const once = readOncePayments()
  return transaction(() => {
    writeOutbox(uid, [...readOutbox(uid), once.length > 0 ? { ...batch, once } : batch])
    localStore.remove(oncePaymentsKey)
    writeBaseSnapshot(uid, current, batch.at)
  })
}

export function hasChangesSinceSync(uid: string): boolean {
  return changesOf(uid, readLocalRecord()) !== null
}

function changesOf(uid: string, current: ProgressRecord) {
  const base = progressOwner() === uid ? readBaseSnapshot(uid) : null
  return base && makeSyncBatch(uid, base, current)
}

export function hasPendingChanges(uid: string): boolean {
  return readOutbox(uid).length > 0 || hasChangesSinceSync(uid)
}

export interface Sent {
  /** Whether all waiting batches were sent. */
  ok: boolean
  /** The cloud copy after the last accepted batch, if the response contained it. */
  data?: ProgressRecord
}

/**
 * Sends the waiting batches in order, and stops at the first one that can't be delivered. During a sign-out, the caller
 * passes the session, because the device no longer stores it.
 */
export async function sendSyncBatches(uid: string, endedSession?: SignedInUser): Promise<Sent> {
  let data: ProgressRecord | undefined
  for (const batch of readOutbox(uid)) {
    const response = await applySyncBatch(batch, endedSession).catch(() => null)
    if (!response?.ok && response?.error !== 'foreign_batch') return { ok: false, data }
    // Read the outbox again, because another tab may have added batches in the meantime.
    const others = readOutbox(uid).filter(({ id }) => id !== batch.id)
    writeOutbox(uid, others)
    if (response.ok) data = readResponse(response.data)
  }
  return { ok: true, data }
}

/**
 * If the host has lost data since the last sync, sends it again. Resolves with the updated cloud copy, or undefined if
 * the response didn't contain it.
 */
export async function resendLostProgress(
  uid: string,
  cloud: ProgressRecord,
): Promise<ProgressRecord | undefined> {
  const base = readBaseSnapshot(uid)
  const whole = base ? recoverLostProgress(cloud, base.snap) : cloud
  const batch = base && makeSyncBatch(uid, { at: base.at, snap: cloud }, whole)
  if (!batch || whole === cloud) return cloud
  const response = await applySyncBatch({ ...batch, agreed: base.snap })
  if (!response.ok) throw new Error('The host did not accept its lost progress')
  return readResponse(response.data)
}

function readResponse(text: unknown): ProgressRecord | undefined {
  try {
    const record: unknown = JSON.parse(text as string)
    return isRecord(record) ? record : undefined
  } catch {
    return undefined
  }
}
