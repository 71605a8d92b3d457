import { dayMs } from '#game/model/calendar/brasilia.ts'
import { type MissionRecord, normalizeMissionRecord } from './record.ts'

/** A record without the boards whose period began, or whose event ended, more than so many days ago. */
export function recentBoards(raw: unknown, days: number, now = Date.now()): MissionRecord {
  const boards = Object.entries(normalizeMissionRecord(raw))
  // Of a board that this version doesn't know the date is no number, and it stays.
  return Object.fromEntries(boards.filter(([key]) => !(dateOf(key) < now - days * dayMs)))
}

/** The date in keys such as `daily|2026-1-5`, `weekly|w20458` and `season|s:carnaval:1771383600000`. */
function dateOf(key: string): number {
  const period = key.slice(key.indexOf('|') + 1)
  if (key.startsWith('daily|')) {
    const [year = Number.NaN, month = 1, day = 1] = period.split('-').map(Number)
    return Date.UTC(year, month - 1, day)
  }
  return key.startsWith('weekly|') ? Number(period.slice(1)) * dayMs : Number(period.split(':').at(-1))
}
