import { setTimeout as wait } from 'node:timers/promises'
import { DatabaseError, Pool, type PoolClient, type QueryConfig, types } from 'pg'
import { Busy } from '../responses.ts'
import type { Engine } from './database.ts'

/** The maximum number of connections per host. By default, PostgreSQL accepts a hundred from all hosts together. */
const connections = 10
/** After the server has refused a connection, the host opens no new ones for this long. */
const reducedPoolMs = 10_000
/** How long to wait for the server, or for a connection to become free. */
const connectTimeoutMs = 10_000
const maxIdleMs = 60_000
/**
 * If a connection is silent for this long, the operating system checks for ten seconds whether the server is still
 * there.
 */
const maxSilenceMs = 10_000
/** Queries without a response fail after this time. */
const queryTimeoutMs = 30_000
/** The query timeout for scripts: no visitor waits for them, and indexing a large table takes time. */
const scriptTimeoutMs = 24 * 3_600_000

/**
 * How many times to try a transaction that conflicts with others. With each attempt, the maximum pause grows by
 * `maxPauseMs`.
 */
const maxAttempts = 10
const maxPauseMs = 20

/** Makes transactions serializable, and keeps a dead host from blocking others for long. */
const sessionSettings = `
  set default_transaction_isolation = 'serializable';
  set idle_in_transaction_session_timeout = ${queryTimeoutMs};
  set client_connection_check_interval = 10000;
  set timezone = 'UTC'`

types.setTypeParser(types.builtins.INT8, Number)

/** The pool's error message if no connection becomes free in time. */
const poolTimeoutMessage = 'timeout exceeded when trying to connect'
/**
 * PostgreSQL's error code while the server is starting or stopping. All earlier connections are then lost, even if the
 * pool hasn't noticed yet.
 */
const notReady = '57P03'

type Run = <Row>(statement: QueryConfig & { query_timeout?: number }) => Promise<{ rows: Row[] }>

/** Connects to a PostgreSQL server, which any number of hosts may share. */
export async function connectToServer(url: string): Promise<Engine> {
  const pool = new Pool({
    connectionString: withStandardSslMode(url),
    max: connections,
    // Always keeps one connection open, because other programs might use up the server's limit.
    min: 1,
    connectionTimeoutMillis: connectTimeoutMs,
    idleTimeoutMillis: maxIdleMs,
    query_timeout: queryTimeoutMs,
    keepAlive: true,
    keepAliveInitialDelayMillis: maxSilenceMs,
    onConnect: (client) => client.query(sessionSettings),
  })
  // Ignored: a query on a broken connection fails by itself.
  pool.on('error', () => {})
  pool.on('connect', (client) => client.on('error', () => {}))
  const inUse = new Set<PoolClient>()
  pool.on('acquire', (client) => inUse.add(client))
  pool.on('release', (_error, client) => inUse.delete(client))
  await checkServer(pool, url)
  let isUnavailable = false

  /** Runs `work` with a connection from the pool. The first call after an outage logs that the server is back. */
  async function connected<Result>(work: (run: Run) => Promise<Result>): Promise<Result> {
    const client = await connect()
    if (isUnavailable) console.log('The database server is back.')
    isUnavailable = false
    let isBroken = false
    try {
      return await work((statement) => {
        if (isBroken) throw new Busy()
        return client.query(statement).catch((error) => {
          isBroken ||= isServerUnavailable(error)
          return isBroken ? markUnavailable(error) : Promise.reject(error)
        })
      })
    } finally {
      client.release(isBroken || client.getTransactionStatus() !== 'I')
    }
  }

  /** Takes a connection from the pool. If the server accepts no more connections, waits until an open one is free. */
  async function connect(attempt = 1): Promise<PoolClient> {
    try {
      return await pool.connect()
    } catch (error) {
      if ((error as Error).message === poolTimeoutMessage) throw new Busy()
      // Doesn't count connections that are being closed: if the server is gone, closing them takes minutes.
      const open = pool.idleCount + inUse.size
      if (open === 0 || !(error instanceof DatabaseError) || error.code === notReady)
        return markUnavailable(error)
      if (attempt === maxAttempts) throw new Busy()
      if (pool.options.max === connections) {
        setTimeout(() => {
          pool.options.max = connections
        }, reducedPoolMs).unref()
      }
      pool.options.max = open
      return connect(attempt + 1)
    }
  }

  function markUnavailable(error: unknown): never {
    if (!isUnavailable) console.error(`The database server is unavailable: ${reasonOf(error)}`)
    isUnavailable = true
    throw new Busy()
  }

  return {
    query: (text, values) => retryOnConflict(() => connected((run) => run({ text, values }))),
    exec: (text) =>
      retryOnConflict(() =>
        connected((run) => rollBackOnError(run, () => run({ text, query_timeout: scriptTimeoutMs }))),
      ),
    transaction: (work) =>
      retryOnConflict(() =>
        connected(async (run) => {
          await run({ text: 'begin' })
          return rollBackOnError(run, async () => {
            const result = await work({ query: (text, values) => run({ text, values }) })
            await run({ text: 'commit' })
            return result
          })
        }),
      ),
    close: () => pool.end(),
  }
}

/** Runs `work`, and rolls back if it fails, so that the connection can be used again. */
async function rollBackOnError<Result>(run: Run, work: () => Promise<Result>): Promise<Result> {
  try {
    return await work()
  } catch (error) {
    await run({ text: 'rollback' })
    throw error
  }
}

/** Repeats work that conflicted with other transactions, after random pauses so that they don't collide again. */
async function retryOnConflict<Result>(work: () => Promise<Result>): Promise<Result> {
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

/** Returns whether the error is a serialization failure or a deadlock. */
function isConflict(error: unknown): boolean {
  return error instanceof DatabaseError && ['40001', '40P01'].includes(error.code ?? '')
}

/** Returns whether the error means that the server is unavailable, rather than that this statement failed. */
function isServerUnavailable(error: unknown): boolean {
  return !(error instanceof DatabaseError) || /^(08|57P|53[23])/.test(error.code ?? '')
}

async function checkServer(pool: Pool, url: string): Promise<void> {
  try {
    const { rows } = await pool.query('show server_encoding')
    if (rows[0].server_encoding !== 'UTF8') throw new Error('its encoding must be UTF8')
  } catch (error) {
    await pool.end()
    const reason = reasonOf(error)
    throw new Error(reason === 'ERR_INVALID_URL' || hasUnescapedPassword(url) ? invalidUrl : reason)
  }
}

const invalidUrl = "the URL isn't valid. In the password, write # as %23, / as %2F, ? as %3F and @ as %40."

/** Returns whether an unescaped `#` or `/` in the password has split the URL before its `@`. */
function hasUnescapedPassword(url: string): boolean {
  return /^\w+:\/\/[^?]*[#/][^?]*@/.test(url)
}

/**
 * If the error comes from PostgreSQL itself, returns its message. Otherwise prefers the error's code, because the
 * message may quote the URL with its password.
 */
function reasonOf(error: unknown): string {
  const { code, message } = error as { code?: string; message: string }
  return (error instanceof DatabaseError ? undefined : code) ?? message
}

/** Makes `sslmode` work as in all other PostgreSQL programs. */
function withStandardSslMode(url: string): string {
  return url.includes('sslmode=') ? `${url}&uselibpqcompat=true` : url
}
