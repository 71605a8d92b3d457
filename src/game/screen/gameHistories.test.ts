/*
 * Plays random histories, 300 unless HISTORIES sets another count, and fails at the first fault
 * with its seed and a shortened history as JSON.
 */
import { expect, test } from 'vitest'
import { playHistory, randomHistory, shorten } from './gameHistories.fixture.ts'

test('holds in whatever order things happen', async () => {
  for (let seed = 0; seed < Number(process.env.HISTORIES ?? 300); seed++) {
    const steps = randomHistory(seed)
    const fault = await playHistory(seed, steps)
    if (!fault) continue
    const shortest = await shorten(seed, steps)
    expect.fail(`${seed}: ${await playHistory(seed, shortest)}\n${JSON.stringify(shortest)}`)
  }
})
