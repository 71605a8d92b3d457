/** Goals, events and seasons begin at 3:00 UTC: midnight in Brasília, regardless of daylight saving time. */
const offsetMs = 3 * 3_600_000

export const dayMs = 86_400_000

/** Converts a point in time to a date whose UTC fields show Brasília's date and time. */
export function toBrasilia(moment: Date | number): Date {
  return new Date(Number(moment) - offsetMs)
}

/** The reverse of `toBrasilia`: converts a date whose UTC fields show Brasília's time to the actual point in time. */
export function fromBrasilia(shown: Date | number): Date {
  return new Date(Number(shown) + offsetMs)
}

const calendar = new Intl.DateTimeFormat('en-US', {
  timeZone: 'America/Sao_Paulo',
  year: 'numeric',
  month: '2-digit',
  day: '2-digit',
})

/** Returns São Paulo's date, such as `2026-01-05`. Unlike `toBrasilia`, it follows daylight saving time. */
export function saoPauloDate(moment: Date): string {
  const parts = Object.fromEntries(calendar.formatToParts(moment).map(({ type, value }) => [type, value]))
  return `${parts.year}-${parts.month}-${parts.day}`
}
