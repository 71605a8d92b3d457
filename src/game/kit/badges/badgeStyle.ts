import type { AchievementDef } from '#game/model/achievements/table.ts'
import {
  BADGE_FAMILY_ALIASES,
  BADGE_FIXED_LEVELS,
  BADGE_SETTING_LEVELS,
  BADGE_TIER_LEVELS,
} from './badgeLevels.data.ts'

/** How a badge looks, which depends on its position among the badges for the same metric. */
export interface BadgeStyle {
  /** The metric that the badge rewards. */
  subject: string
  /** Badges of one family are listed next to each other. */
  family: string
  stage: number
  stages: number
  /** An index into `achievementLevelNames`. */
  level: number
}

export function badgeStyle(entry: AchievementDef, list: readonly AchievementDef[]): BadgeStyle {
  const { id, metric, target } = entry
  const siblings = list.filter((other) => other.metric === metric)
  const stage = Math.max(
    0,
    siblings.findIndex((other) => other.id === id),
  )
  const [prefix = metric] = metric.split(':', 1)
  return {
    subject: metric,
    family: BADGE_FAMILY_ALIASES[prefix] ?? metric,
    stage,
    stages: siblings.length,
    level: levelOf(metric, target, stage, siblings.length),
  }
}

function levelOf(metric: string, target: number, stage: number, stages: number): number {
  const [prefix, form = ''] = metric.split(/:(.*)/s)
  if (metric === 'platinum') return 4
  if (prefix === 'usedTier') return BADGE_TIER_LEVELS[form] ?? 1
  if (prefix === 'usedRelic') return 2
  if (prefix === 'hitBy') return 1
  if (prefix === 'setting') return BADGE_SETTING_LEVELS[form] ?? 1
  if (metric === 'relicsOwned') return stage === 0 ? 0 : 3
  if (metric === 'height') return [600, 2000, 5000].filter((metres) => target > metres).length
  if (metric === 'items' && stage === stages - 1) return 3
  return BADGE_FIXED_LEVELS[metric] ?? (stages <= 1 ? 1 : Math.min(3, Math.floor((stage * 4) / stages)))
}

/** Sorts badges as players see them: by category, then by family and level, with the platinum badge last. */
export function compareAchievements(
  a: AchievementDef,
  b: AchievementDef,
  list: readonly AchievementDef[],
): number {
  const [styleOfA, styleOfB] = [badgeStyle(a, list), badgeStyle(b, list)]
  return (
    Number(a.metric === 'platinum') - Number(b.metric === 'platinum') ||
    a.category - b.category ||
    styleOfA.family.localeCompare(styleOfB.family) ||
    styleOfA.level - styleOfB.level ||
    styleOfA.stage - styleOfB.stage
  )
}
