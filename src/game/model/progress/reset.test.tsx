/*
 * Checks that a reset removes the progress from local storage and the wardrobe's copy from
 * IndexedDB, and that nothing brings it back. `protectWardrobe` restores the copy when the key is
 * missing from local storage, so a copy left by a save during the reset or by a slow tab could
 * revive wiped carrots. Other tests cover a copy that can't be deleted and storage that is full.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { openDatabase, runDatabaseRequest } from '#shell/browserDatabase.ts'
import { fillStorage } from '#shell/fullStorage.fixture.ts'
import { localStore } from '#shell/storage.ts'
import { resetLocalProgress } from './reset.ts'
import { protectWardrobe, saveWardrobe } from './wardrobe.ts'
import { readMirror, writeMirror } from './wardrobeMirror.ts'

const progress = ['wardrobe.v1', 'stars.v1', 'fx.v1', 'legacyRefund.v2']
const device = ['vibe', 'fx', 'seen-version', 'passSeasonSeen.v1']
const backupId = 'backup-id.v1'
/**
 * `theme` lacks the prefix of the game's keys, so it survives. `fx.v1` is wiped while `fx` is
 * kept, so similar names must not be confused.
 */
const allKeys = ['theme', ...[...progress, ...device, backupId].map((name) => `zorboclimb.${name}`)]

beforeEach(() => {
  localStorage.clear()
  for (const key of allKeys) localStorage.setItem(key, '{"coins":5}')
})
afterEach(() => vi.restoreAllMocks())

const remaining = () => allKeys.filter((key) => localStorage.getItem(key) !== null)

test.each([
  [true, [...device, backupId]],
  [false, device],
])('wipes the progress and keeps the settings, and the backup id: %s', async (keepId, kept) => {
  await writeMirror({ coins: 5 })
  await resetLocalProgress(keepId)
  expect(remaining()).toEqual(['theme', ...kept.map((name) => `zorboclimb.${name}`)])
  expect(await readMirror()).toBeNull()
})

test('does not bring back anything saved during a reset', async () => {
  const wardrobe = await protectWardrobe()
  saveWardrobe({ ...wardrobe, coins: 6 })
  // Not awaited yet, so that the save of 7 carrots happens while the reset is running.
  const reset = resetLocalProgress()
  saveWardrobe({ ...wardrobe, coins: 7 })
  await reset
  expect(await protectWardrobe()).toMatchObject({ coins: 0 })
})

test('keeps other tabs from saving what is being wiped', async () => {
  // The query loads a second instance with its own module state. Like another tab, it shares only
  // the browser's storage with the first.
  const module = './wardrobeMirror.ts?otherTab'
  const otherTab: typeof import('./wardrobeMirror.ts') = await import(/* @vite-ignore */ module)
  const remove = Storage.prototype.removeItem
  const saved: Promise<void>[] = []
  vi.spyOn(Storage.prototype, 'removeItem').mockImplementation(function (this: Storage, key) {
    // `removeItem` can't wait for a promise, so the writes are collected and awaited before the
    // copy is read. Otherwise one could still land after the check.
    saved.push(otherTab.writeMirror({ coins: 5 }))
    remove.call(this, key)
  })
  await resetLocalProgress()
  await Promise.all(saved)
  expect(await readMirror()).toBeNull()
})

test('ignores a copy that a slow tab makes after the wipe, but restores the next player’s wardrobe', async () => {
  const before: Record<string, string> = { ...localStorage }
  await resetLocalProgress()
  // Simulate a tab that still reads the old values, because the browser hasn't reported the wipe to it yet.
  vi.spyOn(Storage.prototype, 'getItem').mockImplementation((key) => before[key] ?? null)
  expect(await protectWardrobe()).toMatchObject({ coins: 5 })
  vi.restoreAllMocks()
  const next = await protectWardrobe()
  expect(next.coins).toBe(0)
  saveWardrobe({ ...next, coins: 3 })
  // The id of the wipe stays in storage, so losing this key doesn't count as another wipe and the
  // copy is restored.
  localStorage.removeItem('zorboclimb.wardrobe.v1')
  expect(await protectWardrobe()).toMatchObject({ coins: 3 })
})

test('restores a copy without a wipe id, as earlier versions stored it', async () => {
  await resetLocalProgress()
  const database = await openDatabase('zorboclimb')
  await runDatabaseRequest(database, 'readwrite', (store) =>
    store.put({ coins: 40 }, 'zorboclimb.wardrobe.v1'),
  )
  database.close()
  expect(await protectWardrobe()).toMatchObject({ coins: 40 })
})

test('deletes nothing if the copy of the wardrobe cannot be deleted', async () => {
  vi.spyOn(indexedDB, 'open').mockImplementation(() => {
    const request = {} as IDBOpenDBRequest
    // Fires in a microtask, because the caller can attach `onerror` only after `open` has
    // returned.
    queueMicrotask(() => request.onerror?.(new Event('error')))
    return request
  })
  await expect(resetLocalProgress()).rejects.toThrow('Storage unavailable')
  expect(remaining()).toEqual(allKeys)
})

test('also wipes the progress when storage is full, and can store other data in the same transaction', async () => {
  localStorage.setItem('zorboclimb.live-config', 'x'.repeat(1000))
  fillStorage(0)
  const isWiped = await resetLocalProgress(false, (wipe) => {
    // Wiping first frees the 1000 characters of `live-config`, more than the 700 stored next.
    wipe()
    localStore.write('unsent', 'carrots'.repeat(100))
  })
  expect([isWiped, localStorage.getItem('unsent'), remaining()]).toEqual([
    true,
    'carrots'.repeat(100),
    ['theme', ...device.map((name) => `zorboclimb.${name}`)],
  ])
  expect(localStorage.getItem('zorboclimb.live-config')).toBeNull()
  // If `wipe` isn't called, the transaction still succeeds but removes nothing, hence false
  // instead of a rejection.
  expect(await resetLocalProgress(false, () => {})).toBe(false)
})
