import { isCrmRecord } from '#shell/crmSchema.ts'
import { findNetworkOwner } from '../networkOwner.ts'
import type { ServerFunction } from './serverFunction.ts'

/** Stores one CRM event. If a page resends it because the response got lost, it still counts once. */
export const reportCrm: ServerFunction = {
  method: 'POST',
  allows: 'anybody',
  async run({ payload, ip, country, database }) {
    if (!isCrmRecord(payload)) return { ok: false }
    const { id, visitor, session, event, payload: details } = payload
    // Browsers don't know their provider.
    const owner = event === 'speed_result' ? await findNetworkOwner(ip) : null
    await database.admin.query(
      `insert into public.crm_events (id, event, visitor_id, session_id, country, payload)
         values ($1, $2, $3, $4, $5, $6) on conflict (id) do nothing`,
      [id, event, visitor, session, country, owner ? { ...details, provider: owner.provider } : details],
    )
    return { ok: true }
  },
}
