import { isCrmRecord } from '#shell/crmSchema.ts'
import type { ServerFunction } from './serverFunction.ts'

/** Stores one CRM event. If a page resends it because the response got lost, it still counts once. */
export const reportCrm: ServerFunction = {
  method: 'POST',
  allows: 'anybody',
  async run({ payload, country, database }) {
    if (!isCrmRecord(payload)) return { ok: false }
    const { id, visitor, session, event, payload: details } = payload
    await database.admin.query(
      `insert into public.crm_events (id, event, visitor_id, session_id, country, payload)
         values ($1, $2, $3, $4, $5, $6) on conflict (id) do nothing`,
      [id, event, visitor, session, country, details],
    )
    return { ok: true }
  },
}
