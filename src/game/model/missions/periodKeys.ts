import { dayMs, fromBrasilia, toBrasilia } from '#game/model/calendar/brasilia.ts'

/** Returns the date in Brasília. Months count from 0 (January), weekdays from 0 (Monday). */
export function brasiliaDateParts(ms: number): { year: number; month: number; day: number; weekday: number } {
  const date = toBrasilia(ms)
  return {
    year: date.getUTCFullYear(),
    month: date.getUTCMonth(),
    day: date.getUTCDate(),
    weekday: (date.getUTCDay() + 6) % 7,
  }
}

/** Returns the date in Brasília as a key, such as `2026-1-5`. */
export function dayKey(now = Date.now()): string {
  const { year, month, day } = brasiliaDateParts(now)
  return `${year}-${month + 1}-${day}`
}

/** Returns the key of the current week, such as `w20458`. The number counts the days from 1970-01-01 to its Monday. */
export function weekKey(now = Date.now()): string {
  return `w${dayNumberOfMonday(now)}`
}

/** Returns the number of days from 1970-01-01 to the Monday of the current week. */
export function dayNumberOfMonday(now: number): number {
  return dayNumber(now) - brasiliaDateParts(now).weekday
}

/** Returns the next midnight in Brasília, as a Unix timestamp in milliseconds. */
export function dailyBoardEnd(now = Date.now()): number {
  return startOfDay(dayNumber(now) + 1)
}

/** Returns midnight of the next Monday in Brasília, as a Unix timestamp in milliseconds. */
export function weeklyBoardEnd(now = Date.now()): number {
  return startOfDay(dayNumberOfMonday(now) + 7)
}

function dayNumber(ms: number): number {
  return Math.floor(toBrasilia(ms).getTime() / dayMs)
}

function startOfDay(day: number): number {
  return fromBrasilia(day * dayMs).getTime()
}
