import type { Lang } from '#shell/languages.ts'
import { type ProfileId, profileRules, type UsageProfile, verdictTitles } from './ratings.data.ts'
import { isGradable, type SpeedMetrics } from './score.ts'

export { metricNames, profileNames, ratingLabels } from './ratings.data.ts'

/** From 1, the worst, to 5. */
export type RatingLevel = 1 | 2 | 3 | 4 | 5

export interface ProfileRating {
  id: ProfileId
  emoji: string
  label: string
  /** Null when no critical metric was measured. */
  level: RatingLevel | null
  /** Whether a critical metric is missing. */
  partial: boolean
  /** The metric that limits the level. */
  weakest: keyof SpeedMetrics | null
}

export interface Verdict {
  title: string
  /** 0 if there is no evaluation. */
  tone: 0 | RatingLevel
}

/**
 * Rates how suitable a connection is for each use. Without a download or upload speed, every use that depends on a
 * missing metric stays unrated.
 */
export function judgeResult(
  metrics: SpeedMetrics,
  lang: Lang,
): { ratings: ProfileRating[]; verdict: Verdict } {
  const ratings = rateUseProfiles(metrics)
  if (isGradable(metrics)) return { ratings, verdict: overallVerdictText(ratings, lang) }
  return {
    ratings: ratings.map((rating, i) =>
      profileRules[i]!.rules.every(({ key }) => metrics[key] !== null) ? rating : unrated(rating),
    ),
    verdict: overallVerdictText([], lang),
  }
}

/** Rates how well the connection serves each everyday use. */
export function rateUseProfiles(metrics: SpeedMetrics): ProfileRating[] {
  return profileRules.map((profile) => rateProfile(profile, metrics))
}

function rateProfile({ id, emoji, label, rules }: UsageProfile, metrics: SpeedMetrics): ProfileRating {
  let lowest: RatingLevel = 5
  let weakest: keyof SpeedMetrics | null = null
  let partial = false
  let isRated = false
  let penalty = 0
  for (const { key, t, lower, critical } of rules) {
    const value = metrics[key]
    if (value === null) {
      partial ||= critical
      continue
    }
    const level = levelFor(value, t, lower)
    if (critical) {
      isRated = true
      if (level < lowest) {
        lowest = level
        weakest = key
      }
    } else if (level === 1) {
      penalty = 1
      weakest ??= key
    }
  }
  if (!isRated) return unrated({ id, emoji, label })
  const level = Math.max(1, lowest - penalty) as RatingLevel
  return { id, emoji, label, level, partial, weakest: level < 5 ? weakest : null }
}

function unrated({ id, emoji, label }: Pick<ProfileRating, 'id' | 'emoji' | 'label'>): ProfileRating {
  return { id, emoji, label, level: null, partial: true, weakest: null }
}

export function levelFor(value: number, thresholds: readonly number[], lower: boolean): RatingLevel {
  const passed = thresholds.findIndex((limit) => (lower ? value <= limit : value >= limit))
  return (passed < 0 ? 1 : 5 - passed) as RatingLevel
}

/** Returns a summary of all ratings, in Portuguese. */
export function overallVerdict(ratings: readonly ProfileRating[]): Verdict {
  return overallVerdictText(ratings)
}

export function overallVerdictText(ratings: readonly ProfileRating[], lang: Lang = 'pt'): Verdict {
  const tone = overallTone(ratings.flatMap(({ level }) => level ?? []))
  return { tone, title: verdictTitles[tone][lang] }
}

function overallTone(levels: readonly number[]): Verdict['tone'] {
  if (levels.length === 0) return 0
  const mean = levels.reduce((sum, level) => sum + level, 0) / levels.length
  if (mean >= 4.6) return 5
  if (mean >= 3.8 && Math.min(...levels) >= 3) return 4
  if (mean >= 3) return 3
  return mean >= 2 ? 2 : 1
}
