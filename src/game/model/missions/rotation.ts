import { dayMs, fromBrasilia } from '#game/model/calendar/brasilia.ts'
import { hashString, seededRandom } from '#game/model/seededRandom.ts'
import { boardKinds, drawMissionBoard, type Mission, withoutGone } from './drawBoard.ts'
import { brasiliaDateParts, dailyBoardEnd, dayKey, mondayNumber, weekKey } from './periodKeys.ts'
import { haveTemplatesChanged, type MissionTemplate, templatesAt } from './templates.ts'

const weeklySize = boardKinds.weekly.size
const dailySize = boardKinds.daily.size

/** The goals of the week. Three weeks in a row share none of them. */
export function weeklyMissionBoard(now = Date.now()): Mission[] {
  const index = weekIndex(now)
  return drawFrom('weekly', weekKey(now), weekStart(index), weeklyTemplateIds(index))
}

/** The goals of the day: none that is on the week's board, and none twice in a week. */
export function dailyMissionBoard(now = Date.now()): Mission[] {
  return drawFrom('daily', dayKey(now), dayStart(now), dailyTemplateIds(now))
}

function drawFrom(board: 'daily' | 'weekly', key: string, start: number, ids: readonly string[]): Mission[] {
  const templates = templatesAt(start).filter(({ id }) => ids.includes(id))
  return withoutGone(drawMissionBoard(board, key, new Set(), templates))
}

/** Weeks are counted from 1970; three of them in a row take their goals from one shuffled list. */
export function weeklyTemplateIds(weekIndex: number): string[] {
  const block = Math.floor(weekIndex / 3)
  const position = weekIndex - block * 3
  const start = weekStart(weekIndex)
  const shuffled = shuffledIds(`wperm|${block}`, start, (tpl) => tpl.w !== undefined)
  const picked = shuffled.slice(position * weeklySize, (position + 1) * weeklySize)
  // Goals that came or went meanwhile have changed the order of all others.
  if (position > 0 && !haveTemplatesChanged(weekStart(weekIndex - 1), start)) return picked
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
  const planned = Array.from(
    { length: dailySize },
    (_, index) => shuffled[(weekday * dailySize + index) % shuffled.length]!,
  )
  const picked = replaceGone(planned, dayStart(now), shuffled)
  if (weekday > 0) return picked
  return replaceRepeats(picked, dailyTemplateIds(now - dayMs), shuffled.slice(2 * dailySize))
}

function weekIndex(now: number): number {
  return Math.floor(mondayNumber(now) / 7)
}

function dayStart(now: number): number {
  return dailyBoardEnd(now) - dayMs
}

/** When the Monday of the week begins, the first goals of which are drawn then. */
function weekStart(index: number): number {
  // The first Monday after 1970 began was the 5th of January.
  return fromBrasilia((7 * index + 4) * dayMs).getTime()
}

/** The ids of the fitting templates in an order that only the seed's text decides. Goals made after the start wait. */
function shuffledIds(seedText: string, start: number, fits: (tpl: MissionTemplate) => boolean): string[] {
  const random = seededRandom(hashString(seedText))
  return templatesAt(start)
    .filter((tpl) => !tpl.seasonOnly && fits(tpl))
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

/** What operators took away since the week began gives way to what no other day has, else to what another day has. */
function replaceGone(planned: readonly string[], start: number, shuffled: readonly string[]): string[] {
  const present = new Set(templatesAt(start).flatMap(({ id, d }) => (d ? [id] : [])))
  const spares = [...shuffled.slice(7 * dailySize), ...shuffled].filter((id) => present.has(id))
  const gone = planned.filter((id) => !present.has(id))
  return replaceRepeats(planned, gone, spares)
}
