/*
 * Plays seeded random histories on the ranking dialog and fails with the shortest history found
 * for the first fault. A fixed history covers one known order of events.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { seedRange } from '#game/model/histories.fixture.ts'
import { playHistory, randomHistory, shorten } from './rankingHistories.fixture.tsx'

vi.mock('#game/account/ranking/rankingRequests.ts')

const { histories, first } = seedRange(12)

beforeEach(() => vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] }))
afterEach(() => vi.useRealTimers())

test('shows the board as it is on the server, regardless of the order of events', {
  timeout: 600_000,
}, async () => {
  for (let seed = first; seed < first + histories; seed++) {
    const history = randomHistory(seed)
    if (!(await playHistory(history))) continue
    const shortest = await shorten(history)
    const description = shortest.map(({ what, n }) => `${what} ${n.toFixed(2)}`).join(', ')
    // Plays the shortened history once more, because its fault may differ from that of the full
    // one.
    expect.fail(`${await playHistory(shortest)} (seed ${seed}: ${description})`)
  }
})

test('does not bring back a deleted entry with a list requested before the deletion', async () => {
  // With `n` at 0, each answer goes to the oldest waiting request.
  const steps = ['answer', 'come online', 'ask to delete', 'delete', 'answer the deletion', 'answer']
  expect(await playHistory(steps.map((what) => ({ what, n: 0 })))).toBeUndefined()
})
