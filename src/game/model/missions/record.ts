import { asRecord, stringList, wholeNumber } from '#game/model/rawData.ts'
import { localStore } from '#shell/storage.ts'
import { missionRules } from './templates.data.ts'

/** The player's progress on one board. */
export interface MissionBoardEntry {
  /** Progress by goal id: the sum of all runs, or the best run. Not capped at the target. */
  p: Record<string, number>
  /** The ids of goals whose reward was claimed, in the order of the claims. */
  c: string[]
  /** Set once the bonus for completing the board has been paid. */
  b?: true
}

/** Entries by board and period, such as `daily|2026-1-5`. */
export type MissionRecord = Record<string, MissionBoardEntry>

export const missionsKey = 'zorboclimb.missions.v1'
/** Holds the total number of rewards claimed. */
const missionsDoneKey = 'zorboclimb.missions.done.v1'

export function loadMissionRecord(): MissionRecord {
  return normalizeMissionRecord(localStore.readJson(missionsKey))
}

export function saveMissionRecord(record: MissionRecord): void {
  localStore.writeJson(missionsKey, normalizeMissionRecord(record))
}

export function claimedMissionCount(): number {
  return wholeNumber(localStore.read(missionsDoneKey))
}

export function countMissionClaim(): void {
  localStore.writeJson(missionsDoneKey, claimedMissionCount() + 1)
}

/** Removes invalid values. Keeps the order, and goals unknown to this version. */
export function normalizeMissionRecord(raw: unknown): MissionRecord {
  return mapValues(asRecord(raw), (entry) => {
    const { p, c, b } = asRecord(entry)
    const progress = Object.entries(asRecord(p)).filter((goal): goal is [string, number] =>
      isProgress(goal[1]),
    )
    const claimed = new Set(stringList(c))
    return { p: Object.fromEntries(progress), c: [...claimed], ...(b === true && { b }) }
  })
}

/** Merges two copies, keeping all progress, claims and bonuses from both. */
export function mergeMissionRecords(a: unknown, b: unknown): MissionRecord {
  const merged = new Map(Object.entries(normalizeMissionRecord(a)))
  for (const [board, theirs] of Object.entries(normalizeMissionRecord(b))) {
    const ours = merged.get(board)
    merged.set(board, ours ? mergeEntries(ours, theirs) : theirs)
  }
  return Object.fromEntries(merged)
}

function mergeEntries(a: MissionBoardEntry, b: MissionBoardEntry): MissionBoardEntry {
  const progress = new Map(Object.entries(a.p))
  for (const [goal, value] of Object.entries(b.p))
    progress.set(goal, Math.max(progress.get(goal) ?? 0, value))
  return {
    p: Object.fromEntries(progress),
    c: [...new Set([...a.c, ...b.c])],
    ...((a.b || b.b) && { b: true }),
  }
}

/**
 * The built-in cumulative goals: their progress is the sum of all runs. Syncing adds up the increases from all devices.
 */
export const ADDITIVE_TEMPLATE_IDS: ReadonlySet<string> = new Set(
  Object.entries(missionRules)
    .filter(([, rules]) => !('best' in rules))
    .map(([id]) => id),
)

export interface MissionDeltas {
  /** The record without the progress of cumulative goals. */
  missions: MissionRecord
  /** The progress of cumulative goals since the last sync, by board and goal. */
  add: Record<string, Record<string, number>>
}

/**
 * Splits the player's progress for syncing. For cumulative goals, returns the increase since `base`, so that increases
 * from several devices can be added up. Everything else can be merged as it is.
 */
export function splitMissionDeltas(current: unknown, base: unknown): MissionDeltas {
  const bases = new Map(Object.entries(normalizeMissionRecord(base)))
  const missions = normalizeMissionRecord(current)
  const add: [board: string, grown: Record<string, number>][] = []
  for (const [board, entry] of Object.entries(missions)) {
    const before = new Map(Object.entries(bases.get(board)?.p ?? {}))
    const progress = Object.entries(entry.p)
    const grown = progress
      .filter(([goal]) => ADDITIVE_TEMPLATE_IDS.has(goal))
      .map(([goal, value]) => [goal, value - (before.get(goal) ?? 0)] as const)
      .filter(([, delta]) => delta > 0)
    if (grown.length > 0) add.push([board, Object.fromEntries(grown)])
    entry.p = Object.fromEntries(progress.filter(([goal]) => !ADDITIVE_TEMPLATE_IDS.has(goal)))
  }
  return { missions, add: Object.fromEntries(add) }
}

function isProgress(value: unknown): value is number {
  return typeof value === 'number' && Number.isFinite(value) && value > 0
}

function mapValues<T>(
  record: Readonly<Record<string, unknown>>,
  map: (value: unknown) => T,
): Record<string, T> {
  return Object.fromEntries(Object.entries(record).map(([key, value]) => [key, map(value)]))
}
