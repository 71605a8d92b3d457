import { dayMs, fromBrasilia, toBrasilia } from '#game/model/calendar/brasilia.ts'

/** Returns the date in Brasília. Months count from 0 for January, weekdays from 0 for Monday. */
export function brasiliaDateParts(ms: number): { year: number; month: number; day: number; weekday: number } {
  const date = toBrasilia(ms)
  return {
    year: date.getUTCFullYear(),
    month: date.getUTCMonth(),
    day: date.getUTCDate(),
    weekday: (date.getUTCDay() + 6) % 7,
  }
}

/** Returns the day in Brasília, such as `2026-1-5`. */
export function dayKey(now = Date.now()): string {
  const { year, month, day } = brasiliaDateParts(now)
  return `${year}-${month + 1}-${day}`
}

/** Returns the week's key, which contains the number of its Monday, such as `w20458`. */
export function weekKey(now = Date.now()): string {
  return `w${mondayNumber(now)}`
}

/** Returns the days from 1970-01-01 to the Monday of the week. */
export function mondayNumber(now: number): number {
  return dayNumber(now) - brasiliaDateParts(now).weekday
}

/** Returns when the next day begins. */
export function dailyBoardEnd(now = Date.now()): number {
  return startOfDay(dayNumber(now) + 1)
}

/** Returns when the next Monday begins. */
export function weeklyBoardEnd(now = Date.now()): number {
  return startOfDay(mondayNumber(now) + 7)
}

function dayNumber(ms: number): number {
  return Math.floor(toBrasilia(ms).getTime() / dayMs)
}

function startOfDay(day: number): number {
  return fromBrasilia(day * dayMs).getTime()
}
