import { asList, asRecord } from '#game/model/rawData.ts'
import {
  availableGoals,
  customMissionTemplate,
  isRemovedGoal,
  normalizeCustomMission,
} from './customMissions.ts'
import { dailyBoardEnd } from './periodKeys.ts'

type Goal = Readonly<Record<string, unknown>>

/**
 * Returns the goals to publish, including published ones that boards in progress still use. Records in each goal when
 * it was added to the game. Keeps the goals' positions, because every random draw depends on their order.
 */
export function keepGoalsInUse(published: unknown, next: unknown, now: number): Goal[] {
  const before = asList(published).map(asRecord)
  const publishedIndexOf = ({ id }: Goal) =>
    before.findIndex((goal) => goal.id === id && !isRemovedGoal(goal))
  const after = asList(next)
    .map(asRecord)
    .filter((goal) => !isRemovedGoal(goal))
  const known = after
    .filter((goal) => publishedIndexOf(goal) >= 0)
    .sort((a, b) => publishedIndexOf(a) - publishedIndexOf(b))
  const made = after.filter((goal) => publishedIndexOf(goal) < 0)

  const drawnBefore = new Set(availableGoals(before))
  const drawnAfter = new Set(availableGoals([...known, ...made]))
  const stamped = (goal: Goal): Goal => (drawnAfter.has(goal) ? { ...goal, since: now } : goal)
  return [
    ...before.flatMap((goal) => {
      if (isRemovedGoal(goal)) return [goal]
      const successor = known.find(({ id }) => id === goal.id)
      const isDrawn = drawnBefore.has(goal)
      if (isDrawn && successor && drawnAfter.has(successor) && areInterchangeable(goal, successor)) {
        return [{ ...successor, since: goal.since }]
      }
      const mustStay = isDrawn && hasBoardBegunSince(goal, now)
      return [
        ...(mustStay ? [{ ...goal, enabled: false, until: now }] : []),
        ...(successor ? [stamped(successor)] : []),
      ]
    }),
    ...made.map(stamped),
  ]
}

/** Returns whether boards would have the same goals, targets and rewards if one goal replaced the other. */
function areInterchangeable(a: Goal, b: Goal): boolean {
  const rules = [a, b].map((goal) => {
    const { icon, step, d, w, s, best, k } = customMissionTemplate(normalizeCustomMission(goal)!)
    return JSON.stringify([icon, step, d, w, s, best, k])
  })
  return rules[0] === rules[1]
}

/** Returns whether any board has begun since the goal was added. Only checks daily boards, which begin most often. */
function hasBoardBegunSince({ since }: Goal, now: number): boolean {
  return typeof since !== 'number' || dailyBoardEnd(since - 1) < now
}
