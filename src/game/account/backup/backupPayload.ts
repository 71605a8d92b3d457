import { readLocalRecord } from '#game/account/cloud/localRecord.ts'
import { announce, notifyLocalProgress } from '#game/model/announce.ts'
import { gameKeyPrefix, storedKey } from '#game/model/progress/storedKeys.ts'
import { mirrorWardrobe, readWardrobe } from '#game/model/progress/wardrobe.ts'
import { isRecord } from '#game/model/rawData.ts'
import { maxBackupTextLength } from '#game/model/requests/backupCode.ts'
import { mergeProgress } from '#game/model/save/mergeProgress.ts'
import { isSyncedPref, type ProgressRecord } from '#game/model/save/progressRecord.ts'
import { createStorageError } from '#shell/browserDatabase.ts'
import { localStore, transaction } from '#shell/storage.ts'

/** A device's stored strings, by key. */
export type BackupPayload = Readonly<Record<string, string>>

export function collectBackupPayload(): BackupPayload {
  const texts = (localStore.keys() ?? []).map((key) => [key, localStore.read(key)] as const)
  return selectBackupKeys(Object.fromEntries(texts))
}

/**
 * Merges a backup into this device's progress, so that nothing from either is lost. Throws if the result can't be
 * stored.
 */
export function mergeBackupPayload(payload: unknown): void {
  const backup = selectBackupKeys(payload)
  const local = readLocalRecord()
  // Use this device's reset time for the backup too. Otherwise, the merge would discard the side with the earlier
  // reset.
  const merged = mergeProgress(local, { ...toProgressRecord(backup), epoch: local.epoch })
  const isStored = transaction(() => {
    for (const [key, text] of Object.entries(backup)) localStore.write(key, mergedText(key, text, merged))
    mirrorWardrobe(readWardrobe())
    notifyLocalProgress()
    announce('zorbo-prefs-restored')
  })
  if (!isStored) throw createStorageError()
}

function selectBackupKeys(texts: unknown): BackupPayload {
  const entries = Object.entries(isRecord(texts) ? texts : {})
  return Object.fromEntries(
    entries.filter((entry): entry is [string, string] => {
      const [key, text] = entry
      const isOurs = key.startsWith(gameKeyPrefix) && storedKey(key)?.backup !== 'skip'
      return isOurs && typeof text === 'string' && text.length <= maxBackupTextLength
    }),
  )
}

function toProgressRecord(backup: BackupPayload): ProgressRecord {
  const fields = Object.entries(backup).flatMap(([key, text]) => {
    const field = storedKey(key)?.cloud
    return field && field !== 'pref' ? [[field, readJson(text)]] : []
  })
  return Object.fromEntries(fields)
}

function mergedText(key: string, text: string, merged: ProgressRecord): string {
  const local = localStore.read(key)
  if (local === null || isSyncedPref(key)) return text
  const field = storedKey(key)?.cloud
  if (field && field !== 'pref') return JSON.stringify(merged[field] ?? null)
  const [a, b] = [readJson(local), readJson(text)]
  return a === undefined || b === undefined ? local : JSON.stringify(mergeValues(a, b))
}

/**
 * Merges two stored values: takes the larger number, joins lists, and merges objects field by field. For anything else,
 * keeps this device's value.
 */
function mergeValues(local: unknown, other: unknown): unknown {
  if (typeof local === 'number' && typeof other === 'number') return Math.max(local, other)
  if (Array.isArray(local) && Array.isArray(other)) {
    const known = new Set(local.map((entry) => JSON.stringify(entry)))
    return [...local, ...other.filter((entry) => !known.has(JSON.stringify(entry)))]
  }
  if (!isRecord(local) || !isRecord(other)) return local
  const fields = new Map(Object.entries(local))
  for (const [name, value] of Object.entries(other)) {
    fields.set(name, fields.has(name) ? mergeValues(fields.get(name), value) : value)
  }
  return Object.fromEntries(fields)
}

function readJson(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}
