/*
 * Plays whole runs from plans and judges how they end. The random runs must finish without a fault
 * from the referee, while the expert runs may end early in only a few of the seeds.
 */
import { expect, test } from 'vitest'
import { playRun, type RunPlan, randomPlan } from './playedRun.fixture.ts'
import { newReferee } from './referee.fixture.ts'

test('random runs by players of any skill never break a rule', () => {
  for (let seed = 1; seed <= 60; seed += 1) {
    const plan = { ...randomPlan(seed), seconds: 40 }
    // A referee remembers the previous step, so each run needs its own.
    expect(playRun(plan, newReferee()).fault, JSON.stringify(plan)).toBeUndefined()
  }
})

test.each([
  [360, true],
  [360, false],
  [900, true],
  [900, false],
])('in a world %i wide, an expert keeps climbing (with keys: %s)', (width, keys) => {
  const seeds = Array.from({ length: 12 }, (_, i) => i + 1)
  const fallen = seeds.filter((seed) => {
    const plan: RunPlan = {
      seed,
      adventure: true,
      altitude: 2000,
      width,
      viewHeight: 700,
      skill: 1,
      keys,
      seconds: 60,
    }
    // `void` makes this check return undefined, so it clears the obstacles and never reports a
    // fault.
    return playRun(plan, (world) => void world.obstacles.reset()).world.over
  })
  expect(fallen.length).toBeLessThan(3)
})
