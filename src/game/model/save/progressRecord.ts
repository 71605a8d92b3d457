import type { AchievementRecord } from '#game/model/achievements/record.ts'
import { type ProgressMember, storedKeys } from '#game/model/progress/storedKeys.data.ts'
import type { Wardrobe } from '#game/model/progress/wardrobe.ts'
import { asRecord, numberOf, stringList } from '#game/model/rawData.ts'
import type { GemWallet } from '#game/model/wallet/gemWallet.ts'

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

/** Converts a value to a number that is at least 0. Anything that isn't a number becomes 0. */
export function nonNegative(value: unknown): number {
  return Math.max(0, numberOf(value))
}

/** Returns the strings of both lists without duplicates, those of the first list first. */
export function unionLists(a: unknown, b: unknown): string[] {
  return [...new Set([...stringList(a), ...stringList(b)])]
}

/** The keys of the settings that are synced with the progress. */
export const SYNCED_PREF_KEYS = storedKeys.filter(({ cloud }) => cloud === 'pref').map(({ key }) => key)
const maxSettingLength = 2_000

/** Returns whether the key holds a setting that is synced with the progress. */
export function isSyncedPref(key: string): boolean {
  return SYNCED_PREF_KEYS.includes(key)
}

/** Returns only the settings that are synced and have a valid value. */
export function syncedPrefs(prefs: unknown): Record<string, string> {
  const texts = Object.entries(asRecord(prefs)).filter((entry): entry is [string, string] => {
    const [key, text] = entry
    return isSyncedPref(key) && typeof text === 'string' && text.length <= maxSettingLength
  })
  return Object.fromEntries(texts)
}
