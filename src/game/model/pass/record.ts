import { asList, asRecord, wholeNumber } from '#game/model/rawData.ts'
import { localStore } from '#shell/storage.ts'
import { maxPassLevel, PASS_MAX_XP } from './levels.ts'
import { passThemes } from './themes.data.ts'

/** What the player reached in one season. */
export interface SeasonPassEntry {
  xp: number
  /** The levels whose reward was claimed, the lowest first. */
  claimed: number[]
}

export interface SeasonPassRecord {
  v: 1
  /** By the seasons' ids. */
  seasons: Record<string, SeasonPassEntry>
}

export const seasonPassKey = 'zorboclimb.season-pass.v1'

const maxSeasons = 24
const seasonId = new RegExp(`^(${passThemes.map((theme) => theme.id).join('|')})-\\d{4}-\\d\\d$`)

export function loadSeasonPassRecord(): SeasonPassRecord {
  return normalizeSeasonPassRecord(localStore.readJson(seasonPassKey))
}

/** Answers the record as it is stored now, or null when storage refused it. */
export function saveSeasonPassRecord(record: SeasonPassRecord): SeasonPassRecord | null {
  const normal = normalizeSeasonPassRecord(record)
  return localStore.writeJson(seasonPassKey, normal) ? normal : null
}

/** The most that was reached and all that was claimed on two devices. */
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
  // The seasons may also come without the record around them.
  const seasons = typeof record.seasons === 'object' && record.seasons ? asRecord(record.seasons) : record
  const kept = Object.entries(seasons)
    .slice(-maxSeasons)
    .filter(([id]) => seasonId.test(id))
  return { v: 1, seasons: Object.fromEntries(kept.map(([id, entry]) => [id, normalizeEntry(entry)])) }
}

function normalizeEntry(raw: unknown): SeasonPassEntry {
  const { xp, claimed } = asRecord(raw)
  return { xp: wholeNumber(xp, 0, PASS_MAX_XP), claimed: distinctLevels(asList(claimed)) }
}

function distinctLevels(levels: readonly unknown[]): number[] {
  return [...new Set(levels)].filter(isLevel).sort((a, b) => a - b)
}

function isLevel(value: unknown): value is number {
  return Number.isInteger(value) && (value as number) >= 1 && (value as number) <= maxPassLevel
}
