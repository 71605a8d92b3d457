import * as z from 'zod/mini'
import type { LiveConfig } from '#game/model/live/state.ts'
import { configBackupSchema } from './configBackupSchema.ts'

/** A backup file with the configurations of all channels. */
export interface ConfigBackup {
  format: typeof backupFormat
  version: 1
  exportedAt: string
  channels: { key: string; data: LiveConfig }[]
}

export const backupFormat = 'zorbo-adm-config'
/** The limit for the file's size in bytes, and for its text's length in characters. */
export const maxBackupLength = 8_000_000
const maxDepth = 32
const forbiddenNames: ReadonlySet<string> = new Set(['__proto__', 'constructor', 'prototype'])

/** Parses and checks a backup file. Throws an error that names the problem. */
export function parseConfigBackup(text: string): ConfigBackup {
  if (text.length > maxBackupLength) throw new Error('Arquivo maior que 8 MB.')
  const raw: unknown = JSON.parse(text)
  checkShape(raw, 0)
  const backup = z.parse(configBackupSchema, raw) as ConfigBackup
  const keys = backup.channels.map(({ key }) => key)
  if (new Set(keys).size < keys.length) throw new Error('Canais repetidos.')
  return backup
}

/** Throws if a value is nested too deeply, or if a property's name has a special meaning in JavaScript. */
function checkShape(value: unknown, level: number): void {
  if (level > maxDepth) throw new Error('Arquivo muito complexo.')
  if (typeof value !== 'object' || value === null) return
  for (const [name, child] of Object.entries(value)) {
    if (forbiddenNames.has(name)) throw new Error('Campo inválido no arquivo.')
    checkShape(child, level + 1)
  }
}
