import { openDatabase, runDatabaseRequest } from '#shell/browserDatabase.ts'

let opening: Promise<IDBDatabase | undefined> | undefined

/** Opens the database once per page. Resolves with undefined if the browser has no IndexedDB or refuses access. */
export function openAdminCacheDb(): Promise<IDBDatabase | undefined> {
  opening ??= openDatabase('zorbo-adm-cache').catch(() => undefined)
  return opening
}

/** Makes one database request. Resolves with its result once any change is stored, or with undefined on any failure. */
export async function withAdminStore<T>(
  mode: 'readonly' | 'readwrite',
  ask: (store: IDBObjectStore) => IDBRequest<T>,
): Promise<T | undefined> {
  const database = await openAdminCacheDb()
  return database && runDatabaseRequest(database, mode, ask).catch(() => undefined)
}
