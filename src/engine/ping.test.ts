/*
 * Tests `httpPing` against a simulated network and fake timers, so that latencies and time-outs
 * are exact and take no real time. Each test sets up the network, starts its pings, advances the
 * clock and only then awaits the results, because a ping can't finish while the clock stands
 * still.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { httpPing as HttpPing } from './ping.ts'
import { type Line, simulateNetwork } from './simulatedNetwork.fixture.ts'

const elsewhere = 'https://a.example'
let httpPing: typeof HttpPing

beforeEach(async () => {
  vi.useFakeTimers()
  // Reload the module for each test, because it remembers which URL it pings on the site itself.
  vi.resetModules()
  // The import must follow the module reset. The import at the top provides only the type, so it
  // loads no shared copy.
  httpPing = (await import('./ping.ts')).httpPing
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
})

test.each<[string, Line, number | null]>([
  ['takes the time of the request', { latency: 30 }, 30],
  ['is unanswered after an error status', { fault: () => 'refuse' }, null],
  ['is unanswered without a connection', { fault: () => 'fail' }, null],
  ['is unanswered after its time-out', { latency: 2001 }, null],
])('a ping %s', async (_, line, expected) => {
  simulateNetwork(line)
  const ping = httpPing(elsewhere)
  // A response after 2001 ms is still outstanding here, so `null` can only come from the ping's
  // own time-out.
  await vi.advanceTimersByTimeAsync(2000)
  expect(await ping).toBe(expected)
  expect(vi.getTimerCount()).toBeLessThanOrEqual(1)
})

test.each<[string, Line, string]>([
  ['the trace page of a delivery network', { trace: 'fl=1\ncolo=GRU\n' }, '/cdn-cgi/trace'],
  ['the test address when the trace page is something else', { trace: '<html>' }, '/api/test/ping'],
  ['the test address when there is no trace page', {}, '/api/test/ping'],
  [
    'the test address when the trace page never answers',
    { fault: (path) => (path === '/cdn-cgi/trace' ? 'hang' : undefined) },
    '/api/test/ping',
  ],
])('the site itself is pinged at %s, which is determined once', async (_, line, path) => {
  const requests = simulateNetwork(line)
  const pings = Promise.all([httpPing(''), httpPing('')])
  // Leaves enough time for a hanging trace page to be given up and both pings to finish. Their
  // expected 20 ms doesn't include that wait.
  await vi.advanceTimersByTimeAsync(2600)
  expect(await pings).toEqual([20, 20])
  // Two simultaneous pings must share one trace request, which makes three requests instead of
  // four.
  expect(requests.map((request) => request.path)).toEqual(['/cdn-cgi/trace', path, path])
  // The `r` parameter differs in each request, including the trace, so no two URLs are the same.
  expect(new Set(requests.map(({ url }) => url.searchParams.get('r'))).size).toBe(3)
})

// The browser's time is the response start minus the request start: 112.5 − 100 = 12.5 replaces
// the measured 30, but 190 − 100 = 90 exceeds it and is rejected. The last column is how often the
// list of timings must be cleared.
test.each([
  ['gives a more exact time', { requestStart: 100, responseStart: 112.5 }, 12.5, 1],
  ['is no use when it is longer than the request', { requestStart: 100, responseStart: 190 }, 30, 1],
  ['is withheld by another site', { requestStart: 0, responseStart: 0 }, 30, 0],
  ['is missing when its list is full, which is then emptied', undefined, 30, 1],
])("the browser's resource timing %s", async (_, entry, expected, cleared) => {
  simulateNetwork({ latency: 30 })
  const entries = vi.fn(() => (entry ? [entry] : []))
  const clear = vi.fn()
  vi.stubGlobal('performance', {
    now: performance.now.bind(performance),
    getEntriesByName: entries,
    clearResourceTimings: clear,
  })
  const ping = httpPing(elsewhere)
  await vi.advanceTimersByTimeAsync(30)
  expect(await ping).toBe(expected)
  expect(clear).toHaveBeenCalledTimes(cleared)
  expect(entries).toHaveBeenCalledWith(expect.stringContaining(`${elsewhere}/api/test/ping?r=`), 'resource')
})
