import { afterEach, expect, test, vi } from 'vitest'
import { reportSignOuts, storeSignOut } from './signOuts.ts'

afterEach(() => vi.unstubAllGlobals())

test.each([
  ['accepted', 204, 1],
  ['session already over', 403, 1],
  ['host error', 500, 2],
  ['too many requests', 429, 2],
])('sends a sign-out again only if the host failed to handle it: %s', async (_, status, times) => {
  const stored = new Map<string, string>()
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, text: string) => void stored.set(key, text),
    removeItem: (key: string) => void stored.delete(key),
  })
  const send = vi.fn().mockResolvedValueOnce({ status }).mockResolvedValue({ status: 204 })
  vi.stubGlobal('fetch', send)
  storeSignOut('token')
  await reportSignOuts()
  await reportSignOuts()
  expect([send.mock.calls.length, stored.size]).toEqual([times, 0])
})
