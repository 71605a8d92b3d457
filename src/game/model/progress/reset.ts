import { localStore } from '#shell/storage.ts'
import { gameKeyPrefix, storedKey } from './storedKeys.ts'
import { clearMirror, storageUnavailable } from './wardrobeMirror.ts'

/**
 * Wipes the player's progress from the device. Rejects when the wardrobe's mirror cannot be emptied; then
 * everything is still there. Nothing is announced: the callers write their own state afterwards.
 */
export async function resetLocalProgress(keepBackupId = false): Promise<void> {
  await clearMirror(() => {
    const keys = localStore.keys()
    if (!keys) throw storageUnavailable()
    for (const key of keys) {
      const rule = storedKey(key)?.reset
      const isKept = rule === 'keep' || (rule === 'ask' && keepBackupId)
      if (key.startsWith(gameKeyPrefix) && !isKept && !localStore.remove(key)) throw storageUnavailable()
    }
  })
}
