import { randomUUID } from 'node:crypto'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { adminFunctionIds } from '#admin/functionIds.ts'
import { gameFunctionIds } from '#game/model/requests/functionIds.ts'
import { functionIds } from '#shell/serverFunctions.ts'
import { createTokens, readSecret } from '../backend/tokens.ts'
import { startTestHost, type TestHost } from '../testHost.fixture.ts'

let host: TestHost
let userId = ''

beforeAll(async () => {
  host = await startTestHost({ trustProxy: true, mail: { server: 'smtp://localhost' } })
  const { rows } = await host.database.admin.query<{ id: string }>('select id from auth.users')
  userId = rows[0]!.id
})
afterAll(() => host.close())

const id = randomUUID()
const account = { userId: id }
const merge = { ...account, device: 'D-1234-5678' }
const day = '2026-01-05'
const board = `daily|2026-1-5`
const amounts = { coins: 5, ruby: 1, emerald: 0, diamond: 0, stars: 2 }
const progress = {
  wardrobe: { coins: 3, owned: ['cap'], equipped: 'cap' },
  gems: { ruby: 1, relics: ['relic_dice'], skins: ['angel'], skin: null },
  achievements: { counters: { jumps: 3 }, unlocked: { 'jumps-1': day } },
  daily: { claims: 2, lastDay: day },
  pass: { v: 1, seasons: { 'ocean-2026-01': { xp: 100, claimed: [1, 2] } } },
  missions: { [board]: { p: { peak: 100 }, c: ['peak'], b: true } },
  grants: ['a'],
  claimedDays: [day],
}
const changes = {
  ...{ at: 1, baseAt: 1, epoch: 0, d: amounts, owned: ['cap'], skins: ['x'], stored: ['x'], equipped: 'cap' },
  ...{ best: { score: 1 }, besth: 3, counters: { jumps: 4 }, unlocked: { a: day }, daily: progress.daily },
  ...{
    pass: progress.pass,
    passBase: null,
    missions: progress.missions,
    missionsAdd: { [board]: { runs: 3 } },
  },
  once: [
    { list: 'days', id: day, amounts },
    { list: 'goals', of: board, id: 'peak' },
  ],
}
const run = { height: 100, carrots: 5, platforms: 20, perfects: 5, score: 500, time: 60, real: 30, fake: 0 }
const stats = {
  ...{ runsClassic: 1, runsAdv: 0, playSec: 43, skin: { none: 1 }, acc: {}, trail: {}, browser: '', os: '' },
  ...{
    ...amounts,
    device: 'desktop',
    bestH: 120,
    bestAdv: 0,
    bestStreak: 4,
    skins: 1,
    items: 2,
    relics: 0,
    ach: 2,
  },
  ...{
    ownedSkins: ['angel'],
    ownedItems: [],
    ownedRelics: [],
    equipped: { skin: null, acc: null, trail: null },
  },
}
const ids = { ...functionIds, ...gameFunctionIds, ...adminFunctionIds }
/** A valid payload for each function, as pages send it. */
const payloads: { [Name in keyof typeof ids]?: object } = {
  submitScore: {
    ...run,
    name: 'Ana',
    session: id,
    deletionToken: id,
    skin: null,
    style: 'off',
    adv: true,
    cards: { a: 1 },
  },
  deleteRankEntry: { id, token: 'x', adv: false },
  reserveRankingTickets: { count: 3 },
  openSupportTicket: { token: 'x', message: 'Perdi tudo', email: 'a@b.example', lang: 'pt', playerId: 'D-1' },
  supportLastTicket: { token: 'x' },
  markSupportReplySeen: { id, token: 'x' },
  saveBackup: { code: 'ABCD-EFGH-JKLM', secret: 'S'.repeat(40), payload: { 'zorboclimb.stars.v1': '7' } },
  restoreBackup: { code: 'ABCD-EFGH-JKLM' },
  reportCrm: { id, visitor: 'x', session: 'y', event: 'session', payload: { ping: 3, page: '/' } },
  reportPlayer: { device: id, channel: 'web', lang: 'en', installed: false, ran: true, stats },
  listPlayers: { q: 'a', trash: false, channel: 'web' },
  setPlayerArchived: { key: `user:${id}`, archived: true },
  sendPlayerGift: { ...account, ...amounts, key: id, star: 0, skin: 'x', note: 'x' },
  previewDeviceMerge: merge,
  applyDeviceMerge: merge,
  undoDeviceMerge: { ...account, orderId: id },
  listDeviceMerges: account,
}

const oddities = ['\0', [{ toString: 1 }]]

/** Yields copies of `value`, each with a different part replaced by `odd`. */
function* malformedCopies(value: unknown, odd: unknown): Generator<unknown> {
  yield odd
  if (typeof value !== 'object' || value === null) return
  for (const [name, part] of Object.entries(value)) {
    for (const other of malformedCopies(part, odd)) {
      yield Array.isArray(value) ? value.with(Number(name), other) : { ...value, [name]: other }
    }
  }
}

test.each(oddities)('malformed requests never make the host fail: %j', async (odd) => {
  const text = encodeURIComponent(typeof odd === 'string' ? odd : JSON.stringify(odd))
  const requests: [url: string, body?: object][] = []
  const call = (name: keyof typeof ids, payload: unknown) =>
    requests.push([`/_serverFn/${ids[name]}`, { data: payload }])
  for (const sent of [changes, { agreed: progress }]) {
    for (const batch of malformedCopies(sent, odd))
      call('applySyncBatch', { ...(batch as object), v: 1, id: randomUUID(), uid: userId, epoch: 0 })
  }
  for (const [name, payload] of Object.entries(payloads))
    for (const other of malformedCopies(payload, odd)) call(name as keyof typeof payloads, other)
  for (const path of [
    'auth/v1/token',
    'auth/v1/logout',
    'auth/v1/recover',
    '~oauth/reset',
    '~oauth/initiate',
    '~oauth/recover',
    '~oauth/new-password',
  ]) {
    const login = { email: 'a@b.example', password: 'uma senha longa', create: '', refresh_token: 'x' }
    for (const other of malformedCopies(login, odd)) requests.push([`/${path}`, Object(other)])
    for (const name of [
      'scope',
      'token',
      'redirect_to',
      'redirect_uri',
      'state',
      'grant_type',
      'response_mode',
    ])
      requests.push([`/${path}?${name}=${text}`, login])
  }
  for (const [table, { columns }] of host.database.catalog.tables) {
    for (const name of columns.keys())
      requests.push([`/rest/v1/${table}?${name}=eq.${text}`], [`/rest/v1/${table}`, { [name]: odd }])
  }

  const secret = await readSecret(host.database.admin)
  const told = vi.spyOn(console, 'error').mockReturnValue()
  for (const [at, [url, body]] of requests.entries()) {
    const { rows } = await host.database.admin.query<{ id: string }>(
      'insert into auth.sessions (user_id, by_recovery, refresh_hash) values ($1, false, $2) returning id',
      [userId, randomUUID()],
    )
    const token = await createTokens(secret).sign(userId, rows[0]!.id, '')
    const response = await fetch(host.url + url, {
      method: body ? 'POST' : 'GET',
      body: JSON.stringify(body),
      headers: { Authorization: `Bearer ${token}`, 'X-Forwarded-For': `203.0.113.${at % 256}` },
      redirect: 'manual',
    })
    const isWell = response.status < 500 && told.mock.calls.length === 0
    expect(isWell, `${url} ${JSON.stringify(body)} ${told.mock.lastCall}`).toBe(true)
  }
  told.mockRestore()
})
