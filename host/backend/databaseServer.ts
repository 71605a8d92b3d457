import { setTimeout as wait } from 'node:timers/promises'
import { DatabaseError, Pool, type PoolClient, type QueryConfig, types } from 'pg'
import { Busy } from '../responses.ts'
import type { Engine } from './database.ts'

/** Of one host. A server takes a hundred unless told otherwise. */
const connections = 10
/** Where the server has fewer for this host, it looks for more so much later. */
const scarceMs = 10_000
/** For the server, or for a connection that others use. */
const connectTimeoutMs = 10_000
const maxIdleMs = 60_000
/** Then the host's system asks whether the server's machine is still there, for ten seconds. */
const maxSilenceMs = 10_000
/** Nobody waits longer for an answer. */
const queryTimeoutMs = 30_000
/** Nobody waits for these, and an index on a large table takes its time. */
const scriptTimeoutMs = 24 * 3_600_000

/** How often work is begun again after others got in its way, and how long it may keep out of theirs before. */
const maxAttempts = 10
const maxPauseMs = 20

/** What is done at the same time counts as if it was done one after another, and a host that is gone holds nobody up. */
const sessionSettings = `
  set default_transaction_isolation = 'serializable';
  set idle_in_transaction_session_timeout = ${queryTimeoutMs};
  set client_connection_check_interval = 10000;
  set timezone = 'UTC'`

types.setTypeParser(types.builtins.INT8, Number)

/** What the pool says when none of its connections became free in time. */
const allInUse = 'timeout exceeded when trying to connect'
/** The code of a server that starts or ends. Connections from before are lost, though nobody may have heard of it. */
const notReady = '57P03'

type Run = <Row>(statement: QueryConfig & { query_timeout?: number }) => Promise<{ rows: Row[] }>

/** A PostgreSQL server. Any number of hosts may share it. */
export async function openServer(url: string): Promise<Engine> {
  const pool = new Pool({
    connectionString: withUsualModes(url),
    max: connections,
    // Others may take all that the server has left.
    min: 1,
    connectionTimeoutMillis: connectTimeoutMs,
    idleTimeoutMillis: maxIdleMs,
    query_timeout: queryTimeoutMs,
    keepAlive: true,
    keepAliveInitialDelayMillis: maxSilenceMs,
    onConnect: (client) => client.query(sessionSettings),
  })
  // Whoever uses a connection that breaks hears of it by his query.
  pool.on('error', () => {})
  pool.on('connect', (client) => client.on('error', () => {}))
  const lent = new Set<PoolClient>()
  pool.on('acquire', (client) => lent.add(client))
  pool.on('release', (_error, client) => lent.delete(client))
  await checkServer(pool, url)
  let isAway = false

  /** Lends a connection. While the server is away nobody gets one, and the first to find it back tells so. */
  async function connected<Result>(work: (run: Run) => Promise<Result>): Promise<Result> {
    const client = await connect()
    if (isAway) console.log('The database server is back.')
    isAway = false
    let isCut = false
    try {
      return await work((statement) => {
        if (isCut) throw new Busy()
        return client.query(statement).catch((error) => {
          isCut ||= isAbsence(error)
          return isCut ? markUnavailable(error) : Promise.reject(error)
        })
      })
    } finally {
      client.release(isCut || client.getTransactionStatus() !== 'I')
    }
  }

  /** While a server refuses to open more connections, calls wait for those that are open. */
  async function connect(attempt = 1): Promise<PoolClient> {
    try {
      return await pool.connect()
    } catch (error) {
      if ((error as Error).message === allInUse) throw new Busy()
      // Those that the pool has given up don't count: when their other end is gone, they take minutes to close.
      const open = pool.idleCount + lent.size
      if (open === 0 || !(error instanceof DatabaseError) || error.code === notReady)
        return markUnavailable(error)
      if (attempt === maxAttempts) throw new Busy()
      if (pool.options.max === connections) {
        setTimeout(() => {
          pool.options.max = connections
        }, scarceMs).unref()
      }
      pool.options.max = open
      return connect(attempt + 1)
    }
  }

  function markUnavailable(error: unknown): never {
    if (!isAway) console.error(`The database server is away: ${reasonOf(error)}`)
    isAway = true
    throw new Busy()
  }

  return {
    query: (text, values) => untilAlone(() => connected((run) => run({ text, values }))),
    exec: (text) =>
      untilAlone(() =>
        connected((run) => orUndone(run, () => run({ text, query_timeout: scriptTimeoutMs }))),
      ),
    transaction: (work) =>
      untilAlone(() =>
        connected(async (run) => {
          await run({ text: 'begin' })
          return orUndone(run, async () => {
            const result = await work({ query: (text, values) => run({ text, values }) })
            await run({ text: 'commit' })
            return result
          })
        }),
      ),
    close: () => pool.end(),
  }
}

/** Otherwise whoever gets the connection next would find himself inside of a failed transaction. */
async function orUndone<Result>(run: Run, work: () => Promise<Result>): Promise<Result> {
  try {
    return await work()
  } catch (error) {
    await run({ text: 'rollback' })
    throw error
  }
}

/** Two that got in each other's way part by chance. */
async function untilAlone<Result>(work: () => Promise<Result>): Promise<Result> {
  for (let attempt = 1; attempt <= maxAttempts; attempt += 1) {
    try {
      return await work()
    } catch (error) {
      if (!isConflict(error)) throw error
    }
    await wait(Math.random() * maxPauseMs * attempt)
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

async function checkServer(pool: Pool, url: string): Promise<void> {
  try {
    const { rows } = await pool.query('show server_encoding')
    if (rows[0].server_encoding !== 'UTF8') throw new Error('its encoding has to be UTF8')
  } catch (error) {
    await pool.end()
    const reason = reasonOf(error)
    throw new Error(reason === 'ERR_INVALID_URL' || isTorn(url) ? invalidAddress : reason)
  }
}

const invalidAddress =
  'it is no valid address. In the password, write # as %23, / as %2F, ? as %3F and @ as %40.'

/** Whether a character of the password ended the part before its "@". */
function isTorn(url: string): boolean {
  return /^\w+:\/\/[^?]*[#/][^?]*@/.test(url)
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
