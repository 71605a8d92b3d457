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

/** The badges that pass all filters, in the order in which players see them. */
export function visibleBadges(
  { category, level, search, status }: BadgeFilters,
  { unlocked }: Readonly<AchievementRecord>,
  lang: Lang,
): AchievementDef[] {
  const wanted = search.toLocaleLowerCase(lang)
  return activeAchievements
    .filter(
      (entry) =>
        (category === -1 || entry.category === category) &&
        (level === -1 || levelOfBadge(entry) === level) &&
        (status === 'all' || (status === 'earned') === entry.id in unlocked) &&
        entry.name[lang].toLocaleLowerCase(lang).includes(wanted),
    )
    .sort((a, b) => compareAchievements(a, b, activeAchievements))
}

export function levelOfBadge(entry: AchievementDef): number {
  return badgeStyle(entry, activeAchievements).level
}

export function earnedCount({ unlocked }: Readonly<AchievementRecord>): number {
  return activeAchievements.filter(({ id }) => id in unlocked).length
}

/** Whole percents, never more than there are: 29 of 100 is 29, which a division first would make 28. */
export function percentOf(part: number, whole: number): number {
  return Math.floor((100 * part) / whole)
}
