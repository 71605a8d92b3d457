import { storageUnavailable } from '#shell/browserDatabase.ts'
import { localStore, transaction } from '#shell/storage.ts'
import { randomUuid } from '#shell/uuid.ts'
import { ownerKey } from './keys.ts'
import { gameKeyPrefix, storedKey } from './storedKeys.ts'
import { clearMirror } from './wardrobeMirror.ts'

/** Holds the random id of the last wipe. It isn't one of the game's keys, so wipes leave it in place. */
const wipeKey = 'zq:progress-wipe'

/** Returns the id of the last wipe of this device's progress, for `isWipedSince`. */
export function lastWipe(): string | null {
  return localStore.read(wipeKey)
}

/**
 * Returns whether the progress was wiped after `lastWipe` returned this id. Clearing the browser's data doesn't count.
 */
export function isWipedSince(wipe: string | null): boolean {
  const last = lastWipe()
  return last !== null && last !== wipe
}

/**
 * Wipes the player's progress from the device. Rejects if the wardrobe's mirror can't be emptied, and deletes nothing
 * in that case. Announces nothing: callers write their own state afterwards.
 *
 * `around` gets a function that does the wiping, and can store other things in the same transaction. If it doesn't call
 * that function, nothing is deleted. Resolves with whether the progress was wiped.
 */
export async function resetLocalProgress(
  keepBackupId = false,
  around: (wipe: () => void) => void = (wipe) => wipe(),
): Promise<boolean> {
  let isWiped = false
  await clearMirror(() => {
    const wipe = () => {
      localStore.write(wipeKey, randomUuid())
      // The owner goes first. Other tabs see the keys disappear one by one, and must not mistake the remaining ones for
      // the account's whole progress.
      localStore.remove(ownerKey)
      const wiped = (localStore.keys() ?? []).filter((key) => isWipedKey(key, keepBackupId))
      // If storage is full, keys are removed in this order to make room for new values. Those with progress go last.
      for (const key of wiped.sort((a, b) => progressIn(a) - progressIn(b))) localStore.remove(key)
      isWiped = true
    }
    if (!localStore.keys() || !transaction(() => around(wipe))) throw storageUnavailable()
  })
  return isWiped
}

/** Returns 1 if the cloud save includes what the key holds, otherwise 0. */
function progressIn(key: string): number {
  return storedKey(key)?.cloud ? 1 : 0
}

function isWipedKey(key: string, keepBackupId: boolean): boolean {
  const rule = storedKey(key)?.reset
  const isKept = rule === 'keep' || (rule === 'ask' && keepBackupId)
  return key.startsWith(gameKeyPrefix) && !isKept
}
