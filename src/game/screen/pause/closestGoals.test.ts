/*
 * Checks the order of goals and the limit on their number, with entries that hold just the fields
 * `closestGoals` reads.
 */
import { expect, test } from 'vitest'
import type { LiveMission } from '#game/model/missions/runProgress.ts'
import { closestGoals } from './closestGoals.ts'

const goal = (id: string, board: string, live: number, season?: object) =>
  ({ m: { board, target: 10, tpl: { id } }, live, season }) as unknown as LiveMission

test('sorts open goals by their board, not by their progress', () => {
  const goals = [
    goal('autumn', 'season', 9, {}),
    goal('week', 'weekly', 9),
    goal('done', 'daily', 10),
    goal('day', 'daily', 0),
    goal('later', 'daily', 5),
  ]
  // Goals of one board keep their given order, so 0 comes before 5. A negative limit gives an
  // empty list.
  const ids = (n?: number) => closestGoals(goals, n).map(({ m }) => m.tpl.id)
  expect([ids(), ids(2), ids(-1)]).toEqual([['day', 'later', 'week', 'autumn'], ['day', 'later'], []])
})
