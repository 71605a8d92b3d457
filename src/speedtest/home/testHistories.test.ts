/*
 * Looks for faults by playing random sequences of steps against two controllers, which stand for
 * two tabs on one simulated connection. The real measurement runs on a fake clock, while events
 * are dropped and results are collected in an array. Rules that must hold at any moment are
 * checked after each step, and those about ending once the sequence is over.
 */
import { expect, test, vi } from 'vitest'
import { runSpeedTest } from '#engine/runSpeedTest.ts'
import { simulateNetwork } from '#engine/simulatedNetwork.fixture.ts'
import { findFailingHistory, type Step, seedRange } from '#game/model/histories.fixture.ts'
import { createTestController, isRunning, type TestState } from './testController.ts'

const mbps = 50
const measuring: readonly TestState[] = ['latency', 'download', 'upload', 'analyzing']

/**
 * The number is how often a step appears in the list to draw from: `let time pass` has 8 of the 18
 * places.
 */
const steps = {
  start: 3,
  cancel: 1,
  redo: 1,
  'let time pass': 8,
  'lose the connection': 1,
  'get the connection back': 2,
  sleep: 1,
  'set the clock': 1,
}

/**
 * Runs a sequence of steps in two tabs that share a connection. Resolves with the first fault, or undefined if there is
 * none.
 */
async function play(history: readonly Step[]): Promise<string | undefined> {
  vi.useFakeTimers()
  vi.spyOn(console, 'warn').mockReturnValue()
  // One store serves both controllers, as `localStorage` does for tabs of the same site.
  const stored = new Map<string, string>()
  vi.stubGlobal('navigator', { onLine: true })
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, text: string) => stored.set(key, text),
    removeItem: (key: string) => stored.delete(key),
  })
  const page = { hidden: false }
  vi.stubGlobal('document', page)
  let isDead = false
  simulateNetwork({ mbps: () => mbps, isDead: () => isDead })
  const results: { download: number | null; upload: number | null }[] = []
  const tabs = [0, 1].map(() =>
    createTestController({
      runSpeedTest,
      trackEvent: () => {},
      crmEvent: () => {},
      appendHistory: (result) => results.push(result),
    }),
  )

  function fault(): string | undefined {
    const views = tabs.map((tab) => tab.view())
    // Two tests at once would halve each other's rates, so at most one tab may be in a measuring
    // state.
    if (views.every(({ state }) => measuring.includes(state))) return 'both tabs measure'
    for (const { state, result, errorText } of views) {
      if ((state === 'done') !== (result !== null)) return `${state} with the result ${result}`
      if ((state === 'error') !== (errorText !== null)) return `${state} with the error ${errorText?.en}`
    }
    // At 50 Mbps, a download under 25 or either rate over 52.5 is wrong. Missing rates pass, since
    // a null download counts as 50 and a null upload as 0.
    const wrong = results.find(
      ({ download, upload }) =>
        (download ?? mbps) < mbps / 2 || Math.max(download ?? 0, upload ?? 0) > mbps * 1.05,
    )
    return wrong && `rates of ${wrong.download} and ${wrong.upload}`
  }

  try {
    for (const { what, n } of history) {
      // `n` picks the tab and also the length of some steps: 0.3 means the first tab and 3.6
      // seconds, 0.7 the second and 8.4.
      const tab = tabs[Math.floor(n * 2)]!
      const { state } = tab.view()
      if (what === 'start' && !isRunning(state) && state !== 'done') {
        // Not awaited, because the run progresses only when the clock is advanced below.
        void tab.start({ purpose: 'geral', selection: 'auto', lang: 'en' })
      }
      if (what === 'cancel') tab.cancel()
      if (what === 'redo' && state === 'done') tab.reset()
      if (what === 'lose the connection') isDead = true
      if (what === 'get the connection back') isDead = false
      // Any other step makes the page visible again.
      page.hidden = what === 'sleep'
      // The clock jumps by 5 seconds plus up to 100 more without firing the timers in between, as
      // when a device wakes up.
      if (what === 'sleep' || what === 'set the clock') vi.setSystemTime(Date.now() + 5000 + n * 100_000)
      await vi.advanceTimersByTimeAsync(what === 'let time pass' ? n * 12_000 : 600)
      const found = fault()
      if (found) return found
    }
    // With the connection back, 90 seconds have to be enough for both tabs, including one that
    // waits for the other.
    isDead = false
    await vi.advanceTimersByTimeAsync(90_000)
    if (tabs.some((tab) => isRunning(tab.view().state))) return 'a test never ends'
    // Results go to the array here, so whatever is still stored is something that a run didn't
    // remove.
    if (stored.size > 0) return `left behind: ${[...stored.keys()]}`
    return fault()
  } finally {
    // The cancelled runs need the fake clock and the stubs to wind down, so these are removed only
    // afterwards; otherwise a run could reach into the next sequence.
    for (const tab of tabs) tab.cancel()
    await vi.advanceTimersByTimeAsync(1000)
    vi.useRealTimers()
    vi.unstubAllGlobals()
    vi.restoreAllMocks()
  }
}

test('whatever happens in two tabs and on their connection, every test ends and no wrong rate is stored', async () => {
  const names = Object.entries(steps).flatMap(([name, often]) => Array<string>(often).fill(name))
  expect(await findFailingHistory(play, { names, ...seedRange(30), length: 40 })).toBeUndefined()
})
