import * as z from 'zod/mini'
import { addChanges } from '#game/account/cloud/addChanges.ts'
import type { Unchecked } from '#game/account/cloud/progressRecord.ts'
import type { SyncBatch } from '#game/account/cloud/syncBatch.ts'
import { bodyBytes } from '../bodies.ts'
import { Refusal } from '../responses.ts'
import { changeProgress } from './playerProgress.ts'
import type { ServerFunction } from './serverFunction.ts'

const BatchHead = z.object({ v: z.literal(1), id: z.uuid(), uid: z.uuid() })

/** Takes over what a device has changed. A batch that arrives again changes nothing more. */
export const applySyncBatch: ServerFunction = {
  method: 'POST',
  allows: 'signed-in',
  maxBytes: bodyBytes.changes,
  async run({ payload, caller, database, mayStore }) {
    const { data: head } = BatchHead.safeParse(payload)
    const userId = caller.userId!
    // The device drops it then, instead of trying for ever.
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
        // Nobody gets there by playing. What was larger before there was a limit goes on growing.
        if (size > bodyBytes.changes && JSON.stringify(stored).length <= bodyBytes.changes)
          throw new Refusal(413, { error: 'The progress is too large' })
        // The device tries again. However little it sends, the whole record is written.
        if (!mayStore('saves', size)) throw new Refusal(429, { error: 'Too many saves' })
        return changed
      })
    })
    return { ok: true, data: JSON.stringify(record) }
  },
}
