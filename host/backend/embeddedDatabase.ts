import { constants, fdatasyncSync, fsyncSync } from 'node:fs'
import { PGlite } from '@electric-sql/pglite'
import { NodeFS } from '@electric-sql/pglite/nodefs'
import type { Engine, Sql } from './database.ts'

/**
 * Turns `fsync` on, but doesn't make commits wait for it. Deletes old journal files instead of reusing them, to free
 * disk space.
 */
const startParams = [
  ...PGlite.defaultStartParams.filter((parameter) => parameter !== '-F'),
  ...['-c', 'wal_sync_method=fsync', '-c', 'synchronous_commit=off', '-c', 'wal_recycle=off'],
]
const flushJournalQuery = `
  select pg_logical_emit_message(false, '', '', true)
  where pg_current_wal_insert_lsn() > pg_current_wal_flush_lsn()`

/** Opens PostgreSQL inside this process, with its data in a folder. It runs one transaction at a time. */
export async function openEmbedded(folder: string): Promise<Engine> {
  const database = await PGlite.create({ fs: new SafeFolder(folder), startParams })
  let nextFlush: Promise<unknown> | undefined
  return {
    ...withAbortCheck(database),
    exec: (statements) => database.exec(statements),
    async transaction(work) {
      try {
        return await database.transaction((sql) => work(withAbortCheck(sql)))
      } catch (error) {
        await endTransaction(database)
        throw error
      }
    },
    async flush() {
      // One `fsync` covers all earlier writes, so calls that wait at the same time share it.
      nextFlush ??= database.transaction((sql) => {
        nextFlush = undefined
        return sql.query(flushJournalQuery)
      })
      await nextFlush
    },
    close: () => database.close(),
  }
}

/**
 * Calls `fsync` when the database asks for it. Otherwise a power cut would lose writes that are still in the system's
 * cache.
 */
class SafeFolder extends NodeFS {
  override async init(...parameters: Parameters<NodeFS['init']>) {
    const { emscriptenOpts } = await super.init(...parameters)
    const preRun = [...(emscriptenOpts.preRun ?? []), addForcedWrites]
    return { emscriptenOpts: { ...emscriptenOpts, preRun } }
  }
}

interface OpenFile {
  nfd: number
  node: { mode: number }
}

function addForcedWrites({ NODEFS }: { NODEFS: { stream_ops: { fsync?(file: OpenFile): number } } }): void {
  NODEFS.stream_ops.fsync = ({ nfd, node }) => {
    const isFolder = (node.mode & constants.S_IFMT) === constants.S_IFDIR
    try {
      if (isFolder) fsyncSync(nfd)
      else fdatasyncSync(nfd)
    } catch (error) {
      // Windows refuses to sync folders, and files that are only open for reading.
      const isRefused = process.platform === 'win32' && (error as NodeJS.ErrnoException).code === 'EPERM'
      if (!isRefused) throw error
    }
    return 0
  }
}

function withAbortCheck(sql: Pick<PGlite, 'query'>): Sql {
  return {
    query: <Row>(statement: string, values?: unknown[]) => completed(sql.query<Row>(statement, values)),
  }
}

/** Rejects if the database aborted the statement without reporting an error, as it does after a stack overflow. */
async function completed<Result extends { command?: string }>(statement: Promise<Result>): Promise<Result> {
  const result = await statement
  if (!result.command) throw new Error('The database aborted a statement')
  return result
}

/** Rolls back a failed transaction. After a stack overflow, this can take several attempts. */
async function endTransaction(database: PGlite): Promise<void> {
  for (let attempt = 0; attempt < 5; attempt += 1) {
    const [ended] = await database.exec('rollback').catch(() => [])
    if (ended?.command) return
  }
}
