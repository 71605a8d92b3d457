import { oncePaymentsKey } from '#game/model/progress/keys.ts'
import { isRecord } from '#game/model/rawData.ts'
import { readOncePayments } from '#game/model/wallet/oncePayments.ts'
import { localStore, transaction } from '#shell/storage.ts'
import { progressOwner, readBaseSnapshot, readOutbox, writeBaseSnapshot, writeOutbox } from './bookkeeping.ts'
import { applySyncBatch } from './cloudHost.ts'
import { withAgreement } from './forgottenAgreement.ts'
import { type ProgressRecord, readLocalRecord } from './progressRecord.ts'
import { makeSyncBatch } from './syncBatch.ts'

/** Puts the changes since the last agreement among those to be sent. Answers whether there were any. */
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

/** Whether the device holds changes since the last agreement. */
export function hasChanged(uid: string): boolean {
  return changesOf(uid, readLocalRecord()) !== null
}

function changesOf(uid: string, current: ProgressRecord) {
  const base = progressOwner() === uid ? readBaseSnapshot(uid) : null
  return base && makeSyncBatch(uid, base, current)
}

export function hasPendingChanges(uid: string): boolean {
  return readOutbox(uid).length > 0 || hasChanged(uid)
}

export interface Sent {
  /** Nothing was left behind. */
  ok: boolean
  /** The cloud's record as the last accepted batch left it, when the answer told. */
  data?: ProgressRecord
}

/** Sends what waits, in order, until one cannot be delivered. */
export async function sendSyncBatches(uid: string): Promise<Sent> {
  let data: ProgressRecord | undefined
  for (const batch of readOutbox(uid)) {
    const answer = await applySyncBatch(batch).catch(() => null)
    if (!answer?.ok && answer?.error !== 'foreign_batch') return { ok: false, data }
    // Others may have added to it meanwhile.
    const others = readOutbox(uid).filter(({ id }) => id !== batch.id)
    writeOutbox(uid, others)
    if (answer.ok) data = readAnswer(answer.data)
  }
  return { ok: true, data }
}

/**
 * Brings back what a host that went back in time has forgotten of the last agreement. Answers with the cloud copy as it is
 * then, when the answer told.
 */
export async function remindHost(uid: string, cloud: ProgressRecord): Promise<ProgressRecord | undefined> {
  const base = readBaseSnapshot(uid)
  const whole = base ? withAgreement(cloud, base.snap) : cloud
  const batch = base && makeSyncBatch(uid, { at: base.at, snap: cloud }, whole)
  if (!batch || whole === cloud) return cloud
  const answer = await applySyncBatch({ ...batch, agreed: base.snap })
  if (!answer.ok) throw new Error('The host did not take it back')
  return readAnswer(answer.data)
}

function readAnswer(text: unknown): ProgressRecord | undefined {
  try {
    const record: unknown = JSON.parse(text as string)
    return isRecord(record) ? record : undefined
  } catch {
    return undefined
  }
}
