import type { LiveMission } from '#game/model/missions/runProgress.ts'

/** Returns up to `n` open goals: first the daily ones, then the weekly and the seasonal ones. */
export function closestGoals(entries: readonly LiveMission[], n = 4): LiveMission[] {
  const rank = ({ m, season }: LiveMission) => (season ? 2 : m.board === 'daily' ? 0 : 1)
  return entries
    .filter(({ m, live }) => live < m.target)
    .sort((a, b) => rank(a) - rank(b))
    .slice(0, Math.max(0, n))
}
