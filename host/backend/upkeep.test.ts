import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { type Database, openDatabase } from './database.ts'
import { newTestData } from './emptyDatabase.fixture.ts'
import { startUpkeep, tidy } from './upkeep.ts'

const data = await newTestData()
let database: Database
beforeAll(async () => {
  database = await openDatabase(data.database)
})
afterAll(async () => {
  await database.close()
  await data.remove()
})

const firstValue = async (sql: string) => Object.values((await database.admin.query<object>(sql)).rows[0]!)[0]

test('deletes old rows, and reuses the space of overwritten ones', async () => {
  await database.admin.exec(`
    insert into site_events (created_at, event, visitor_id, path, channel)
    select now() - day * interval '1 day', 'page_view', 'anonymous-x', '/', 'web' from generate_series(1, 500) day`)
  await tidy(database, () => Number.POSITIVE_INFINITY)
  expect(await firstValue('select count(*) from site_events')).toBe(399)

  await database.admin.exec(
    `insert into device_backups select 'code' || n, '', '{}' from generate_series(1, 2000) n`,
  )
  const sizes: number[] = []
  for (let turn = 0; turn < 6; turn += 1) {
    await database.admin.exec(`update device_backups set payload = jsonb_build_object('turn', ${turn})`)
    await tidy(database, () => Number.POSITIVE_INFINITY)
    sizes.push(await firstValue(`select pg_total_relation_size('device_backups')::float`))
  }
  expect(sizes.at(-1)! / sizes[1]!).toBeLessThan(1.5)
})

test('cleans up immediately when the free disk space has dropped sharply', async () => {
  let room = 1e9
  const upkeep = startUpkeep(database, () => room)
  const remains = `select n_dead_tup::int from pg_stat_user_tables where relname = 'device_backups'`
  await database.admin.exec(`update device_backups set payload = '{}'; select pg_stat_force_next_flush()`)
  upkeep.checkFreeSpace()
  expect(await firstValue(remains)).toBeGreaterThan(1000)
  room -= 1e8
  upkeep.checkFreeSpace()
  await expect.poll(() => firstValue(remains)).toBe(0)
  upkeep.stop()
})

test('logs when the disk is full, and when it has free space again', async () => {
  vi.useFakeTimers({ toFake: ['setInterval'] })
  const told = [vi.spyOn(console, 'error').mockReturnValue(), vi.spyOn(console, 'log').mockReturnValue()]
  const times = () => told.map((output) => output.mock.calls.length)
  let room = 1e9
  const upkeep = startUpkeep(database, () => room)
  room = 0
  upkeep.checkFreeSpace()
  await expect.poll(times).toEqual([1, 0])
  upkeep.checkFreeSpace()
  room = 1e9
  vi.advanceTimersByTime(60_000)
  await expect.poll(times).toEqual([1, 1])
  upkeep.stop()
  vi.useRealTimers()
  vi.restoreAllMocks()
})

test('limits how much of the journal has to be replayed after a crash', async () => {
  const journal = 'select pg_wal_lsn_diff(pg_current_wal_lsn(), redo_lsn)::float from pg_control_checkpoint()'
  for (let file = 0; file < 17; file += 1) {
    await database.admin.exec(`select pg_logical_emit_message(false, '', '')`)
    await database.admin.exec('select pg_switch_wal()')
  }
  expect(await firstValue(journal)).toBeGreaterThan(2 ** 28)
  await tidy(database, () => 0)
  expect(await firstValue(journal)).toBeLessThan(1_000_000)
})
