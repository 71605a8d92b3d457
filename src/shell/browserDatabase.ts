const storeName = 'kv'

/** Opens an IndexedDB database that stores values by key. Rejects if the browser has no IndexedDB or refuses access. */
export function openDatabase(name: string): Promise<IDBDatabase> {
  return new Promise((resolve, reject) => {
    const request = indexedDB.open(name, 1)
    request.onupgradeneeded = () => request.result.createObjectStore(storeName)
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(createStorageError())
  })
}

/** Makes one request and resolves with its result once it is durable. Requests run in the order they were made. */
export function runDatabaseRequest<T>(
  database: IDBDatabase,
  mode: 'readonly' | 'readwrite',
  ask: (store: IDBObjectStore) => IDBRequest<T>,
): Promise<T> {
  return new Promise((resolve, reject) => {
    const transaction = database.transaction(storeName, mode)
    const request = ask(transaction.objectStore(storeName))
    // Without this, the transaction ends only after the page has received the result. If Safari puts the page into
    // the back/forward cache before that, all other pages have to wait until the visitor returns to it.
    transaction.commit()
    transaction.oncomplete = () => {
      if (request.readyState === 'done') return resolve(request.result)
      // Wait for the result: Chrome before 128 may report the end of the transaction first.
      request.onsuccess = () => resolve(request.result)
      request.onerror = () => reject(createStorageError())
    }
    transaction.onabort = () => reject(createStorageError())
  })
}

export function createStorageError(): Error {
  return new Error('Storage unavailable')
}
