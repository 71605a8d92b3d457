import { openDatabase, runDatabaseRequest } from '#shell/browserDatabase.ts'
import { localStore } from '#shell/storage.ts'
import { randomUuid } from '#shell/uuid.ts'

/**
 * The database with a second copy of the wardrobe, in case local storage is lost. The game ignores errors and works
 * without it.
 */
const databaseName = 'zorboclimb'
const mirroredWardrobeKey = 'zorboclimb.wardrobe.v1'
/**
 * Holds the id of the last wipe, both in local storage and next to the mirrored wardrobe. If the ids differ, the
 * mirrored wardrobe is ignored: it was stored by a tab that hadn't noticed the wipe. If local storage was lost,
 * including the id, the mirrored wardrobe is used.
 */
const lastWipeKey = 'zq:last-wipe'

let resetsRunning = 0

export async function readMirror(): Promise<unknown> {
  // The results are sorted by key: the wardrobe, then the wipe's id, which earlier versions didn't store.
  const [record, wipe] = await withObjectStore('readonly', (store) => store.getAll()).catch(() => [])
  const lastWipe = localStore.read(lastWipeKey)
  const isOutdated = lastWipe !== null && wipe !== undefined && wipe !== lastWipe
  return isOutdated ? null : (record ?? null)
}

export async function writeMirror(wardrobe: object): Promise<void> {
  // Copy nothing during a reset, or the mirror would restore wiped progress for the device's next player.
  if (resetsRunning > 0) return
  const lastWipe = localStore.read(lastWipeKey) ?? 'none'
  await withObjectStore('readwrite', (store) => {
    store.put(lastWipe, lastWipeKey)
    return store.put(wardrobe, mirroredWardrobeKey)
  }).catch(() => null)
}

/** Empties the mirror, then runs `wipe`. Rejects if either fails. */
export async function clearMirror(wipe: () => void): Promise<void> {
  resetsRunning++
  const clear = () => withObjectStore('readwrite', (store) => store.clear())
  const renewWipeId = () => localStore.write(lastWipeKey, randomUuid())
  try {
    await clear()
    renewWipeId()
    wipe()
    // Change the wipe's id again: another tab may have mirrored the old wardrobe with the first id. The first write may
    // also have failed because storage was full.
    renewWipeId()
    // Empty the mirror again: another tab may have copied the old wardrobe just before the wipe.
    await clear().catch(() => null)
  } finally {
    resetsRunning--
  }
}

async function withObjectStore<T>(
  mode: 'readonly' | 'readwrite',
  ask: (store: IDBObjectStore) => IDBRequest<T>,
): Promise<T> {
  const database = await openDatabase(databaseName)
  try {
    return await runDatabaseRequest(database, mode, ask)
  } finally {
    database.close()
  }
}
