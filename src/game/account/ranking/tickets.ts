import { stringList } from '#game/model/rawData.ts'
import { withLock } from '#shell/locks.ts'
import { isOffline, withTimeout } from '#shell/network.ts'
import { localStore } from '#shell/storage.ts'
import { whenNoTestRuns } from '#shell/testRunning.ts'
import { reserveRankingTicket, reserveRankingTickets } from './rankingRequests.ts'

/**
 * Ranking tickets. Each one is valid for the result of one run. The device keeps a stock of them, so that players can
 * play offline and send their results later.
 */

const ticketsKey = 'zorboclimb.rankingTickets.v1'
/** Lets only one tab at a time change the stock of tickets. */
const stockLock = 'zorbo-ranking-reserve'
const fullStock = 10
/** The timeout for refilling the stock of tickets. During a refill, new runs have to wait for their ticket. */
const refillTimeoutMs = 15_000

export function readRankingTickets(): string[] {
  const ids = stringList(localStore.readJson(ticketsKey))
  return [...new Set(ids)]
}

/** Resolves with a ticket for one run, or null if there is none. */
export async function takeRankingTicket(): Promise<string | null> {
  try {
    const ticket = (await withLock(stockLock, takeFromStock)) ?? (await reserveOne())
    if (ticket) void refillRankingTickets()
    return ticket
  } catch {
    return null
  }
}

function takeFromStock(): string | null {
  const [ticket, ...others] = readRankingTickets()
  return ticket !== undefined && localStore.writeJson(ticketsKey, others) ? ticket : null
}

async function reserveOne(): Promise<string | null> {
  if (isOffline()) return null
  const { id } = await reserveRankingTicket()
  return typeof id === 'string' ? id : null
}

let refill: Promise<void> | null = null

/** Refills the stock of tickets. Never rejects. */
export function refillRankingTickets(): Promise<void> {
  if (refill) return refill
  if (isOffline()) return Promise.resolve()
  refill = whenNoTestRuns()
    .then(() => withLock(stockLock, fillStock))
    .catch(() => {
      // Ignored: the next call tries again.
    })
    .finally(() => {
      refill = null
    })
  return refill
}

async function fillStock(): Promise<void> {
  const count = fullStock - readRankingTickets().length
  if (count <= 0) return
  const { ids } = await withTimeout(reserveRankingTickets({ count }), refillTimeoutMs)
  const stock = new Set([...readRankingTickets(), ...ids])
  localStore.writeJson(ticketsKey, [...stock].slice(0, fullStock))
}
