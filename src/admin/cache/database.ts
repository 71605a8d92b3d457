const databaseName = 'zorbo-adm-cache'
const storeName = 'kv'

let opening: Promise<IDBDatabase | undefined> | undefined

/** Opened once a page; nothing where the browser has no database or refuses it. */
export function openAdminCacheDb(): Promise<IDBDatabase | undefined> {
  opening ??= new Promise((resolve) => {
    try {
      const request = indexedDB.open(databaseName, 1)
      request.onupgradeneeded = () => request.result.createObjectStore(storeName)
      request.onsuccess = () => resolve(request.result)
      request.onerror = () => resolve(undefined)
    } catch {
      resolve(undefined)
    }
  })
  return opening
}

/** Runs one request and answers its result once it is durable; nothing on any failure. */
export async function withAdminStore<T>(
  mode: 'readonly' | 'readwrite',
  ask: (store: IDBObjectStore) => IDBRequest<T>,
): Promise<T | undefined> {
  const database = await openAdminCacheDb()
  if (!database) return undefined
  return new Promise((resolve) => {
    try {
      const transaction = database.transaction(storeName, mode)
      const request = ask(transaction.objectStore(storeName))
      transaction.oncomplete = () => resolve(request.result)
      transaction.onerror = transaction.onabort = () => resolve(undefined)
    } catch {
      resolve(undefined)
    }
  })
}
