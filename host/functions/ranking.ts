import { timingSafeEqual } from 'node:crypto'
import * as z from 'zod/mini'
import { wholeNumber } from '#game/model/rawData.ts'
import { maxRankingRows, readCardLevels } from '#game/model/requests/rankingRow.ts'
import { ScoreSubmission, type SubmitResponse } from '#game/model/requests/scoreSubmission.ts'
import type { Sql } from '../backend/database.ts'
import { hashOf } from '../hashOf.ts'
import { Refusal } from '../responses.ts'
import { isNameAllowed, tidyName } from './rankingNames.ts'
import { ageOfTicket, issueTicket } from './rankingTickets.ts'
import type { ServerFunction } from './serverFunction.ts'

/** The maximum number of tickets that a device stores. */
const maxTickets = 10

/** The longest delay between the start of a run and its ticket: during a speed test, tickets have to wait. */
const maxTicketDelaySeconds = 60
/** A run's maximum average speed: that of a rocket. Even bots with every card average at most 15 metres per second. */
const maxMetresPerSecond = 25
/**
 * Allowed on top of the height that `maxMetresPerSecond` permits: with the right cards, the longest leaps come in the
 * first seconds.
 */
const headStartMetres = 600

const boardOf = (adv: boolean | undefined) => (adv ? 'zorbo_adv_leaderboard' : 'zorbo_leaderboard')

const submitScore: ServerFunction = {
  method: 'POST',
  allows: 'anybody',
  async run({ payload, database, secret, mayStore }): Promise<SubmitResponse> {
    const { data: result } = ScoreSubmission.safeParse(payload)
    if (!result) return refuse('invalid')
    if (result.relics?.length) return refuse('relics')
    const name = tidyName(result.name)
    if (!mayStore('results')) return refuse('db')
    try {
      const position = await findPosition(database.admin, result)
      return await database.admin.transaction(async (sql) => {
        const tokenHash = result.deletionToken && hashOf(result.deletionToken)
        const first = tokenHash && (await findResponse(sql, tokenHash))
        if (first) return first
        if (!isNameAllowed(name)) return refuse('name')
        const age = await spendTicket(sql, result.session, secret)
        if (age === undefined) return refuse('ticket')
        if (!isHeightPlausible(result, age)) return refuse('height')
        const id = await addEntry(sql, { ...result, name })
        if (tokenHash) {
          await sql.query(
            'insert into public.ranking_answers (token_hash, entry_id, position) values ($1, $2, $3)',
            [tokenHash, id, position],
          )
        }
        return { ok: true, id, position }
      })
    } catch (error) {
      if (!(error instanceof Refusal)) console.error('A result could not be stored:', (error as Error).stack)
      return refuse('db')
    }
  },
}

/** Returns an error response. After the error `db`, devices send the result again later; other errors are final. */
function refuse(error: string): SubmitResponse {
  return { ok: false, error }
}

async function findResponse(sql: Sql, tokenHash: string): Promise<SubmitResponse | undefined> {
  const { rows } = await sql.query<{ id: string; position: number }>(
    'select entry_id as id, position from public.ranking_answers where token_hash = $1',
    [tokenHash],
  )
  return rows[0] && { ok: true, ...rows[0] }
}

/** Spends a ticket. Resolves with its age in seconds, or undefined if it is invalid or was already spent. */
async function spendTicket(
  sql: Sql,
  ticket: string | undefined,
  secret: Uint8Array,
): Promise<number | undefined> {
  if (!ticket || !z.uuid().safeParse(ticket).success) return undefined
  const age = ageOfTicket(ticket, secret)
  if (age !== undefined) {
    const { rows } = await sql.query(
      'insert into public.spent_tickets (id) values ($1) on conflict do nothing returning id',
      [ticket],
    )
    return rows.length > 0 ? age : undefined
  }
  // A ticket without a valid signature may come from an earlier version, which stored tickets instead of signing them.
  const { rows } = await sql.query<{ age: number }>(
    `delete from public.ranking_tickets where id = $1
     returning extract(epoch from now() - created_at)::double precision as age`,
    [ticket],
  )
  return rows[0]?.age
}

/**
 * Returns whether a player can reach this height in the reported time, or in the time since the run's ticket was issued
 * if that is shorter. If the host's clock has been set back, a ticket may seem to come from the future. Then only the
 * reported time counts.
 */
function isHeightPlausible({ height, time }: ScoreSubmission, ticketAge: number): boolean {
  const seconds = ticketAge < 0 ? time : Math.min(time, ticketAge + maxTicketDelaySeconds)
  return height <= headStartMetres + seconds * maxMetresPerSecond
}

/**
 * Resolves with the rank that a result will have. Of equal results, the older one ranks higher. This runs before the
 * transaction that stores the result: inside it, results that arrive at the same time would conflict.
 */
async function findPosition(sql: Sql, { adv, height, score }: ScoreSubmission): Promise<number> {
  const { rows } = await sql.query<{ ahead: number }>(
    `select count(*)::int as ahead from public.${boardOf(adv)} where (height, score) >= ($1, $2)`,
    [height, score],
  )
  return rows[0]!.ahead + 1
}

async function addEntry(sql: Sql, result: ScoreSubmission): Promise<string> {
  const columns = {
    name: result.name,
    height: result.height,
    carrots: result.carrots,
    gems: result.gems ?? 0,
    platforms: result.platforms,
    perfects: result.perfects,
    score: result.score,
    seconds: result.time,
    real_inputs: result.real,
    fake_inputs: result.fake,
    accessory: result.accessory,
    skin: result.skin,
    color: result.color,
    trail: result.trail,
    style: result.style,
    ...(result.adv && { cards: readCardLevels(result.cards) ?? {} }),
  }
  const board = boardOf(result.adv)
  const places = Object.keys(columns).map((_, index) => `$${index + 1}`)
  const { rows } = await sql.query<{ id: string }>(
    `insert into public.${board} (${Object.keys(columns)}) values (${places}) returning id`,
    Object.values(columns),
  )
  return rows[0]!.id
}

const listRanking: ServerFunction = {
  method: 'GET',
  allows: 'anybody',
  async run({ payload, database }) {
    const adv = Boolean((payload as { adv?: unknown } | null)?.adv)
    // The database builds the JSON: the embedded one needs twice as long to return thousands of single values.
    const { rows } = await database.admin.query<{ rows: unknown[] }>(
      `select coalesce(json_agg(entry), '[]') as rows from (
         select id, name, height, carrots, score, created_at, accessory, skin, color, trail, relics, style
             ${adv ? ', cards' : ''}
           from public.${boardOf(adv)} order by height desc, score desc, created_at limit ${maxRankingRows}
       ) as entry`,
    )
    return rows[0]
  },
}

const RankEntry = z.object({ id: z.uuid(), token: z.string(), adv: z.boolean() })

const deleteRankEntry: ServerFunction = {
  method: 'POST',
  allows: 'anybody',
  async run({ payload, database }) {
    const { data: entry } = RankEntry.safeParse(payload)
    if (!entry) return { ok: false }
    return database.admin.transaction(async (sql) => {
      const { rows } = await sql.query<{ token_hash: string }>(
        'select token_hash from public.ranking_answers where entry_id = $1',
        [entry.id],
      )
      const known = rows[0]?.token_hash
      if (!known || !timingSafeEqual(Buffer.from(known), Buffer.from(hashOf(entry.token))))
        return { ok: false }
      const other = await sql.query(`select from public.${boardOf(!entry.adv)} where id = $1`, [entry.id])
      if (other.rows.length > 0) return { ok: false }
      // Deletes only the entry, not the stored response to its submission. Otherwise, a delayed duplicate of the
      // submission would restore the entry.
      await sql.query(`delete from public.${boardOf(entry.adv)} where id = $1`, [entry.id])
      return { ok: true }
    })
  },
}

const reserveRankingTickets: ServerFunction = {
  method: 'POST',
  allows: 'anybody',
  async run({ payload, secret }) {
    const length = wholeNumber((payload as { count?: unknown } | null)?.count, maxTickets)
    return { ids: Array.from({ length }, () => issueTicket(secret)) }
  },
}

const reserveRankingTicket: ServerFunction = {
  method: 'POST',
  allows: 'anybody',
  run: async ({ secret }) => ({ id: issueTicket(secret) }),
}

export const rankingFunctions = {
  submitScore,
  listRanking,
  deleteRankEntry,
  reserveRankingTickets,
  reserveRankingTicket,
}
