import { brasiliaOffsetMs } from '#game/model/calendar/events.ts'

/** The moment of a time in Brasília, written `YYYY-MM-DDTHH:MM` as a date-time field gives it. */
export function brasiliaToIso(text: string): string | undefined {
  if (!/^\d{4}-\d\d-\d\dT\d\d:\d\d$/.test(text)) return undefined
  return isoOf(Date.parse(`${text}Z`) + brasiliaOffsetMs)
}

/** The moment as a date-time field takes it, or the empty text. */
export function isoToBrasilia(text: string): string {
  return isoOf(Date.parse(text) - brasiliaOffsetMs)?.slice(0, 16) ?? ''
}

function isoOf(ms: number): string | undefined {
  const date = new Date(ms)
  return Number.isNaN(date.getTime()) ? undefined : date.toISOString()
}
