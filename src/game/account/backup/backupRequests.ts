import { asList } from '#game/model/rawData.ts'
import { gameFunctionIds } from '#game/model/requests/functionIds.ts'
import { callServerFunction } from '#shell/serverFunctions.ts'
import { localStore } from '#shell/storage.ts'
import { whenNoTestRuns } from '#shell/testRunning.ts'
import { type BackupIdentity, knownBackupIdentity } from './backupIdentity.ts'
import type { BackupPayload } from './backupPayload.ts'

/** Replaces the backup on the host. An empty payload removes it. */
export function saveBackup(
  { code, secret }: BackupIdentity,
  payload: BackupPayload,
): Promise<{ ok: boolean; reason?: string }> {
  return callServerFunction(gameFunctionIds.saveBackup, { code, secret, payload }, { isUrgent: true })
}

export function restoreBackup(code: string): Promise<{ payload?: BackupPayload }> {
  return callServerFunction(gameFunctionIds.restoreBackup, { code }, { isUrgent: true })
}

/**
 * Local storage key for the list of backups that still have to be deleted from the host. It lacks the game's key
 * prefix, so that wiping the progress keeps the list.
 */
const deletedKey = 'zorbobackup.deleted'
const deletedBackups = () => asList(localStore.readJson(deletedKey)) as readonly BackupIdentity[]

/** Schedules the deletion of this device's backup. Call this in the transaction that deletes the progress. */
export function markBackupDeleted(): void {
  const identity = knownBackupIdentity()
  if (identity) localStore.writeJson(deletedKey, [...deletedBackups(), identity])
}

/** Deletes the backups of deleted progress from the host. After a failure, tries again when the network returns. */
export async function removeDeletedBackups(): Promise<void> {
  if (deletedBackups().length === 0) return
  await whenNoTestRuns()
  for (const identity of deletedBackups()) {
    try {
      await saveBackup(identity, {})
    } catch {
      window.addEventListener('online', removeDeletedBackups, { once: true })
      return
    }
    const others = deletedBackups().filter(({ code }) => code !== identity.code)
    if (others.length > 0) localStore.writeJson(deletedKey, others)
    else localStore.remove(deletedKey)
  }
}
