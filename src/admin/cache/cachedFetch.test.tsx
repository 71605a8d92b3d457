import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import {
  adminFreshMarks,
  adminMemoryCache,
  adminRefreshing,
  clearAdminCache,
  lastAdminSync,
  rememberVerifiedAdmin,
} from './adminCache.ts'
import { cachedFetch, refetch } from './cachedFetch.ts'

const onCacheUpdated = vi.fn()
let online = vi.spyOn(navigator, 'onLine', 'get')

beforeEach(async () => {
  await clearAdminCache()
  rememberVerifiedAdmin('u1')
  online = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(true)
  onCacheUpdated.mockClear()
  window.addEventListener('zorbo-adm-fresh', onCacheUpdated)
})
afterEach(() => {
  window.removeEventListener('zorbo-adm-fresh', onCacheUpdated)
  vi.useRealTimers()
})

/** Stores a copy that doesn't count as fresh, as if the page had been reloaded since. */
async function storeStaleCopy(data: unknown) {
  await cachedFetch('list', async () => data)
  adminFreshMarks.clear()
}

test('returns the copy immediately, and refreshes it in the background with a single request', async () => {
  await storeStaleCopy(['old'])
  const response = Promise.withResolvers<string[]>()
  const fetcher = vi.fn(() => response.promise)
  const onFresh = vi.fn()
  const reads = [cachedFetch('list', fetcher, { onFresh }), cachedFetch('list', fetcher)]
  for (const read of reads) expect(await read).toMatchObject({ data: ['old'], fresh: false })
  response.resolve(['new'])
  await expect.poll(() => onFresh.mock.calls.length).toBe(1)
  expect([fetcher.mock.calls.length, onCacheUpdated.mock.calls.length]).toEqual([1, 1])
  expect(fetcher).toHaveBeenCalledWith(['old'], expect.any(AbortSignal))
  expect(await cachedFetch('list', fetcher)).toMatchObject({ data: ['new'], fresh: true })
  expect(fetcher).toHaveBeenCalledTimes(1)
})

test('does not notify views if nothing is new', async () => {
  await storeStaleCopy(['same'])
  const before = lastAdminSync()!
  vi.spyOn(Date, 'now').mockReturnValue(before + 5)
  await cachedFetch('list', async () => ['same'])
  await expect.poll(lastAdminSync).toBe(before + 5)
  vi.restoreAllMocks()
  expect(onCacheUpdated).not.toHaveBeenCalled()
})

test('does not store rows again if a read finds no new ones', async () => {
  await storeStaleCopy([{ id: 1 }])
  const writes = vi.spyOn(IDBObjectStore.prototype, 'put')
  const before = lastAdminSync()!
  vi.spyOn(Date, 'now').mockReturnValue(before + 5)
  await cachedFetch('list', async (copy: unknown) => copy)
  await expect.poll(lastAdminSync).toBe(before + 5)
  expect([writes.mock.calls, adminMemoryCache.get('u1:list')?.at]).toEqual([[], before + 5])
  vi.restoreAllMocks()
})

test('uses the copy without a network, and fails if there is none', async () => {
  const fetcher = vi.fn(async () => ['data'])
  online.mockReturnValue(false)
  await expect(cachedFetch('list', fetcher)).rejects.toThrow('offline_no_cache')
  online.mockReturnValue(true)
  await storeStaleCopy(['data'])
  online.mockReturnValue(false)
  expect(await cachedFetch('list', fetcher)).toMatchObject({ data: ['data'], fresh: false })
  expect(fetcher).not.toHaveBeenCalled()
})

test('waits for the network first if asked to, but not for long', async () => {
  await storeStaleCopy(1)
  expect(await cachedFetch('list', async () => 2, { freshFirst: true })).toMatchObject({
    data: 2,
    fresh: true,
  })
  adminFreshMarks.clear()
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const hanging = vi.fn((_: unknown, _signal: AbortSignal) => new Promise<number>(() => {}))
  const read = cachedFetch('list', hanging, { freshFirst: true })
  await vi.waitFor(() => expect(hanging).toHaveBeenCalled())
  await vi.advanceTimersByTimeAsync(2500)
  expect(await read).toMatchObject({ data: 2, fresh: false })
  expect(hanging.mock.lastCall?.[1].aborted).toBe(true)
})

test('does not store a response after a later one, or after a change of administrator', async () => {
  const slow = Promise.withResolvers<string>()
  const first = refetch('list', () => slow.promise)
  await refetch('list', async () => 'later')
  slow.resolve('earlier')
  expect((await first).data).toBe('earlier')
  expect(adminMemoryCache.get('u1:list')?.data).toBe('later')

  adminFreshMarks.clear()
  const overtaken = Promise.withResolvers<string>()
  const onFresh = vi.fn()
  const refreshing = vi.fn(() => overtaken.promise)
  await cachedFetch('list', refreshing, { onFresh })
  await refetch('list', async () => 'newest')
  overtaken.resolve('older')
  await expect.poll(() => adminRefreshing.size).toBe(0)
  expect([refreshing.mock.calls.length, onFresh.mock.calls, onCacheUpdated.mock.calls]).toEqual([1, [], []])

  const response = Promise.withResolvers<string>()
  const own = refetch('list', () => response.promise)
  rememberVerifiedAdmin('u2')
  response.resolve('of u1')
  await own
  expect([...adminMemoryCache.keys()]).toEqual([])
})

test('cancels a read that is no longer needed', async () => {
  const leaving = new AbortController()
  const hanging = vi.fn((_: unknown, _signal: AbortSignal) => new Promise<number>(() => {}))
  const read = cachedFetch('list', hanging, { signal: leaving.signal })
  await vi.waitFor(() => expect(hanging).toHaveBeenCalled())
  leaving.abort()
  await expect(read).rejects.toThrow()
  expect(hanging.mock.lastCall?.[1].aborted).toBe(true)
})
