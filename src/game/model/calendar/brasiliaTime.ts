import { fromBrasilia, toBrasilia } from './brasilia.ts'

/**
 * Converts a Brasília time from a date-time field, `YYYY-MM-DDTHH:MM`, to ISO. Undefined if it is invalid or after the
 * year 9999, since other code doesn't accept the longer ISO strings of later years.
 */
export function brasiliaToIso(text: string): string | undefined {
  if (!/^\d{4}-\d\d-\d\dT\d\d:\d\d$/.test(text)) return undefined
  const moment = isoOf(fromBrasilia(Date.parse(`${text}Z`)))
  return moment?.startsWith('+') ? undefined : moment
}

/** Converts an ISO time to the value of a date-time field. Empty if it is invalid. */
export function isoToBrasilia(text: string): string {
  return isoOf(toBrasilia(Date.parse(text)))?.slice(0, 16) ?? ''
}

function isoOf(date: Date): string | undefined {
  return Number.isNaN(date.getTime()) ? undefined : date.toISOString()
}
