import { dayMs } from '#game/model/calendar/brasilia.ts'
import { type MissionRecord, normalizeMissionRecord } from './record.ts'

/**
 * Returns the record without old boards: those whose day or week began, or whose event ended, more than `days` days
 * ago.
 */
export function recentBoards(raw: unknown, days: number, now = Date.now()): MissionRecord {
  const boards = Object.entries(normalizeMissionRecord(raw))
  // Don't simplify this to `>=`: the date of unknown kinds of boards is NaN, and they must be kept.
  return Object.fromEntries(boards.filter(([key]) => !(dateOf(key) < now - days * dayMs)))
}

/** Reads the date from a key such as `daily|2026-1-5`, `weekly|w20458` or `season|s:carnaval:1771383600000`. */
function dateOf(key: string): number {
  const period = key.slice(key.indexOf('|') + 1)
  if (key.startsWith('daily|')) {
    const [year = Number.NaN, month = 1, day = 1] = period.split('-').map(Number)
    return Date.UTC(year, month - 1, day)
  }
  return key.startsWith('weekly|') ? Number(period.slice(1)) * dayMs : Number(period.split(':').at(-1))
}
