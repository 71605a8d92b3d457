/** Goals, events and seasons begin at 3:00 UTC: midnight in Brasília, whatever its clocks do in summer. */
const offsetMs = 3 * 3_600_000

export const dayMs = 86_400_000

/** A date whose UTC members tell what Brasília's clock and calendar show at the moment. */
export function toBrasilia(moment: Date | number): Date {
  return new Date(Number(moment) - offsetMs)
}

/** The moment at which Brasília's clock and calendar show what the UTC members of the given time tell. */
export function fromBrasilia(shown: Date | number): Date {
  return new Date(Number(shown) + offsetMs)
}

const calendar = new Intl.DateTimeFormat('en-US', {
  timeZone: 'America/Sao_Paulo',
  year: 'numeric',
  month: '2-digit',
  day: '2-digit',
})

/** The date on the calendars of São Paulo, as `2026-01-05`. In summers with a time of their own it begins earlier. */
export function saoPauloDate(moment: Date): string {
  const parts = Object.fromEntries(calendar.formatToParts(moment).map(({ type, value }) => [type, value]))
  return `${parts.year}-${parts.month}-${parts.day}`
}
