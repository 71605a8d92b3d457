import { dayMs } from '#game/model/calendar/brasilia.ts'

/** Formats the time left in a few characters: whole days, rounded up, or whole hours on the last day. */
export function formatTimeLeft(leftMs: number): string {
  const left = Math.max(0, leftMs)
  if (left > dayMs) return `${Math.ceil(left / dayMs)}d`
  return `${String(Math.floor(left / 3_600_000)).padStart(2, '0')}h`
}
