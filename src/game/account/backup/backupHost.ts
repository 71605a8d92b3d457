import { gameFunctionIds } from '#game/account/functionIds.ts'
import { asList } from '#game/model/rawData.ts'
import { callServerFunction } from '#shell/serverFunctions.ts'
import { localStore } from '#shell/storage.ts'
import { whenNoTestRuns } from '#shell/testRunning.ts'
import { type BackupIdentity, knownBackupIdentity } from './backupCode.ts'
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
 * Local storage key for backups of deleted progress that the host may still have. It lacks the prefix of the game's
 * other keys, so it survives when they are wiped.
 */
const deletedKey = 'zorbobackup.deleted'
const deletedBackups = () => asList(localStore.readJson(deletedKey)) as readonly BackupIdentity[]

/** Call this in the transaction that deletes the progress, so that the device's backup is deleted too. */
export function markBackupDeleted(): void {
  const identity = knownBackupIdentity()
  if (identity) localStore.writeJson(deletedKey, [...deletedBackups(), identity])
}

/** Removes the backups of deleted progress from the host. If that fails, it tries again when the network returns. */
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
