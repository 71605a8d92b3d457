import { asList, asRecord } from '#game/model/rawData.ts'
import { customMissionTemplate, goalsInGame, isGoneGoal, normalizeCustomMission } from './customMissions.ts'
import { dailyBoardEnd } from './periodKeys.ts'

type Goal = Readonly<Record<string, unknown>>

/**
 * The goals of the next publication, with those of the present one by which boards are drawn that have begun. Each is
 * stamped with the time at which it came into the game. A place in the list counts in every draw, so all keep theirs.
 */
export function carryGoals(published: unknown, next: unknown, now: number): Goal[] {
  const before = asList(published).map(asRecord)
  const placeOf = ({ id }: Goal) => before.findIndex((goal) => goal.id === id && !isGoneGoal(goal))
  const after = asList(next)
    .map(asRecord)
    .filter((goal) => !isGoneGoal(goal))
  const known = after.filter((goal) => placeOf(goal) >= 0).sort((a, b) => placeOf(a) - placeOf(b))
  const made = after.filter((goal) => placeOf(goal) < 0)

  const drawnBefore = new Set(goalsInGame(before))
  const drawnAfter = new Set(goalsInGame([...known, ...made]))
  const stamped = (goal: Goal): Goal => (drawnAfter.has(goal) ? { ...goal, since: now } : goal)
  return [
    ...before.flatMap((goal) => {
      if (isGoneGoal(goal)) return [goal]
      const successor = known.find(({ id }) => id === goal.id)
      const isDrawn = drawnBefore.has(goal)
      if (isDrawn && successor && drawnAfter.has(successor) && isDrawnAlike(goal, successor)) {
        return [{ ...successor, since: goal.since }]
      }
      const isMissed = isDrawn && hasMetBoard(goal, now)
      return [
        ...(isMissed ? [{ ...goal, enabled: false, until: now }] : []),
        ...(successor ? [stamped(successor)] : []),
      ]
    }),
    ...made.map(stamped),
  ]
}

/** Whether boards come out the same with either of them. */
function isDrawnAlike(a: Goal, b: Goal): boolean {
  const rules = [a, b].map((goal) => {
    const { icon, step, d, w, s, best, k } = customMissionTemplate(normalizeCustomMission(goal)!)
    return JSON.stringify([icon, step, d, w, s, best, k])
  })
  return rules[0] === rules[1]
}

/** Whether any board has begun since the goal came into the game. The shortest are those of a day. */
function hasMetBoard({ since }: Goal, now: number): boolean {
  return typeof since !== 'number' || dailyBoardEnd(since - 1) < now
}
