/** Months count from 1. */
export type MonthDay = readonly [month: number, day: number]

/** Returns the date of Easter Sunday, computed with the anonymous Gregorian algorithm. */
export function easterDate(year: number): MonthDay {
  const a = year % 19
  const b = Math.floor(year / 100)
  const c = year % 100
  const d = Math.floor(b / 4)
  const e = b % 4
  const f = Math.floor((b + 8) / 25)
  const g = Math.floor((b - f + 1) / 3)
  const h = (19 * a + b - d - g + 15) % 30
  const i = Math.floor(c / 4)
  const k = c % 4
  const l = (32 + 2 * e + 2 * i - h - k) % 7
  const m = Math.floor((a + 11 * h + 22 * l) / 451)
  const daysFromMarch = h + l - 7 * m + 114
  return [Math.floor(daysFromMarch / 31), (daysFromMarch % 31) + 1]
}

/** Returns the date of Shrove Tuesday, the last day of Carnival. */
export function carnivalDate(year: number): MonthDay {
  return addDays(year, easterDate(year), -47)
}

/** Returns the date of Thanksgiving, the fourth Thursday of November. */
export function thanksgivingDate(year: number): MonthDay {
  const firstWeekday = new Date(Date.UTC(year, 10, 1)).getUTCDay()
  const firstThursday = 1 + ((4 - firstWeekday + 7) % 7)
  return [11, firstThursday + 21]
}

export function addDays(year: number, [month, day]: MonthDay, days: number): MonthDay {
  const date = new Date(Date.UTC(year, month - 1, day + days))
  return [date.getUTCMonth() + 1, date.getUTCDate()]
}
