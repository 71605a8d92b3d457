import { dayMs, fromBrasilia } from '#game/model/calendar/brasilia.ts'
import { hashString, seededRandom } from '#game/model/seededRandom.ts'
import { drawMissionBoard, type Mission } from './drawBoard.ts'
import { brasiliaDateParts, dayKey, mondayNumber, weekKey } from './periodKeys.ts'
import { MISSION_TEMPLATES, type MissionTemplate } from './templates.ts'

const weeklySize = 5
const dailySize = 3

/** The goals of the week. Three weeks in a row share none of them. */
export function weeklyMissionBoard(now = Date.now()): Mission[] {
  return drawMissionBoard('weekly', weekKey(now), allBut(weeklyTemplateIds(weekIndex(now))))
}

/** The goals of the day: none that is on the week's board, and none twice in a week. */
export function dailyMissionBoard(now = Date.now()): Mission[] {
  return drawMissionBoard('daily', dayKey(now), allBut(dailyTemplateIds(now)))
}

/** Weeks are counted from 1970; three of them in a row take their goals from one shuffled list. */
export function weeklyTemplateIds(weekIndex: number): string[] {
  const block = Math.floor(weekIndex / 3)
  const position = weekIndex - block * 3
  const start = weekStart(weekIndex)
  const shuffled = shuffledIds(`wperm|${block}`, start, (tpl) => tpl.w !== undefined)
  const picked = shuffled.slice(position * weeklySize, (position + 1) * weeklySize)
  if (position > 0 && !hasGoalsMadeBetween(weekStart(weekIndex - 1), start)) return picked
  return replaceRepeats(picked, weeklyTemplateIds(weekIndex - 1), shuffled.slice(3 * weeklySize))
}

function dailyTemplateIds(now: number): string[] {
  const weekly = new Set(weeklyTemplateIds(weekIndex(now)))
  const shuffled = shuffledIds(
    `perm|${weekKey(now)}`,
    weekStart(weekIndex(now)),
    (tpl) => tpl.d !== undefined && !weekly.has(tpl.id),
  )
  const { weekday } = brasiliaDateParts(now)
  const picked = Array.from(
    { length: dailySize },
    (_, index) => shuffled[(weekday * dailySize + index) % shuffled.length]!,
  )
  if (weekday > 0) return picked
  return replaceRepeats(picked, dailyTemplateIds(now - dayMs), shuffled.slice(2 * dailySize))
}

function weekIndex(now: number): number {
  return Math.floor(mondayNumber(now) / 7)
}

/** When the Monday of the week begins, the first goals of which are drawn then. */
function weekStart(index: number): number {
  // The first Monday after 1970 began was the 5th of January.
  return fromBrasilia((7 * index + 4) * dayMs).getTime()
}

/** Goals that came into the game meanwhile have changed the order of all others. */
function hasGoalsMadeBetween(from: number, to: number): boolean {
  return MISSION_TEMPLATES.some(({ since = 0 }) => since > from && since <= to)
}

/** The ids of the fitting templates in an order that only the seed's text decides. Goals made after the start wait. */
function shuffledIds(seedText: string, start: number, fits: (tpl: MissionTemplate) => boolean): string[] {
  const random = seededRandom(hashString(seedText))
  return MISSION_TEMPLATES.filter((tpl) => !tpl.seasonOnly && (tpl.since ?? 0) <= start && fits(tpl))
    .map(({ id }) => ({ id, rank: random() }))
    .sort((a, b) => a.rank - b.rank)
    .map(({ id }) => id)
}

/** The picked ids, with those of the previous board replaced by unused spares while there are any. */
function replaceRepeats(
  picked: readonly string[],
  previous: readonly string[],
  spares: readonly string[],
): string[] {
  const usable = spares.filter((id) => !previous.includes(id) && !picked.includes(id))
  return picked.map((id) => (previous.includes(id) ? (usable.shift() ?? id) : id))
}

function allBut(ids: readonly string[]): ReadonlySet<string> {
  return new Set(MISSION_TEMPLATES.map((tpl) => tpl.id).filter((id) => !ids.includes(id)))
}
