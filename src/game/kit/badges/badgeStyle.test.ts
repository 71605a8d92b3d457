/*
 * Checks badge levels and sort order, partly against the real achievement table and partly against
 * made-up families. The made-up entries copy a real achievement and replace its id, metric and
 * target, so the level rules can be tried with exact positions and targets.
 */
import { expect, test } from 'vitest'
import { type AchievementDef, activeAchievements } from '#game/model/achievements/table.ts'
import { badgeStyle, compareAchievements } from './badgeStyle.ts'

/**
 * Keeps the order of the list, so the expected arrays run from the first stage to the last.
 */
const levelsOf = (metric: string, list = activeAchievements) =>
  list.filter((entry) => entry.metric === metric).map((entry) => badgeStyle(entry, list).level)

/** Returns badges for one metric, with these targets. */
const family = (metric: string, ...targets: number[]): AchievementDef[] =>
  targets.map((target) => ({ ...activeAchievements[0]!, id: `${metric}-${target}`, metric, target }))

test.each([
  ['platinum', [4]],
  ['relicsOwned', [0, 3]],
  ['items', [0, 1, 3]],
  ['usedTier:basic', [0]],
  ['usedTier:legend', [3]],
  ['setting:maxVolume', [2]],
  ['setting:dark', [1]],
  ['hitBy:noise', [1]],
  ['usedRelic:relic_star', [2]],
  ['mixedRuns', [2]],
  ['rescues', [1]],
])('the badges of %s have the levels %j', (metric, levels) => {
  expect(levelsOf(metric)).toEqual(levels)
})

test('a badge’s level depends on its position in its family, and for heights on the metres', () => {
  expect(levelsOf('fever', family('fever', 1, 2, 3, 4))).toEqual([0, 1, 2, 3])
  // With six stages the level is the stage times 4 / 6, rounded down: stage 1 gives 0.67, so 0,
  // and stage 5 gives 3.33, so 3.
  expect(levelsOf('fever', family('fever', 1, 2, 3, 4, 5, 6))).toEqual([0, 0, 1, 2, 2, 3])
  const heights = family('height', 600, 601, 2000, 2001, 5000, 5001)
  expect(levelsOf('height', heights)).toEqual([0, 1, 1, 2, 2, 3])
  // An id that isn't in the list has index -1, which is raised to stage 0.
  expect(badgeStyle(heights[1]!, activeAchievements).stage).toBe(0)
})

test('badges are sorted by category and family, from bronze up, with the platinum badge last', () => {
  const sorted = activeAchievements.toSorted((a, b) => compareAchievements(a, b, activeAchievements))
  expect(sorted.at(-1)!.metric).toBe('platinum')
  const categories = sorted.slice(0, -1).map(({ category }) => category)
  expect(categories).toEqual(categories.toSorted())
  const equipment = sorted.filter((entry) => badgeStyle(entry, activeAchievements).family === 'equipment')
  expect(equipment.map(({ metric }) => metric)).toEqual(
    ['basic', 'style', 'epic', 'legend'].map((tier) => `usedTier:${tier}`),
  )
  // A distance of 3 between the first and last of four badges means that no other badge stands
  // between them.
  expect(sorted.indexOf(equipment[3]!) - sorted.indexOf(equipment[0]!)).toBe(3)
})
