import { badgeStyle, compareAchievements } from '#game/kit/badges/badgeStyle.ts'
import type { AchievementRecord } from '#game/model/achievements/engine.ts'
import { type AchievementDef, activeAchievements } from '#game/model/achievements/table.ts'
import type { Lang } from '#shell/languages.ts'

export interface BadgeFilters {
  /** An index into `achievementCategories`; −1 for all. */
  category: number
  /** An index into `achievementLevelNames`; −1 for all. */
  level: number
  /** A part of the name. */
  search: string
  status: BadgeStatus
}

export type BadgeStatus = 'all' | 'earned' | 'locked'

export const allBadges: BadgeFilters = { category: -1, level: -1, search: '', status: 'all' }

export interface Badge extends AchievementDef {
  /** An index into `achievementLevelNames`. */
  level: number
}

/** Every badge, in the order in which players see them. */
export function sortedBadges(): Badge[] {
  return [...activeAchievements]
    .sort((a, b) => compareAchievements(a, b, activeAchievements))
    .map((entry) => ({ ...entry, level: badgeStyle(entry, activeAchievements).level }))
}

/** Those that pass all filters. */
export function filterBadges(
  badges: readonly Badge[],
  { category, level, search, status }: BadgeFilters,
  { unlocked }: Readonly<AchievementRecord>,
  lang: Lang,
): Badge[] {
  const wanted = search.toLocaleLowerCase(lang)
  return badges.filter(
    (badge) =>
      (category === -1 || badge.category === category) &&
      (level === -1 || badge.level === level) &&
      (status === 'all' || (status === 'earned') === badge.id in unlocked) &&
      badge.name[lang].toLocaleLowerCase(lang).includes(wanted),
  )
}

export function earnedCount({ unlocked }: Readonly<AchievementRecord>): number {
  return activeAchievements.filter(({ id }) => id in unlocked).length
}

/** Whole percents, never more than there are: 29 of 100 is 29, which a division first would make 28. */
export function percentOf(part: number, whole: number): number {
  return Math.floor((100 * part) / whole)
}
