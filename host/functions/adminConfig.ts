import * as z from 'zod/mini'
import { maxBackupLength, parseConfigBackup } from '#admin/config/configBackup.ts'
import { keepContentInUse } from '#game/model/live/keepContentInUse.ts'
import type { LiveConfig } from '#game/model/live/state.ts'
import { maxBodyBytes } from '../bodies.ts'
import { Refusal } from '../responses.ts'
import { checkPayload } from './payload.ts'
import type { ServerFunction } from './serverFunction.ts'

const Restore = z.object({ backup: z.string().check(z.maxLength(maxBackupLength)), key: z.string() })

export const configFunctions = {
  getSystemStatus: {
    method: 'POST',
    allows: 'administrators',
    async run({ database }) {
      const start = performance.now()
      await database.admin.query('select 1')
      const latency = Math.round(performance.now() - start)
      return { database: true, latency, checkedAt: new Date().toISOString() }
    },
  },

  /** Restores one channel's configuration from a backup. Players keep items that only the current configuration has. */
  restoreConfigChannel: {
    method: 'POST',
    allows: 'administrators',
    maxBytes: maxBodyBytes.configuration,
    async run({ payload, database }) {
      const { backup, key } = checkPayload(Restore, payload)
      const channel = readBackup(backup).find((entry) => entry.key === key)
      if (!channel) throw new Refusal(400, { error: "The backup doesn't contain this channel" })
      await database.admin.transaction(async (sql) => {
        // A channel without a row uses the web channel's configuration (`live`).
        const { rows } = await sql.query<{ data: LiveConfig }>(
          `select data from public.game_config where key in ($1, 'live') order by key = $1 desc for update`,
          [key],
        )
        // Makes each version's time later than the last one's, because editors compare these times to avoid overwriting
        // a newer version.
        await sql.query(
          `insert into public.game_config (key, data, updated_at) values ($1, $2, now())
           on conflict (key) do update set data = excluded.data,
             updated_at = greatest(now(), game_config.updated_at + interval '1 millisecond')`,
          [key, keepContentInUse(rows[0]?.data, channel.data)],
        )
      })
      return { ok: true }
    },
  },
} satisfies Record<string, ServerFunction>

function readBackup(text: string) {
  try {
    return parseConfigBackup(text).channels
  } catch (error) {
    throw new Refusal(400, { error: (error as Error).message })
  }
}
