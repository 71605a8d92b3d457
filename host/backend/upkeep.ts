import { Busy } from '../responses.ts'
import type { Database, Engine } from './database.ts'

/** The maximum size of the database's journal. After a crash, replaying that much takes a second. */
const maxJournalBytes = 256 * 1024 * 1024
/** A table is vacuumed after this many changed rows, so that each run is short. */
const vacuumThresholdRows = 1_000
/**
 * Rows that are this many transactions old get frozen. If an unfrozen row became two billion transactions old, the
 * database would refuse all writes.
 */
const maxTransactionAge = 100_000_000

/**
 * Tables whose rows are deleted after 400 days: the panel looks back 13 months at most, and no device resends changes
 * that late.
 */
const expiringRows = [
  ['public.site_events', 'created_at'],
  ['public.crm_events', 'created_at'],
  ['public.player_batches', 'arrived_at'],
] as const
const rowsPerBatch = 1_000

/** Vacuuming a table requires as much free disk space as the table's size, but never more than this many bytes. */
const maxWrittenBytes = 2 * 1024 ** 3

/** An arbitrary number that identifies the lock. */
export const upkeepLock = 438_274_412

const everyMs = 60_000
/**
 * If free disk space has dropped by this much since the last clean-up, the next one starts without waiting for the
 * timer: small changes to large rows can use up this much within a second.
 */
const tidyThresholdBytes = 64 * 1024 * 1024

export interface Upkeep {
  /** Call this after every request that may have written something. */
  checkFreeSpace(): void
  stop(): void
}

/** Tidies a database every minute, or sooner when the free disk space has shrunk by 64 MB or by half. */
export function startUpkeep(database: Database, freeSpace?: () => number): Upkeep {
  let freeSpaceBefore = freeSpace?.() ?? 0
  let isTidying = false
  let isStopped = false

  async function work() {
    if (isTidying) return
    isTidying = true
    try {
      await tidy(database, freeSpace)
    } catch (error) {
      // `Busy` means that the database server is unavailable, which has been logged already.
      if (!isStopped && !(error instanceof Busy))
        console.error('Cleaning up the database failed:', (error as Error).stack)
    }
    if (isStopped) return
    const wasFull = freeSpaceBefore === 0
    freeSpaceBefore = freeSpace?.() ?? 0
    if (wasFull && freeSpaceBefore > 0) console.log('The disk has free space again.')
    if (!wasFull && freeSpaceBefore === 0)
      console.error('The disk is full: nothing is stored until 64 MB are free.')
    isTidying = false
  }
  const timer = setInterval(work, everyMs).unref()
  return {
    checkFreeSpace() {
      if (freeSpace && freeSpace() < Math.max(freeSpaceBefore - tidyThresholdBytes, freeSpaceBefore / 2))
        void work()
    },
    stop() {
      isStopped = true
      clearInterval(timer)
    },
  }
}

/**
 * Deletes old rows. For the embedded database, also does the maintenance that a database server does by itself. Without
 * it, the journal and dead rows would fill the disk, and queries on large tables would slow down. The work is split
 * into small steps, since all other queries wait for each of them. A step only begins if the disk has space for what it
 * writes: on a full disk, the database would stop for good.
 */
export async function tidy(database: Database, freeSpace?: () => number): Promise<void> {
  if (freeSpace) {
    await shortenJournal(database.admin, freeSpace())
    await vacuumTables(database.admin, freeSpace)
    database.setFull(freeSpace() === 0)
    if (freeSpace() === 0) return
  }
  await deleteExpiredRows(database.admin)
}

async function shortenJournal(database: Engine, freeSpace: number): Promise<void> {
  const { rows: journal } = await database.query<{ isLong: boolean }>(
    `select pg_wal_lsn_diff(pg_current_wal_lsn(), redo_lsn) > $1 as "isLong" from pg_control_checkpoint()`,
    [Math.min(maxJournalBytes, freeSpace)],
  )
  if (journal[0]?.isLong) await database.exec('checkpoint')
}

/** Deletes rows that are no longer needed. Only one host does this at a time. */
async function deleteExpiredRows(database: Engine): Promise<void> {
  for (const [table, time] of expiringRows) {
    await database.query(
      `delete from ${table} where ctid = any (array(
         select ctid from ${table} where ${time} < now() - interval '400 days' order by ${time} limit ${rowsPerBatch}))
       and (select pg_try_advisory_xact_lock(${upkeepLock}))`,
    )
  }
}

async function vacuumTables(database: Engine, freeSpace: () => number): Promise<void> {
  // Flushes pending statistics first. Otherwise they may be missing the last second's changes.
  await database.exec('select pg_stat_force_next_flush()')
  const { rows: due } = await database.query<{ command: string; bytes: number }>(
    `select format('vacuum (freeze%s) %s',
       case when relkind = 'r' and n_mod_since_analyze > ${vacuumThresholdRows} + n_live_tup / 10 then ', analyze' end,
       relid::regclass) as command, least(pg_total_relation_size(relid), ${maxWrittenBytes}) as bytes
     from pg_stat_all_tables join pg_class on pg_class.oid = relid
     where n_dead_tup + n_ins_since_vacuum > ${vacuumThresholdRows} or age(relfrozenxid) > ${maxTransactionAge}`,
  )
  for (const { command, bytes } of due) {
    if (bytes < freeSpace()) await database.exec(command)
  }
}
