import { localStore } from '#shell/storage.ts'
import { withAdminStore } from './database.ts'
import { forgetVerifiedAdmin, readVerifiedAdmin, writeVerifiedAdmin } from './verifiedAdmin.ts'

export interface AdminCacheEntry {
  data: unknown
  /** When the data was fetched, as a Unix timestamp in milliseconds. */
  at: number
}

/** How long an entry that was fetched in this page load counts as fresh. */
export const ADMIN_FRESH_MS = 20_000

/** Entries read or written in this page load, by `adminCacheKey`. */
export const adminMemoryCache = new Map<string, AdminCacheEntry>()
/** When each entry was last fetched from the network in this page load. */
export const adminFreshMarks = new Map<string, number>()
/** The keys of entries that are being refreshed. */
export const adminRefreshing = new Set<string>()

const lastSyncKey = 'zorbo-adm-last-sync.v1'
/** Chromium may refuse values over 127 MB, such as a year with a million events. So long lists are divided. */
const rowsPerPart = 100_000
let clearCount = 0

/** Returns the owner of the cached copies: the id of the last confirmed administrator, or `anon`. */
export function adminCacheOwner(): string {
  return readVerifiedAdmin()?.uid ?? 'anon'
}

export function adminCacheKey(key: string): string {
  return `${adminCacheOwner()}:${key}`
}

export async function readAdminCache(key: string): Promise<AdminCacheEntry | undefined> {
  const scopedKey = adminCacheKey(key)
  const remembered = adminMemoryCache.get(scopedKey)
  if (remembered) return remembered

  const clearCountBefore = clearCount
  const found =
    (await withAdminStore<AdminCacheEntry[]>('readonly', (store) => store.getAll(keysOf(scopedKey)))) ?? []
  // Ignore outdated parts: older versions of the panel, perhaps in another tab, replace a list without deleting them.
  const parts = found.filter(({ at }) => at === found[0]!.at)
  const stored = parts.length > 1 ? { ...parts[0]!, data: parts.flatMap(({ data }) => data) } : parts[0]
  // If another call cached a copy during the database read, return that copy. If the cache was cleared during the read,
  // ignore the database's copy.
  const written = adminMemoryCache.get(scopedKey)
  if (written) return written
  if (clearCount !== clearCountBefore || typeof stored?.at !== 'number') return undefined
  adminMemoryCache.set(scopedKey, stored)
  return stored
}

/** Stores a copy for the current owner. Does nothing if somebody else has signed in since the data was requested. */
export async function writeAdminCache(
  key: string,
  data: unknown,
  at: number,
  owner = adminCacheOwner(),
): Promise<void> {
  if (owner !== adminCacheOwner()) return
  const scopedKey = adminCacheKey(key)
  const entry: AdminCacheEntry = { data, at }
  adminMemoryCache.set(scopedKey, entry)
  await withAdminStore('readwrite', (store) => {
    const deletion = store.delete(keysOf(scopedKey))
    if (Array.isArray(data) && data.length > rowsPerPart) {
      for (let row = 0; row < data.length; row += rowsPerPart) {
        const part = { data: data.slice(row, row + rowsPerPart), at }
        store.put(part, `${scopedKey}\0${String(row).padStart(9, '0')}`)
      }
    } else store.put(entry, scopedKey)
    return deletion
  })
}

/** Matches the key of an entry, and those of its parts if it is a divided list. `:` comes after all digits. */
function keysOf(scopedKey: string) {
  return IDBKeyRange.bound(scopedKey, `${scopedKey}\0:`)
}

/** Records the confirmed administrator. If it was somebody else before, the cache is cleared first. */
export function rememberVerifiedAdmin(uid: string): void {
  const before = readVerifiedAdmin()
  if (before && before.uid !== uid) void clearAdminCache()
  writeVerifiedAdmin({ uid, at: Date.now() })
}

export async function clearAdminCache(): Promise<void> {
  clearCount += 1
  adminMemoryCache.clear()
  adminFreshMarks.clear()
  forgetVerifiedAdmin()
  localStore.remove(lastSyncKey)
  await withAdminStore('readwrite', (store) => store.clear())
}

/** Returns the time of the latest fetch by any view, as a Unix timestamp in milliseconds. */
export function lastAdminSync(): number | undefined {
  const at = Number(localStore.read(lastSyncKey))
  return at > 0 ? at : undefined
}

export function markAdminSync(at: number): void {
  if (at <= (lastAdminSync() ?? 0)) return
  localStore.write(lastSyncKey, String(at))
  window.dispatchEvent(new Event('zorbo-adm-sync'))
}
