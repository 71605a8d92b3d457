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
 * All that a player has reached, owns and has set, as one value: what devices and the cloud compare and exchange. Any
 * member may be missing or null, and holds whatever was stored. Read it with the functions below.
 */
export type ProgressRecord = Readonly<Partial<Record<ProgressMember | 'prefs' | 'claimedDays', unknown>>>

/** Says which members are read, and promises nothing of what they hold. */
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

/** Where the device keeps each member but the settings. */
export const PROGRESS_KEYS = storedKeys.flatMap(({ key, cloud }) =>
  cloud && cloud !== 'pref' ? [{ key, member: cloud }] : [],
)
/** The settings that travel with it. */
export const SYNCED_PREF_KEYS = storedKeys.filter(({ cloud }) => cloud === 'pref').map(({ key }) => key)
const maxSettingLength = 2_000

/** What the value reads as, never below 0; 0 for no number. */
export function nonNegative(value: unknown): number {
  return Math.max(0, numberOf(value))
}

/** Each text of either list once, those of the first list first. */
export function unionLists(a: unknown, b: unknown): string[] {
  return [...new Set([...stringList(a), ...stringList(b)])]
}

/** What the device keeps under a member's key; null when that is absent or no JSON. */
export function readProgressKey(key: string): unknown {
  return localStore.readJson(key)
}

/** Writes one member by itself. What is null or absent leaves the key as it is. */
export function writeProgressKey(key: string, value: unknown): void {
  if ((value ?? null) !== null) localStore.writeJson(key, value)
}

export function readLocalRecord(): ProgressRecord {
  const members = PROGRESS_KEYS.map(({ key, member }) => [member, readProgressKey(key)])
  return { ...Object.fromEntries(members), prefs: exportPrefs() }
}

/** Whether the key holds a setting that travels with the progress. */
export function isSyncedPref(key: string): boolean {
  return SYNCED_PREF_KEYS.includes(key)
}

/** The texts of the settings that travel with the progress. */
export function exportPrefs(): Record<string, string> {
  const texts = SYNCED_PREF_KEYS.map((key) => [key, localStore.read(key)] as const)
  return syncedPrefs(Object.fromEntries(texts))
}

/** Of a record of settings, those that count. */
export function syncedPrefs(prefs: unknown): Record<string, string> {
  const texts = Object.entries(asRecord(prefs)).filter((entry): entry is [string, string] => {
    const [key, text] = entry
    return isSyncedPref(key) && typeof text === 'string' && text.length <= maxSettingLength
  })
  return Object.fromEntries(texts)
}

/** Writes the settings of a record, and leaves alone what it lacks. Answers whether that changed any. */
export function restorePrefs(prefs: unknown): boolean {
  const changed = Object.entries(syncedPrefs(prefs)).filter(
    ([key, text]) => localStore.read(key) !== text && localStore.write(key, text),
  )
  if (changed.length > 0) announce('zorbo-prefs-restored')
  return changed.length > 0
}

/** Writes what a record has, and tells the page. What it lacks stays as it is. */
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
