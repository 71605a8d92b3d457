import { afterEach, expect, test, vi } from 'vitest'
import { endSession, reportSignOuts } from './signOuts.ts'

afterEach(() => vi.unstubAllGlobals())

test.each([
  ['taken', 204, 1],
  ['of a session that is over', 403, 1],
  ['answered by a host that is out of order', 500, 2],
  ['told too often', 429, 2],
])('a sign-out %s', async (_, status, times) => {
  const stored = new Map<string, string>()
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, text: string) => void stored.set(key, text),
    removeItem: (key: string) => void stored.delete(key),
  })
  const tell = vi.fn().mockResolvedValueOnce({ status }).mockResolvedValue({ status: 204 })
  vi.stubGlobal('fetch', tell)
  await endSession('token')
  await reportSignOuts()
  expect([tell.mock.calls.length, stored.size]).toEqual([times, 0])
})
