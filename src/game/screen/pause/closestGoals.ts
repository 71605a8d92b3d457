import type { LiveMission } from '#game/model/missions/runProgress.ts'

/** Returns up to `n` open goals: the daily ones first, then the weekly ones, then those of seasons. */
export function closestGoals(entries: readonly LiveMission[], n = 4): LiveMission[] {
  const rank = ({ m, season }: LiveMission) => (season ? 2 : m.board === 'daily' ? 0 : 1)
  return entries
    .filter(({ m, live }) => live < m.target)
    .sort((a, b) => rank(a) - rank(b))
    .slice(0, Math.max(0, n))
}
