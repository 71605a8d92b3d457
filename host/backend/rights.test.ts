import { afterAll, beforeAll, expect, test } from 'vitest'
import { type Caller, type Database, openDatabase } from './database.ts'
import { newTestData } from './emptyDatabase.fixture.ts'

const data = await newTestData()
let database: Database
const [owner, operator] = ['00000000-0000-4000-8000-000000000001', '00000000-0000-4000-8000-000000000002']

beforeAll(async () => {
  database = await openDatabase(data.database)
  await fillTables()
  await database.admin.exec(`insert into user_roles values ('${operator}', 'admin')`)
})
afterAll(async () => {
  await database.close()
  await data.remove()
})

const list = async (query: string) =>
  (await database.admin.query<{ entry: string }>(query)).rows.map(({ entry }) => entry)

test('every public table has row-level rules', async () => {
  const open = await list(
    `select relname as entry from pg_class
     where relnamespace = 'public'::regnamespace and relkind in ('r', 'p') and not relrowsecurity`,
  )
  expect(open).toEqual([])
})

const visitorRights = {
  game_config: 'select',
  site_events: 'insert event, visitor_id, path, source, channel',
  site_feedback: 'insert test_rating, site_rating, game_rating, comment, lang, player_id',
}
// Signed-in players may also add progress, but only their own.
const playerRights = { ...visitorRights, player_progress: 'insert data, updated_at' }
const callers: [string, Caller, Record<string, string>][] = [
  ['a visitor', { role: 'anon' }, visitorRights],
  ['a player', { role: 'authenticated', userId: '00000000-0000-4000-8000-000000000003' }, playerRights],
  [
    'the player who owns the rows',
    { role: 'authenticated', userId: owner },
    {
      ...visitorRights,
      player_grants: 'select id, user_id, created_at, items, reversed_at',
      // Owners may also replace their progress after a reset, which this test doesn't cover.
      player_progress: 'select; insert',
    },
  ],
  [
    'an operator',
    { role: 'authenticated', userId: operator },
    {
      ...playerRights,
      builder_versions: 'select; insert config_key, name, kind, data, author_email; delete',
      crm_events: 'select',
      game_config: 'select; insert; update',
      site_events: `select; ${visitorRights.site_events}`,
      site_feedback: `select; ${visitorRights.site_feedback}; delete`,
      support_tickets:
        'select id, created_at, user_id, player_id, message, email, whatsapp, lang, status, reply, replied_at, reply_seen; update status, reply, replied_at, reply_seen; delete',
      zorbo_adv_leaderboard: 'select; delete',
      zorbo_leaderboard: 'select; delete',
    },
  ],
]
test.each(callers)('%s can read and change only what they should', async (_, caller, expected) => {
  const found: Record<string, string> = {}
  for (const table of database.catalog.tables.keys()) {
    const rights = await rightsOf(caller, table)
    if (rights) found[table] = rights
  }
  expect(found).toEqual(expected)
})

const ownerColumns = ['user_id', 'author']

/** Adds a row to every table. Constraints on its content have nothing to do with rights, so they are removed first. */
async function fillTables() {
  const constraints = `select format('alter table %s drop constraint %I cascade', conrelid::regclass, conname) as entry
    from pg_constraint where connamespace = 'public'::regnamespace and contype in ('c', 'f', 'p', 'u')
    order by contype = 'p'`
  const columns = `select format('alter table %s alter %I drop not null', attrelid::regclass, attname) as entry
    from pg_attribute join pg_class on pg_class.oid = attrelid
    where relnamespace = 'public'::regnamespace and relkind = 'r' and attnum > 0 and attnotnull and attidentity = ''`
  for (const query of [constraints, columns]) await database.admin.exec((await list(query)).join(';'))
  for (const [table, { columns }] of database.catalog.tables) {
    const whose = ownerColumns.find((name) => columns.has(name))
    const row = whose ? `(${whose}) values ('${owner}')` : 'default values'
    await database.admin.exec(`insert into ${table} ${row}`)
    // Makes new rows belong to the caller by default.
    if (whose) await database.admin.exec(`alter table ${table} alter ${whose} set default auth.uid()`)
  }
}

async function rightsOf(caller: Caller, table: string): Promise<string> {
  const columns = [...database.catalog.tables.get(table)!.columns.keys()]
  const commands: [string, (column: string) => string][] = [
    ['select', (column) => `select ${column} from ${table}`],
    [
      'insert',
      (column) => {
        const value = ownerColumns.includes(column) ? `'${owner}'` : 'default'
        return `insert into ${table} (${column}) values (${value}) returning 1`
      },
    ],
    ['update', (column) => `update ${table} set ${column} = default returning 1`],
    ['delete', () => `delete from ${table} returning 1`],
    // `truncate` ignores row-level security, so only the privilege on the table matters.
    ['truncate', () => `select 1 where has_table_privilege('${table}', 'truncate')`],
  ]
  const rights: string[] = []
  for (const [command, write] of commands) {
    const open: string[] = []
    for (const column of columns) if (await isPossible(caller, write(column))) open.push(column)
    if (open.length === columns.length) rights.push(command)
    else if (open.length > 0) rights.push(`${command} ${open.join(', ')}`)
  }
  return rights.join('; ')
}

async function isPossible(caller: Caller, statement: string): Promise<boolean> {
  const undone = new Error()
  let rows: unknown[] = []
  await database
    .as(caller, async (sql) => {
      rows = (await sql.query(statement)).rows
      throw undone
    })
    .catch((error) => {
      if (error !== undone && error.code !== '42501') throw error
    })
  return rows.length > 0
}
