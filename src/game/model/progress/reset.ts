import { localStore, type StoredTexts, storeTogether } from '#shell/storage.ts'
import { oncePaymentsKey, ownerKey, signInKey } from './keys.ts'
import { gameKeyPrefix, storedKey } from './storedKeys.ts'
import { clearMirror, storageUnavailable } from './wardrobeMirror.ts'

/**
 * Wipes the player's progress from the device. Rejects when the wardrobe's mirror cannot be emptied; then
 * everything is still there. Nothing is announced: the callers write their own state afterwards.
 *
 * At the moment of the wipe `along` is asked for texts to store in the same write; with null it calls the wipe off.
 * Answers whether the progress was wiped.
 */
export async function resetLocalProgress(
  keepBackupId = false,
  along: () => StoredTexts | null = () => ({}),
): Promise<boolean> {
  let isWiped = false
  await clearMirror(() => {
    const keys = localStore.keys()
    if (!keys) throw storageUnavailable()
    const texts = along()
    if (!texts) return
    const wiped = keys.filter((key) => isWipedKey(key, keepBackupId)).map((key) => [key, null])
    // Other tabs see the keys go one by one, and must not take what is left of an account's progress for all of it.
    store({ [ownerKey]: null, ...Object.fromEntries(wiped), ...texts })
    isWiped = true
  })
  return isWiped
}

function isWipedKey(key: string, keepBackupId: boolean): boolean {
  const rule = storedKey(key)?.reset
  const isKept = rule === 'keep' || (rule === 'ask' && keepBackupId)
  return key.startsWith(gameKeyPrefix) && !isKept
}

/** Without these, the cloud save would misread the progress. */
const progressNotes: readonly string[] = [oncePaymentsKey, signInKey]

function store(texts: StoredTexts): void {
  if (storeTogether(texts)) return
  // A full storage has no room to note the change. Whatever is no progress goes first: a fetched configuration alone
  // can fill megabytes.
  const { [ownerKey]: owner = null, ...others } = texts
  const removed = Object.keys(others).filter((key) => texts[key] === null)
  const isProgress = (key: string) => storedKey(key)?.cloud !== null || progressNotes.includes(key)
  for (const key of removed) if (!isProgress(key)) localStore.remove(key)
  if (storeTogether(texts)) return

  // Then key by key, and nobody's while it lasts: should the page die, no account takes the gap for a loss.
  const before = localStore.read(ownerKey)
  const written = Object.keys(others).filter((key) => texts[key] !== null)
  const isAccountKey = (key: string) => !key.startsWith(gameKeyPrefix)
  const put = (key: string) => putText(key, texts[key]!)
  putText(ownerKey, null)
  // What the account has yet to be sent must be safe before anything is taken away.
  if (!written.filter(isAccountKey).every(put)) {
    putText(ownerKey, before)
    throw storageUnavailable()
  }
  if (![...removed, ...written].every(put) || !putText(ownerKey, owner)) throw storageUnavailable()
}

function putText(key: string, text: string | null): boolean {
  return text === null ? localStore.remove(key) : localStore.write(key, text)
}
