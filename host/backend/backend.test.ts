import { createClient, type SupabaseClient } from '@supabase/supabase-js'
import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest'
import { insertAnonymously } from '#shell/backend.ts'
import { runReturnPage, startTestHost, type TestHost } from '../testHost.fixture.ts'
import { ensureAdministrator } from './accounts.ts'
import { passwordMatches } from './passwords.ts'

const email = 'chefe@example.com'
let password = 'uma senha longa'
let host: TestHost
let visitor: SupabaseClient
let admin: SupabaseClient
let isDiskFull = false
const resetLinks: string[] = []

beforeAll(async () => {
  host = await startTestHost({
    administrator: { email, password },
    deliverResetLink: (_email, link) => resetLinks.push(link),
    isDiskFull: () => isDiskFull,
    trustProxy: true,
  })
  visitor = newClient()
  admin = newClient()
  expect((await admin.auth.signInWithPassword({ email, password })).error).toBeNull()
})

afterAll(() => host.close())

function newClient(): SupabaseClient {
  return createClient(host.url, 'local', { auth: { autoRefreshToken: false, persistSession: false } })
}

describe('tables', () => {
  const event = {
    event: 'page_view',
    visitor_id: 'anonymous-x',
    path: '/faq',
    source: 'Direto',
    channel: 'web',
  }
  const rating = { test_rating: 5, site_rating: 4, lang: 'pt', player_id: 'D-12AB-34CD' }

  beforeEach(async () => {
    await host.database.admin.exec('truncate public.site_events, public.site_feedback, public.game_config')
  })

  test('anybody can add events and ratings, but only administrators can read them', async () => {
    expect((await visitor.from('site_events').insert(event)).status).toBe(201)
    expect((await visitor.from('site_feedback').insert(rating)).error).toBeNull()

    expect((await visitor.from('site_events').select()).error).toMatchObject({ code: '42501' })
    const { data } = await admin.from('site_events').select('event,source,created_at')
    expect(data).toEqual([
      { event: 'page_view', source: 'Direto', created_at: expect.stringMatching(/^20.*\+00:00$/) },
    ])
  })

  test.each([
    ['site_events', { ...event, path: 'x'.repeat(201) }, '23514'],
    ['site_events', { ...event, event: 'test_started' }, '23514'],
    ['site_events', { ...event, created_at: '2001-01-01' }, '42501'],
    ['site_events', { ...event, 'path") values (1); drop table site_events; --': 1 }, '42703'],
    ['site_feedback', { ...rating, test_rating: 6 }, '23514'],
    ['site_feedback', { ...rating, comment: 'x'.repeat(1001) }, '23514'],
    [
      'crm_events',
      { id: crypto.randomUUID(), event: 'x', visitor_id: 'x', session_id: 'x', payload: {} },
      '42501',
    ],
    ['game_config', { key: 'live', data: {} }, '42501'],
    ['user_roles', { user_id: crypto.randomUUID(), role: 'admin' }, '42501'],
    ['users', { email: 'x' }, 'PGRST205'],
  ])('a visitor cannot write to %s: %j', async (table, row, code) => {
    expect((await visitor.from(table).insert(row as object)).error).toMatchObject({ code })
  })

  test('an anonymous insert reports whether the row was stored', async () => {
    const plainFetch = fetch
    vi.stubGlobal('fetch', (path: string, call: RequestInit) => plainFetch(new URL(path, host.url), call))
    try {
      expect(await insertAnonymously('site_feedback', rating)).toBe(true)
      expect(await insertAnonymously('site_feedback', { ...rating, lang: 'fr' })).toBe(false)
      host.faults = () => 'cut'
      expect(await insertAnonymously('site_feedback', rating)).toBe(false)
    } finally {
      host.faults = undefined
      vi.unstubAllGlobals()
    }
    expect((await admin.from('site_feedback').select('id')).data).toHaveLength(1)
  })

  test('rows are found by the content of their columns, regardless of the characters it contains', async () => {
    const paths = ['/a,b', '/"quoted"', "/it's", '/100%', '/plain']
    for (const path of paths) await visitor.from('site_events').insert({ ...event, path })
    const find = async (change: (query: ReturnType<typeof select>) => PromiseLike<{ data: unknown }>) => {
      const { data } = await change(select())
      return (data as { path: string }[]).map((row) => row.path)
    }
    const select = () => admin.from('site_events').select('path').order('id')

    for (const path of paths) expect(await find((query) => query.eq('path', path))).toEqual([path])
    expect(await find((query) => query.in('path', ['/a,b', "/it's"]))).toEqual(['/a,b', "/it's"])
    expect(await find((query) => query.like('path', '/%b'))).toEqual(['/a,b'])
    expect(await find((query) => query.neq('path', '/plain').range(1, 2))).toEqual(paths.slice(1, 3))
    expect(
      await find((query) => query.gte('created_at', '2001-01-01').lt('created_at', '2002-01-01')),
    ).toEqual([])
    const newestFirst = await admin
      .from('site_events')
      .select('path')
      .order('id', { ascending: false })
      .limit(1)
    expect(newestFirst.data).toEqual([{ path: '/plain' }])
  })

  test('deeply nested and oversized input is refused or ignored', async () => {
    await admin.from('game_config').upsert({ key: 'live', data: { a: 'x'.repeat(1000) } })
    const nested = '['.repeat(7000) + ']'.repeat(7000)
    const insert = (row: string) => fetch(`${host.url}/rest/v1/site_events`, { method: 'POST', body: row })
    const read = (query: string) => fetch(`${host.url}/rest/v1/game_config?${query}`)
    // Adds a deeply nested `path` before the normal one. JSON parsers only keep the last field of that name, so the
    // database never sees the nested one.
    const hidden = JSON.stringify(event).replace('{', `{"path":${nested},`)
    const responses = await Promise.all([
      insert(nested),
      insert(hidden),
      insert(JSON.stringify([event, event])),
      read(`data=eq.${nested}`),
      read(`data=like.${'*'.repeat(5000)}`),
      read(`key=like.${'*'.repeat(5000)}`),
      read('key=eq.live&'.repeat(500)),
    ])
    expect(responses.map(({ status }) => status)).toEqual([400, 201, 413, 400, 400, 400, 400])
    expect(await (await read(`select=${'key,'.repeat(2000)}key`)).json()).toEqual([{ key: 'live' }])
    expect((await admin.from('site_events').select('path')).data).toEqual([{ path: '/faq' }])
  })

  test('only operators can send large documents, and a string that was cut inside an emoji can be stored', async () => {
    const large = { key: 'live', data: { text: 'x'.repeat(3_000_000) } }
    expect((await visitor.from('game_config').insert(large)).status).toBe(413)
    expect((await admin.from('site_feedback').insert({ ...rating, comment: large.data.text })).status).toBe(
      413,
    )
    expect((await admin.from('game_config').insert(large)).error).toBeNull()
    const author = (await admin.auth.getUser()).data.user!.id
    const draft = { config_key: 'live', name: 'Natal', kind: 'draft', data: large.data, author }
    expect((await admin.from('builder_versions').insert(draft)).error).toBeNull()

    const comment = 'C:\\u0000 \ud83d\ude00 \u0000 \ud83d'
    expect((await visitor.from('site_feedback').insert({ ...rating, comment })).error).toBeNull()
    const { data } = await admin.from('site_feedback').select('comment')
    expect(data).toEqual([{ comment: 'C:\\u0000 \ud83d\ude00 \ufffd \ufffd' }])
  })

  test('a single visitor cannot fill the disk, and operators have no limit', async () => {
    const body = 'x'.repeat(500_000)
    const headers = { 'X-Forwarded-For': '203.0.113.66' }
    const send = async (more = {}) => {
      const call = { method: 'POST', body, headers: { ...headers, ...more } }
      return (await fetch(`${host.url}/rest/v1/site_events`, call)).status
    }
    const statuses = new Set<number>()
    for (let turn = 0; turn < 420; turn++) statuses.add(await send())
    expect([...statuses]).toEqual([413, 429])
    const { access_token } = (await admin.auth.getSession()).data.session!
    expect(await send({ Authorization: `Bearer ${access_token}` })).toBe(413)
    expect(await send({ 'X-Forwarded-For': '203.0.113.67' })).toBe(413)
  })

  test('a statement that the database aborts is an error, and the next ones work', async () => {
    const nested = '['.repeat(500_000) + ']'.repeat(500_000)
    const broken = host.database.as({ role: 'anon' }, (sql) => sql.query('select $1::text::jsonb', [nested]))
    await expect(broken).rejects.toThrow(/aborted|stack depth/)
    expect((await host.database.admin.query('select 1 as one')).rows).toEqual([{ one: 1 }])
    expect((await visitor.from('site_events').insert(event)).error).toBeNull()
  })

  test('on a full disk, everything can be read but nothing is written', async () => {
    await visitor.from('site_events').insert(event)
    isDiskFull = true
    try {
      expect((await visitor.from('site_events').insert(event)).status).toBe(507)
      expect((await newClient().auth.signInWithPassword({ email, password })).error?.status).toBe(507)
      expect((await admin.from('site_events').select('path')).data).toEqual([{ path: '/faq' }])
    } finally {
      isDiskFull = false
    }
    expect((await visitor.from('site_events').insert(event)).status).toBe(201)
  })

  test('everybody can read the live configuration, and administrators can write it', async () => {
    const save = (client: SupabaseClient, data: object) =>
      client.from('game_config').upsert({ key: 'live', data, updated_at: new Date().toISOString() })
    expect((await save(admin, { tabs: { a: false } })).error).toBeNull()
    expect((await save(admin, { tabs: {} })).error).toBeNull()
    expect((await save(visitor, {})).error).toMatchObject({ code: '42501' })

    // Reads the row's version. An update only succeeds if the row still has that version.
    const read = await admin.from('game_config').select('updated_at').eq('key', 'live').single()
    const replace = (data: object) =>
      admin
        .from('game_config')
        .update({ data, updated_at: '2030-01-01T00:00:00.001Z' })
        .eq('key', 'live')
        .eq('updated_at', read.data!.updated_at)
        .select('key')
    expect([(await replace({ tabs: {} })).data, (await replace({})).data]).toEqual([[{ key: 'live' }], []])

    const live = visitor.from('game_config').select('key,data').in('key', ['live:itch', 'live'])
    expect((await live).data).toEqual([{ key: 'live', data: { tabs: {} } }])
    const none = await visitor.from('game_config').select('data').eq('key', 'live:itch').maybeSingle()
    expect(none).toMatchObject({ data: null, error: null })
    expect((await visitor.from('game_config').select('data').eq('key', 'x').single()).status).toBe(406)
  })

  test('an administrator can delete one rating, but never all by mistake', async () => {
    const { data } = await admin.from('site_feedback').insert([rating, rating]).select('id')
    expect((await admin.from('site_feedback').delete().eq('id', data![0]!.id)).error).toBeNull()
    expect((await admin.from('site_feedback').delete()).error).toMatchObject({ code: '21000' })
    expect((await admin.from('site_feedback').select('id')).data).toEqual([data![1]])
  })

  test('an account without the role has no administrator rights', async () => {
    await host.database.admin.exec(`
      insert into auth.users (email, encrypted_password)
      select 'ana@example.com', encrypted_password from auth.users`)
    const player = newClient()
    const { data } = await player.auth.signInWithPassword({ email: 'ana@example.com', password })
    // Only operators may add several rows in one request.
    expect((await player.from('site_events').insert([event, event])).status).toBe(413)
    const asAdmin = { _user_id: data.user!.id, _role: 'admin' }
    expect((await player.rpc('has_role', asAdmin)).data).toBe(false)
    expect((await visitor.rpc('has_role', asAdmin)).error).toMatchObject({ code: '42501' })
    await visitor.from('site_events').insert(event)
    expect((await player.from('site_events').select()).data).toEqual([])
    expect((await player.from('game_config').upsert({ key: 'live', data: {} })).error).toMatchObject({
      code: '42501',
    })

    const { data: boss } = await admin.auth.getUser()
    expect((await admin.rpc('has_role', { _user_id: boss.user!.id, _role: 'admin' })).data).toBe(true)
  })
})

describe('accounts', () => {
  test('a session can be renewed, even if a response got lost, and ends with the sign-out', async () => {
    const client = newClient()
    const { data } = await client.auth.signInWithPassword({ email: email.toUpperCase(), password })
    const first = data.session!.refresh_token
    host.faults = (path) => (path === '/auth/v1/token' ? 'lost' : undefined)
    const lost = fetch(`${host.url}/auth/v1/token?grant_type=refresh_token`, {
      method: 'POST',
      body: JSON.stringify({ refresh_token: first }),
    })
    await expect(lost).rejects.toThrow()
    host.faults = undefined

    const [renewed, again] = [
      await client.auth.refreshSession({ refresh_token: first }),
      await newClient().auth.refreshSession({ refresh_token: first }),
    ]
    expect(again.data.session?.refresh_token).toBe(renewed.data.session?.refresh_token)
    expect(renewed.data.user?.email).toBe(email)
    await client.auth.refreshSession()
    expect((await newClient().auth.refreshSession({ refresh_token: first })).error).toMatchObject({
      status: 400,
    })

    const { access_token, refresh_token } = (await client.auth.getSession()).data.session!
    expect((await client.auth.signOut()).error).toBeNull()
    expect((await newClient().auth.getUser(access_token)).error).not.toBeNull()
    const headers = { Authorization: `Bearer ${access_token}` }
    expect((await fetch(`${host.url}/rest/v1/site_events`, { headers })).status).toBe(401)
    expect((await newClient().auth.refreshSession({ refresh_token })).error).toMatchObject({ status: 400 })
    // Signs the operator in again, because signing out has ended all of the account's sessions.
    await admin.auth.signInWithPassword({ email, password })
  })

  test('an offline sign-out still counts hours later', async () => {
    const { data } = await newClient().auth.signInWithPassword({ email, password })
    const { access_token, refresh_token } = data.session!
    vi.useFakeTimers({ now: Date.now() + 7 * 3_600_000, toFake: ['Date'] })
    const headers = { Authorization: `Bearer ${access_token}` }
    const ask = (path: string, method: string) =>
      fetch(`${host.url}/auth/v1/${path}`, { method, headers }).then(({ status }) => status)
    const statuses = [
      await ask('user', 'GET'),
      await ask('logout?scope=%00', 'POST'),
      await ask('logout?scope=local', 'POST'),
    ]
    vi.useRealTimers()
    expect(statuses).toEqual([403, 400, 204])
    expect((await newClient().auth.refreshSession({ refresh_token })).error).toMatchObject({ status: 400 })
  })

  test('a token that the host did not sign gives no access', async () => {
    const forged = [{ alg: 'none' }, { sub: crypto.randomUUID(), role: 'service_role', aud: 'authenticated' }]
      .map((part) => Buffer.from(JSON.stringify(part)).toString('base64url'))
      .join('.')
    const response = await fetch(`${host.url}/rest/v1/game_config`, {
      headers: { Authorization: `Bearer ${forged}.` },
    })
    expect(response.status).toBe(401)
  })

  test('changing the password takes the current one, and ends all other sessions and the reset link', async () => {
    const elsewhere = newClient()
    await elsewhere.auth.signInWithPassword({ email, password })
    await visitor.auth.resetPasswordForEmail(email)
    const change = (current_password?: string) =>
      admin.auth.updateUser({ password: 'outra senha longa', current_password })
    expect((await change()).error).not.toBeNull()
    expect((await change('wrong')).error).not.toBeNull()
    expect((await change(password)).error).toBeNull()
    password = 'outra senha longa'
    expect((await elsewhere.auth.refreshSession()).error).toMatchObject({ status: 400 })
    expect((await admin.auth.refreshSession()).error).toBeNull()
    const { headers } = await fetch(resetLinks.pop()!, { method: 'POST', redirect: 'manual' })
    expect(headers.get('location')).toContain('otp_expired')
  })

  test('sending the same new password again succeeds, and guesses stay limited', async () => {
    const address = 'bia@example.com'
    await host.database.admin.query(
      'insert into auth.users (email, encrypted_password) select $1, encrypted_password from auth.users where email = $2',
      [address, email],
    )
    const client = newClient()
    await client.auth.signInWithPassword({ email: address, password })
    const change = async (next: string, current_password?: string) =>
      (await client.auth.updateUser({ password: next, current_password })).error?.status
    host.faults = (path, method) => (path === '/auth/v1/user' && method === 'PUT' ? 'lost' : undefined)
    expect(await change('senha da bia', password)).toBe(0)
    host.faults = undefined
    expect(await change('senha da bia', password)).toBeUndefined()
    expect(await Promise.all([1, 2].map(() => change('outra da bia', 'senha da bia')))).toEqual([
      undefined,
      undefined,
    ])

    // Marks the account's sessions as opened from a reset link, which allows changing the password without the current
    // one.
    await host.database.admin.query(
      'update auth.sessions set by_recovery = true where user_id in (select id from auth.users where email = $1)',
      [address],
    )
    expect(await Promise.all([1, 2].map(() => change('a nova da bia')))).toEqual([undefined, undefined])

    const guesses = []
    for (let turn = 0; turn < 11; turn++) guesses.push(await change(`palpite ${turn}`, 'errada'))
    expect(guesses).toEqual([...Array(10).fill(400), 429])
    expect(await change('a nova da bia')).toBe(429)
    const unknown = await fetch(`${host.url}/auth/v1/user`, {
      method: 'PUT',
      body: JSON.stringify({ password: 'a nova da bia' }),
    })
    expect(unknown.status).toBe(401)
  })

  test('signing out also ends the session of a reset link that was opened but not used', async () => {
    await visitor.auth.resetPasswordForEmail(email)
    const { session } = await runReturnPage(await fetch(resetLinks.pop()!, { method: 'POST' }))
    const client = newClient()
    await client.auth.signInWithPassword({ email, password })
    await client.auth.signOut({ scope: 'local' })
    const refresh_token = session.get('refresh_token')!
    expect((await newClient().auth.refreshSession({ refresh_token })).error).toMatchObject({ status: 400 })
    expect((await admin.auth.refreshSession()).error).toBeNull()
  })

  test('a forgotten password can be reset with a link that works once and only leads to the panel', async () => {
    const redirectTo = 'https://elsewhere.example/call-this-number'
    expect((await visitor.auth.resetPasswordForEmail('nobody@example.com', { redirectTo })).error).toBeNull()
    expect(resetLinks).toEqual([])
    // Anybody can request a reset link, with any URL as its target. The e-mail mustn't show it.
    const asked = await fetch(`${host.url}/auth/v1/recover?redirect_to=${redirectTo}`, {
      method: 'POST',
      headers: { 'X-Forwarded-Host': 'evil.example' },
      body: JSON.stringify({ email }),
    })
    expect(asked.status).toBe(200)
    expect(resetLinks[0]).toMatch(new RegExp(`^${host.url}/~oauth/reset\\?token=[\\w-]+$`))

    // A messenger opens the link to show a preview, which doesn't use it up.
    expect((await fetch(resetLinks[0]!)).status).toBe(200)
    const follow = () => fetch(resetLinks[0]!, { method: 'POST', redirect: 'manual' })
    const { path, session } = await runReturnPage(await follow())
    // Only a path, so the browser stays on the host name under which it opened the link.
    expect(path).toBe('/adm/nova-senha')
    const { access_token, refresh_token } = Object.fromEntries(session)
    expect((await follow()).headers.get('location')).toMatch(/^\/adm\/nova-senha#.*otp_expired/)

    const client = newClient()
    await client.auth.setSession({ access_token: access_token!, refresh_token: refresh_token! })
    expect((await client.auth.updateUser({ password: 'curta' })).error).toMatchObject({ status: 422 })
    password = 'a terceira senha'
    expect((await client.auth.updateUser({ password })).error).toBeNull()
    expect((await client.auth.updateUser({ password: 'mais uma senha' })).error).not.toBeNull()
    expect((await newClient().auth.signInWithPassword({ email, password })).error).toBeNull()
  })

  test('oversized sign-ins, and too many at the same time, are refused', async () => {
    const ask = (address: string, password: string) =>
      fetch(`${host.url}/auth/v1/token`, {
        method: 'POST',
        body: JSON.stringify({ email: address, password }),
      })
    expect((await ask('x'.repeat(7_000_000), 'x')).status).toBe(413)
    expect((await ask('x'.repeat(300), 'x')).status).toBe(400)
    const checks = Array.from({ length: 30 }, () =>
      passwordMatches('x', undefined).catch((error) => error.status),
    )
    const results = await Promise.all(checks)
    expect(results.filter((result) => result === 503)).toHaveLength(8)
  })

  test('password guesses are soon refused, even if they come from many addresses of one network', async () => {
    const guess = async (ip: string, guessed: string) => {
      const call = { email, password: guessed }
      const headers = { 'X-Forwarded-For': ip }
      const path = `${host.url}/auth/v1/token?grant_type=password`
      return (await fetch(path, { method: 'POST', headers, body: JSON.stringify(call) })).status
    }
    const statuses = []
    for (let turn = 0; turn < 11; turn++) statuses.push(await guess(`2001:db8:1:${turn}::1`, `guess ${turn}`))
    expect(statuses).toEqual([...Array(10).fill(400), 429])
    expect(await guess('2001:db8:1:ff::', password)).toBe(429)
    expect(await guess('2001:db8:1:100::', password)).toBe(200)
  })

  test('others can sign in while somebody guesses the passwords of many accounts', async () => {
    const enter = async (address: string, ip: string, given = password) => {
      const call = { email: address, password: given }
      const headers = { 'X-Forwarded-For': ip }
      const path = `${host.url}/auth/v1/token?grant_type=password`
      return (await fetch(path, { method: 'POST', headers, body: JSON.stringify(call) })).status
    }
    const guesses = Array.from({ length: 30 }, (_, at) =>
      enter(`${at}@example.com`, '203.0.113.70', 'slow guess'),
    )
    const others = await Promise.all(
      Array.from({ length: 14 }, (_, at) => enter(email, `203.0.113.${at + 71}`)),
    )
    expect(others).toEqual(Array(14).fill(200))
    expect(new Set(await Promise.all(guesses))).toEqual(new Set([400]))
  })

  test('when an existing account becomes the first administrator’s, its sessions end', async () => {
    const former = newClient()
    await former.auth.signInWithPassword({ email, password })
    const makeAdministrator = () => ensureAdministrator(host.database.admin, { email, password })
    expect(await makeAdministrator()).toBeUndefined()
    expect((await former.auth.refreshSession()).error).toBeNull()
    await host.database.admin.exec('delete from user_roles')
    expect(await makeAdministrator()).toMatchObject({ email })
    expect((await former.auth.refreshSession()).error).toMatchObject({ status: 400 })
  })
})
