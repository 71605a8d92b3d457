import { expect, test } from 'vitest'
import { playRun, type RunPlan, randomPlan } from './playedRun.fixture.ts'
import { newReferee } from './referee.fixture.ts'

test('whoever plays whatever run, what must hold does hold after every step', () => {
  for (let seed = 1; seed <= 60; seed += 1) {
    const plan = { ...randomPlan(seed), seconds: 40 }
    expect(playRun(plan, newReferee()).fault, JSON.stringify(plan)).toBeUndefined()
  }
})

test.each([
  [360, true],
  [360, false],
  [900, true],
  [900, false],
])('in a world %i wide a master climbs on and on, with keys: %s', (width, keys) => {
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
    return playRun(plan, (world) => void world.obstacles.reset()).world.over
  })
  expect(fallen.length).toBeLessThan(3)
})
