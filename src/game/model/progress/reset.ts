import { createStorageError } from '#shell/browserDatabase.ts'
import { localStore, transaction } from '#shell/storage.ts'
import { randomUuid } from '#shell/uuid.ts'
import { ownerKey } from './keys.ts'
import { gameKeyPrefix, storedKey } from './storedKeys.ts'
import { clearMirror } from './wardrobeMirror.ts'

/** Holds a random id for the last wipe. Wipes don't remove it, because it lacks the prefix of the game's keys. */
const wipeKey = 'zq:progress-wipe'

/** Returns the id of the last wipe of this device's progress. Pass it to `isWipedSince` later. */
export function lastWipeId(): string | null {
  return localStore.read(wipeKey)
}

/**
 * Returns whether the progress has been wiped since `lastWipeId` returned this id. Clearing the browser's data doesn't
 * count as a wipe.
 */
export function isWipedSince(wipe: string | null): boolean {
  const last = lastWipeId()
  return last !== null && last !== wipe
}

/**
 * Wipes the player's progress from the device. If the wardrobe's copy in IndexedDB can't be deleted, rejects and
 * deletes nothing. Dispatches no events, because callers may have to store other data first.
 *
 * `around` runs in a transaction. It receives a function that wipes the progress, and can also store other data. If it
 * doesn't call the function, local storage keeps the progress. Resolves with whether the progress was wiped.
 */
export async function resetLocalProgress(
  keepBackupId = false,
  around: (wipe: () => void) => void = (wipe) => wipe(),
): Promise<boolean> {
  let isWiped = false
  await clearMirror(() => {
    const wipe = () => {
      localStore.write(wipeKey, randomUuid())
      // Remove the owner first: other tabs see the keys disappear one by one, and must not sync the remaining ones as
      // the account's complete progress.
      localStore.remove(ownerKey)
      const wiped = (localStore.keys() ?? []).filter((key) => isWipedKey(key, keepBackupId))
      // Remove progress last. If storage is full, keys are removed one by one until the data that `around` stores fits,
      // such as unsent changes. If the page closed before that, unsent progress already removed would be lost.
      for (const key of wiped.sort((a, b) => removalOrder(a) - removalOrder(b))) localStore.remove(key)
      isWiped = true
    }
    if (!localStore.keys() || !transaction(() => around(wipe))) throw createStorageError()
  })
  return isWiped
}

/** Returns a sort key that puts the keys of the cloud save last. */
function removalOrder(key: string): number {
  return storedKey(key)?.cloud ? 1 : 0
}

function isWipedKey(key: string, keepBackupId: boolean): boolean {
  const rule = storedKey(key)?.reset
  const isKept = rule === 'keep' || (rule === 'ask' && keepBackupId)
  return key.startsWith(gameKeyPrefix) && !isKept
}
