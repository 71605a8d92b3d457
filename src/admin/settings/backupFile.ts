import { downloadTimeoutMs, sendWithTimeout } from '#admin/cache/requestTimeouts.ts'
import {
  backupFormat,
  type ConfigBackup,
  maxBackupLength,
  parseConfigBackup,
} from '#admin/config/configBackup.ts'
import { channelKeyPattern } from '#admin/config/configBackupSchema.ts'
import { jsonFile } from '#admin/kit/jsonFile.ts'
import { backend } from '#shell/backend.ts'
import { saveFile } from '#shell/saveFile.ts'

/**
 * Downloads the configurations of all channels as a file. Resolves with whether the panel could import that file again.
 */
export async function exportBackup(): Promise<boolean> {
  const client = await backend()
  const { data, error } = await sendWithTimeout(
    client.from('game_config').select('key, data').like('key', 'live%').order('key'),
    downloadTimeoutMs,
  )
  if (error || data.length === 0) throw new Error('Nothing to export')
  const backup: ConfigBackup = {
    format: backupFormat,
    version: 1,
    exportedAt: new Date().toISOString(),
    channels: data.filter(({ key }) => channelKeyPattern.test(key)),
  }
  const file = jsonFile(`zorbo-config-${backup.exportedAt.slice(0, 10)}.json`, backup, maxBackupLength)
  saveFile(file)
  return readBackupFile(file).then(
    () => true,
    () => false,
  )
}

/** Reads a backup file. Sorts its channels by key, the web's first, because older files contain them in any order. */
export async function readBackupFile(file: File): Promise<ConfigBackup> {
  if (file.size > maxBackupLength) throw new Error('The file is too large')
  const backup = parseConfigBackup(await file.text())
  return { ...backup, channels: backup.channels.toSorted((a, b) => (a.key < b.key ? -1 : 1)) }
}
