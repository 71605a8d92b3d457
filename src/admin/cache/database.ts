import { inDatabase, openDatabase } from '#shell/browserDatabase.ts'

let opening: Promise<IDBDatabase | undefined> | undefined

/** Opened once a page; nothing where the browser has no database or refuses it. */
export function openAdminCacheDb(): Promise<IDBDatabase | undefined> {
  opening ??= openDatabase('zorbo-adm-cache').catch(() => undefined)
  return opening
}

/** Makes one request and answers its result once it is durable; nothing on any failure. */
export async function withAdminStore<T>(
  mode: 'readonly' | 'readwrite',
  ask: (store: IDBObjectStore) => IDBRequest<T>,
): Promise<T | undefined> {
  const database = await openAdminCacheDb()
  return database && inDatabase(database, mode, ask).catch(() => undefined)
}
