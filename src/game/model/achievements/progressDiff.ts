import type { AchievementRecord } from './record.ts'
import { type AchievementDef, activeAchievements } from './table.ts'

export interface AchievementProgress {
  a: AchievementDef
  /** The counter in the earlier record (`before`) and in the later one (`after`), capped at the target. */
  before: number
  after: number
  /** Whether the badge was earned between the two records. */
  done: boolean
}

/** Compares two records. Returns up to `n` badges: newly earned ones first, then those closest to their target. */
export function achievementProgressDiff(
  before: AchievementRecord,
  after: AchievementRecord,
  n = 5,
): AchievementProgress[] {
  const earned = activeAchievements
    .filter(({ id }) => after.unlocked[id] && !before.unlocked[id])
    .map((a) => ({ a, before: progress(before, a), after: a.target, done: true }))
  const begun = activeAchievements
    .filter(({ id, metric }) => !after.unlocked[id] && metric !== 'platinum')
    .map((a) => ({ a, before: progress(before, a), after: progress(after, a), done: false }))
    .filter((entry) => entry.after > 0)
    .sort(
      (a, b) =>
        share(b.after, b) - share(a.after, a) || share(b.after - b.before, b) - share(a.after - a.before, a),
    )
  return [...earned, ...begun].slice(0, n)
}

function progress({ counters }: AchievementRecord, { metric, target }: AchievementDef): number {
  return Math.min(target, counters[metric] ?? 0)
}

function share(amount: number, { a }: AchievementProgress): number {
  return amount / a.target
}
