import { readFileSync } from 'node:fs'
import type { Catalog } from './catalog.ts'
import { readCatalog } from './catalog.ts'
import { openEmbedded } from './embeddedDatabase.ts'

/** Whose rights a query has. */
export interface Caller {
  role: 'anon' | 'authenticated'
  /** The signed-in user's id. */
  userId?: string
  /** Whose session it was, when it has ended. */
  formerUserId?: string
}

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
  close(): Promise<void>
}

export interface Database {
  /** Every right, no row-level rules: for what the host does itself, after checks of its own. */
  admin: Engine
  catalog: Catalog
  /** A transaction with a caller's rights. */
  as<Result>(caller: Caller, work: (sql: Sql) => Promise<Result>): Promise<Result>
  /** On a full disk queries may only read. */
  setFull(isFull: boolean): void
  close(): Promise<void>
}

/** Opens the database in a folder and brings its tables up to date. */
export async function openDatabase(folder: string): Promise<Database> {
  const engine = await open(folder)
  let isFull = false
  const admin: Engine = {
    ...engine,
    query: (statement, values) =>
      isFull ? admin.transaction((sql) => sql.query(statement, values)) : engine.query(statement, values),
    transaction: (work) =>
      engine.transaction(async (sql) => {
        if (isFull) await sql.query('set transaction read only')
        return work(sql)
      }),
  }
  return {
    admin,
    catalog: await readCatalog(admin),
    as: (caller, work) =>
      admin.transaction(async (sql) => {
        await sql.query(`select set_config('role', $1, true), set_config('request.jwt.claims', $2, true)`, [
          caller.role,
          JSON.stringify({ sub: caller.userId, role: caller.role }),
        ])
        return work(sql)
      }),
    setFull(full) {
      isFull = full
    },
    close: engine.close,
  }
}

async function open(folder: string): Promise<Engine> {
  try {
    const engine = await openEmbedded(folder)
    await engine.exec(sqlFile('local.sql'))
    await engine.exec(sqlFile('schema.sql'))
    return engine
  } catch (error) {
    const reason = (error as Error | undefined)?.message ?? error
    throw new Error(`The database in ${folder} can't be opened: ${reason}`, { cause: error })
  }
}

function sqlFile(name: string): string {
  return readFileSync(new URL(name, import.meta.url), 'utf8')
}
