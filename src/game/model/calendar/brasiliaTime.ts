import { fromBrasilia, toBrasilia } from './brasilia.ts'

/**
 * The moment of a time in Brasília, written `YYYY-MM-DDTHH:MM` as a date-time field gives it. None after the year 9999,
 * whose texts have more digits than others read.
 */
export function brasiliaToIso(text: string): string | undefined {
  if (!/^\d{4}-\d\d-\d\dT\d\d:\d\d$/.test(text)) return undefined
  const moment = isoOf(fromBrasilia(Date.parse(`${text}Z`)))
  return moment?.startsWith('+') ? undefined : moment
}

/** The moment as a date-time field takes it, or the empty text. */
export function isoToBrasilia(text: string): string {
  return isoOf(toBrasilia(Date.parse(text)))?.slice(0, 16) ?? ''
}

function isoOf(date: Date): string | undefined {
  return Number.isNaN(date.getTime()) ? undefined : date.toISOString()
}
