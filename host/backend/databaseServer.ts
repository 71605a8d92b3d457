import { setTimeout as wait } from 'node:timers/promises'
import { DatabaseError, Pool, type QueryConfig, types } from 'pg'
import { Busy } from '../answers.ts'
import type { Engine } from './database.ts'

/** Of one host. A server takes a hundred unless told otherwise. */
const connections = 10
const longestConnectingMs = 5_000
const longestIdleMs = 60_000
/** Nobody waits longer for an answer. */
const longestQueryMs = 30_000
/** Nobody waits for these, and an index on a large table takes its time. */
const longestScriptMs = 24 * 3_600_000

/** How often work is begun again after others got in its way, and how long it may keep out of theirs before. */
const mostAttempts = 10
const longestPauseMs = 20

/** What is done at the same time counts as if it was done one after another, and a host that is gone holds nobody up. */
const sessionSettings = `
  set default_transaction_isolation = 'serializable';
  set idle_in_transaction_session_timeout = ${longestQueryMs};
  set client_connection_check_interval = 10000;
  set timezone = 'UTC'`

types.setTypeParser(types.builtins.INT8, Number)

type Run = <Row>(statement: QueryConfig & { query_timeout?: number }) => Promise<{ rows: Row[] }>

/** A PostgreSQL server. Any number of hosts may share it. */
export async function openServer(url: string): Promise<Engine> {
  const pool = new Pool({
    connectionString: withUsualModes(url),
    max: connections,
    connectionTimeoutMillis: longestConnectingMs,
    idleTimeoutMillis: longestIdleMs,
    query_timeout: longestQueryMs,
    keepAlive: true,
    onConnect: (client) => client.query(sessionSettings),
  })
  // Whoever uses a connection that breaks hears of it by his query.
  pool.on('error', () => {})
  pool.on('connect', (client) => client.on('error', () => {}))
  await checkServer(pool)
  let isAway = false

  /** Lends a connection. While the server is away nobody gets one, and the first to find it back tells so. */
  async function connected<Result>(work: (run: Run) => Promise<Result>): Promise<Result> {
    const client = await pool.connect().catch(noteAbsence)
    if (isAway) console.log('The database server is back.')
    isAway = false
    let isCut = false
    try {
      return await work((statement) => {
        if (isCut) throw new Busy()
        return client.query(statement).catch((error) => {
          isCut ||= isAbsence(error)
          return isCut ? noteAbsence(error) : Promise.reject(error)
        })
      })
    } finally {
      client.release(isCut || client.getTransactionStatus() !== 'I')
    }
  }

  function noteAbsence(error: unknown): never {
    if (!isAway) console.error(`The database server is away: ${reasonOf(error)}`)
    isAway = true
    throw new Busy()
  }

  return {
    query: (text, values) => untilAlone(() => connected((run) => run({ text, values }))),
    exec: (text) => untilAlone(() => connected((run) => run({ text, query_timeout: longestScriptMs }))),
    transaction: (work) =>
      untilAlone(() =>
        connected(async (run) => {
          await run({ text: 'begin' })
          try {
            const result = await work({ query: (text, values) => run({ text, values }) })
            await run({ text: 'commit' })
            return result
          } catch (error) {
            await run({ text: 'rollback' })
            throw error
          }
        }),
      ),
    close: () => pool.end(),
  }
}

/** Two that got in each other's way part by chance. */
async function untilAlone<Result>(work: () => Promise<Result>): Promise<Result> {
  for (let attempt = 1; attempt <= mostAttempts; attempt += 1) {
    try {
      return await work()
    } catch (error) {
      if (!isConflict(error)) throw error
    }
    await wait(Math.random() * longestPauseMs * attempt)
  }
  throw new Busy()
}

/** A transaction that can't count as if alone, or two that wait for each other. */
function isConflict(error: unknown): boolean {
  return error instanceof DatabaseError && ['40001', '40P01'].includes(error.code ?? '')
}

/** Whether the server can't work now, rather than not do this. */
function isAbsence(error: unknown): boolean {
  return !(error instanceof DatabaseError) || /^(08|57P|53[23])/.test(error.code ?? '')
}

async function checkServer(pool: Pool): Promise<void> {
  try {
    const { rows } = await pool.query('show server_encoding')
    if (rows[0].server_encoding !== 'UTF8') throw new Error('its encoding has to be UTF8')
  } catch (error) {
    await pool.end()
    throw new Error(reasonOf(error))
  }
}

/** Never more than the server itself has said, or a code: of a mistyped address any part may be the password. */
function reasonOf(error: unknown): string {
  const { code, message } = error as { code?: string; message: string }
  return (error instanceof DatabaseError ? undefined : code) ?? message
}

/** Has `sslmode` mean what it means to all other programs. */
function withUsualModes(url: string): string {
  return url.includes('sslmode=') ? `${url}&uselibpqcompat=true` : url
}
