import * as z from 'zod/mini'
import { isRecord } from '#game/model/rawData.ts'
import { BACKUP_CODE_PATTERN, maxBackupTextLength } from '#game/model/requests/backupCode.ts'
import { maxBodyBytes } from '../bodies.ts'
import { hashOf } from '../hashOf.ts'
import { checkPayload } from './payload.ts'
import type { ServerFunction } from './serverFunction.ts'

const code = z.string().check(z.regex(BACKUP_CODE_PATTERN))
const Backup = z.object({
  code,
  secret: z.string().check(z.minLength(20), z.maxLength(100)),
  // Unlike `z.record`, reports one error for all entries. Thousands of messages would delay everybody's requests.
  payload: z.custom<Record<string, string>>(
    (texts) => isRecord(texts) && Object.entries(texts).every(isBackupEntry),
  ),
})
const CodeOnly = z.object({ code })

function isBackupEntry([key, text]: [string, unknown]): boolean {
  return (
    key.startsWith('zorboclimb.') &&
    key.length <= 200 &&
    typeof text === 'string' &&
    text.length <= maxBackupTextLength
  )
}

/** Backups of devices' progress. Only the device that first saved under a code may replace or delete that backup. */
export const backupFunctions = {
  saveBackup: {
    method: 'POST',
    allows: 'anybody',
    maxBytes: maxBodyBytes.backup,
    async run({ payload, database, mayStore }) {
      const { code, secret, payload: texts } = checkPayload(Backup, payload)
      const text = JSON.stringify(texts)
      if (text !== '{}' && !mayStore('backups', text.length)) return { ok: false }
      const isOwn = await database.admin.transaction(async (sql) => {
        const { rows } = await sql.query(
          `insert into public.device_backups as kept (code, secret_hash, payload) values ($1, $2, $3)
           on conflict (code) do update set payload = excluded.payload, updated_at = now()
           where kept.secret_hash = excluded.secret_hash returning code`,
          [code, hashOf(secret), texts],
        )
        // An empty payload means that the device deletes its backup.
        await sql.query(`delete from public.device_backups where code = $1 and payload = '{}'`, [code])
        return rows.length > 0
      })
      return isOwn ? { ok: true } : { ok: false, reason: 'owner' }
    },
  },

  restoreBackup: {
    method: 'POST',
    allows: 'anybody',
    async run({ payload, database }) {
      const { code } = checkPayload(CodeOnly, payload)
      const { rows } = await database.admin.query<{ payload: unknown }>(
        'select payload from public.device_backups where code = $1',
        [code],
      )
      return rows[0] ?? {}
    },
  },
} satisfies Record<string, ServerFunction>
