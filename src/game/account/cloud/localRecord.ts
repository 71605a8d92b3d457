import { announce, notifyLocalProgress } from '#game/model/announce.ts'
import { wardrobeKey } from '#game/model/progress/keys.ts'
import { storedKeys } from '#game/model/progress/storedKeys.data.ts'
import { mirrorWardrobe, readWardrobe } from '#game/model/progress/wardrobe.ts'
import { type ProgressRecord, SYNCED_PREF_KEYS, syncedPrefs } from '#game/model/save/progressRecord.ts'
import { sameContent } from '#shell/sameJson.ts'
import { localStore } from '#shell/storage.ts'

/** The local storage key of each field in the cloud save, except for the settings. */
export const PROGRESS_KEYS = storedKeys.flatMap(({ key, cloud }) =>
  cloud && cloud !== 'pref' ? [{ key, member: cloud }] : [],
)

/** Returns a field's stored value, or null if it is absent or not JSON. */
export function readProgressKey(key: string): unknown {
  return localStore.readJson(key)
}

/** Writes a single field. A null or missing value leaves the key unchanged. */
export function writeProgressKey(key: string, value: unknown): void {
  if ((value ?? null) !== null) localStore.writeJson(key, value)
}

/** Returns the progress and the synced settings that are stored on this device. */
export function readLocalRecord(): ProgressRecord {
  const fields = PROGRESS_KEYS.map(({ key, member }) => [member, readProgressKey(key)])
  return { ...Object.fromEntries(fields), prefs: exportPrefs() }
}

/** Returns the stored values of the settings that are synced with the progress. */
export function exportPrefs(): Record<string, string> {
  const texts = SYNCED_PREF_KEYS.map((key) => [key, localStore.read(key)] as const)
  return syncedPrefs(Object.fromEntries(texts))
}

/** Stores the settings that a record contains, and leaves all others unchanged. Returns whether any setting changed. */
export function restorePrefs(prefs: unknown): boolean {
  const changed = Object.entries(syncedPrefs(prefs)).filter(
    ([key, text]) => localStore.read(key) !== text && localStore.write(key, text),
  )
  if (changed.length > 0) announce('zorbo-prefs-restored')
  return changed.length > 0
}

/** Stores a record's fields on the device, and notifies the page. Missing fields stay unchanged. */
export function writeLocalRecord(record: ProgressRecord): void {
  const changed = PROGRESS_KEYS.filter(
    ({ key, member }) =>
      (record[member] ?? null) !== null && !sameContent(readProgressKey(key), record[member]),
  )
  for (const { key, member } of changed) writeProgressKey(key, record[member])
  if (changed.some(({ key }) => key === wardrobeKey)) mirrorWardrobe(readWardrobe())
  if (changed.length > 0) notifyLocalProgress()
  restorePrefs(record.prefs)
}
