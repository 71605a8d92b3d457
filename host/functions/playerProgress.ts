import { creditGrant, type PlayerGrant } from '#game/model/save/grants.ts'
import type { ProgressRecord } from '#game/model/save/progressRecord.ts'
import type { Sql } from '../backend/database.ts'
import { storable } from '../json.ts'

type Change = (record: ProgressRecord) => ProgressRecord

/** Changes a player's cloud save, and resolves with the result. Other changes wait until the transaction ends. */
export async function changeProgress(sql: Sql, userId: string, change: Change): Promise<ProgressRecord> {
  const { rows } = await sql.query<{ data: ProgressRecord }>(
    'select data from public.player_progress where user_id = $1 for update',
    [userId],
  )
  const stored = rows[0]?.data ?? {}
  const changed = change(stored)
  if (changed === stored) return stored
  // Limits numbers that the change has made too large to store.
  const record = storable(changed) as ProgressRecord
  await sql.query(
    `insert into public.player_progress (user_id, data) values ($1, $2)
     on conflict (user_id) do update set data = excluded.data, updated_at = now()`,
    [userId, record],
  )
  return record
}

/**
 * Gives a player something, once per grant id: stores the grant, credits it to the cloud save, and adds its id to the
 * save's `grants`. `more` makes further changes to the save, for anything that `items` can't express. Resolves with
 * whether the grant was new.
 */
export async function giveToPlayer(
  sql: Sql,
  userId: string,
  { id, items }: Pick<PlayerGrant, 'id' | 'items'>,
  more: Change = (record) => record,
): Promise<boolean> {
  const { rows } = await sql.query(
    `insert into public.player_grants (id, user_id, items) values ($1, $2, $3)
     on conflict (id) do nothing returning id`,
    [id, userId, items],
  )
  if (rows.length === 0) return false
  await changeProgress(sql, userId, (record) => more(creditGrant(record, { id, items, reversed_at: null })))
  return true
}
