import { createClient } from '@supabase/supabase-js'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { adminFunctionIds } from '#admin/functionIds.ts'
import type { PlayerRecord } from '#admin/people/playerRecord.ts'
import { gameFunctionIds } from '#game/model/requests/functionIds.ts'
import { runReturnPage, startTestHost, type TestHost } from '../testHost.fixture.ts'
import { backupFunctions } from './deviceBackups.ts'
import { reportPlayer } from './reportPlayer.ts'
import type { FunctionCall } from './serverFunction.ts'
import { supportFunctions } from './support.ts'

const ids = { ...gameFunctionIds, ...adminFunctionIds }
const login = { email: 'chefe@example.com', password: 'uma senha longa' }
let host: TestHost
let admin = ''

beforeAll(async () => {
  host = await startTestHost({ administrator: login, trustProxy: true })
  const client = createClient(host.url, 'local', { auth: { persistSession: false } })
  admin = (await client.auth.signInWithPassword(login)).data.session!.access_token
})
afterAll(() => host.close())

async function call(name: keyof typeof ids, data?: object, token = '') {
  const response = await fetch(`${host.url}/_serverFn/${ids[name]}`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', ...(token && { Authorization: `Bearer ${token}` }) },
    body: JSON.stringify({ data }),
  })
  return response.ok ? response.json() : response.status
}

/**
 * Creates an account on the players' sign-in page, or opens it. Resolves with the response's status, path and access
 * token.
 */
async function signIn(email: string, password = 'outra senha longa') {
  const page = `${host.url}/~oauth/initiate?redirect_uri=${encodeURIComponent(`${host.url}/jogo?canal=itch`)}`
  const body = new URLSearchParams({ email, password, create: '' })
  const response = await fetch(page, { method: 'POST', body, redirect: 'manual' })
  if (!response.ok) return { status: response.status, path: '', token: '' }
  const { path, session } = await runReturnPage(response)
  return { status: response.status, path, token: session.get('access_token') ?? '' }
}

const stats = {
  ...{ runsClassic: 1, runsAdv: 0, playSec: 43, skin: { none: 1 }, acc: {}, trail: {} },
  ...{ browser: 'Firefox', os: 'Linux', device: 'desktop', bestH: 120, bestAdv: 0, bestStreak: 4 },
  ...{ coins: 900, ruby: 2, emerald: 0, diamond: 0, stars: 5, skins: 1, items: 2, relics: 0, ach: 2 },
  ...{ ownedSkins: ['pass_ocean'], ownedItems: ['bow_blue', 'cap'], ownedRelics: [] },
  equipped: { skin: null, acc: null, trail: null },
}
const report = (device: string, token?: string, channel = 'web') =>
  call('reportPlayer', { channel, device, installed: false, ran: true, stats }, token)
const listed = async (q: string, trash = false): Promise<PlayerRecord[]> =>
  call('listPlayers', { q, trash }, admin)

test('only administrators can call the panel’s functions', async () => {
  const { token } = await signIn('ze@example.com')
  for (const name of Object.keys(adminFunctionIds) as (keyof typeof adminFunctionIds)[]) {
    expect([name, await call(name, {}), await call(name, {}, token)]).toEqual([name, 401, 403])
  }
})

const wrong = 'Confira o e-mail e a senha, ou crie uma conta.'
test.each([
  ['Entrar', 'iris@example.com', 'outra senha longa', ''],
  ['Entrar', 'iris@example.com', 'uma senha errada', wrong],
  ['Entrar', 'irsi@example.com', 'outra senha longa', wrong],
  ['Criar conta', 'irma@example.com', 'outra senha longa', ''],
  ['Criar conta', 'iris@example.com', 'outra senha longa', ''],
  ['Criar conta', 'iris@example.com', 'uma senha errada', 'Este e-mail já tem uma conta'],
])('%s with %s and “%s” creates an account only if asked to', async (button, email, password, message) => {
  await signIn('iris@example.com')
  const form = new URLSearchParams({ email, password, ...(button === 'Criar conta' && { create: '' }) })
  const response = await fetch(`${host.url}/~oauth/initiate`, { method: 'POST', body: form })
  expect([response.status, await response.text()]).toEqual([
    message ? 400 : 200,
    expect.stringContaining(message || 'access_token'),
  ])
  const { rows } = await host.database.admin.query('select from auth.users where email = $1', [email])
  expect(rows).toHaveLength(email.startsWith('irsi') ? 0 : 1)
})

test('players can sign in on the host itself, and an account only opens with its own password', async () => {
  const first = await signIn('ana@example.com')
  expect(first).toMatchObject({ status: 200, path: '/jogo?canal=itch', token: expect.stringMatching(/./) })
  expect(await signIn('ana@example.com', 'uma senha errada')).toMatchObject({ status: 400, token: '' })
  expect((await signIn('ana@example.com')).token).not.toBe('')
  // Simulates a form that arrives three times at once.
  const presses = await Promise.all([1, 2, 3].map(() => signIn('eli@example.com')))
  expect(presses.map(({ status }) => status)).toEqual([200, 200, 200])
  // A sign-in never leads to another site.
  const elsewhere = await fetch(`${host.url}/~oauth/initiate?redirect_uri=https://evil.example/jogo`, {
    method: 'POST',
    body: new URLSearchParams({ email: 'ana@example.com', password: 'outra senha longa' }),
    redirect: 'manual',
  })
  expect((await runReturnPage(elsewhere)).path).toBe('/jogo')
})

test.each([
  ['another site', { 'Sec-Fetch-Site': 'cross-site' }, 403],
  ['another site, without https', { Origin: 'http://evil.example' }, 403],
  ['a page that hides its address', { Origin: 'null' }, 403],
  ['its own page behind a proxy', { 'Sec-Fetch-Site': 'same-origin', Origin: 'https://zorbo.example' }, 200],
])('only the site’s pages can submit the sign-in form: %s', async (_, headers, status) => {
  const response = await fetch(`${host.url}/~oauth/initiate?state=s1`, {
    method: 'POST',
    headers,
    body: new URLSearchParams({ email: 'rui@example.com', password: 'outra senha longa', create: '' }),
    redirect: 'manual',
  })
  expect(response.status).toBe(status)
  if (status !== 200) return
  // The game recognises the session by its `state`. A link can't choose it, or its sender could add another session.
  const { session, state } = await runReturnPage(response)
  expect(session.get('state')).toBe(state)
  expect(state).not.toBe('s1')
})

test('other sites can’t send requests in the name of their visitors', async () => {
  const send = async (path: string, method: string, site: string) =>
    (await fetch(host.url + path, { method, headers: { 'Sec-Fetch-Site': site } })).status
  const paths = [`/_serverFn/${ids.openSupportTicket}`, '/rest/v1/site_feedback', '/auth/v1/recover']
  for (const path of paths) {
    expect([await send(path, 'POST', 'same-origin'), await send(path, 'POST', 'cross-site')]).toEqual([
      400, 403,
    ])
  }
  expect(await send(`/_serverFn/${ids.listRanking}`, 'GET', 'cross-site')).toBe(200)
})

test('after a failed sign-in, the page says why and keeps the typed e-mail address', async () => {
  const enter = (email: string) =>
    fetch(`${host.url}/~oauth/initiate`, {
      method: 'POST',
      body: new URLSearchParams({ email, password: 'curta' }),
    })
  expect(await (await enter('"><b>&@example.com')).text()).toContain('value="&quot;><b>&amp;@example.com"')
  const guess = () => signIn('chefe@example.com', 'uma senha errada')
  await Promise.all(Array.from({ length: 10 }, guess))
  const refused = await fetch(`${host.url}/~oauth/initiate`, {
    method: 'POST',
    headers: { 'Accept-Language': 'en' },
    body: new URLSearchParams({ email: 'chefe@example.com', password: 'uma senha errada' }),
  })
  expect([refused.status, await refused.text()]).toEqual([429, expect.stringContaining('Too many attempts')])
})

test('a gift reaches the account once, however often it is sent', async () => {
  const { token } = await signIn('beto@example.com')
  await report('b0000000-0000-4000-8000-000000000001', token)
  const [player] = await listed('beto@')
  // The panel only sends gifts to players with a cloud save, so an account without one counts as having an empty one.
  expect(player).toMatchObject({ short: expect.stringMatching(/^G-/), cloud: true, coins: 0, skins: [] })
  const gift = {
    ...{ key: '11111111-1111-4111-8111-111111111111', userId: player!.user_id },
    ...{ coins: 100, ruby: 0, emerald: 0, diamond: 0, star: 1, skin: 'angel', note: 'chamado' },
  }
  expect(await call('sendPlayerGift', gift, token)).toBe(403)
  expect(await call('sendPlayerGift', gift, admin)).toEqual({ ok: true })
  expect(await call('sendPlayerGift', gift, admin)).toEqual({ ok: true, hadArrived: true })
  const [given] = await listed(player!.user_id!)
  expect(given).toMatchObject({ cloud: true, coins: 100, stars: 1, skins: ['angel'] })
})

test.each([
  ['no record', 5, {}],
  ['members of the wrong types', { wardrobe: 'x', gems: 3, stars: 'x'.repeat(9000) }, {}],
  ['no gems', { wardrobe: { coins: 4, owned: ['cap'] } }, { coins: 4, owned: ['cap'] }],
  ['more than anybody can own', { wardrobe: { coins: 4, owned: Array(9000).fill('cap') } }, { coins: 4 }],
])('the list of players includes those whose cloud save holds %s', async (_, data, shown) => {
  const { token } = await signIn('fabio@example.com')
  const client = createClient(host.url, 'local', {
    auth: { persistSession: false },
    global: { headers: { Authorization: `Bearer ${token}` } },
  })
  await host.database.admin.exec('delete from player_progress')
  const user_id = (await client.auth.getUser(token)).data.user!.id
  expect((await client.from('player_progress').insert({ user_id, data })).error).toBeNull()
  const nothing = {
    cloud: true,
    coins: 0,
    ruby: 0,
    emerald: 0,
    diamond: 0,
    stars: 0,
    skins: [],
    owned: [],
    relics: [],
  }
  expect(await listed('fabio@')).toMatchObject([{ ...nothing, ...shown }])
})

test.each(['infinity', '-infinity', '4000-01-01', '0044-03-15 BC'])(
  'players are sorted by when they were active, not by a time that they send: %s',
  async (updated_at) => {
    const { token } = await signIn('gil@lista.example')
    const client = createClient(host.url, 'local', {
      auth: { persistSession: false },
      global: { headers: { Authorization: `Bearer ${token}` } },
    })
    const user_id = (await client.auth.getUser(token)).data.user!.id
    const row = { user_id, data: { epoch: Date.now() }, updated_at }
    expect((await client.from('player_progress').upsert(row)).error).toBeNull()
    await report('d0000000-0000-4000-8000-000000000001', (await signIn('hugo@lista.example')).token)
    const inOrder = async () => (await listed('@lista.example')).map(({ email }) => email)
    const hugoFirst = ['hugo@lista.example', 'gil@lista.example']
    expect(await inOrder()).toEqual(hugoFirst)
    // Writes the time directly to the database, as if an earlier version of the host had stored it unchecked. It must
    // not affect the order of the list.
    await host.database.admin.query('update player_progress set updated_at = $1 where user_id = $2', [
      updated_at,
      user_id,
    ])
    expect(await inOrder()).toEqual(hugoFirst)
    expect(Date.parse((await listed('gil@lista'))[0]!.updated_at!)).toBeLessThan(Date.now())
  },
)

test('a search for one channel finds players who have used it on any of their devices', async () => {
  const { token } = await signIn('dora@example.com')
  await report('e0000000-0000-4000-8000-000000000001', token, 'itch')
  await report('e0000000-0000-4000-8000-000000000002', token)
  await report('e0000000-0000-4000-8000-000000000003')
  const keysOn = async (channel: string) =>
    (await call('listPlayers', { q: 'e0000000', channel }, admin)).map(({ short }: PlayerRecord) => short[0])
  expect([await keysOn('itch'), (await keysOn('web')).sort(), await keysOn('steam')]).toEqual([
    ['G'],
    ['D', 'G'],
    [],
  ])
})

test('a device can be merged into an account once, and the merge can be undone', async () => {
  const { token } = await signIn('caio@example.com')
  await report('c0000000-0000-4000-8000-000000000001', token)
  await report('cafe0123-0000-4000-8000-000000000002')
  const [account] = await listed('caio@')
  const merge = { device: 'D-CAFE-0123', userId: account!.user_id }
  expect(await call('previewDeviceMerge', merge, admin)).toMatchObject({
    ok: true,
    add: { coins: 900, stars: 5 },
    newSkins: ['Coelho Sereia do Abismo'],
    newItems: ['cap'],
  })
  const tries = await Promise.all([1, 2, 3].map(() => call('applyDeviceMerge', merge, admin)))
  expect(tries.map(({ ok }) => ok).sort()).toEqual([false, false, true])
  expect((await listed('caio@'))[0]).toMatchObject({ coins: 900, ruby: 2, stars: 5, skins: ['pass_ocean'] })
  expect(await listed('D-CAFE-0123')).toEqual([])

  // The grant must name the device. Otherwise the device would add the same progress again when the player signs in on
  // it.
  const { rows: grants } = await host.database.admin.query(
    'select items from player_grants where user_id = $1',
    [merge.userId],
  )
  expect(grants).toMatchObject([{ items: { coins: 900, from: merge.device } }])

  const [done] = await call('listDeviceMerges', { userId: merge.userId }, admin)
  expect(done).toMatchObject({ name: 'restore:D-CAFE-0123', undone: false })
  const undo = { orderId: done.id, userId: merge.userId }
  expect(await call('undoDeviceMerge', undo, admin)).toEqual({ ok: true, registryRestored: true })
  expect(await call('undoDeviceMerge', undo, admin)).toEqual({ ok: false, error: 'already_undone' })
  expect((await listed('caio@'))[0]).toMatchObject({ coins: 0, stars: 0, skins: [], owned: [] })
  expect(await listed('D-CAFE-0123')).toHaveLength(1)

  // Merges again, to check that undoing the merge keeps what was earned after a reset.
  expect(await call('applyDeviceMerge', merge, admin)).toEqual({ ok: true })
  const afresh = { epoch: 1, wardrobe: { coins: 500, owned: [] } }
  await host.database.admin.query('update player_progress set data = $2 where user_id = $1', [
    account!.user_id,
    afresh,
  ])
  const undoLatest = async () => {
    const [latest] = await call('listDeviceMerges', { userId: merge.userId }, admin)
    return call('undoDeviceMerge', { ...undo, orderId: latest.id }, admin)
  }
  expect(await undoLatest()).toEqual({ ok: true, registryRestored: true })
  expect((await listed('caio@'))[0]).toMatchObject({ coins: 500 })

  // Merges again, to check that this can't be undone once the player has signed in on the device. Its progress then
  // belongs to the account.
  expect(await call('applyDeviceMerge', merge, admin)).toEqual({ ok: true })
  await report('cafe0123-0000-4000-8000-000000000002', token)
  expect(await undoLatest()).toEqual({ ok: false, error: 'device_has_account' })
  expect((await listed('caio@'))[0]).toMatchObject({ coins: 1400 })
  // A search for any of the account's devices finds the account.
  expect([await listed('D-CAFE-0123'), await listed('D-C000-0000')]).toMatchObject([
    [{ email: 'caio@example.com' }],
    [{ email: 'caio@example.com' }],
  ])
  // A device that belongs to an account can't be merged, because its progress is already in that account.
  const own = { ...merge, device: 'D-C000-0000' }
  expect(await call('previewDeviceMerge', own, admin)).toEqual({ ok: false, error: 'device_has_account' })
})

test('a player can be moved to the trash and back', async () => {
  await report('d0000000-0000-4000-8000-000000000001')
  const [player] = await listed('D-D000-0000')
  const key = `device:${player!.device}`
  await call('setPlayerArchived', { key, archived: true }, admin)
  expect([await listed('D-D000-0000'), await listed('D-D000-0000', true)]).toMatchObject([
    [],
    [{ archived_key: key }],
  ])
  await call('setPlayerArchived', { key, archived: false }, admin)
  expect(await listed('D-D000-0000')).toHaveLength(1)
})

test('a device has one open ticket at a time, which can only be read with its token', async () => {
  const ticket = { message: 'Perdi as minhas cenouras', email: '', lang: 'pt', playerId: 'D-1234-5678' }
  const { ok, token } = await call('openSupportTicket', ticket)
  expect([ok, (await call('openSupportTicket', { ...ticket, token })).ok]).toEqual([true, false])
  expect(await call('openSupportTicket', { ...ticket, email: 'ninguem' })).toBe(400)
  expect([await call('supportLastTicket', {}), await call('supportLastTicket', { token: 'x' })]).toEqual([
    { ticket: null },
    { ticket: null },
  ])

  const client = createClient(host.url, 'local', {
    auth: { persistSession: false },
    global: { headers: { Authorization: `Bearer ${admin}` } },
  })
  const reply = () =>
    client
      .from('support_tickets')
      .update({ reply: 'Voltaram!', status: 'answered' })
      .eq('player_id', 'D-1234-5678')
      .eq('status', 'open')
      .select('id')
  expect((await reply()).data).toHaveLength(1)
  expect((await reply()).data).toEqual([])
  expect((await client.from('support_tickets').select('token_hash')).error).not.toBeNull()
  const last = await call('supportLastTicket', { token })
  expect(last.ticket).toMatchObject({ reply: 'Voltaram!', reply_seen: false })
  await call('markSupportReplySeen', { id: last.ticket.id, token })
  expect((await call('supportLastTicket', { token })).ticket.reply_seen).toBe(true)
  expect((await call('openSupportTicket', { ...ticket, token })).ok).toBe(true)
})

test('the reply to a ticket can be read on every device of the account, and by nobody else', async () => {
  const [{ token: ana }, { token: beto }] = [
    await signIn('ana@example.com'),
    await signIn('beto@example.com'),
  ]
  const ticket = { message: 'Perdi as minhas cenouras', email: '', lang: 'pt', playerId: 'G-1234-5678' }
  await call('openSupportTicket', { ...ticket, token: 'first device' }, ana)
  const reply = `update support_tickets set reply = 'Voltaram!' where user_id is not null returning id`
  const { rows } = await host.database.admin.query<{ id: string }>(reply)
  const last = async (session: string) => (await call('supportLastTicket', {}, session)).ticket
  const see = (session: string) => call('markSupportReplySeen', { id: rows[0]!.id }, session)
  for (const session of ['', beto]) {
    await see(session)
    expect(await last(session)).toBeNull()
  }
  expect(await last(ana)).toMatchObject({ reply: 'Voltaram!', reply_seen: false })
  await see(ana)
  expect(await last(ana)).toMatchObject({ reply_seen: true })

  // Sends a ticket without an account. It will belong to the first account that asks for the reply on that device.
  await call('openSupportTicket', { ...ticket, message: 'E os meus rubis?', token: 'second device' })
  expect(await last(ana)).toMatchObject({ message: ticket.message })
  await call('supportLastTicket', { token: 'second device' }, ana)
  await call('supportLastTicket', { token: 'second device' }, beto)
  expect([(await last(ana)).message, await last(beto)]).toEqual(['E os meus rubis?', null])
  // A later ticket from another device doesn't hide a reply that nobody has read.
  await host.database.admin.query('update support_tickets set reply_seen = false where id = $1', [
    rows[0]!.id,
  ])
  expect(await last(ana)).toMatchObject({ reply: 'Voltaram!' })
  // Operators see the account's own id, whatever the request contained.
  const { rows: shown } = await host.database.admin.query(
    `select distinct player_id = 'G-' || upper(substr(user_id::text, 1, 4) || '-' || substr(user_id::text, 5, 4)) as own
     from support_tickets where user_id is not null`,
  )
  expect(shown).toEqual([{ own: true }])
})

test('a backup can be restored with its code, and only its own device can replace it', async () => {
  const backup = { code: 'ABCD-EFGH-JKLM', secret: 'S'.repeat(40), payload: { 'zorboclimb.stars.v1': '7' } }
  expect(await call('restoreBackup', { code: backup.code })).toEqual({})
  expect(await call('saveBackup', backup)).toEqual({ ok: true })
  expect(await call('saveBackup', { ...backup, secret: 'T'.repeat(40) })).toEqual({
    ok: false,
    reason: 'owner',
  })
  expect(await call('restoreBackup', { code: backup.code })).toEqual({ payload: backup.payload })
  // An empty backup deletes the stored one, but only with the right secret.
  expect(await call('saveBackup', { ...backup, secret: 'T'.repeat(40), payload: {} })).toMatchObject({
    ok: false,
  })
  expect(await call('restoreBackup', { code: backup.code })).toEqual({ payload: backup.payload })
  expect(await call('saveBackup', { ...backup, payload: {} })).toEqual({ ok: true })
  expect(await call('restoreBackup', { code: backup.code })).toEqual({})
})

test('visitors who have used up their allowance keep what they have, but can’t add anything', async () => {
  const call: Omit<FunctionCall, 'payload'> = {
    database: host.database,
    caller: { role: 'anon' },
    ip: null,
    country: null,
    secret: new Uint8Array(),
    mayStore: () => false,
  }
  const backup = { code: 'MNPQ-EFGH-JKLM', secret: 'S'.repeat(40), payload: { 'zorboclimb.stars.v1': '7' } }
  const save = (payload: object) =>
    backupFunctions.saveBackup.run({ ...call, payload: { ...backup, payload } })
  expect([await save(backup.payload), await save({})]).toEqual([{ ok: false }, { ok: true }])

  const ticket = { token: 'third device', message: 'Perdi as minhas cenouras', lang: 'pt' }
  const open = supportFunctions.openSupportTicket.run({ ...call, payload: ticket })
  await expect(open).rejects.toMatchObject({ status: 429 })
  const last = supportFunctions.supportLastTicket.run({ ...call, payload: { token: ticket.token } })
  expect(await last).toEqual({ ticket: null })

  const [known, unknown] = ['f0000000-0000-4000-8000-000000000001', 'f0000000-0000-4000-8000-000000000002']
  await report(known)
  const reportAgain = (device: string) =>
    reportPlayer.run({ ...call, payload: { channel: 'itch', device, installed: false, ran: true, stats } })
  expect(await reportAgain(known)).toEqual({ ok: true })
  await expect(reportAgain(unknown)).rejects.toMatchObject({ status: 429 })
  expect([await listed(known), await listed(unknown)]).toMatchObject([[{ channel: 'itch' }], []])
})

test('an account is deleted once, with everything that belongs to it', async () => {
  const { token } = await signIn('duda@example.com')
  await report('e0000000-0000-4000-8000-000000000001', token)
  const [{ user_id, short }] = (await listed('duda@')) as [PlayerRecord]
  await host.database.admin.query(
    `insert into site_feedback (test_rating, site_rating, comment, lang, player_id)
       values (5, 5, 'Sou a Duda', 'pt', $1), (4, 4, 'Outra pessoa', 'pt', 'G-0000-0000')`,
    [short],
  )
  expect(await call('deleteAccount')).toBe(401)
  // Requests the deletion twice, as a device does if the first response gets lost.
  expect([
    await call('deleteAccount', undefined, token),
    await call('deleteAccount', undefined, token),
  ]).toEqual([{ ok: true }, { ok: true }])
  expect(await listed(user_id!)).toEqual([])
  const ratings = await host.database.admin.query('select comment from site_feedback')
  expect(ratings.rows).toEqual([{ comment: 'Outra pessoa' }])
  // Signs in and out again. The ended session must not be able to delete the account.
  const other = await signIn('eva@example.com')
  await fetch(`${host.url}/auth/v1/logout`, {
    method: 'POST',
    headers: { Authorization: `Bearer ${other.token}` },
  })
  expect(await call('deleteAccount', undefined, other.token)).toBe(401)
  // The device still has the account's progress, so it isn't listed as a player without an account.
  expect(await report('f0000000-0000-4000-8000-000000000001', other.token)).toEqual({ ok: false })
})

test('an operator’s account can’t be deleted from the game', async () => {
  expect(await call('deleteAccount', undefined, admin)).toBe(403)
})

test('one channel can be restored from a backup without touching the others', async () => {
  const data = { items: { cap: { off: true } } }
  const backup = JSON.stringify({
    format: 'zorbo-adm-config',
    version: 1,
    exportedAt: '2026-12-01T00:00:00.000Z',
    channels: [{ key: 'live:itch', data }],
  })
  expect(await call('restoreConfigChannel', { backup, key: 'live:itch' })).toBe(401)
  expect(await call('restoreConfigChannel', { backup, key: 'live' }, admin)).toBe(400)
  expect(await call('restoreConfigChannel', { backup, key: 'live:itch' }, admin)).toEqual({ ok: true })
  const { rows } = await host.database.admin.query('select key, data from game_config')
  expect(rows).toEqual([{ key: 'live:itch', data }])
  // An item that the backup lacks. Restoring the backup must keep it, marked `isGone`, so that its buyers keep its
  // look.
  const hat = { id: `custom_${'a'.repeat(32)}`, kind: 'item', enabled: true, forSale: true, shapes: [] }
  await host.database.admin.query('update game_config set data = $1', [{ builder: { elements: [hat] } }])
  expect(await call('restoreConfigChannel', { backup, key: 'live:itch' }, admin)).toEqual({ ok: true })
  const restored = await host.database.admin.query('select data from game_config')
  expect(restored.rows).toMatchObject([
    { data: { ...data, builder: { elements: [{ id: hat.id, isGone: true }] } } },
  ])
  expect(await call('getSystemStatus', undefined, admin)).toMatchObject({ database: true })
})
