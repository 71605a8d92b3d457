import { beforeEach, expect, test, vi } from 'vitest'
import {
  adminCacheOwner,
  adminMemoryCache,
  clearAdminCache,
  lastAdminSync,
  markAdminSync,
  readAdminCache,
  rememberVerifiedAdmin,
  writeAdminCache,
} from './adminCache.ts'
import { withAdminStore } from './database.ts'

beforeEach(clearAdminCache)

test('each administrator has their own copies, and a change of administrator clears the cache', async () => {
  await writeAdminCache('runs', 'nobody', 1)
  rememberVerifiedAdmin('u1')
  expect(await readAdminCache('runs')).toBeUndefined()
  await writeAdminCache('runs', 'first', 2)
  markAdminSync(2)

  rememberVerifiedAdmin('u1')
  adminMemoryCache.clear()
  expect(await readAdminCache('runs')).toEqual({ data: 'first', at: 2 })

  rememberVerifiedAdmin('u2')
  const written = writeAdminCache('runs', 'second', 3)
  expect(lastAdminSync()).toBeUndefined()
  await written
  adminMemoryCache.clear()
  expect(await readAdminCache('runs')).toEqual({ data: 'second', at: 3 })
  rememberVerifiedAdmin('u1')
  expect(await readAdminCache('runs')).toBeUndefined()
})

test('data fetched for one administrator is never stored for another', async () => {
  rememberVerifiedAdmin('u1')
  const owner = adminCacheOwner()
  rememberVerifiedAdmin('u2')
  await writeAdminCache('runs', 'of u1', 1, owner)
  expect(await readAdminCache('runs')).toBeUndefined()
})

test('a read does not bring back a copy that was replaced or cleared in the meantime', async () => {
  await writeAdminCache('runs', 'old', 1)
  adminMemoryCache.clear()
  const overtaken = readAdminCache('runs')
  await writeAdminCache('runs', 'new', 2)
  expect(await overtaken).toEqual({ data: 'new', at: 2 })
  expect(await readAdminCache('runs')).toEqual({ data: 'new', at: 2 })

  adminMemoryCache.clear()
  const cleared = readAdminCache('runs')
  await clearAdminCache()
  expect(await cleared).toBeUndefined()
  expect(await readAdminCache('runs')).toBeUndefined()
})

test('a list that is too long for one record comes back whole, until a shorter one replaces it', async () => {
  const rows = Array.from({ length: 250_000 }, (_, id) => id)
  for (const data of [rows, rows.slice(0, 3)]) {
    await writeAdminCache('runs', data, 1)
    adminMemoryCache.clear()
    expect(await readAdminCache('runs')).toEqual({ data, at: 1 })
  }
})

test('a tab with an older version of the panel reads no part of a divided list, and may replace it', async () => {
  const rows = Array.from({ length: 250_000 }, (_, id) => id)
  await writeAdminCache('runs', rows, 1)
  adminMemoryCache.clear()
  expect(await withAdminStore('readonly', (store) => store.get('anon:runs'))).toBeUndefined()
  await withAdminStore('readwrite', (store) => store.put({ data: rows, at: 2 }, 'anon:runs'))
  expect(await readAdminCache('runs')).toEqual({ data: rows, at: 2 })
})

test('ignores a stored record without a time', async () => {
  await withAdminStore('readwrite', (store) => store.put({ data: 5 }, 'anon:runs'))
  expect(await readAdminCache('runs')).toBeUndefined()
})

test('the time of the last sync only moves forward', () => {
  const listener = vi.fn()
  window.addEventListener('zorbo-adm-sync', listener)
  markAdminSync(2000)
  markAdminSync(1000)
  window.removeEventListener('zorbo-adm-sync', listener)
  expect(lastAdminSync()).toBe(2000)
  expect(listener).toHaveBeenCalledTimes(1)
})
