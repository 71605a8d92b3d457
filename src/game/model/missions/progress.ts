import { announce } from '#game/model/announce.ts'
import type { CostRecord } from '#game/model/cost.ts'
import { payOnce } from '#game/model/wallet/inventory.ts'
import type { LocalizedString } from '#shell/languages.ts'
import { currentMissionBoards } from './boards.ts'
import type { Mission, MissionBoardKind } from './drawBoard.ts'
import {
  countMissionClaim,
  loadMissionRecord,
  type MissionBoardEntry,
  type MissionRecord,
  saveMissionRecord,
} from './record.ts'

/** Dispatched on the window after every counted run and every claim. */
export const missionsChangedEvent = 'zorbo:missions'

/** Pays the reward of a completed goal. Returns false if there is none to claim or it couldn't be stored. */
export function claimMission(mission: Mission): boolean {
  const record = loadMissionRecord()
  if (!isMissionClaimable(mission, record)) return false
  const { id } = mission.tpl
  const recordClaim = () => {
    missionBoardEntry(mission, record).c.push(id)
    saveMissionRecord(record)
    countMissionClaim()
  }
  const amounts = { ...mission.reward, star: 0 }
  if (!payOnce('missions', { list: 'goals', of: missionBoardKey(mission), id, amounts }, recordClaim))
    return false
  announce(missionsChangedEvent)
  return true
}

/** Returns the player's progress towards the goal, capped at the target. */
export function missionProgress(mission: Mission, record = loadMissionRecord()): number {
  return Math.min(mission.target, record[missionBoardKey(mission)]?.p[mission.tpl.id] ?? 0)
}

export function isMissionClaimed(mission: Mission, record = loadMissionRecord()): boolean {
  return record[missionBoardKey(mission)]?.c.includes(mission.tpl.id) ?? false
}

export function isMissionClaimable(mission: Mission, record = loadMissionRecord()): boolean {
  return !isMissionClaimed(mission, record) && missionProgress(mission, record) >= mission.target
}

/** Returns whether the bonus for completing the mission's board has been paid. */
export function isBoardBonusGiven(mission: Mission, record = loadMissionRecord()): boolean {
  return record[missionBoardKey(mission)]?.b ?? false
}

const BOARD_BONUSES: Readonly<Record<MissionBoardKind, Readonly<CostRecord> | null>> = {
  daily: null,
  weekly: { coins: 1000, ruby: 3, emerald: 3, star: 2 },
  season: { coins: 3000, ruby: 6, emerald: 6, diamond: 3, star: 5 },
}

/** Returns the bonus for completing all goals of a board, or null if there is none. */
export function boardBonus(board: MissionBoardKind): Readonly<CostRecord> | null {
  return BOARD_BONUSES[board]
}

export function missionBoardKey({ board, key }: Mission): string {
  return `${board}|${key}`
}

/** Identifies a goal among those of all boards. */
export function missionKey(mission: Mission): string {
  return `${missionBoardKey(mission)}|${mission.tpl.id}`
}

/** Returns the record's entry for the mission's board. Adds an empty one if it is missing. */
export function missionBoardEntry(mission: Mission, record: MissionRecord): MissionBoardEntry {
  const key = missionBoardKey(mission)
  record[key] ??= { p: {}, c: [] }
  return record[key]
}

export interface ListedMission {
  m: Mission
  /** The name of the event that the goal belongs to. Undefined for daily and weekly goals. */
  season?: LocalizedString
}

/** Returns the goals of all current boards: daily, weekly, then those of each event. */
export function currentMissionList(now = Date.now()): ListedMission[] {
  const { daily, weekly, seasons } = currentMissionBoards(now)
  return [
    ...[...daily, ...weekly].map((m) => ({ m })),
    ...seasons.flatMap(({ info, list }) => list.map((m) => ({ m, season: info.season.name }))),
  ]
}

/** Counts the goals that can be claimed, the goals already claimed, and all goals. */
export function missionSummary(now = Date.now()): { ready: number; done: number; total: number } {
  const record = loadMissionRecord()
  const missions = currentMissionList(now).map(({ m }) => m)
  return {
    ready: missions.filter((mission) => isMissionClaimable(mission, record)).length,
    done: missions.filter((mission) => isMissionClaimed(mission, record)).length,
    total: missions.length,
  }
}
