import * as z from 'zod/mini'
import { addChanges } from '#game/model/save/addChanges.ts'
import type { Unchecked } from '#game/model/save/progressRecord.ts'
import type { SyncBatch } from '#game/model/save/syncBatch.ts'
import { maxBodyBytes } from '../bodies.ts'
import { Refusal } from '../responses.ts'
import { changeProgress } from './playerProgress.ts'
import type { ServerFunction } from './serverFunction.ts'

const BatchHead = z.object({ v: z.literal(1), id: z.uuid(), uid: z.uuid() })

/** Adds a device's changes to the player's progress. A batch that arrives twice counts once. */
export const applySyncBatch: ServerFunction = {
  method: 'POST',
  allows: 'signed-in',
  maxBytes: maxBodyBytes.changes,
  async run({ payload, caller, database, mayStore }) {
    const { data: head } = BatchHead.safeParse(payload)
    const userId = caller.userId!
    // The batch belongs to another account. This error makes the device drop it instead of retrying forever.
    if (head?.uid !== userId) return { ok: false, error: 'foreign_batch' }
    const record = await database.admin.transaction(async (sql) => {
      const { rows } = await sql.query(
        `insert into public.player_batches (user_id, id) values ($1, $2) on conflict do nothing returning id`,
        [userId, head.id],
      )
      const isNew = rows.length > 0
      return changeProgress(sql, userId, (stored) => {
        if (!isNew) return stored
        const changed = addChanges(stored, payload as Unchecked<SyncBatch>)
        const size = JSON.stringify(changed).length
        // Refuses changes that make the record too large, which normal play never does. Records that were already too
        // large may keep growing.
        if (size > maxBodyBytes.changes && JSON.stringify(stored).length <= maxBodyBytes.changes)
          throw new Refusal(413, { error: 'The progress is too large' })
        // Counts the whole record towards the player's allowance, since every save rewrites it. A refused device tries
        // again later.
        if (!mayStore('saves', size)) throw new Refusal(429, { error: 'Too many saves' })
        return changed
      })
    })
    return { ok: true, data: JSON.stringify(record) }
  },
}
