import { announce } from '#game/model/announce.ts'
import type { CostRecord } from '#game/model/cost.ts'
import { payOnce } from '#game/model/wallet/inventory.ts'
import { currentMissionBoards } from './boards.ts'
import type { Mission, MissionBoardKind } from './drawBoard.ts'
import {
  boardBonus,
  currentMissionList,
  isBoardBonusGiven,
  isMissionClaimed,
  type ListedMission,
  missionBoardEntry,
  missionBoardKey,
  missionKey,
  missionProgress,
  missionsChangedEvent,
} from './progress.ts'
import { loadMissionRecord, saveMissionRecord } from './record.ts'
import type { MissionRun } from './templates.ts'

/** A bonus paid because a run completed a board. */
export interface BoardBonusGiven {
  board: MissionBoardKind
  /** The id of the event that the board belongs to, if any. */
  season?: string
  bonus: Readonly<CostRecord>
}

/**
 * Adds a finished run to the progress of all current goals, including claimed ones. Deletes the progress stored for
 * expired daily, weekly and event boards. Returns the bonuses paid. If a bonus couldn't be saved, it is paid after the
 * next run.
 */
export function addRunToMissions(run: MissionRun, now = Date.now()): BoardBonusGiven[] {
  const { daily, weekly, seasons } = currentMissionBoards(now)
  const boards = [daily, weekly, ...seasons.map(({ list }) => list)]
  const stored = loadMissionRecord()
  for (const mission of boards.flat()) {
    const { p } = missionBoardEntry(mission, stored)
    const progress = progressAfter(run, mission, p[mission.tpl.id] ?? 0)
    if (progress > 0) p[mission.tpl.id] = progress
  }
  const current = new Set(boards.flat().map(missionBoardKey))
  saveMissionRecord(Object.fromEntries(Object.entries(stored).filter(([key]) => current.has(key))))

  const bonuses = boards.flatMap((list) => payBonus(list) ?? [])
  announce(missionsChangedEvent)
  return bonuses
}

/** Pays the bonus for a completed board and returns it, or null if there is none to pay or it couldn't be saved. */
function payBonus(list: readonly Mission[]): BoardBonusGiven | null {
  const record = loadMissionRecord()
  const [first] = list
  const bonus = first && boardBonus(first.board)
  if (!bonus || isBoardBonusGiven(first, record)) return null
  if (list.some((mission) => missionProgress(mission, record) < mission.target)) return null
  const recordBonus = () => {
    missionBoardEntry(first, record).b = true
    saveMissionRecord(record)
  }
  const payment = { list: 'bonuses', of: missionBoardKey(first), id: 'bonus', amounts: bonus } as const
  return payOnce('missions', payment, recordBonus)
    ? { board: first.board, season: missionEventId(first), bonus }
    : null
}

/** Progress by board and goal before a run, for `missionRunSummary` to compare with. */
type MissionSnapshot = ReadonlyMap<string, number>

export function missionProgressSnapshot(now = Date.now()): MissionSnapshot {
  const record = loadMissionRecord()
  return new Map(currentMissionList(now).map(({ m }) => [missionKey(m), missionProgress(m, record)]))
}

/** A goal that a run advanced, with its progress before and after the run, capped at the target. */
export interface GoalRunEntry extends ListedMission {
  before: number
  after: number
}

interface MissionRunSummary {
  /** Completed goals whose reward can be claimed now. */
  done: GoalRunEntry[]
  /** The unfinished goals that the run advanced most. */
  near: GoalRunEntry[]
  /** Whether the progress is large enough to show to the player. */
  show: boolean
}

/** Returns the unclaimed goals that a run completed or advanced most. `snapshot` holds the progress before the run. */
export function missionRunSummary(snapshot: MissionSnapshot, now = Date.now()): MissionRunSummary {
  const record = loadMissionRecord()
  const moved = currentMissionList(now)
    .filter(({ m }) => !isMissionClaimed(m, record))
    .map((listed): GoalRunEntry => {
      const { m } = listed
      const before = Math.min(m.target, snapshot.get(missionKey(m)) ?? 0)
      return { ...listed, before, after: missionProgress(m, record) }
    })
    .filter(({ before, after }) => after > before)
  const done = moved.filter(({ m, after }) => after >= m.target)
  const near = moved
    .filter((entry) => !done.includes(entry))
    .sort((a, b) => gain(b) - gain(a) || b.after / b.m.target - a.after / a.m.target)
  return {
    done,
    near: near.slice(0, Math.max(0, Math.min(3, 5 - done.length))),
    show: done.length > 0 || near.some((entry) => gain(entry) >= 0.1),
  }
}

export interface LiveMission extends ListedMission {
  saved: number
  /** The progress that would be saved if the run ended now. */
  live: number
}

/** Returns the unclaimed goals with the current run's progress added. Saves nothing. */
export function liveMissionProgress(run: MissionRun, now = Date.now()): LiveMission[] {
  const record = loadMissionRecord()
  return currentMissionList(now)
    .filter(({ m }) => !isMissionClaimed(m, record))
    .map((listed) => {
      const { m } = listed
      const saved = missionProgress(m, record)
      return { ...listed, saved, live: Math.min(m.target, progressAfter(run, m, saved)) }
    })
}

function progressAfter(run: MissionRun, mission: Mission, before: number): number {
  const value = Math.max(0, mission.tpl.value(run, missionEventId(mission)))
  return mission.tpl.best ? Math.max(before, value) : before + value
}

/** Returns the id of the event that the mission's board belongs to. */
export function missionEventId({ board, key }: Mission): string | undefined {
  return board === 'season' ? key.split(':')[1] : undefined
}

/** Returns the fraction of the target that the run added. */
function gain({ m, before, after }: GoalRunEntry): number {
  return (after - before) / m.target
}
