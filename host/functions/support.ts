import { randomUUID } from 'node:crypto'
import * as z from 'zod/mini'
import { formatPlayerId } from '#game/model/playerIds.ts'
import { languages } from '#shell/languages.ts'
import { hashOf } from '../hashOf.ts'
import { Refusal } from '../responses.ts'
import { checkPayload } from './payload.ts'
import type { ServerFunction } from './serverFunction.ts'

const short = (maxLength: number) => z.optional(z.string().check(z.maxLength(maxLength)))
const token = z.optional(z.string().check(z.minLength(1), z.maxLength(100)))

const TicketRequest = z.object({
  token,
  message: z.string().check(z.trim(), z.minLength(5), z.maxLength(2000)),
  email: z.optional(z.union([z.literal(''), z.email().check(z.maxLength(120))])),
  whatsapp: short(30),
  lang: z.enum(languages),
  playerId: short(20),
})
const TokenOnly = z.object({ token })
const SeenReply = z.object({ id: z.uuid(), token })

/** Returns the id that operators see for an account. The one in a request could be somebody else's. */
const accountId = (userId: string) => formatPlayerId(userId, 'G')

/**
 * Players' messages to the operators. A device is recognised by the token of its first ticket. Signed-in players find
 * their account's tickets on every device.
 */
export const supportFunctions = {
  supportLastTicket: {
    method: 'POST',
    allows: 'anybody',
    async run({ payload, caller, database }) {
      const { token } = checkPayload(TokenOnly, payload)
      const sender = [token && hashOf(token), caller.userId]
      const { rows } = await database.admin.transaction(async (sql) => {
        // If the ticket was opened before the player signed in, adds it to their account, so that their other devices
        // find the reply too.
        if (token && caller.userId) {
          await sql.query(
            `update public.support_tickets set user_id = $2, player_id = $3
             where token_hash = $1 and user_id is null`,
            [...sender, accountId(caller.userId)],
          )
        }
        // Prefers a ticket with an unread reply, because another device of the player may have opened a later ticket.
        return sql.query(
          `select id, status, message, reply, reply_seen, created_at, replied_at from public.support_tickets
           where token_hash = $1 or user_id = $2
           order by reply is not null and not reply_seen desc, created_at desc limit 1`,
          sender,
        )
      })
      return { ticket: rows[0] ?? null }
    },
  },

  openSupportTicket: {
    method: 'POST',
    allows: 'anybody',
    async run({ payload, caller, database, mayStore }) {
      const { token = randomUUID(), ...ticket } = checkPayload(TicketRequest, payload)
      const { message, email, whatsapp, lang, playerId } = ticket
      const shownId = caller.userId ? accountId(caller.userId) : playerId
      return database.admin.transaction(async (sql) => {
        const { rows } = await sql.query(
          `insert into public.support_tickets (token_hash, user_id, player_id, message, email, whatsapp, lang)
             values ($1, $2, $3, $4, $5, $6, $7) on conflict do nothing returning id`,
          [hashOf(token), caller.userId, shownId, message, email || null, whatsapp || null, lang],
        )
        const isNew = rows.length > 0
        if (isNew && !mayStore('tickets')) throw new Refusal(429, { error: 'Too many tickets' })
        return { ok: isNew, token }
      })
    },
  },

  markSupportReplySeen: {
    method: 'POST',
    allows: 'anybody',
    async run({ payload, caller, database }) {
      const { id, token } = checkPayload(SeenReply, payload)
      await database.admin.query(
        `update public.support_tickets set reply_seen = true
           where id = $1 and (token_hash = $2 or user_id = $3) and reply is not null`,
        [id, token && hashOf(token), caller.userId],
      )
      return { ok: true }
    },
  },
} satisfies Record<string, ServerFunction>
