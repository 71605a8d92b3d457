/*
 * Checks that a save goes out for whichever channel it names, while the running page takes over
 * the configuration only if that channel is its own. Session storage puts the page on the itch
 * channel, canned responses replace `fetch`, and the apply event and the cached copy show what the
 * page did.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { liveConfigEvent } from '#game/model/live/apply.ts'
import { currentLiveConfig, type LiveConfig } from '#game/model/live/state.ts'
import { saveLiveConfig } from './saveLiveConfig.ts'

const applied = vi.fn()

beforeEach(() => {
  // Make this page belong to the itch channel instead of the web channel.
  sessionStorage.setItem('zq:channel', 'itch')
  window.addEventListener(liveConfigEvent, applied)
})
afterEach(() => {
  window.removeEventListener(liveConfigEvent, applied)
  vi.restoreAllMocks()
})

const off = (id: string): LiveConfig => ({ items: { [id]: { off: true } } })
/**
 * Gives null as long as nothing has been cached for the itch channel, because the fallback text
 * parses to null.
 */
const cached = () => JSON.parse(localStorage.getItem('zorboclimb.live-config:live:itch') ?? 'null')
const mockResponse = (status: number, body: unknown) =>
  vi
    .spyOn(globalThis, 'fetch')
    .mockImplementation(async () => new Response(body === null ? null : JSON.stringify(body), { status }))

test("publishes a configuration, and applies it to this page only if it is for the page's channel", async () => {
  const request = mockResponse(201, null)
  expect(await saveLiveConfig(off('web'))).toBeNull()
  expect([applied.mock.calls.length, cached()]).toEqual([0, null])
  expect(await saveLiveConfig(off('own'), 'live:itch')).toBeNull()
  expect([applied.mock.calls.length, cached(), currentLiveConfig()]).toEqual([1, off('own'), off('own')])
  expect(JSON.parse(String(request.mock.lastCall![1]?.body))).toEqual({
    key: 'live:itch',
    data: off('own'),
    updated_at: expect.stringMatching(/^\d{4}-.*Z$/),
  })
  // Swaps the success response for a refusal. The save must then resolve with the server's
  // message, and the configuration applied before must stay in force.
  vi.restoreAllMocks()
  mockResponse(403, { message: 'administrators only' })
  expect(await saveLiveConfig(off('later'), 'live:itch')).toMatchObject({ message: 'administrators only' })
  expect(currentLiveConfig()).toEqual(off('own'))
})
