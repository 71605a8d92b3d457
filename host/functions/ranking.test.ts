import { createClient } from '@supabase/supabase-js'
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import {
  deleteRankEntry,
  listRanking,
  reserveRankingTicket,
  reserveRankingTickets,
  submitScore,
} from '#game/account/ranking/rankingRequests.ts'
import type { ScoreSubmission } from '#game/model/requests/scoreSubmission.ts'
import { startTestHost, type TestHost } from '../testHost.fixture.ts'

const administrator = { email: 'chefe@example.com', password: 'uma senha longa' }
let host: TestHost
let isDiskFull = false
const plainFetch = fetch

beforeAll(async () => {
  host = await startTestHost({
    administrator,
    isDiskFull: () => isDiskFull,
  })
  // Sends the page's requests to the test host.
  vi.stubGlobal('fetch', (path: string, request: RequestInit) => plainFetch(new URL(path, host.url), request))
})

beforeEach(async () => {
  host.faults = undefined
  await host.database.admin.exec('truncate zorbo_leaderboard, zorbo_adv_leaderboard, ranking_answers')
})

afterAll(async () => {
  vi.unstubAllGlobals()
  await host.close()
})

let tokens = 0
const newToken = () => String(tokens++).padStart(64, '0')

async function result(changes: Partial<ScoreSubmission> = {}): Promise<ScoreSubmission> {
  const { id } = await reserveRankingTicket()
  return {
    v: 2,
    deletionToken: newToken(),
    session: id,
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
    ...changes,
  }
}

const namesOf = async (adv: boolean) => (await listRanking({ adv })).rows.map(({ name }) => name)

test('ranks results by height, then score, then age, on two boards', async () => {
  const positions = []
  for (const [name, height, score] of [
    ['b', 100, 900],
    ['d', 99, 5000],
    ['a', 100, 901],
    ['c', 100, 900],
  ] as const) {
    const response = await submitScore(await result({ name, height, score }))
    positions.push(response.ok && response.position)
  }
  expect(positions).toEqual([1, 2, 1, 3])
  expect(await namesOf(false)).toEqual(['a', 'b', 'c', 'd'])

  await submitScore(await result({ adv: true, cards: { spring: 2, magnet: 99, unknown: 1 }, relics: [] }))
  expect((await listRanking({ adv: true })).rows).toMatchObject([
    { name: 'Ana', height: 100, carrots: 7, skin: null, relics: [], cards: { spring: 2, magnet: 3 } },
  ])
  expect(await namesOf(false)).toHaveLength(4)
})

test('counts a result once, however often it arrives, and gives the same response each time', async () => {
  const sent = await result()
  host.faults = () => 'lost'
  await expect(submitScore(sent)).rejects.toThrow()
  host.faults = () => 'twice'
  const response = await submitScore(sent)
  host.faults = undefined
  await submitScore(await result({ name: 'Bia', height: 500 }))
  expect(await submitScore(sent)).toEqual(response)
  expect(response).toMatchObject({ ok: true, position: 1 })
  expect(await namesOf(false)).toEqual(['Bia', 'Ana'])
})

test('accepts each ticket for one result, and doesn’t spend it if the result is refused', async () => {
  const sent = await result()
  expect(await submitScore({ ...sent, name: 'M0derador' })).toEqual({ ok: false, error: 'name' })
  expect(await submitScore({ ...sent, relics: ['relic_dice'] })).toEqual({ ok: false, error: 'relics' })
  expect(await submitScore(sent)).toMatchObject({ ok: true })
  const spent = { ok: false, error: 'ticket' }
  expect(await submitScore({ ...sent, deletionToken: newToken() })).toEqual(spent)
  expect(await submitScore({ ...sent, deletionToken: newToken(), session: undefined })).toEqual(spent)
  expect(await submitScore({ ...sent, deletionToken: newToken(), session: "' or true --" })).toEqual(spent)
  expect(await namesOf(false)).toEqual(['Ana'])
})

test('refuses runs that are impossibly fast, or longer than their ticket is old', async () => {
  const refused = { ok: false, error: 'height' }
  expect(await submitScore(await result({ height: 500_000, time: 0 }))).toEqual(refused)
  expect(await submitScore(await result({ height: 500_000, time: 10_000 }))).toEqual(refused)
  const threeHoursAgo = Date.now() - 3 * 3_600_000
  const clock = vi.spyOn(Date, 'now').mockReturnValue(threeHoursAgo)
  const old = await result({ height: 200_000, time: 10_000 })
  clock.mockRestore()
  const made = Math.floor(threeHoursAgo / 1000 - 3600).toString(16) + old.session!.slice(8)
  expect(await submitScore({ ...old, session: made })).toEqual({ ok: false, error: 'ticket' })
  expect(await submitScore(old)).toMatchObject({ ok: true })
})

test('accepts a ticket from before tickets were signed, once', async () => {
  const { rows } = await host.database.admin.query<{ id: string }>(
    'insert into ranking_tickets default values returning id',
  )
  const session = rows[0]!.id
  expect(await submitScore(await result({ session }))).toMatchObject({ ok: true })
  expect(await submitScore(await result({ session }))).toEqual({ ok: false, error: 'ticket' })
})

test('refuses invalid results for good', async () => {
  const sent = await result()
  const odd = [{ height: -1 }, { score: 1e300 }, { skin: 'a\u0000b' }, { v: 1 }, { cards: { spring: null } }]
  for (const changes of odd) {
    expect(await submitScore({ ...sent, ...changes } as ScoreSubmission)).toEqual({
      ok: false,
      error: 'invalid',
    })
  }
  await submitScore({ ...sent, name: '  João\t\u0000 <b>  Silva ' })
  expect(await namesOf(false)).toEqual(['João b Silva'])
})

test('asks for a result again if it could not be stored', async () => {
  const sent = await result()
  isDiskFull = true
  const log = vi.spyOn(console, 'error').mockImplementation(() => {})
  expect(await submitScore(sent)).toEqual({ ok: false, error: 'db' })
  log.mockRestore()
  isDiskFull = false
  expect(await submitScore(sent)).toMatchObject({ ok: true, position: 1 })
})

test('lets only the device that sent an entry delete it, and it stays deleted', async () => {
  const sent = await result()
  const response = await submitScore(sent)
  const id = response.ok ? response.id : ''
  const token = sent.deletionToken!
  expect(await deleteRankEntry({ id, token: newToken(), adv: false })).toEqual({ ok: false })
  expect(await deleteRankEntry({ id: 'x', token, adv: false })).toEqual({ ok: false })
  expect(await deleteRankEntry({ id, token, adv: true })).toEqual({ ok: false })
  expect(await namesOf(false)).toEqual(['Ana'])
  host.faults = () => 'twice'
  expect(await deleteRankEntry({ id, token, adv: false })).toEqual({ ok: true })
  expect(await submitScore(sent)).toEqual(response)
  expect(await namesOf(false)).toEqual([])
})

test('issues as many tickets as a device keeps, and no more', async () => {
  const counts = [3, 500, -2, null, Number.NaN]
  const handed = await Promise.all(counts.map((count) => reserveRankingTickets({ count: count as number })))
  expect(handed.map(({ ids }) => ids.length)).toEqual([3, 10, 0, 0, 0])
  expect(new Set(handed.flatMap(({ ids }) => ids)).size).toBe(13)
})

test('lets administrators read and delete entries, but nobody can read secrets or tickets', async () => {
  await submitScore(await result())
  const client = createClient(host.url, 'local', {
    auth: { autoRefreshToken: false, persistSession: false },
    global: { fetch: plainFetch },
  })
  const read = async (table: string) => (await client.from(table).select('id,name,height,style,relics')).data
  expect(await read('zorbo_leaderboard')).toBeNull()
  await client.auth.signInWithPassword(administrator)
  expect(await read('zorbo_leaderboard')).toMatchObject([{ name: 'Ana', height: 100, relics: [] }])
  for (const table of ['ranking_tickets', 'spent_tickets', 'ranking_answers']) {
    expect((await client.from(table).select()).error).toMatchObject({ code: '42501' })
  }
  await client.from('zorbo_leaderboard').delete().eq('name', 'Ana')
  expect(await namesOf(false)).toEqual([])
})

test('limits how many results a visitor can send, and accepts the rest later', async () => {
  const first = await result()
  // Results that are sent again count too.
  for (let sent = 0; sent < 400; sent += 1) await submitScore(first)
  const last = await result()
  expect(await submitScore(last)).toEqual({ ok: false, error: 'db' })
  const clock = vi.spyOn(performance, 'now').mockReturnValue(performance.now() + 600_001)
  expect(await submitScore(last)).toMatchObject({ ok: true })
  clock.mockRestore()
})
