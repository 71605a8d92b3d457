import { badgeStyle, compareAchievements } from '#game/kit/badges/badgeStyle.ts'
import type { AchievementRecord } from '#game/model/achievements/record.ts'
import { type AchievementDef, activeAchievements } from '#game/model/achievements/table.ts'
import type { Lang } from '#shell/languages.ts'

export interface BadgeFilters {
  /** An index into `achievementCategories`, or −1 for all. */
  category: number
  /** An index into `achievementLevelNames`, or −1 for all. */
  level: number
  /** Text that the badge's name must contain. */
  search: string
  status: BadgeStatus
}

export type BadgeStatus = 'all' | 'earned' | 'locked'

export const defaultBadgeFilters: BadgeFilters = { category: -1, level: -1, search: '', status: 'all' }

export interface Badge extends AchievementDef {
  /** An index into `achievementLevelNames`. */
  level: number
}

/** Returns every badge, in the order that players see. */
export function sortedBadges(): Badge[] {
  return [...activeAchievements]
    .sort((a, b) => compareAchievements(a, b, activeAchievements))
    .map((entry) => ({ ...entry, level: badgeStyle(entry, activeAchievements).level }))
}

/** Returns the badges that pass all filters. */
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

/** Returns a percentage, rounded down. Multiplies first, because dividing first would turn 29 of 100 into 28. */
export function percentOf(part: number, whole: number): number {
  return Math.floor((100 * part) / whole)
}
