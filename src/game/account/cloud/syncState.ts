import { oncePaymentsKey, ownerKey, signInKey } from '#game/model/progress/keys.ts'
import { payRefunds } from '#game/model/progress/wardrobe.ts'
import { asList, asRecord } from '#game/model/rawData.ts'
import type { ProgressRecord } from '#game/model/save/progressRecord.ts'
import type { BaseSnapshot, SyncBatch } from '#game/model/save/syncBatch.ts'
import { localStore, transaction } from '#shell/storage.ts'
import { readLocalRecord } from './localRecord.ts'

/**
 * What the device stores about the cloud save. `baseKey` and `outboxKey` lack the game's key prefix, so a user's unsent
 * changes survive a sign-out and a wipe.
 */

export const baseKey = (uid: string) => `zorbobase.${uid}`
export const outboxKey = (uid: string) => `zorbovault.${uid}`

/** Returns the user who owns the progress on this device, or null if it is a guest's. */
export function progressOwner(): string | null {
  return localStore.read(ownerKey)
}

/** Takes a snapshot of the guest's progress when a user signs in. Later changes belong to the user. */
export function takeSignInSnapshot(uid: string): void {
  if (progressOwner() !== null || readSignInSnapshot(uid)) return
  payRefunds()
  transaction(() => {
    localStore.writeJson(signInKey, { uid, snap: readLocalRecord() })
    localStore.remove(oncePaymentsKey)
  })
}

/** Returns the snapshot taken when the user signed in, or null once it has been merged with their cloud copy. */
export function readSignInSnapshot(uid: string): ProgressRecord | null {
  const recorded = asRecord(localStore.readJson(signInKey))
  return recorded.uid === uid ? asRecord(recorded.snap) : null
}

export function readBaseSnapshot(uid: string): BaseSnapshot | null {
  const { at, snap } = asRecord(localStore.readJson(baseKey(uid)))
  return typeof at === 'number' ? { at, snap: asRecord(snap) } : null
}

export function writeBaseSnapshot(uid: string, snap: ProgressRecord, at = Date.now()): void {
  localStore.writeJson(baseKey(uid), { at, snap } satisfies BaseSnapshot)
}

/** Returns the changes that are waiting to be sent, oldest first. */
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
