/** Goals, events and seasons begin at 3:00 UTC: midnight in Brasília, regardless of daylight saving time. */
const offsetMs = 3 * 3_600_000

export const dayMs = 86_400_000

/** Returns a date whose UTC fields hold Brasília's date and time at that moment. */
export function toBrasilia(moment: Date | number): Date {
  return new Date(Number(moment) - offsetMs)
}

/** Reverses `toBrasilia`: returns the moment at which Brasília's date and time are the UTC fields of `shown`. */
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
