/*
 * Checks how a configuration travels from the backend or the device's copy into the running game
 * and its components. Requests are mocked, while local storage and the Cache API are the browser's
 * own. A page load is simulated by importing the loader again, which gives it fresh state of its
 * own; the applied configuration lives in another module and carries over between these loads.
 * Much of the work is asynchronous, hence the polling.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { renderHook } from 'vitest-browser-react'
import { applyLiveConfig, liveConfigEvent } from './apply.ts'
import { cacheAndApplyConfig, type loadLiveConfig } from './load.ts'
import { currentLiveConfig, type LiveConfig } from './state.ts'
import { useLiveConfig } from './useLiveConfig.ts'

const cacheKey = 'zorboclimb.live-config:live:itch'
const applied = vi.fn()

beforeEach(() => {
  localStorage.clear()
  // Simulate the itch.io version of the game instead of the web version.
  sessionStorage.setItem('zq:channel', 'itch')
  // The tests share this spy, so its count has to start from zero.
  applied.mockClear()
  window.addEventListener(liveConfigEvent, applied)
})
afterEach(() => {
  window.removeEventListener(liveConfigEvent, applied)
  vi.restoreAllMocks()
})

/**
 * Configurations that differ only in the ids they switch off, which makes it easy to tell which
 * one was applied.
 */
const off = (...ids: string[]): LiveConfig => ({
  items: Object.fromEntries(ids.map((id) => [id, { off: true }])),
})
const cached = () => JSON.parse(localStorage.getItem(cacheKey) ?? 'null')

// The four cases go down the order of preference: the channel's own row, the web's row, then the
// copy on the device, whether the backend returns no rows or an error.
test.each([
  [
    'the row of its channel',
    [
      { key: 'live', data: off('web') },
      { key: 'live:itch', data: off('own') },
    ],
    off('own'),
  ],
  ['the row of the web', [{ key: 'live', data: off('web') }], off('web')],
  ['the copy on the device', [], off('known')],
  ['the copy on the device if the backend fails', null, off('known')],
])('runs with %s', async (_, rows, config) => {
  const request = mockResponse(rows ? 200 : 500, rows ?? { message: 'down' })
  localStorage.setItem(cacheKey, JSON.stringify(off('known')))
  const load = await simulatePageLoad()
  // The second call must neither apply the copy again nor apply the answer twice; the count at the
  // end would reveal it.
  load()
  load()
  // The copy is applied at once, before any answer can arrive.
  expect(currentLiveConfig()).toEqual(off('known'))
  // Wait for the request first: in the last two cases the expected configuration is already in
  // place, so the next check would pass immediately.
  await expect.poll(() => request.mock.calls.length).toBeGreaterThan(0)
  await expect.poll(currentLiveConfig).toEqual(config)
  expect(cached()).toEqual(config)
  expect(new URL(String(request.mock.calls[0]![0]), location.href).searchParams.get('key')).toBe(
    'in.(live:itch,live)',
  )
  // Once for the copy, and once more only if the backend returned a row.
  expect(applied).toHaveBeenCalledTimes(rows?.length ? 2 : 1)
})

test('keeps a large configuration out of the storage that holds the progress', async () => {
  // The note alone is one character longer than the 1,000,000 that local storage may hold.
  const large: LiveConfig = { ...off('large'), builder: { note: 'x'.repeat(1_000_001) } as object }
  const request = mockResponse(200, [{ key: 'live:itch', data: large }])
  localStorage.setItem(cacheKey, JSON.stringify(off('known')))
  ;(await simulatePageLoad())()
  // The old short copy must go, or the next page load would start with an outdated configuration.
  await expect.poll(cached).toBeNull()
  request.mockImplementation(() => Promise.reject(new TypeError('offline')))
  // Clears the applied configuration, which would otherwise survive the simulated page load and
  // satisfy the check below.
  applyLiveConfig(null)
  // The long copy is written after the short one is removed, so wait for it before loading again.
  await expect.poll(async () => (await caches.open('zorbo-live-config')).keys()).toHaveLength(1)
  ;(await simulatePageLoad())()
  await expect.poll(() => currentLiveConfig().items).toEqual(large.items)
  // A short configuration replaces the long one stored before.
  cacheAndApplyConfig(off('short'))
  expect(cached()).toEqual(off('short'))
  // The long copy is deleted asynchronously, unlike the write to local storage checked above.
  await expect.poll(async () => (await caches.open('zorbo-live-config')).keys()).toHaveLength(0)
})

test('renders again whenever a configuration is applied', async () => {
  const request = mockResponse(200, [])
  // Wraps the hook in a spy, so that its calls count the renders.
  const draw = vi.fn(useLiveConfig)
  const { result, act } = await renderHook(draw)
  await expect.poll(() => request.mock.calls.length).toBe(1)
  const drawnBefore = draw.mock.calls.length
  const config = off('own')
  await act(() => applyLiveConfig(config))
  // The same object again: `applyLiveConfig` copies it into a new one, so this must cause a second
  // render.
  await act(() => applyLiveConfig(config))
  expect([result.current, draw.mock.calls.length - drawnBefore]).toEqual([config, 2])
})

/**
 * Builds a new response for each request, because a response's body can be read only once.
 */
function mockResponse(status: number, body: unknown) {
  return vi
    .spyOn(globalThis, 'fetch')
    .mockImplementation(async () => new Response(body === null ? null : JSON.stringify(body), { status }))
}

let pages = 0

/** Imports the module again, as a page load does. */
async function simulatePageLoad(): Promise<typeof loadLiveConfig> {
  // The number makes each import address unique. With a repeated one, the browser would return the
  // module it has already loaded, along with its state.
  pages += 1
  const page: typeof import('./load.ts') = await import(/* @vite-ignore */ `./load.ts?page=${pages}`)
  return page.loadLiveConfig
}
