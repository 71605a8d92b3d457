/*
 * Checks how tabs take turns at measuring, on fake timers. The simulated tabs share one window and
 * one local storage, so only the random token from each `takeTurn` call tells them apart. Tests
 * open tabs, advance the clock and look at which ones have received their `end` function.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { takeTurn } from './turn.ts'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  localStorage.clear()
})

/** Simulates a tab that wants to measure. */
function openTab() {
  const caller = new AbortController()
  // `end` stays undefined until the turn is granted, so tests also read it as the sign that a tab
  // is measuring.
  const tab = { waits: false, end: undefined as (() => void) | undefined, cancel: () => caller.abort() }
  const turn = takeTurn(caller.signal, () => {
    tab.waits = true
  })
  turn.then(
    (end) => {
      tab.end = end
    },
    () => {},
  )
  return tab
}

test('tabs that start at the same moment measure one after the other', async () => {
  const tabs = [openTab(), openTab(), openTab()]
  for (let turns = 1; turns <= 3; turns += 1) {
    await vi.advanceTimersByTimeAsync(20_000)
    const measuring = tabs.filter(({ end }) => end)
    expect(measuring).toHaveLength(1)
    measuring[0]!.end!()
    tabs.splice(tabs.indexOf(measuring[0]!), 1)
  }
  expect(localStorage).toHaveLength(0)
})

test('a single tab doesn’t wait, and a cancelled one lets the next begin', async () => {
  const first = openTab()
  await vi.advanceTimersByTimeAsync(200)
  expect(first).toMatchObject({ waits: false, end: expect.any(Function) })
  const second = openTab()
  const third = openTab()
  await vi.advanceTimersByTimeAsync(10_000)
  expect(second).toMatchObject({ waits: true, end: undefined })
  // Cancel the waiting tab first, so that only the third is left to claim the turn.
  second.cancel()
  first.cancel()
  await vi.advanceTimersByTimeAsync(1000)
  expect(second.end).toBeUndefined()
  expect(third.end).toBeDefined()
  third.cancel()
})

test('a tab that crashed or sleeps loses its turn, and doesn’t take it back when it wakes', async () => {
  let isAsleep = false
  const start = setInterval
  // Only the sleeper's renewal timer gets this wrapper, because the stub is gone before the next
  // tab opens.
  vi.stubGlobal('setInterval', (act: () => void, ms: number) => start(() => isAsleep || act(), ms))
  const sleeper = openTab()
  await vi.advanceTimersByTimeAsync(200)
  vi.unstubAllGlobals()
  isAsleep = true
  const next = openTab()
  await vi.advanceTimersByTimeAsync(4000)
  expect(next).toMatchObject({ waits: true, end: undefined })
  await vi.advanceTimersByTimeAsync(2000)
  expect(next.end).toBeDefined()

  isAsleep = false
  const measuring = () => JSON.parse(localStorage.getItem('zq:measuring') ?? '{}').tab
  const nextTab = measuring()
  // Small steps catch even a short takeover between two renewals.
  for (let step = 0; step < 20; step += 1) {
    await vi.advanceTimersByTimeAsync(100)
    expect(measuring()).toBe(nextTab)
  }
  // The woken tab's `end` must not remove a turn that now belongs to another.
  sleeper.end!()
  expect(measuring()).toBe(nextTab)
  next.end!()
})

test('a page that is left gives its turn back, and continues when it returns if no other tab measures', async () => {
  const left = openTab()
  await vi.advanceTimersByTimeAsync(200)
  expect(localStorage).toHaveLength(1)
  window.dispatchEvent(new PageTransitionEvent('pagehide', { persisted: true }))
  expect(localStorage).toHaveLength(0)
  // The simulated page keeps running, so its renewal timer claims the free turn again within this
  // second.
  await vi.advanceTimersByTimeAsync(1000)
  const next = openTab()
  await vi.advanceTimersByTimeAsync(1000)
  expect(next).toMatchObject({ waits: true, end: undefined })
  for (const tab of [left, next]) tab.cancel()
})
