import { storageUnavailable } from '#shell/browserDatabase.ts'
import { localStore, transaction } from '#shell/storage.ts'
import { randomUuid } from '#shell/uuid.ts'
import { ownerKey } from './keys.ts'
import { gameKeyPrefix, storedKey } from './storedKeys.ts'
import { clearMirror } from './wardrobeMirror.ts'

/** Holds the name of the last wipe. It isn't one of the game's keys, so wipes leave it in place. */
const wipeKey = 'zq:progress-wipe'

/** Returns the name of the last wipe of this device's progress, for `isWipedSince`. */
export function lastWipe(): string | null {
  return localStore.read(wipeKey)
}

/** Returns whether the progress was wiped after `lastWipe` returned this name. Clearing the browser's data is no wipe. */
export function isWipedSince(wipe: string | null): boolean {
  const last = lastWipe()
  return last !== null && last !== wipe
}

/**
 * Wipes the player's progress from the device. Rejects when the wardrobe's mirror cannot be emptied; then
 * everything is still there. Nothing is announced: the callers write their own state afterwards.
 *
 * `around` is given the wipe at its moment. What it stores before and after goes into the same transaction, and without
 * a call of the wipe all stays. Answers whether the progress was wiped.
 */
export async function resetLocalProgress(
  keepBackupId = false,
  around: (wipe: () => void) => void = (wipe) => wipe(),
): Promise<boolean> {
  let isWiped = false
  await clearMirror(() => {
    const wipe = () => {
      localStore.write(wipeKey, randomUuid())
      // Other tabs see the keys go one by one, and must not take what is left of an account's progress for all of it.
      localStore.remove(ownerKey)
      const wiped = (localStore.keys() ?? []).filter((key) => isWipedKey(key, keepBackupId))
      // In a full storage the first to go make room for what has to be written as well.
      for (const key of wiped.sort((a, b) => progressIn(a) - progressIn(b))) localStore.remove(key)
      isWiped = true
    }
    if (!localStore.keys() || !transaction(() => around(wipe))) throw storageUnavailable()
  })
  return isWiped
}

/** 1 where the key holds something that a cloud save would carry. */
function progressIn(key: string): number {
  return storedKey(key)?.cloud ? 1 : 0
}

function isWipedKey(key: string, keepBackupId: boolean): boolean {
  const rule = storedKey(key)?.reset
  const isKept = rule === 'keep' || (rule === 'ask' && keepBackupId)
  return key.startsWith(gameKeyPrefix) && !isKept
}
