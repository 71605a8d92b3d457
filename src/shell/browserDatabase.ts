const storeName = 'kv'

/** Opens a database of the browser in which values lie under keys. Rejects where there is none or it is refused. */
export function openDatabase(name: string): Promise<IDBDatabase> {
  return new Promise((resolve, reject) => {
    const request = indexedDB.open(name, 1)
    request.onupgradeneeded = () => request.result.createObjectStore(storeName)
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(storageUnavailable())
  })
}

/** Makes one request, and answers its result once it is durable. They are done in the order in which they were made. */
export function inDatabase<T>(
  database: IDBDatabase,
  mode: 'readonly' | 'readwrite',
  ask: (store: IDBObjectStore) => IDBRequest<T>,
): Promise<T> {
  return new Promise((resolve, reject) => {
    const transaction = database.transaction(storeName, mode)
    const request = ask(transaction.objectStore(storeName))
    // Left to itself, it ends when the page has heard of the answer. Safari may keep a page that is left before that, and
    // all others would wait until somebody comes back to it.
    transaction.commit()
    transaction.oncomplete = () => {
      if (request.readyState === 'done') return resolve(request.result)
      // Chrome before 128 may tell of the end first.
      request.onsuccess = () => resolve(request.result)
      request.onerror = () => reject(storageUnavailable())
    }
    transaction.onabort = () => reject(storageUnavailable())
  })
}

export function storageUnavailable(): Error {
  return new Error('Storage unavailable')
}
