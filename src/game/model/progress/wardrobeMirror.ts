import { inDatabase, openDatabase } from '#shell/browserDatabase.ts'
import { localStore } from '#shell/storage.ts'
import { randomUuid } from '#shell/uuid.ts'

/**
 * A second copy of the wardrobe, in the browser's database, for the day on which local storage is lost. Its
 * failures are silent: the game runs without it.
 */
const databaseName = 'zorboclimb'
const recordKey = 'zorboclimb.wardrobe.v1'
/**
 * Names the last wipe, in local storage and beside the copy. A slow tab hears of a wipe late, and may copy once more what
 * it had read before: the next player must not get that. Local storage that is lost has lost the name, too.
 */
const lastWipeKey = 'zq:last-wipe'

let resetsRunning = 0

export async function readMirror(): Promise<unknown> {
  // They come in the order of their keys. Earlier versions kept the copy alone.
  const [record, wipe] = await inStore('readonly', (store) => store.getAll()).catch(() => [])
  const lastWipe = localStore.read(lastWipeKey)
  const isOutdated = lastWipe !== null && wipe !== undefined && wipe !== lastWipe
  return isOutdated ? null : (record ?? null)
}

export async function writeMirror(wardrobe: object): Promise<void> {
  // What is saved during a reset is wiped by it, and must not come back from here for the device's next player.
  if (resetsRunning > 0) return
  const lastWipe = localStore.read(lastWipeKey) ?? 'none'
  await inStore('readwrite', (store) => {
    store.put(lastWipe, lastWipeKey)
    return store.put(wardrobe, recordKey)
  }).catch(() => null)
}

/** Empties the mirror, then runs `wipe`. Rejects when either fails. */
export async function clearMirror(wipe: () => void): Promise<void> {
  resetsRunning++
  const clear = () => inStore('readwrite', (store) => store.clear())
  const nameWipe = () => localStore.write(lastWipeKey, randomUuid())
  try {
    await clear()
    nameWipe()
    wipe()
    // Anew, for a tab that saw the first name beside what was not wiped yet. A full storage has room only now.
    nameWipe()
    // Another tab may have saved in between what is wiped now.
    await clear().catch(() => null)
  } finally {
    resetsRunning--
  }
}

async function inStore<T>(
  mode: 'readonly' | 'readwrite',
  ask: (store: IDBObjectStore) => IDBRequest<T>,
): Promise<T> {
  const database = await openDatabase(databaseName)
  try {
    return await inDatabase(database, mode, ask)
  } finally {
    database.close()
  }
}
