import { asList, asRecord, wholeNumber } from '#game/model/rawData.ts'
import { localStore } from '#shell/storage.ts'
import { maxPassLevel, PASS_MAX_XP } from './levels.ts'
import { passThemes } from './themes.data.ts'

/** The player's progress in one season. */
export interface SeasonPassEntry {
  xp: number
  /** The levels whose reward was claimed, in ascending order. */
  claimed: number[]
}

export interface SeasonPassRecord {
  v: 1
  /** Progress by season id. */
  seasons: Record<string, SeasonPassEntry>
}

export const seasonPassKey = 'zorboclimb.season-pass.v1'

const maxSeasons = 24
const seasonId = new RegExp(`^(${passThemes.map((theme) => theme.id).join('|')})-\\d{4}-\\d\\d$`)

export function loadSeasonPassRecord(): SeasonPassRecord {
  return normalizeSeasonPassRecord(localStore.readJson(seasonPassKey))
}

/** Stores the record. Returns it as stored, or null if storage refused it. */
export function saveSeasonPassRecord(record: SeasonPassRecord): SeasonPassRecord | null {
  const normal = normalizeSeasonPassRecord(record)
  return localStore.writeJson(seasonPassKey, normal) ? normal : null
}

/** Merges the records of two devices, keeping the higher XP and all claimed levels. */
export function mergeSeasonPassRecords(a: unknown, b: unknown): SeasonPassRecord {
  const { seasons } = normalizeSeasonPassRecord(a)
  for (const [id, theirs] of Object.entries(normalizeSeasonPassRecord(b).seasons)) {
    const ours = seasons[id] ?? theirs
    seasons[id] = {
      xp: Math.max(ours.xp, theirs.xp),
      claimed: distinctLevels([...ours.claimed, ...theirs.claimed]),
    }
  }
  return { v: 1, seasons }
}

export function normalizeSeasonPassRecord(raw: unknown): SeasonPassRecord {
  const record = asRecord(raw)
  // Also accept a record that contains only the seasons, without the `seasons` property.
  const seasons = typeof record.seasons === 'object' && record.seasons ? asRecord(record.seasons) : record
  const kept = Object.entries(seasons)
    .slice(-maxSeasons)
    .filter(([id]) => seasonId.test(id))
  return { v: 1, seasons: Object.fromEntries(kept.map(([id, entry]) => [id, normalizeEntry(entry)])) }
}

function normalizeEntry(raw: unknown): SeasonPassEntry {
  const { xp, claimed } = asRecord(raw)
  return { xp: wholeNumber(xp, PASS_MAX_XP), claimed: distinctLevels(asList(claimed)) }
}

function distinctLevels(levels: readonly unknown[]): number[] {
  return [...new Set(levels)].filter(isLevel).sort((a, b) => a - b)
}

function isLevel(value: unknown): value is number {
  return Number.isInteger(value) && (value as number) >= 1 && (value as number) <= maxPassLevel
}
