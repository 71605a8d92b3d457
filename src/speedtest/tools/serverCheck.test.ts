/*
 * Checks `checkServers` against a simulated network, with fake timers and a replaced `navigator`.
 * `open` plays the part of a page: it starts the check and gathers the reported changes, so the
 * tests can look at the state while the check waits and again after it ends.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { simulateNetwork } from '#engine/simulatedNetwork.fixture.ts'
import { checkServers, type ServerCheck } from './serverCheck.ts'

/**
 * Shared by the tests and changed while a check is running, which is how the browser's own view of
 * the connection flips.
 */
const device = { onLine: true }
beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('navigator', device)
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

function open() {
  const shown: Partial<ServerCheck> = {}
  const visit = new AbortController()
  // Changes are partial, so merging them gives the current state. A key stays absent until it is
  // first reported.
  const over = checkServers(visit.signal, (change) => Object.assign(shown, change))
  return { shown, over, leave: () => visit.abort() }
}
const online = { isChecking: false, waitReason: undefined, rows: [{ latency: 20 }] }

// Both cases fail every request. They differ in whether the browser knows that it is offline: only
// if it claims to be online are the missing responses shown as results.
test.each([
  ['reports being offline, no results are shown', false, undefined],
  ['notices nothing, the servers are shown as silent', true, [{ latency: null }]],
])('if an offline browser %s, until it is back online', async (_, onLine, rows) => {
  let isDead = true
  device.onLine = onLine
  simulateNetwork({ fault: () => (isDead ? 'fail' : undefined) })
  const { shown, over } = open()
  await vi.advanceTimersByTimeAsync(5000)
  expect(shown.waitReason).toBe('offline')
  if (rows) expect(shown.rows).toMatchObject(rows)
  else expect(shown.rows).toBeUndefined()
  isDead = false
  device.onLine = true
  await vi.advanceTimersByTimeAsync(2000)
  await over
  expect(shown).toMatchObject(online)
})

test('servers are checked once no other tab is measuring', async () => {
  const others = JSON.stringify({ tab: 'other', time: Date.now() })
  const stored = new Map([['zq:measuring', others]])
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, text: string) => stored.set(key, text),
    removeItem: (key: string) => stored.delete(key),
  })
  const requests = simulateNetwork({})
  const { shown, over } = open()
  await vi.advanceTimersByTimeAsync(1000)
  // Neither `rows` nor `isChecking` has been reported yet, since probing starts only after the
  // turn is obtained.
  expect(shown).toEqual({ waitReason: 'othersTurn' })
  expect(requests).toEqual([])
  stored.clear()
  await vi.advanceTimersByTimeAsync(2000)
  await over
  expect(shown).toMatchObject(online)
  // No entry may remain in the storage after the check, or other tabs would find a measurement
  // that is already over.
  expect(stored.size).toBe(0)
})
