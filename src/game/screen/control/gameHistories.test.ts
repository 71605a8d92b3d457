import { expect, test } from 'vitest'
import { playHistory, randomHistory, shorten } from './gameHistories.fixture.ts'

const histories = Number(process.env.HISTORIES ?? 500)

test('holds in whatever order things happen', async () => {
  for (let seed = 0; seed < histories; seed++) {
    const steps = randomHistory(seed)
    if (!(await playHistory(seed, steps))) continue
    const shortest = await shorten(seed, steps)
    const told = shortest.map(({ what, n }) => `${what} ${n.toFixed(2)}`).join(', ')
    expect.fail(`${await playHistory(seed, shortest)} (seed ${seed}: ${told})`)
  }
})

/** Each was a fault once. */
test.each([
  [
    'a mouse after the screen was turned',
    'press play 0, wait 0.9, wait 0.5, move the mouse 0.46, turn the screen 0.4, move the mouse 0.45',
  ],
  [
    'a finger after a mouse',
    'press play 0, touch down 0.9, wait 0.9, wait 0.5, move the mouse 0.64, touch move 0.76',
  ],
])('holds for %s', async (_, told) => {
  const steps = told.split(', ').map((step) => {
    const [, what, n] = /(.*) (.*)/.exec(step)!
    return { what: what!, n: Number(n) }
  })
  expect(await playHistory(5, steps)).toBeUndefined()
})
