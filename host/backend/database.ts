import { isServerUrl } from '../dataFolder.ts'
import type { Catalog } from './catalog.ts'
import { readCatalog } from './catalog.ts'
import { connectToServer } from './databaseServer.ts'
import { openEmbedded } from './embeddedDatabase.ts'
import { updateTables } from './tables.ts'

/** The sender of a request. The database applies the sender's rights to the request's queries. */
export interface Caller {
  role: 'anon' | 'authenticated'
  /** The signed-in user's id. */
  userId?: string
  /** The user's id if their session has ended. */
  formerUserId?: string
}

/** Runs one SQL statement per call. */
export interface Sql {
  query<Row = unknown>(statement: string, values?: unknown[]): Promise<{ rows: Row[] }>
}

/** The interface that the embedded database and a database server share. */
export interface Engine extends Sql {
  /** Runs several statements, without parameters. */
  exec(statements: string): Promise<unknown>
  /** Applies all statements or none. `work` may run more than once; only the last run counts. */
  transaction<Result>(work: (sql: Sql) => Promise<Result>): Promise<Result>
  /**
   * Resolves when earlier writes would survive a power cut. Missing if every write is durable as soon as it resolves.
   */
  flush?(): Promise<void>
  close(): Promise<void>
}

export interface Database {
  /**
   * Runs queries with all rights and without row-level security. Only for the host itself, after it has checked the
   * caller's rights.
   */
  admin: Engine
  catalog: Catalog
  /** Runs a transaction with a caller's rights. */
  as<Result>(caller: Caller, work: (sql: Sql) => Promise<Result>): Promise<Result>
  /** Makes queries read-only while the disk is full. */
  setFull(isFull: boolean): void
  close(): Promise<void>
}

/** Connects to a database server, or opens a database folder, and brings the tables up to date. */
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
  const isServer = isServerUrl(place)
  try {
    const engine = await (isServer ? connectToServer(place) : openEmbedded(place))
    await updateTables(engine)
    return engine
  } catch (error) {
    const name = isServer ? 'database of DATABASE_URL' : `database in ${place}`
    const reason = (error as Error | undefined)?.message ?? error
    throw new Error(`The ${name} can't be opened: ${reason}`, { cause: error })
  }
}
