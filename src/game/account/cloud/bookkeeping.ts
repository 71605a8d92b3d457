import { oncePaymentsKey, ownerKey, signInKey } from '#game/model/progress/keys.ts'
import { payRefunds } from '#game/model/progress/wardrobe.ts'
import { asList, asRecord } from '#game/model/rawData.ts'
import { localStore, transaction } from '#shell/storage.ts'
import { type ProgressRecord, readLocalRecord } from './progressRecord.ts'
import type { SyncBatch } from './syncBatch.ts'

/**
 * What the device notes about the cloud save. The two keys of a user lie outside the game's own, so that what somebody
 * has not sent yet outlives a sign-out and a wipe.
 */

export const baseKey = (uid: string) => `zorbobase.${uid}`
export const outboxKey = (uid: string) => `zorbovault.${uid}`

/** The user whose progress the device holds; null when it is nobody's. */
export function progressOwner(): string | null {
  return localStore.read(ownerKey)
}

/** Notes what a guest has when the user signs in: whatever comes after it is earned or spent by the user. */
export function recordSignIn(uid: string): void {
  if (progressOwner() !== null || readSignIn(uid)) return
  payRefunds()
  transaction(() => {
    localStore.writeJson(signInKey, { uid, snap: readLocalRecord() })
    localStore.remove(oncePaymentsKey)
  })
}

/** Whoever leaves before their cloud copy has come leaves everything to the guest. */
export function forgetSignIn(): void {
  localStore.remove(signInKey)
}

/** What was on the device then; null once it has met the user's cloud copy. */
export function readSignIn(uid: string): ProgressRecord | null {
  const recorded = asRecord(localStore.readJson(signInKey))
  return recorded.uid === uid ? asRecord(recorded.snap) : null
}

/** The record on which device and cloud last agreed. What the device holds beyond it was earned or spent since. */
export interface BaseSnapshot {
  /** When that was, in milliseconds since 1970. */
  at: number
  snap: ProgressRecord
}

export function readBaseSnapshot(uid: string): BaseSnapshot | null {
  const { at, snap } = asRecord(localStore.readJson(baseKey(uid)))
  return typeof at === 'number' ? { at, snap: asRecord(snap) } : null
}

export function writeBaseSnapshot(uid: string, snap: ProgressRecord, at = Date.now()): void {
  localStore.writeJson(baseKey(uid), { at, snap } satisfies BaseSnapshot)
}

/** The changes that wait to be sent, the oldest first. */
export function readOutbox(uid: string): SyncBatch[] {
  return asList(localStore.readJson(outboxKey(uid))).filter((entry): entry is SyncBatch => {
    const batch = asRecord(entry)
    return batch.uid === uid && batch.v === 1
  })
}

export function writeOutbox(uid: string, batches: readonly SyncBatch[]): void {
  if (batches.length > 0) localStore.writeJson(outboxKey(uid), batches)
  else localStore.remove(outboxKey(uid))
}
