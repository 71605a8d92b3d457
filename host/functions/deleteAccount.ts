import { formatPlayerId } from '#game/model/playerIds.ts'
import { hasRight } from '../backend/rights.ts'
import { Refusal } from '../responses.ts'
import type { ServerFunction } from './serverFunction.ts'

/**
 * Deletes the caller's account and everything that belongs to it. Refuses operators: whoever plays on their device
 * could take the panel from them.
 */
export const deleteAccount: ServerFunction = {
  method: 'POST',
  allows: 'anybody',
  async run({ caller, database }) {
    const { userId, formerUserId } = caller
    if (await hasRight(database, caller, 'administrators'))
      throw new Refusal(403, { error: "Operators' accounts can't be deleted" })
    if (userId) {
      const playerId = formatPlayerId(userId, 'G')
      await database.admin.transaction(async (sql) => {
        await sql.query('delete from auth.users where id = $1', [userId])
        await sql.query('delete from public.archived_players where key = $1', [`user:${userId}`])
        await sql.query('delete from public.site_feedback where player_id = $1', [playerId])
      })
      return { ok: true }
    }
    // If the first response got lost, the device calls again. This succeeds if the account no longer exists.
    const { rows } = await database.admin.query('select from auth.users where id = $1', [
      formerUserId ?? null,
    ])
    if (!formerUserId || rows.length > 0) throw new Refusal(401, { error: 'Sign in first' })
    return { ok: true }
  },
}
