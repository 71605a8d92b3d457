import { expect, test } from 'vitest'
import { playRun, randomPlan } from './playedRun.fixture.ts'
import { newReferee } from './referee.fixture.ts'

test('whoever plays whatever run, what must hold does hold after every step', () => {
  for (let seed = 1; seed <= 60; seed += 1) {
    const plan = { ...randomPlan(seed), seconds: 40 }
    expect(playRun(plan, newReferee()).fault, JSON.stringify(plan)).toBeUndefined()
  }
})
