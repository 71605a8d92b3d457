import { isServerAddress } from '../dataFolder.ts'
import type { Catalog } from './catalog.ts'
import { readCatalog } from './catalog.ts'
import { openServer } from './databaseServer.ts'
import { openEmbedded } from './embeddedDatabase.ts'
import { bringUpToDate } from './tables.ts'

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
  /** Waits until what was done outlives a power cut. Where it is missing, everything does at once. */
  written?(): Promise<void>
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

/** Opens the database at a server's address or in a folder, and brings its tables up to date. */
export async function openDatabase(place: string): Promise<Database> {
  const engine = await open(place)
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

async function open(place: string): Promise<Engine> {
  const isServer = isServerAddress(place)
  try {
    const engine = await (isServer ? openServer(place) : openEmbedded(place))
    await bringUpToDate(engine)
    return engine
  } catch (error) {
    const name = isServer ? 'database of DATABASE_URL' : `database in ${place}`
    const reason = (error as Error | undefined)?.message ?? error
    throw new Error(`The ${name} can't be opened: ${reason}`, { cause: error })
  }
}
