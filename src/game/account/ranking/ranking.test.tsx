/*
 * Tests the queue of ranking results and the stock of ranking tickets against a fake host.
 * Requests go through the real request code to a stubbed fetch, which passes their data to the
 * server mock and wraps its return value as the response. Queue, tickets and deletion tokens live
 * in local storage, so emptying it gives each test a fresh device.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { ScoreSubmission } from '#game/model/requests/scoreSubmission.ts'
import { markTestRunning } from '#shell/testRunning.ts'
import { flushPendingScores } from './flushPendingScores.ts'
import { startPendingFlushLoop } from './pendingFlushLoop.ts'
import { readRankOwnership } from './rankOwnership.ts'
import { enqueueScore, readPendingScores } from './scoreQueue.ts'
import { readRankingTickets, refillRankingTickets, takeRankingTicket } from './tickets.ts'

const server = vi.fn<(path: string, data: Record<string, unknown>) => unknown>()

beforeEach(() => {
  localStorage.clear()
  vi.stubGlobal('fetch', async (path: string, { body }: { body: string }) =>
    Response.json(await server(path, JSON.parse(body).data)),
  )
})
afterEach(async () => {
  vi.useRealTimers()
  // Waits until this test has finished sending, so that it doesn't affect the next one.
  await navigator.locks.request('zorbo-ranking-flush', () => {})
  // The stub stays until the lock is free, because a flush that still holds it may send another
  // request.
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
  server.mockReset()
})

const result: ScoreSubmission = {
  v: 2,
  name: 'Ana',
  height: 100,
  carrots: 7,
  platforms: 40,
  perfects: 3,
  score: 900,
  time: 61,
  real: 50,
  fake: 0,
  style: 'off',
}

test('sends waiting results in order, announces each outcome, and stops if the host cannot store one', async () => {
  const token = 'a'.repeat(64)
  const keys = [
    enqueueScore({ ...result, name: 'first', deletionToken: token }),
    enqueueScore({ ...result, name: 'refused', deletionToken: token }),
    enqueueScore({ ...result, name: 'later' }),
    enqueueScore({ ...result, name: 'last' }),
  ]
  // The refused result is settled like the accepted one: it leaves the queue and is announced, but
  // without an id or position. The 'db' error ends the flush before 'later' is removed, so 'last'
  // is never sent and needs no response here.
  const responses: Record<string, object> = {
    first: { ok: true, id: 'e1', position: 4 },
    refused: { ok: false, error: 'name' },
    later: { ok: false, error: 'db' },
  }
  server.mockImplementation((_, { name }) => responses[name as string])
  const outcomes: unknown[] = []
  const onFlushed = (event: Event) => outcomes.push((event as CustomEvent).detail)
  window.addEventListener('zorbo-pending-flushed', onFlushed)

  // Marked before the loop starts, because the loop tries to flush at once.
  const endTest = markTestRunning()
  const stop = startPendingFlushLoop()
  // Give the flush loop time to send the results. It must not do so during a speed test.
  await vi.dynamicImportSettled()
  await navigator.locks.request('zorbo-ranking-flush', { ifAvailable: true }, () => {})
  expect(server).not.toHaveBeenCalled()
  endTest()
  await expect.poll(() => server.mock.calls.length).toBe(3)
  await expect
    .poll(() => outcomes)
    .toEqual([
      { key: keys[0], ok: true, id: 'e1', position: 4 },
      { key: keys[1], ok: false, id: null, position: null },
    ])
  stop()
  window.removeEventListener('zorbo-pending-flushed', onFlushed)
  // The key only identifies the result in this device's queue, so it is split off before sending.
  expect(server.mock.calls[0]![1]).not.toHaveProperty('key')
  expect(readPendingScores().map(({ name }) => name)).toEqual(['later', 'last'])
  expect(readRankOwnership()).toEqual([{ id: 'e1', adv: false, token }])
})

test('continues after a request that never got a response', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  enqueueScore(result)
  server.mockReturnValueOnce(new Promise(() => {}))
  const stuck = flushPendingScores()
  // The clock may jump only once the request is out. Otherwise its 15-second timeout would start
  // after the jump, and the stuck flush would never end.
  await vi.waitFor(() => expect(server).toHaveBeenCalledOnce(), { timeout: 10_000 })
  vi.advanceTimersByTime(15_000)
  await stuck
  server.mockReturnValue({ ok: true, id: 'e1', position: 4 })
  await flushPendingScores()
  expect(readPendingScores()).toEqual([])
})

test('throws if a result cannot be stored', () => {
  // Acts like a full storage. Joining the ranking relies on this error to tell the player that the
  // result could not be kept.
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('', 'QuotaExceededError')
  })
  expect(() => enqueueScore(result)).toThrow()
})

test('keeps a stock of ten tickets and hands out the oldest', async () => {
  // Only 'a' and 'b' count as tickets here, since the number, the null and the repeated 'a' are
  // dropped. Taking 'a' leaves one, so the refill asks for 9 to reach ten.
  localStorage.setItem('zorboclimb.rankingTickets.v1', '["a",7,"b","a",null]')
  server.mockImplementation((_, { count }) => ({
    ids: Array.from({ length: Number(count) }, (_, index) => `new ${index}`),
  }))
  expect(await takeRankingTicket()).toBe('a')
  await refillRankingTickets()
  expect(server.mock.calls.map(([, data]) => data)).toEqual([{ count: 9 }])
  expect(readRankingTickets()).toEqual(['b', ...Array.from({ length: 9 }, (_, index) => `new ${index}`)])
  await refillRankingTickets()
  expect(server).toHaveBeenCalledOnce()
})

test('without a stock, a run gets its ticket from the host, or none', async () => {
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  expect(await takeRankingTicket()).toBeNull()
  expect(server).not.toHaveBeenCalled()
  vi.restoreAllMocks()
  // A request for a stock carries a count, while one for a single ticket has no data, which is how
  // the mock tells them apart. The empty stock makes the run fall back to the single ticket.
  server.mockImplementation((_, data) => (data ? { ids: [] } : { id: 'only' }))
  expect(await takeRankingTicket()).toBe('only')
  server.mockImplementation(() => {
    throw new Error('offline')
  })
  await refillRankingTickets()
  expect(await takeRankingTicket()).toBeNull()
})
