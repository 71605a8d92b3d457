import { createHash } from 'node:crypto'
import { readFileSync } from 'node:fs'
import { setTimeout as wait } from 'node:timers/promises'
import type { Engine } from './database.ts'

/** An arbitrary key for the advisory lock that is held while the tables are updated. */
const updateLock = 438_274_411

/**
 * How long an update waits for a table that is in use, for example by a backup. During this time, all other queries on
 * that table wait behind the update, also those of other hosts. Longer than PostgreSQL's `deadlock_timeout` of one
 * second: only then does an automatic vacuum make way, which can otherwise take hours.
 */
const maxLockWait = '2s'
/** PostgreSQL's error code for a lock that didn't become free in time. */
const lockNotAvailable = '55P03'
const pollMs = 1_000

const scripts = ['accounts.sql', 'schema.sql'].map((name) =>
  readFileSync(new URL(name, import.meta.url), 'utf8'),
)

export const tablesVersion = createHash('sha256').update(scripts.join('\n')).digest('hex')

/**
 * Creates the tables, or updates them to this version. Skips the SQL scripts if this version has already run them,
 * because they lock the tables and make all queries wait. An older host that restarts after an update therefore changes
 * nothing.
 */
export async function updateTables(engine: Engine): Promise<void> {
  if (await hasRun(engine, tablesVersion)) return
  // Each script has its own transaction, to unlock the accounts before it locks other tables. Saves lock those tables
  // first and then the accounts, so a single transaction could deadlock with them.
  for (const script of scripts) {
    await runWhenFree(
      engine,
      `begin isolation level read committed;
      set local lock_timeout = '${maxLockWait}';
      select pg_advisory_xact_lock(${updateLock});
      ${script}
      commit`,
    )
  }
  await engine.query('insert into auth.table_versions (hash) values ($1) on conflict do nothing', [
    tablesVersion,
  ])
}

/** Runs statements that lock tables. If a table is in use for longer, waits without keeping other queries waiting. */
async function runWhenFree(engine: Engine, statements: string): Promise<void> {
  for (let attempt = 1; ; attempt += 1) {
    try {
      await engine.exec(statements)
      return
    } catch (error) {
      if ((error as { code?: string }).code !== lockNotAvailable) throw error
    }
    if (attempt === 1) {
      console.log(
        'The database must be updated for this version, but its tables are in use, probably by a backup or by another host that is updating them. Waiting for its end.',
      )
    }
    // At first, doesn't wait for automatic vacuums: they make way for the second attempt, except those that prevent a
    // wraparound of transaction ids.
    await waitForTransactions(engine, attempt > 1)
  }
}

/**
 * Resolves when all transactions that now use the site's tables have ended. Only `withVacuums` also waits for automatic
 * vacuums.
 */
async function waitForTransactions(engine: Engine, withVacuums: boolean): Promise<void> {
  const before = await findTransactions(engine, withVacuums)
  do await wait(pollMs)
  while ((await findTransactions(engine, withVacuums)).some((id) => before.includes(id)))
}

/** Resolves with the ids of the transactions that use the site's tables. */
async function findTransactions(engine: Engine, withVacuums: boolean): Promise<string[]> {
  // Leaves out locks of the mode `SIReadLock`: they block nobody, and can remain after their transaction's end. Only
  // automatic vacuums have no `usesysid`.
  const { rows } = await engine.query<{ id: string }>(
    `select virtualtransaction as id from pg_locks join pg_stat_activity using (pid)
     where datname = current_database() and (usesysid is not null or $1) and mode <> 'SIReadLock' and relation in (
       select oid from pg_class where relnamespace in (to_regnamespace('auth'), to_regnamespace('public')))`,
    [withVacuums],
  )
  return rows.map(({ id }) => id)
}

/**
 * Whether the roles exist and have their rights. Roles belong to the server, not to the database, so they may be
 * missing after a backup was restored on another server.
 */
const haveRights = `(
  select count(*) = 2 from pg_roles where rolname in ('anon', 'authenticated')
    and has_schema_privilege(oid, 'auth', 'usage') and pg_has_role(oid, 'usage'))`

async function hasRun(engine: Engine, version: string): Promise<boolean> {
  const { rows: tables } = await engine.query<{ exist: boolean }>(
    `select to_regclass('auth.table_versions') is not null as exist`,
  )
  if (!tables[0]?.exist) return false
  const { rows } = await engine.query(`select from auth.table_versions where hash = $1 and ${haveRights}`, [
    version,
  ])
  return rows.length > 0
}
