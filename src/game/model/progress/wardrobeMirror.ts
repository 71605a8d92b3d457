import { inDatabase, openDatabase } from '#shell/browserDatabase.ts'
import { localStore } from '#shell/storage.ts'
import { randomUuid } from '#shell/uuid.ts'

/**
 * A second copy of the wardrobe in IndexedDB, in case local storage is lost. Failures are ignored: the game runs
 * without it.
 */
const databaseName = 'zorboclimb'
const recordKey = 'zorboclimb.wardrobe.v1'
/**
 * Holds an id of the last wipe, in local storage and next to the copy. A tab that learns of a wipe late may copy its
 * old wardrobe again, which the next player must not get. If local storage is lost, so is its id, and the copy counts.
 */
const lastWipeKey = 'zq:last-wipe'

let resetsRunning = 0

export async function readMirror(): Promise<unknown> {
  // Sorted by key: first the copy, then the id of the wipe, which earlier versions didn't store.
  const [record, wipe] = await inStore('readonly', (store) => store.getAll()).catch(() => [])
  const lastWipe = localStore.read(lastWipeKey)
  const isOutdated = lastWipe !== null && wipe !== undefined && wipe !== lastWipe
  return isOutdated ? null : (record ?? null)
}

export async function writeMirror(wardrobe: object): Promise<void> {
  // A reset also wipes whatever is saved while it runs. The mirror must not restore that for the device's next player.
  if (resetsRunning > 0) return
  const lastWipe = localStore.read(lastWipeKey) ?? 'none'
  await inStore('readwrite', (store) => {
    store.put(lastWipe, lastWipeKey)
    return store.put(wardrobe, recordKey)
  }).catch(() => null)
}

/** Empties the mirror, then runs `wipe`. Rejects if either fails. */
export async function clearMirror(wipe: () => void): Promise<void> {
  resetsRunning++
  const clear = () => inStore('readwrite', (store) => store.clear())
  const nameWipe = () => localStore.write(lastWipeKey, randomUuid())
  try {
    await clear()
    nameWipe()
    wipe()
    // Set again, for a tab that saw the first id together with old progress. If storage was full, there is only room
    // now.
    nameWipe()
    // Another tab may have copied the old progress again before it was wiped.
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
