import { announce } from '#game/model/announce.ts'
import { type CostRecord, currencies } from '#game/model/cost.ts'
import { daysPerCycle } from '#game/model/daily/dailyConfig.ts'
import { loadDailyRecord } from '#game/model/daily/dailyRewards.ts'
import { currentMissionBoards } from '#game/model/missions/boards.ts'
import type { Mission } from '#game/model/missions/drawBoard.ts'
import { isMissionClaimed } from '#game/model/missions/progress.ts'
import { loadMissionRecord } from '#game/model/missions/record.ts'
import { maxPassLevel } from '#game/model/pass/levels.ts'
import { loadSeasonPassRecord } from '#game/model/pass/record.ts'
import { asRecord } from '#game/model/rawData.ts'
import { onRewardSource } from '#game/model/rewardSource.ts'
import { localStore } from '#shell/storage.ts'
import { activeAchievements } from './table.ts'

export interface AchievementRecord {
  /** Counter values, by metric. */
  counters: Record<string, number>
  /** When each badge was earned, as an ISO time by badge id. Earned badges are never taken away. */
  unlocked: Record<string, string>
}

/** Dispatched on the window whenever badge counters are updated, with the ids of newly earned badges. */
export const achievementsEvent = 'zorbo-achievements-changed'

const achievementsKey = 'zorboclimb.achievements.v1'

// As soon as this module is loaded, every reward counts towards badges.
onRewardSource((_source, amounts) => recordRewardAchievements(amounts))

export function loadAchievements(): AchievementRecord {
  const { counters, unlocked } = asRecord(localStore.readJson(achievementsKey))
  return {
    counters: Object.fromEntries(Object.entries(asRecord(counters)).filter(isCounter)),
    unlocked: Object.fromEntries(Object.entries(asRecord(unlocked)).filter(isUnlock)),
  }
}

type Amounts = Readonly<Record<string, number>>

/**
 * Adds the amounts in `add`, raises counters to the values in `max`, and awards every badge that reaches its target.
 */
export function recordAchievementCounters(
  add: Amounts = {},
  max: Amounts = {},
  now = new Date(),
): AchievementRecord {
  const record = loadAchievements()
  const { counters } = record
  for (const [metric, amount] of Object.entries(add)) {
    counters[metric] = (counters[metric] ?? 0) + Math.max(0, finite(amount))
  }
  for (const [metric, value] of Object.entries(max)) {
    counters[metric] = Math.max(counters[metric] ?? 0, finite(value))
  }
  const newlyUnlocked = unlockReached(record, now)
  localStore.writeJson(achievementsKey, record)
  announce(achievementsEvent, { newlyUnlocked })
  return record
}

/** Marks badges that reached their target as earned, and returns their ids. */
function unlockReached({ counters, unlocked }: AchievementRecord, now: Date): string[] {
  const newlyUnlocked: string[] = []
  for (const { id, metric, target } of activeAchievements) {
    // The platinum badge is checked last, so its count includes badges earned just now.
    if (metric === 'platinum')
      counters.platinum = activeAchievements.filter((row) => row.id !== id && unlocked[row.id]).length
    if (unlocked[id] || (counters[metric] ?? 0) < target) continue
    unlocked[id] = now.toISOString()
    newlyUnlocked.push(id)
  }
  return newlyUnlocked
}

const rewardMetrics = {
  coins: 'bonusOrange',
  ruby: 'bonusRuby',
  emerald: 'bonusEmerald',
  diamond: 'bonusDiamond',
  star: 'bonusStars',
} as const

/**
 * Counts a reward's amounts towards badges. Also updates the badges for claiming a whole week of daily rewards, a whole
 * list of goals or a whole season pass.
 */
function recordRewardAchievements(amounts: CostRecord, now = new Date()): void {
  const paid = currencies.map(
    (currency) => [rewardMetrics[currency], Math.floor(amounts[currency] ?? 0)] as const,
  )
  const missions = loadMissionRecord()
  const isComplete = (board: readonly Mission[]) =>
    board.length > 0 && board.every((mission) => isMissionClaimed(mission, missions))
  const { daily, weekly, seasons } = currentMissionBoards(now.getTime())
  const passes = Object.values(loadSeasonPassRecord().seasons)
  recordAchievementCounters(
    Object.fromEntries(paid.filter(([, amount]) => amount > 0)),
    {
      dailyWeek: Math.floor(loadDailyRecord().claims / daysPerCycle),
      dailyBoard: Number(isComplete(daily)),
      weeklyBoard: Number(isComplete(weekly)),
      seasonBoard: Number(seasons.some(({ list }) => isComplete(list))),
      fullPass: Number(passes.some(({ claimed }) => claimed.length === maxPassLevel)),
    },
    now,
  )
}

function isCounter(entry: [string, unknown]): entry is [string, number] {
  return Number.isFinite(entry[1])
}

function isUnlock(entry: [string, unknown]): entry is [string, string] {
  return typeof entry[1] === 'string'
}

function finite(value: number): number {
  return Number.isFinite(value) ? value : 0
}
