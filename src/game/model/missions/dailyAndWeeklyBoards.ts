import { dayMs, fromBrasilia } from '#game/model/calendar/brasilia.ts'
import { hashString, seededRandom } from '#game/model/seededRandom.ts'
import { boardKinds, drawMissionBoard, type Mission, withoutRemoved } from './drawBoard.ts'
import { brasiliaDateParts, dailyBoardEnd, dayKey, dayNumberOfMonday, weekKey } from './periodKeys.ts'
import { haveTemplatesChanged, type MissionTemplate, templatesAt } from './templates.ts'

const weeklySize = boardKinds.weekly.size
const dailySize = boardKinds.daily.size

/** Returns this week's goals. None of them was on last week's board. */
export function weeklyMissionBoard(now = Date.now()): Mission[] {
  const index = weekIndex(now)
  return drawFrom('weekly', weekKey(now), weekStart(index), weeklyTemplateIds(index))
}

/** Returns today's goals. None of them is on the weekly board or on another day's board this week. */
export function dailyMissionBoard(now = Date.now()): Mission[] {
  return drawFrom('daily', dayKey(now), dayStart(now), dailyTemplateIds(now))
}

function drawFrom(board: 'daily' | 'weekly', key: string, start: number, ids: readonly string[]): Mission[] {
  const templates = templatesAt(start).filter(({ id }) => ids.includes(id))
  return withoutRemoved(drawMissionBoard(board, key, new Set(), templates))
}

/**
 * Returns the ids of a week's goals. Weeks are counted from 1970. Each block of three weeks takes its goals from one
 * shuffled list, so that none repeats.
 */
export function weeklyTemplateIds(weekIndex: number): string[] {
  const block = Math.floor(weekIndex / 3)
  const position = weekIndex - block * 3
  const start = weekStart(weekIndex)
  const shuffled = shuffledIds(`wperm|${block}`, start, (tpl) => tpl.w !== undefined)
  const picked = shuffled.slice(position * weeklySize, (position + 1) * weeklySize)
  // The second and third weeks of a block never repeat the previous week's goals, unless operators have added or
  // removed goals since then.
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
  const picked = replaceRemoved(planned, dayStart(now), shuffled)
  if (weekday > 0) return picked
  return replaceRepeats(picked, dailyTemplateIds(now - dayMs), shuffled.slice(2 * dailySize))
}

function weekIndex(now: number): number {
  return Math.floor(dayNumberOfMonday(now) / 7)
}

function dayStart(now: number): number {
  return dailyBoardEnd(now) - dayMs
}

/** Returns when the week begins. Its board uses the goals that are in the game at that time. */
function weekStart(index: number): number {
  // The first Monday of 1970 was January 5.
  return fromBrasilia((7 * index + 4) * dayMs).getTime()
}

/** Returns the ids of the matching templates that existed at `start`, shuffled with the seed. */
function shuffledIds(seedText: string, start: number, fits: (tpl: MissionTemplate) => boolean): string[] {
  const random = seededRandom(hashString(seedText))
  return templatesAt(start)
    .filter((tpl) => !tpl.seasonOnly && fits(tpl))
    .map(({ id }) => ({ id, rank: random() }))
    .sort((a, b) => a.rank - b.rank)
    .map(({ id }) => id)
}

/** Replaces picked ids that were on the previous board with unused ones from `spares`, as long as there are any. */
function replaceRepeats(
  picked: readonly string[],
  previous: readonly string[],
  spares: readonly string[],
): string[] {
  const usable = spares.filter((id) => !previous.includes(id) && !picked.includes(id))
  return picked.map((id) => (previous.includes(id) ? (usable.shift() ?? id) : id))
}

/**
 * Replaces goals that operators have removed since the week began, if possible with goals that aren't used on another
 * day.
 */
function replaceRemoved(planned: readonly string[], start: number, shuffled: readonly string[]): string[] {
  const present = new Set(templatesAt(start).flatMap(({ id, d }) => (d ? [id] : [])))
  const spares = [...shuffled.slice(7 * dailySize), ...shuffled].filter((id) => present.has(id))
  const gone = planned.filter((id) => !present.has(id))
  return replaceRepeats(planned, gone, spares)
}
