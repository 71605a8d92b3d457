import { inDatabase, openDatabase } from '#shell/browserDatabase.ts'

/**
 * A second copy of the wardrobe, in the browser's database, for the day on which local storage is lost. Its
 * failures are silent: the game runs without it.
 */
const databaseName = 'zorboclimb'
const recordKey = 'zorboclimb.wardrobe.v1'

let resetsRunning = 0

export async function readMirror(): Promise<unknown> {
  const record = await inStore('readonly', (store) => store.get(recordKey)).catch(() => null)
  return record ?? null
}

export async function writeMirror(wardrobe: object): Promise<void> {
  // What is saved during a reset is wiped by it, and must not come back from here for the device's next player.
  if (resetsRunning > 0) return
  await inStore('readwrite', (store) => store.put(wardrobe, recordKey)).catch(() => null)
}

/** Empties the mirror, then runs `wipe`. Rejects when either fails. */
export async function clearMirror(wipe: () => void): Promise<void> {
  resetsRunning++
  const clear = () => inStore('readwrite', (store) => store.clear())
  try {
    await clear()
    wipe()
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
