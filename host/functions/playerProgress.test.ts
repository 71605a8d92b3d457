/*
 * Checks how the host merges a player's progress, against one started test host with a database
 * and two signed-up players. Most tests post a batch of changes over HTTP, as a device would, and
 * compare the returned record with the stored row, which they read through the player's own
 * database client. Gifts and a few special cases call the server functions directly. The host and
 * the accounts are shared by all tests, but the progress tables are emptied before each one, so
 * the order of sends matters only within a test.
 */
import { randomUUID } from 'node:crypto'
import { createClient, type SupabaseClient } from '@supabase/supabase-js'
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { activeAchievements } from '#game/model/achievements/table.ts'
import { dayMs, saoPauloDate } from '#game/model/calendar/brasilia.ts'
import { CATALOG } from '#game/model/catalog/catalog.ts'
import { skinCatalog } from '#game/model/catalog/skins.ts'
import { dayKey } from '#game/model/missions/periodKeys.ts'
import { currentMissionList, missionBoardEntry } from '#game/model/missions/progress.ts'
import type { MissionRecord } from '#game/model/missions/record.ts'
import { gameFunctionIds } from '#game/model/requests/functionIds.ts'
import { hashPassword } from '../backend/passwords.ts'
import { startTestHost, type TestHost } from '../testHost.fixture.ts'
import { applySyncBatch } from './applySyncBatch.ts'
import { handleFunction } from './handleFunction.ts'
import { giveToPlayer } from './playerProgress.ts'
import type { FunctionCall } from './serverFunction.ts'

interface Player {
  id: string
  client: SupabaseClient
}

let host: TestHost
let ana: Player
let bia: Player
/**
 * Each client keeps its session in memory, so ana, bia and a signed-out client can exist side by
 * side in one process. Without automatic refresh, no timer outlives the tests.
 */
const newClient = () =>
  createClient(host.url, 'local', { auth: { autoRefreshToken: false, persistSession: false } })

beforeAll(async () => {
  host = await startTestHost()
  // Both accounts have the same password, so one hash is enough.
  const hash = await hashPassword('cenoura')
  const signUp = async (email: string): Promise<Player> => {
    const insert = 'insert into auth.users (email, encrypted_password) values ($1, $2)'
    await host.database.admin.query(insert, [email, hash])
    const client = newClient()
    // A real sign-in gives the access token that `send` passes on and that the database uses to
    // tell the players apart.
    const { data } = await client.auth.signInWithPassword({ email, password: 'cenoura' })
    return { id: data.user!.id, client }
  }
  ana = await signUp('ana@example.com')
  bia = await signUp('bia@example.com')
})
// The accounts are left alone, because ids and sessions from `beforeAll` must stay valid for every
// test.
beforeEach(() => host.database.admin.exec('truncate player_progress, player_batches, player_grants'))
afterAll(() => host.close())

/**
 * The changes in balance are differences, not totals. A test that passes its own `d` must spread
 * this one, since `batchOf` replaces the whole object.
 */
const d = { coins: 0, ruby: 0, emerald: 0, diamond: 0, stars: 0 }
/**
 * Every call makes a new batch id, so equal changes sent through two calls count twice. To test a
 * resend, keep the returned object and send it again. `changes` comes last and can therefore also
 * replace `at` or `epoch`.
 */
const batchOf = (player: Player, changes: object) => {
  const head = { v: 1, id: randomUUID(), uid: player.id, at: 1, baseAt: 1, epoch: 0 }
  return { ...head, d, ...changes }
}

/**
 * With `null` as player, the request carries no Authorization header. The record arrives as a JSON
 * string within the JSON response, hence the second parse; after an error, `record` is merely
 * whatever empty value `data` had.
 */
async function send(player: Player | null, batch: object) {
  const session = (await player?.client.auth.getSession())?.data.session
  const response = await fetch(`${host.url}/_serverFn/${gameFunctionIds.applySyncBatch}`, {
    method: 'POST',
    headers: session ? { Authorization: `Bearer ${session.access_token}` } : {},
    body: JSON.stringify({ data: batch }),
  })
  const { ok, data, error } = await response.json()
  return { status: response.status, ok, error, record: data && JSON.parse(data) }
}

/**
 * Deliberately has no filter on the user id: the access rules of the table must narrow the result
 * to the player's own row. Without a row, the result is an empty list.
 */
const readOwn = async ({ client }: Player) => (await client.from('player_progress').select('data')).data

test('adds each batch of changes once, and responds with the whole record', async () => {
  const first = batchOf(ana, { d: { ...d, coins: 100, ruby: 2 }, owned: ['bow'], equipped: 'bow', besth: 80 })
  await send(ana, first)
  // Takes 130 from a balance of 100, which must stop at 0 instead of -30. The lower `besth` must
  // not replace 80, and `equipped` is left out, so it must stay as it was.
  await send(ana, batchOf(ana, { d: { ...d, coins: -130 }, owned: ['cap'], besth: 60, color: null }))
  // Resends the first batch under its old id. If it counted again, the coins would be 100 instead
  // of 0.
  const { record } = await send(ana, first)
  expect(record).toMatchObject({
    wardrobe: { coins: 0, owned: ['bow', 'cap'], equipped: 'bow', color: null },
    gems: { ruby: 2 },
    besth: 80,
  })
  expect(await readOwn(ana)).toEqual([{ data: record }])
})

test('limits balances to what a purse can hold, or each device would subtract the excess', async () => {
  // A fresh id for each gift makes both gifts of 10,000,000 coins count, so that the limit and not
  // the check for repeats keeps the balance down.
  const give = (items: object) =>
    host.database.admin.transaction((sql) => giveToPlayer(sql, ana.id, { id: randomUUID(), items }))
  await give({ coins: 10_000_000, ruby: 150_000 })
  await give({ coins: 10_000_000 })
  const { record } = await send(ana, batchOf(ana, { d: { ...d, coins: 5, emerald: 100_001 } }))
  expect(record).toMatchObject({ wardrobe: { coins: 10_000_000 }, gems: { ruby: 100_000, emerald: 100_000 } })
})

test('limits numbers, since the database writes out all their digits', async () => {
  // JSON has no infinite number and would turn it into null, so it is sent as text. Written out,
  // 1e300 has 301 digits.
  const odd = { besth: 'Infinity', counters: { jumps: 1e300 }, best: { score: 1e-300 } }
  const { record } = await send(ana, batchOf(ana, odd))
  const most = Number.MAX_SAFE_INTEGER
  expect(record).toMatchObject({ besth: most, achievements: { counters: { jumps: most } } })
  // The response must equal what was stored, even for the tiny score, or a device would go on with
  // a different record than the host's.
  expect(await readOwn(ana)).toEqual([{ data: record }])
})

test('adds up what two devices gained in the season pass and towards goals', async () => {
  // `passBase` is the state from which a device started, so only the difference counts: 130 - 100
  // and 150 - 100 add 30 and 50 to the stored 100, which gives 180. Taking the highest value would
  // give 150.
  const season = (xp: number, claimed: number[]) => ({ seasons: { 'ocean-2026-01': { xp, claimed } } })
  const board = `daily|${dayKey()}`
  // Progress under `missionsAdd` is summed, 20 + 5 = 25, while `peak` under `missions` keeps the
  // higher of 20 and 5.
  const gained = (xp: number, level: number, platforms: number) => ({
    pass: season(xp, [level]),
    passBase: season(100, []),
    missions: { [board]: { p: { peak: platforms }, c: [] } },
    missionsAdd: { [board]: { platforms } },
  })
  await send(ana, batchOf(ana, { pass: season(100, []) }))
  await send(ana, batchOf(ana, gained(130, 1, 20)))
  const { record } = await send(ana, batchOf(ana, gained(150, 2, 5)))
  expect(record.pass).toMatchObject(season(180, [1, 2]))
  expect(record.missions).toEqual({ [board]: { p: { platforms: 25, peak: 20 }, c: [] } })
})

test('applies one-time gains only once, and accepts changes from early versions that don’t list them', async () => {
  const board = `daily|${dayKey()}`
  const today = saoPauloDate(new Date())
  // The state that goes with the gains below. It is resent unchanged, as a device does that has
  // not yet heard that its batch arrived.
  const same = {
    owned: ['fur_smoke'],
    skins: ['r_constelacao'],
    relics: ['relic_dice'],
    daily: { claims: 1, lastDay: today },
    pass: { seasons: { 'ocean-2026-01': { xp: 150, claimed: [1] } } },
    passBase: null,
    missions: { [board]: { p: { peak: 5 }, c: ['peak'], b: true } },
  }
  // `amounts` is the part of the batch's `d` that belongs to this gain, so that the host can take
  // it out again if the gain is a repeat. `of` names the board or season within which the id
  // counts; where it is undefined, JSON leaves it out.
  const paid = (list: string, id: string | number, coins: number, of?: string) => ({
    list,
    of,
    id,
    amounts: { coins },
  })
  const once = [
    paid('owned', 'fur_smoke', -900),
    paid('skins', 'r_constelacao', -900),
    paid('relics', 'relic_dice', -600),
    paid('days', today, 120),
    paid('levels', 1, 95, 'ocean-2026-01'),
    paid('goals', 'peak', 100, board),
    paid('bonuses', 'bonus', 1000, board),
  ]
  // The sum is -1085. Starting from 5000 keeps the balance far from 0, where the lower limit would
  // hide a wrong result: 3915 after the first batch, 3955 after the repeat with 40 more.
  const coins = once.reduce((sum, { amounts }) => sum + amounts.coins, 0)
  await send(ana, batchOf(ana, { d: { ...d, coins: 5000 } }))
  const coinsAfter = async (changes: object) => (await send(ana, batchOf(ana, changes))).record.wardrobe.coins
  // A device forgets its goals at the first run of the next day, perhaps before it has sent the claims.
  expect(await coinsAfter({ ...same, missions: {}, d: { ...d, coins }, once })).toBe(5000 + coins)
  // Repeated one-time gains are ignored, but the rest of the batch still counts.
  expect(await coinsAfter({ ...same, d: { ...d, coins: coins + 40 }, once })).toBe(5040 + coins)
  // Without a `once` list, the host cannot tell which coins belong to repeated gains, so all 7 are
  // added.
  expect(await coinsAfter({ ...same, d: { ...d, coins: 7 } })).toBe(5047 + coins)
  // Malformed entries must neither fail the batch nor change the balance. Plain objects inherit
  // `constructor`, so a careless lookup would find something there, and an object whose `toString`
  // is not a function throws when it is converted to text.
  const odd = [null, 'x', {}, { list: 'goals', of: 'constructor' }, { list: 'days', id: { toString: 1 } }]
  expect(await coinsAfter({ once: odd })).toBe(5047 + coins)
})

test('accepts everything that a player can have, even when a device restores it, but nothing far beyond that', async () => {
  const now = Date.now()
  const idsOf = (rows: readonly { id: string }[]) => rows.map(({ id }) => id)
  const unlocked = Object.fromEntries(activeAchievements.map(({ id }) => [id, new Date().toISOString()]))
  const counters = Object.fromEntries(activeAchievements.map(({ metric }) => [metric, 1_234_567]))
  const missions: MissionRecord = {}
  // Fills the boards of the last 60 days with every goal reached and claimed. `missionBoardEntry`
  // is what adds the boards to `missions`.
  for (let day = 0; day < 60; day += 1) {
    for (const { m } of currentMissionList(now - day * dayMs)) {
      const board = missionBoardEntry(m, missions)
      board.p[m.tpl.id] = m.target
      board.c = Object.keys(board.p)
    }
  }
  const creations = Array.from({ length: 300 }, () => `custom_${randomUUID().replaceAll('-', '')}`)
  const [owned, skins] = [[...idsOf(CATALOG), ...creations], idsOf(skinCatalog)]
  const agreed = {
    wardrobe: { coins: 9, owned },
    gems: { ruby: 9, skins },
    achievements: { counters, unlocked },
    grants: Array.from({ length: 1000 }, () => randomUUID()),
    missions,
  }
  // Sends everything twice in one batch, as changes and as the `agreed` state that a device
  // restores, and the result must still fit.
  const whole = batchOf(ana, { owned, skins, counters, unlocked, missions })
  expect((await send(ana, { ...whole, agreed })).record).toMatchObject(agreed)

  // With quotes and comma, each id takes 16 characters, so the list comes to about 192,000.
  const heap = Array.from({ length: 12_000 }, () => randomUUID().slice(0, 13))
  expect(await send(ana, batchOf(ana, { owned: heap }))).toMatchObject({ status: 413 })
  // The refused batch must have left no trace: 9 + 1 coins, and the list of owned items exactly as
  // before.
  expect((await send(ana, batchOf(ana, { d: { ...d, coins: 1 } }))).record.wardrobe).toMatchObject({
    coins: 10,
    owned,
  })
  // Simulates a record that was already too large when the limit was introduced. It may keep growing.
  const larger = { wardrobe: { owned: [...heap, ...heap.map((id) => `${id}-`)] }, best: 'x'.repeat(500_000) }
  // The update needs no condition, since the table holds only ana's row in this test. The two
  // halves of the list differ by a dash, so they make 24,000 distinct ids, and `cap` is one more.
  await host.database.admin.query('update player_progress set data = $1', [larger])
  expect((await send(ana, batchOf(ana, { owned: ['cap'] }))).record.wardrobe.owned).toHaveLength(24_001)
  // Room for a record to grow does not lift the limits on a batch: this one fails with 400, not
  // with the 413 from above.
  expect(await send(ana, batchOf(ana, { adv: { h: 1, x: 'x'.repeat(200_000) } }))).toMatchObject({
    status: 400,
  })
})

test('remembers that today’s reward was claimed, even if another device has claimed more rewards', async () => {
  const dayOf = (moment: number) => saoPauloDate(new Date(moment))
  const [yesterday, today] = [dayOf(Date.now() - dayMs), dayOf(Date.now())]
  const daily = { claims: 1, lastDay: today }
  // After the host has lost data, devices send `agreed`.
  const agreed = { daily, achievements: { counters: { runs: 1 } } }
  for (const [player, changes] of [
    [ana, { daily }],
    [bia, { agreed }],
  ] as const) {
    // The higher count and the later date come from different batches, so the two fields must be
    // merged separately. Taking `daily` whole from the batch with more claims would bring back
    // yesterday's date and offer today's reward again.
    await send(player, batchOf(player, { daily: { claims: 5, lastDay: yesterday } }))
    const { record } = await send(player, batchOf(player, changes))
    expect(record.daily).toEqual({ claims: 5, lastDay: today })
  }
})

test('replaces the future date of a reward with the day on which it was claimed', async () => {
  const dayOf = (moment: number) => saoPauloDate(new Date(moment))
  const [now, month] = [Date.now(), 30 * dayMs]
  // `at` is the device's clock, which may be wrong. The coins are in both `d` and `once`, so a
  // repeated day adds 120 - 120 = 0.
  const claim = async (at: number, claims: number) => {
    const daily = { claims, lastDay: dayOf(at) }
    const once = [{ list: 'days', id: daily.lastDay, amounts: { coins: 120 } }]
    return (await send(ana, batchOf(ana, { at, daily, once, d: { ...d, coins: 120 } }))).record
  }
  // The clock is 30 days ahead, yet the claim is stored under today. The next claim, with a
  // correct clock, is therefore a repeat and the balance stays at 120.
  expect(await claim(now + month, 1)).toMatchObject({ daily: { claims: 1, lastDay: dayOf(now) } })
  expect(await claim(now, 1)).toMatchObject({ wardrobe: { coins: 120 } })
  // One day ahead is still accepted as a day of its own, so the balance rises to 240.
  expect(await claim(now + dayMs, 2)).toMatchObject({
    daily: { claims: 2, lastDay: dayOf(now + dayMs) },
    wardrobe: { coins: 240 },
  })
  // Both values sort after every real date when compared as text, and 1e300 lies outside the range
  // of `Date`. Stored as they are, they would block all later claims.
  for (const lastDay of ['9999-99-99', 'z']) {
    const { record } = await send(ana, batchOf(ana, { at: 1e300, daily: { claims: 3, lastDay } }))
    expect(record.daily.lastDay <= dayOf(now + dayMs)).toBe(true)
  }
  // Early records may still contain future dates.
  const daily = { claims: 1, lastDay: dayOf(now + month) }
  // A batch that has nothing to do with rewards must already clear the stored future date, while
  // the number of claims is kept.
  await host.database.admin.query('update player_progress set data = $1', [{ daily }])
  expect((await send(ana, batchOf(ana, { besth: 1 }))).record).toMatchObject({
    daily: { claims: 1, lastDay: '' },
    claimedDays: [],
  })
})

test('accepts a resent batch that had exceeded the allowance', async () => {
  const batch = batchOf(ana, { d: { ...d, coins: 5 } })
  // Calls the function without HTTP, because the allowance has to be refused for this one call.
  const call: FunctionCall = {
    database: host.database,
    caller: { role: 'authenticated', userId: ana.id },
    ip: null,
    country: null,
    secret: new Uint8Array(),
    mayStore: () => false,
    payload: batch,
  }
  await expect(applySyncBatch.run(call)).rejects.toMatchObject({ status: 429 })
  // The same id must still count, so the refusal may not have marked the batch as received.
  expect((await send(ana, batch)).record).toMatchObject({ wardrobe: { coins: 5 } })
})

test('accepts batches only from their own user', async () => {
  const batch = batchOf(ana, { d: { ...d, coins: 5 } })
  expect(await send(bia, batch)).toMatchObject({ ok: false, error: 'foreign_batch' })
  expect(await send(null, batch)).toMatchObject({ status: 401 })
  // Ana sends these herself, so a malformed id, another `v` or a missing `uid` must each be enough
  // for a refusal.
  for (const odd of [{ ...batch, id: 'x' }, { ...batch, v: 2 }, {}]) {
    expect(await send(ana, odd)).toMatchObject({ error: 'foreign_batch' })
  }
  expect(await readOwn(ana)).toEqual([])
})

test('asks for a sign-in if the account is deleted while its changes arrive', async () => {
  // A random id has no row in `auth.users`, like a deleted account. The batch and the caller both
  // use it, so the check for the batch's own user passes and the failure comes later.
  const gone = { ...ana, id: randomUUID() }
  const service = {
    database: host.database,
    ip: null,
    country: null,
    secret: new Uint8Array(),
    mayStore: () => true,
  }
  const request = new Request(`${host.url}/_serverFn/${gameFunctionIds.applySyncBatch}`, {
    method: 'POST',
    body: JSON.stringify({ data: batchOf(gone, { besth: 1 }) }),
  })
  const response = handleFunction({ ...service, caller: { role: 'authenticated', userId: gone.id } }, request)
  await expect(response).rejects.toMatchObject({ status: 401 })
})

test('only accepts later resets, and ignores changes from before them', async () => {
  const reset = (epoch: number) =>
    ana.client.from('player_progress').upsert({ user_id: ana.id, data: { epoch }, updated_at: new Date(0) })
  await send(ana, batchOf(ana, { d: { ...d, coins: 9 } }))
  expect((await reset(50)).error).toBeNull()
  // This batch still has epoch 0, so its 7 coins are ignored and the record stays empty apart from
  // the new epoch.
  expect((await send(ana, batchOf(ana, { d: { ...d, coins: 7 } }))).record).toEqual({ epoch: 50 })
  await send(ana, batchOf(ana, { epoch: 50, d: { ...d, coins: 3 } }))
  // Neither an equal nor an earlier epoch may replace the row, or the 3 coins earned since the
  // reset would be lost.
  for (const epoch of [50, 40]) await reset(epoch)
  expect(await readOwn(ana)).toMatchObject([{ data: { epoch: 50, wardrobe: { coins: 3 } } }])
})

test('stores and credits a gift once, and shows it only to its owner', async () => {
  const gift = { id: randomUUID(), items: { coins: 50, star: 2, skin: 'hr_eagle', item: 'bow', gift: true } }
  // The last argument changes the record in the same transaction in which the gift is credited.
  const give = () =>
    host.database.admin.transaction((sql) =>
      giveToPlayer(sql, ana.id, gift, (record) => ({ ...record, besth: 5 })),
    )
  // The calls run one after the other. The result tells whether the gift was credited, so the
  // repeat returns false and adds neither coins nor a second entry in `grants`.
  expect([await give(), await give()]).toEqual([true, false])
  expect(await readOwn(ana)).toMatchObject([
    {
      data: {
        wardrobe: { coins: 50, owned: ['bow'] },
        gems: { skins: ['hr_eagle'] },
        stars: 2,
        besth: 5,
        grants: [gift.id],
      },
    },
  ])
  const columns = 'id,items,reversed_at'
  expect((await ana.client.from('player_grants').select(columns)).data).toEqual([
    { ...gift, reversed_at: null },
  ])
  for (const table of ['player_grants', 'player_progress']) {
    const column = table === 'player_grants' ? columns : 'data'
    expect((await bia.client.from(table).select(column)).data).toEqual([])
    // Without an account, the request must fail: an empty response would look like an empty account.
    expect((await newClient().from(table).select(column)).error).toMatchObject({ code: '42501' })
  }
  // The epoch is later than ana's, so the rule about resets would let it through. The refusal has
  // to come from the ownership of the row.
  const stolen = { user_id: ana.id, data: { epoch: 9e15 } }
  expect((await bia.client.from('player_progress').upsert(stolen)).error).toMatchObject({ code: '42501' })
  // Players may read their gifts but not create any, not even for themselves.
  expect((await ana.client.from('player_grants').insert({ user_id: ana.id, items: {} })).error).not.toBeNull()
})
