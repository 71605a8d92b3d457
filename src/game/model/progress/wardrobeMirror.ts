/**
 * A second copy of the wardrobe, in the browser's database, for the day on which local storage is lost. Its
 * failures are silent: the game runs without it.
 */
const databaseName = 'zorboclimb'
const storeName = 'kv'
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

/** The database takes these in the order in which they were called. */
async function inStore<T>(
  mode: IDBTransactionMode,
  action: (store: IDBObjectStore) => IDBRequest<T>,
): Promise<T> {
  const database = await openDatabase()
  try {
    return await new Promise((resolve, reject) => {
      const transaction = database.transaction(storeName, mode)
      const request = action(transaction.objectStore(storeName))
      transaction.oncomplete = () => resolve(request.result)
      transaction.onabort = () => reject(storageUnavailable())
    })
  } finally {
    database.close()
  }
}

function openDatabase(): Promise<IDBDatabase> {
  return new Promise((resolve, reject) => {
    const request = indexedDB.open(databaseName, 1)
    request.onupgradeneeded = () => request.result.createObjectStore(storeName)
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(storageUnavailable())
  })
}

export function storageUnavailable(): Error {
  return new Error('Storage unavailable')
}
