import { unknownDevice } from '#game/model/playerIds.ts'
import { PlayerReport } from '#game/model/requests/playerReportSchema.ts'
import { Refusal } from '../responses.ts'
import type { ServerFunction } from './serverFunction.ts'

/** Adds a device to the registry of players, or updates its entry. */
export const reportPlayer: ServerFunction = {
  method: 'POST',
  allows: 'anybody',
  async run({ payload, caller, country, database, mayStore }) {
    const { data: report } = PlayerReport.safeParse(payload)
    if (!report || report.device === unknownDevice) return { ok: false }
    // Leaves out devices whose session has ended. They still hold the account's progress, which an operator could merge
    // into the account a second time.
    if (caller.formerUserId) return { ok: false }
    const { device, channel, lang, installed, ran, stats } = report
    await database.admin.transaction(async (sql) => {
      const { rows } = await sql.query<{ isNew: boolean }>(
        `insert into public.players as known
           (device, channel, channels, lang, installed, country, last_run, stats, user_id)
         values ($1, $2, array[$2::text], $3, $4, $5, case when $6::boolean then now() end, $7, $8)
         on conflict (device) do update set
           updated_at = now(),
           channel = excluded.channel,
           channels = case when excluded.channel = any (known.channels) then known.channels
             else known.channels || excluded.channel end,
           lang = coalesce(excluded.lang, known.lang),
           installed = excluded.installed,
           country = coalesce(excluded.country, known.country),
           last_run = coalesce(excluded.last_run, known.last_run),
           stats = excluded.stats,
           user_id = excluded.user_id
         returning first_seen = now() as "isNew"`,
        [device, channel, lang, installed, country, ran, stats, caller.userId],
      )
      if (rows[0]?.isNew && !mayStore('devices')) throw new Refusal(429, { error: 'Too many new devices' })
    })
    return { ok: true }
  },
}
