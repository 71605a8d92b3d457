import { dayMs } from '#game/model/calendar/brasilia.ts'

/** What is left until then in a few letters: whole days rounded up, and on the last day whole hours. */
export function timeBadge(leftMs: number): string {
  const left = Math.max(0, leftMs)
  if (left > dayMs) return `${Math.ceil(left / dayMs)}d`
  return `${String(Math.floor(left / 3_600_000)).padStart(2, '0')}h`
}
