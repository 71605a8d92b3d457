import type { AchievementRecord } from '#game/model/achievements/engine.ts'
import { announce, notifyLocalProgress } from '#game/model/announce.ts'
import { wardrobeKey } from '#game/model/progress/keys.ts'
import { type ProgressMember, storedKeys } from '#game/model/progress/storedKeys.data.ts'
import { mirrorWardrobe, readWardrobe, type Wardrobe } from '#game/model/progress/wardrobe.ts'
import { asRecord, numberOf, stringList } from '#game/model/rawData.ts'
import type { GemWallet } from '#game/model/wallet/gemWallet.ts'
import { sameContent } from '#shell/sameJson.ts'
import { localStore } from '#shell/storage.ts'

/**
 * A player's achievements, possessions and settings, in the form that is synced with the cloud. Any field may be
 * missing or null, and its content is unchecked. Use the functions below to read it.
 */
export type ProgressRecord = Readonly<Partial<Record<ProgressMember | 'prefs' | 'claimedDays', unknown>>>

/** The properties of `T`, with unchecked values. */
export type Unchecked<T> = { readonly [Name in keyof T]?: unknown }

export function wardrobeIn({ wardrobe }: ProgressRecord): Unchecked<Wardrobe> {
  return asRecord(wardrobe)
}

export function walletIn({ gems }: ProgressRecord): Unchecked<GemWallet> {
  return asRecord(gems)
}

export function achievementsIn({ achievements }: ProgressRecord): Unchecked<AchievementRecord> {
  return asRecord(achievements)
}

/** The local storage key of each field in the cloud save, except for the settings. */
export const PROGRESS_KEYS = storedKeys.flatMap(({ key, cloud }) =>
  cloud && cloud !== 'pref' ? [{ key, member: cloud }] : [],
)
/** The keys of the settings that are synced with the progress. */
export const SYNCED_PREF_KEYS = storedKeys.filter(({ cloud }) => cloud === 'pref').map(({ key }) => key)
const maxSettingLength = 2_000

/** Converts a value to a number that is at least 0. Anything that isn't a number becomes 0. */
export function nonNegative(value: unknown): number {
  return Math.max(0, numberOf(value))
}

/** Returns the strings of both lists without duplicates, those of the first list first. */
export function unionLists(a: unknown, b: unknown): string[] {
  return [...new Set([...stringList(a), ...stringList(b)])]
}

/** Returns a field's stored value, or null if it is absent or not JSON. */
export function readProgressKey(key: string): unknown {
  return localStore.readJson(key)
}

/** Writes a single field. A null or missing value leaves the key unchanged. */
export function writeProgressKey(key: string, value: unknown): void {
  if ((value ?? null) !== null) localStore.writeJson(key, value)
}

export function readLocalRecord(): ProgressRecord {
  const fields = PROGRESS_KEYS.map(({ key, member }) => [member, readProgressKey(key)])
  return { ...Object.fromEntries(fields), prefs: exportPrefs() }
}

/** Returns whether the key holds a setting that is synced with the progress. */
export function isSyncedPref(key: string): boolean {
  return SYNCED_PREF_KEYS.includes(key)
}

/** Returns the stored values of the settings that are synced with the progress. */
export function exportPrefs(): Record<string, string> {
  const texts = SYNCED_PREF_KEYS.map((key) => [key, localStore.read(key)] as const)
  return syncedPrefs(Object.fromEntries(texts))
}

/** Returns only the settings that are synced and have a valid value. */
export function syncedPrefs(prefs: unknown): Record<string, string> {
  const texts = Object.entries(asRecord(prefs)).filter((entry): entry is [string, string] => {
    const [key, text] = entry
    return isSyncedPref(key) && typeof text === 'string' && text.length <= maxSettingLength
  })
  return Object.fromEntries(texts)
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
export function writeRecord(record: ProgressRecord): void {
  const changed = PROGRESS_KEYS.filter(
    ({ key, member }) =>
      (record[member] ?? null) !== null && !sameContent(readProgressKey(key), record[member]),
  )
  for (const { key, member } of changed) writeProgressKey(key, record[member])
  if (changed.some(({ key }) => key === wardrobeKey)) mirrorWardrobe(readWardrobe())
  if (changed.length > 0) notifyLocalProgress()
  restorePrefs(record.prefs)
}
