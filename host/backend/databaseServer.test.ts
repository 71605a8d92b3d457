import { once } from 'node:events'
import { type AddressInfo, connect, createServer } from 'node:net'
import { setTimeout as wait } from 'node:timers/promises'
import { afterEach, beforeEach, expect, inject, test, vi } from 'vitest'
import { changeProgress } from '../functions/playerProgress.ts'
import { Busy } from '../responses.ts'
import { startTestHost, type TestHost } from '../testHost.fixture.ts'
import { type Engine, openDatabase } from './database.ts'
import { connectToServer } from './databaseServer.ts'
import { newTestData, runOnServer } from './emptyDatabase.fixture.ts'
import { tidy, upkeepLock } from './upkeep.ts'

const server = inject('databaseServer')!
const account = { email: 'chefe@example.com', password: 'uma senha longa' }
const event = { event: 'page_view', visitor_id: 'anonymous-x', path: '/', channel: 'web' }

let data: Awaited<ReturnType<typeof newTestData>>
let name: string
const hosts: TestHost[] = []

beforeEach(async () => {
  data = await newTestData()
  name = new URL(data.database).pathname.slice(1)
})
afterEach(async () => {
  vi.restoreAllMocks()
  for (const host of hosts.splice(0)) await host.close()
  await data.remove()
})

async function startHosts(count: number): Promise<TestHost[]> {
  const start = () => startTestHost({ data, administrator: account })
  hosts.push(...(await Promise.all(Array.from({ length: count }, start))))
  return hosts
}

const call = (host: TestHost, path: string, body: object, headers = {}) =>
  fetch(host.url + path, { method: 'POST', body: JSON.stringify(body), headers })
const addEvent = (host: TestHost) => call(host, '/rest/v1/site_events', event)
const breakConnections = () =>
  runOnServer(server, `select pg_terminate_backend(pid) from pg_stat_activity where datname = '${name}'`)

test('hosts that start together on an empty server share its accounts, and one of them creates the first', async () => {
  await runOnServer(server, `drop database ${name}`)
  await runOnServer(server, `create database ${name}`)
  const [one, other] = await startHosts(2)
  expect(hosts.filter(({ newAdministrator }) => newAdministrator)).toHaveLength(1)
  const signedIn = await call(one!, '/auth/v1/token?grant_type=password', account)
  const { access_token, refresh_token } = (await signedIn.json()) as Record<string, string>
  const headers = { Authorization: `Bearer ${access_token}` }
  expect((await fetch(`${other!.url}/auth/v1/user`, { headers })).status).toBe(200)
  const renewal = '/auth/v1/token?grant_type=refresh_token'
  expect((await call(other!, renewal, { refresh_token })).status).toBe(200)
  expect((await call(other!, '/auth/v1/logout', {}, headers)).status).toBe(204)
  expect((await fetch(`${one!.url}/auth/v1/user`, { headers })).status).toBe(403)
})

test('all changes that two hosts make at the same time count, once each', async () => {
  const [one, other] = await startHosts(2)
  const { rows } = await one!.database.admin.query<{ id: string }>('select id from auth.users')
  const userId = rows[0]!.id
  const saves = [one!, other!, one!, other!, one!, other!].map(({ database }) =>
    database.admin.transaction((sql) =>
      changeProgress(sql, userId, (record) => ({ ...record, stars: Number(record.stars ?? 0) + 1 })),
    ),
  )
  await Promise.all(saves)
  const stored = await one!.database.admin.query('select data from player_progress')
  expect(stored.rows).toEqual([{ data: { stars: 6 } }])
})

test('a host without its database server says when to try again, and works again once the server is back', async () => {
  const [host] = await startHosts(1)
  const log = vi.spyOn(console, 'error').mockReturnValue()
  vi.spyOn(console, 'log').mockReturnValue()
  await runOnServer(server, `alter database ${name} allow_connections false`)
  await breakConnections()
  for (const path of ['/rest/v1/site_events', '/auth/v1/token?grant_type=password']) {
    const response = await call(host!, path, path.includes('auth') ? account : event)
    expect([response.status, response.headers.get('retry-after')]).toEqual([503, '1'])
  }
  expect((await fetch(`${host!.url}/api/test/ping`)).status).toBe(200)
  expect(log.mock.calls).toEqual([[expect.stringContaining('The database server is unavailable')]])
  await runOnServer(server, `alter database ${name} allow_connections true`)
  expect((await addEvent(host!)).status).toBe(201)
})

test('queries wait for a free connection while the server refuses to open more', async () => {
  const log = vi.spyOn(console, 'error')
  await runOnServer(server, 'create role guest login connection limit 2')
  const engine = await connectToServer(Object.assign(new URL(data.database), { username: 'guest' }).href)
  const calls = Array.from({ length: 30 }, () => engine.query('select pg_sleep(0.01)'))
  expect(await Promise.all(calls)).toHaveLength(30)
  await engine.close()
  await runOnServer(server, 'drop role guest')
  expect(log).not.toHaveBeenCalled()
})

test('the host does not keep reconnecting to a server that refuses connections after silently losing older ones', async () => {
  let asked = 0
  const relay = createServer({ allowHalfOpen: true }, (host) => {
    asked += 1
    const there = connect(`${new URL(server).searchParams.get('host')}/.s.PGSQL.5432`)
    there.pipe(host)
    // Drops PostgreSQL's "terminate" message (`X`), so that the server doesn't notice that the host has disconnected.
    host.on('data', (data) => data.toString('latin1', 0, 1) === 'X' || there.write(data))
    host.on('close', () => there.destroy())
  })
  relay.listen(0, '127.0.0.1')
  await once(relay, 'listening')
  vi.spyOn(console, 'error').mockReturnValue()
  await runOnServer(server, 'create role guest login connection limit 1')
  const { port } = relay.address() as AddressInfo
  const engine = await connectToServer(`postgres://guest@127.0.0.1:${port}/${name}`)
  // Leaves a transaction open, which makes the host close the connection.
  await engine.query('begin')
  await expect(engine.query('select')).rejects.toThrow(Busy)
  expect(asked).toBe(2)
  await engine.close()
  relay.close()
  await runOnServer(server, 'drop role guest')
})

test('a script runs again after a deadlock', async () => {
  const database = await openDatabase(data.database)
  const waiting = `select from pg_locks where not granted and relation = 'players'::regclass`
  let script: Promise<unknown> | undefined
  await database.admin.transaction(async (sql) => {
    await sql.query('lock table players')
    script ??= database.admin.exec('begin; lock table game_config; lock table players; commit')
    await expect.poll(async () => (await sql.query(waiting)).rows).toHaveLength(1)
    await sql.query('lock table game_config')
  })
  await script
  await database.close()
})

test('a newer host that updates the tables doesn’t deadlock with other hosts’ saves', async () => {
  const before = await openDatabase(data.database)
  await before.admin.exec('delete from auth.table_versions')
  const waiting = `select from pg_locks where not granted and relation = 'player_batches'::regclass`
  let update: ReturnType<typeof openDatabase> | undefined
  await before.admin.transaction(async (sql) => {
    await sql.query('lock table player_batches in row exclusive mode')
    update ??= openDatabase(data.database)
    await expect.poll(async () => (await sql.query(waiting)).rows).toHaveLength(1)
    await sql.query('lock table auth.users in row share mode nowait')
  })
  for (const database of [before, await update!]) await database.close()
})

/** Makes PostgreSQL start an automatic vacuum of the visits that takes minutes. */
async function startLongVacuum(engine: Engine): Promise<void> {
  await engine.exec(`
    alter table site_events set (autovacuum_vacuum_insert_threshold = 0, autovacuum_vacuum_insert_scale_factor = 0,
      autovacuum_vacuum_cost_delay = 100, autovacuum_vacuum_cost_limit = 1);
    insert into site_events (event, visitor_id, path, channel)
    select 'page_view', 'anonymous-x', '/', 'web' from generate_series(1, 100000)`)
  const changeServer = async (change: string) => {
    await runOnServer(server, `alter system ${change}`)
    await runOnServer(server, 'select pg_reload_conf()')
  }
  await changeServer(`set autovacuum_naptime = '1s'`)
  const vacuums = () => engine.query('select from pg_stat_progress_vacuum where datname = current_database()')
  await expect.poll(async () => (await vacuums()).rows).toHaveLength(1)
  await changeServer('reset autovacuum_naptime')
}

test('a newer host waits for the end of a backup without keeping others waiting, and for nothing else', async () => {
  const log = vi.spyOn(console, 'log').mockReturnValue()
  const before = await openDatabase(data.database)
  await before.admin.exec('delete from auth.table_versions')
  await startLongVacuum(before.admin)
  let update: ReturnType<typeof openDatabase> | undefined
  await before.admin.transaction(async (another) => {
    // Uses none of the site's tables, like an operator's forgotten console.
    await another.query('select from pg_class')
    await before.admin.transaction(async (backup) => {
      await backup.query('lock table auth.users in access share mode')
      update ??= openDatabase(data.database)
      await expect.poll(() => log.mock.calls).toEqual([[expect.stringContaining('in use')]])
      await before.admin.query('select from auth.users')
      await wait(1_500)
      const waiting = `select from pg_locks join pg_database d on d.oid = database where datname = $1 and not granted`
      expect((await backup.query(waiting, [name])).rows).toEqual([])
    })
    await update
  })
  for (const database of [before, await update!]) await database.close()
})

test('a backup that was restored on a server without its roles works for everybody as before', async () => {
  const rights = `
    select (select json_agg(p order by tablename, policyname) from pg_policies p) as rows,
      (select json_agg(c order by table_name, column_name, grantee, privilege_type)
       from information_schema.column_privileges c where grantee in ('anon', 'authenticated')) as columns`
  const before = await openDatabase(data.database)
  const expected = await before.admin.query(rights)
  await before.close()
  await runOnServer(data.database, 'drop owned by anon, authenticated')
  const [host] = await startHosts(1)
  expect((await addEvent(host!)).status).toBe(201)
  expect((await host!.database.admin.query(rights)).rows).toEqual(expected.rows)
})

test('when the server cannot write any more, players are told that the disk is full', async () => {
  const [host] = await startHosts(1)
  await runOnServer(server, `alter database ${name} set default_transaction_read_only = on`)
  await breakConnections()
  await vi.waitFor(async () => expect((await addEvent(host!)).status).toBe(507))
})

test('only one host at a time deletes old rows', async () => {
  const [one, other] = await startHosts(2)
  await one!.database.admin.exec(`
    insert into site_events (created_at, event, visitor_id, path, channel)
    select now() - n * interval '200 days', 'page_view', 'anonymous-x', '/', 'web' from generate_series(1, 3) n`)
  const left = async () => (await one!.database.admin.query('select from site_events')).rows.length
  await one!.database.admin.transaction(async (sql) => {
    await sql.query('select pg_advisory_xact_lock($1)', [upkeepLock])
    await tidy(other!.database)
    expect(await left()).toBe(3)
  })
  await tidy(other!.database)
  expect(await left()).toBe(1)
})

const unreadable = "the URL isn't valid. In the password, write # as %23, / as %2F, ? as %3F and @ as %40."
test.each([
  ['postgres://zorbo:geheim@127.0.0.1:1/zorbo', 'ECONNREFUSED'],
  ['postgres://zorbo:geheim@nowhere.invalid/zorbo', 'ENOTFOUND'],
  ['postgres://zorbo:gehe#im@127.0.0.1/zorbo', unreadable],
  ['postgres://localhost:1/geheim@127.0.0.1/zorbo', unreadable],
  [server.replace('/postgres?', '/geheim?').replace('postgres@', 'zorbo@'), 'role "zorbo" does not exist'],
])('an error about a wrong database URL does not reveal its password: %s', async (url, reason) => {
  const failure = await openDatabase(url).catch((error: Error) => error)
  expect((failure as Error).message).toBe(`The database of DATABASE_URL can't be opened: ${reason}`)
})
