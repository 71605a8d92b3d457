import { announce } from '#game/model/announce.ts'
import { payOnce } from '#game/model/wallet/inventory.ts'
import { localStore } from '#shell/storage.ts'
import {
  PASS_MAX_XP,
  passLevelForXp,
  type SeasonPassReward,
  seasonPassLevelRewards,
  xpForPassLevel,
} from './levels.ts'
import {
  loadSeasonPassRecord,
  type SeasonPassEntry,
  type SeasonPassRecord,
  saveSeasonPassRecord,
} from './record.ts'
import { currentSeason, type PassSeason } from './seasons.ts'

/** Dispatched on the window when XP was added or a reward was claimed. */
export const seasonPassEvent = 'zorbo-season-pass'

const seenKey = 'zorboclimb.passSeasonSeen.v1'

export interface SeasonPassStatus extends PassSeason, SeasonPassEntry {
  level: number
  /** The total XP at which the current level and the next one begin. `next` is null once the pass is complete. */
  floor: number
  next: number | null
  /** The XP gained since reaching the current level, and the XP between this level and the next. */
  intoLevel: number
  needed: number
  /** Rewards of levels that were reached but not claimed yet. */
  claimable: SeasonPassReward[]
  rewards: SeasonPassReward[]
}

export function seasonPassStatus(now = new Date()): SeasonPassStatus {
  const season = currentSeason(now)
  const { xp, claimed } = entryOf(loadSeasonPassRecord(), season)
  const level = passLevelForXp(xp)
  const floor = xpForPassLevel(level)
  const next = xp < PASS_MAX_XP ? xpForPassLevel(level + 1) : null
  const rewards = seasonPassLevelRewards(season.theme)
  return {
    ...season,
    xp,
    claimed,
    level,
    floor,
    next,
    intoLevel: xp - floor,
    needed: next === null ? 0 : next - floor,
    claimable: rewards.filter((reward) => reward.level <= level && !claimed.includes(reward.level)),
    rewards,
  }
}

export interface SeasonPassXpResult {
  seasonId: string
  beforeXp: number
  afterXp: number
  beforeLevel: number
  afterLevel: number
  gained: number
  /** The levels newly reached with this XP, in ascending order. */
  unlocked: number[]
}

/** Adds XP to the current season, up to the season's maximum. Returns null if `xp` is below 1. */
export function addSeasonPassXp(xp: number, now = new Date()): SeasonPassXpResult | null {
  const added = Math.floor(xp)
  if (!(added > 0)) return null
  const season = currentSeason(now)
  const record = loadSeasonPassRecord()
  const entry = entryOf(record, season)
  const afterXp = Math.min(PASS_MAX_XP, entry.xp + added)
  saveSeasonPassRecord(withEntry(record, season, { ...entry, xp: afterXp }))
  announce(seasonPassEvent)
  const beforeLevel = passLevelForXp(entry.xp)
  const afterLevel = passLevelForXp(afterXp)
  return {
    seasonId: season.id,
    beforeXp: entry.xp,
    afterXp,
    beforeLevel,
    afterLevel,
    gained: afterXp - entry.xp,
    unlocked: Array.from({ length: afterLevel - beforeLevel }, (_, index) => beforeLevel + 1 + index),
  }
}

/** Pays a level's reward. Null if there is none to claim or it couldn't be saved. */
export function claimSeasonPassLevel(level: number, now = new Date()): SeasonPassReward | null {
  const status = seasonPassStatus(now)
  const reward = status.claimable.find((row) => row.level === level)
  if (!reward) return null
  const { amounts, item, skin } = reward
  const entry = { xp: status.xp, claimed: [...status.claimed, level] }
  const recordClaim = () => saveSeasonPassRecord(withEntry(loadSeasonPassRecord(), status, entry))
  const payment = { list: 'levels', of: status.id, id: level, amounts } as const
  if (!payOnce('pass', payment, recordClaim, item ?? skin)) return null
  announce(seasonPassEvent)
  return reward
}

/** Returns whether the player has already been shown the current season. */
export function isSeasonPassSeen(now = new Date()): boolean {
  const { id } = currentSeason(now)
  return localStore.read(seenKey) === id || unsavedSeenSeason === id
}

export function markSeasonPassSeen(now = new Date()): void {
  const { id } = currentSeason(now)
  if (!localStore.write(seenKey, id)) unsavedSeenSeason = id
}

/**
 * The last season introduced to the player, if storage refused to mark it as seen. Without this, it would be introduced
 * repeatedly.
 */
let unsavedSeenSeason = ''

function entryOf({ seasons }: SeasonPassRecord, { id }: PassSeason): SeasonPassEntry {
  return seasons[id] ?? { xp: 0, claimed: [] }
}

function withEntry(
  { v, seasons }: SeasonPassRecord,
  { id }: PassSeason,
  entry: SeasonPassEntry,
): SeasonPassRecord {
  return { v, seasons: { ...seasons, [id]: entry } }
}
