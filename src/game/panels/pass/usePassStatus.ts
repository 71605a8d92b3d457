/*
 * Reads the season status afresh on each render, and asks for a new render every minute so that
 * the time left stays current.
 */
import { useRerender } from '#game/kit/useRerender.ts'
import { dayMs } from '#game/model/calendar/brasilia.ts'
import { type SeasonPassStatus, seasonPassStatus } from '#game/model/pass/seasonPass.ts'

/** Returns the player's status in the current season. */
export function usePassStatus(): { status: SeasonPassStatus; now: Date } {
  useRerender(60_000, 'zorbo-season-pass')
  const now = new Date()
  return { status: seasonPassStatus(now), now }
}

/**
 * Counts a day that has begun as a whole one: 63 hours give 3, and 5 hours give 1. After the end
 * it stays at 0.
 */
export function passDaysLeft(now: Date | number, { end }: Pick<SeasonPassStatus, 'end'>): number {
  return Math.max(0, Math.ceil((Number(end) - Number(now)) / dayMs))
}
