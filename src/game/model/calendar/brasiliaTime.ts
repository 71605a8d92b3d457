import { fromBrasilia, toBrasilia } from './brasilia.ts'

/**
 * Converts the value of a date-time field, `YYYY-MM-DDTHH:MM` in Brasília time, to an ISO string. Undefined if it is
 * invalid or after the year 9999, because other code only accepts years with four digits.
 */
export function brasiliaToIso(text: string): string | undefined {
  if (!/^\d{4}-\d\d-\d\dT\d\d:\d\d$/.test(text)) return undefined
  const moment = isoOf(fromBrasilia(Date.parse(`${text}Z`)))
  return moment?.startsWith('+') ? undefined : moment
}

/** Converts an ISO string to the value of a date-time field in Brasília time. Empty if it is invalid. */
export function isoToBrasilia(text: string): string {
  return isoOf(toBrasilia(Date.parse(text)))?.slice(0, 16) ?? ''
}

function isoOf(date: Date): string | undefined {
  return Number.isNaN(date.getTime()) ? undefined : date.toISOString()
}
