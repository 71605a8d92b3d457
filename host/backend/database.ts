import { readFileSync } from 'node:fs'
import { PGlite } from '@electric-sql/pglite'
import type { Catalog } from './catalog.ts'
import { readCatalog } from './catalog.ts'

/** Whose rights a query has. */
export interface Caller {
  role: 'anon' | 'authenticated' | 'service_role'
  /** The signed-in user's id. */
  userId?: string
  /** Whose session it was, when it has ended. */
  formerUserId?: string
}

/** Server functions act with rights of their own, after their own checks. */
export const serviceCaller: Caller = { role: 'service_role' }

/** Runs one statement. */
export interface Sql {
  query<Row = unknown>(statement: string, values?: unknown[]): Promise<{ rows: Row[] }>
}

/** What every kind of database can do. */
export interface Engine extends Sql {
  /** Runs several statements without values. */
  exec(statements: string): Promise<unknown>
  /** All statements count, or none. The work may be done more than once: only the last time counts. */
  transaction<Result>(work: (sql: Sql) => Promise<Result>): Promise<Result>
}

export interface Database {
  /** Every right, no row-level rules: for accounts, and for tests that look behind the scenes. */
  admin: Engine
  catalog: Catalog
  /** A transaction under a caller's role. */
  as<Result>(caller: Caller, work: (sql: Sql) => Promise<Result>): Promise<Result>
  /** On a full disk queries may only read. */
  setFull(isFull: boolean): Promise<void>
  close(): Promise<void>
}

/** Opens the database in a folder, or a new one in memory, and brings its tables up to date. */
export async function openDatabase(folder?: string): Promise<Database> {
  const admin = await open(folder)
  let wasFull = false
  return {
    admin,
    catalog: await readCatalog(admin),
    async as(caller, work) {
      try {
        return await admin.transaction(async (sql) => {
          await sql.query(`select set_config('role', $1, true), set_config('request.jwt.claims', $2, true)`, [
            caller.role,
            JSON.stringify({ sub: caller.userId, role: caller.role }),
          ])
          return work({
            query: <Row>(statement: string, values?: unknown[]) =>
              completed(sql.query<Row>(statement, values)),
          })
        })
      } catch (error) {
        await endTransaction(admin)
        throw error
      }
    },
    async setFull(isFull) {
      if (isFull === wasFull) return
      wasFull = isFull
      await admin.exec(`set default_transaction_read_only = ${isFull}`)
    },
    close: () => admin.close(),
  }
}

async function open(folder?: string): Promise<PGlite> {
  try {
    const admin = await PGlite.create(folder)
    await admin.exec(sqlFile('local.sql'))
    await admin.exec(sqlFile('schema.sql'))
    return admin
  } catch (error) {
    const reason = (error as Error | undefined)?.message ?? error
    throw new Error(`The database in ${folder} can't be opened: ${reason}`, { cause: error })
  }
}

/** A statement that overflows the database's stack ends without an error, and without having done anything. */
async function completed<Answer extends { command?: string }>(statement: Promise<Answer>): Promise<Answer> {
  const answer = await statement
  if (!answer.command) throw new Error('The database broke off a statement')
  return answer
}

/** After such a break the transaction stays open, and the first attempts to end it break off too. */
async function endTransaction(admin: PGlite): Promise<void> {
  for (let attempt = 0; attempt < 5; attempt += 1) {
    const [ended] = await admin.exec('rollback').catch(() => [])
    if (ended?.command) return
  }
}

function sqlFile(name: string): string {
  return readFileSync(new URL(name, import.meta.url), 'utf8')
}
