/*
 * Checks what happens to a hero who falls towards the death line: which rescue comes, how it
 * launches him, what it costs, and when the run ends. Each test drops him a chosen distance above
 * the line with `falling`, then steps the world and reads its state. Tests that depend on chance
 * fix `Math.random` or rule out golden platforms through `goldNext`.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { EmptyWorld } from './emptyWorld.fixture.ts'
import { deathLine } from './worldOps.ts'

afterEach(() => vi.restoreAllMocks())

/** Creates a world in which the hero falls with nothing below him, starting `above` units above the death line. */
function falling(above: number, cards: Record<string, number> = {}, changes: Partial<EmptyWorld> = {}) {
  const world = new EmptyWorld({ cards })
  Object.assign(world, { vy: 100, goldNext: Infinity, ...changes })
  // Placed last, because the changes can include the view height. A negative `above` puts the hero
  // below the line.
  world.by = deathLine(world) - above
  return world
}

/** Returns the highest point that the hero reaches within this many seconds. */
function highestWithin(world: EmptyWorld, seconds: number): number {
  let highest = world.by
  for (let i = Math.round(seconds * 60); i > 0; i--) {
    world.step(1 / 60)
    // Up is negative, so the smallest y is the highest point.
    highest = Math.min(highest, world.by)
  }
  return highest
}

test('without a rescue, the run ends at the death line', () => {
  const world = falling(1, {}, { vy: 600, enemyFallPending: true })
  world.fallFrom = world.by - 360
  world.step(1 / 60)
  expect(world).toMatchObject({ over: true, ach: { hitFalls: 1 }, events: ['over'] })
  expect(world.splashK).toBeCloseTo(0.5, 1)
  expect(world.splash[0]?.y).toBe(deathLine(world))
  const { by } = world
  world.step(1 / 60)
  expect(world.by).toBe(by)
})

test('rescues come in a fixed order, one per fall', () => {
  const cards = { supernova: 1, rocket: 1, bastion: 1 }
  const world = falling(0, cards, { relics: ['relic_hourglass'], lifeline: true })
  for (const [name, speed] of [
    ['SUPERNOVA', 1312.5],
    ['SALVO', 1155],
    ['FENDA', 1050],
    ['SEGUNDA', 1155],
    ['BASTIÃO', 1207.5],
  ] as const) {
    // Every round repeats the same fall. The platforms are removed because the time rift leaves
    // one behind, on which the hero could land.
    Object.assign(world, { plats: [], by: deathLine(world), vy: 600 })
    world.step(1 / 60)
    expect(world.popups.at(-1)?.text).toContain(name)
    expect(world.vy).toBeCloseTo(-speed)
    expect(world.obstacles.immunity).toBe(3)
  }
  Object.assign(world, { plats: [], by: deathLine(world), vy: 600 })
  world.step(1 / 60)
  expect(world.over).toBe(true)
})

test('a second chance takes half of the coins, and ends the chain', () => {
  const world = falling(0, { rocket: 1 }, { fever: 3, streakShow: 6 })
  Object.assign(world.stats, { carrots: 41, mult: 4 })
  world.step(1 / 60)
  // Of 41 coins, half is 20.5; the amount spent is rounded down to 20, which leaves 21.
  expect(world.runCoins()).toBe(21)
  expect(world).toMatchObject({ fever: 0, streakShow: 0, stats: { mult: 1 } })
})

test('the supernova burns enemies and carrots alike', () => {
  const world = falling(0, { supernova: 1 })
  const carrot = { dx: 0, taken: false }
  world.add('normal', { x: 0, y: world.by - 300, carrot })
  world.addEnemy({ y: world.by - 300 })
  world.step(1 / 60)
  expect(carrot.taken).toBe(true)
  // The carrot counts as taken but not as collected, so it earns nothing.
  expect(world).toMatchObject({ obstacles: { items: [] }, orangeCollected: 0 })
})

test('the hero is safe while he rises from below the death line', () => {
  // In one step he rises only about 12 of the 20 units, so he is still below the line; his upward
  // speed is what spares him.
  const world = falling(-20, {}, { vy: -700 })
  world.step(1 / 60)
  expect(world.over).toBe(false)
})

test.each([300, 450, 800, 1400])('a golden platform saves the hero in a view %i units high', (viewHeight) => {
  // A roll of 0 is below any positive chance, so the golden platform appears as soon as the other
  // conditions hold.
  vi.spyOn(Math, 'random').mockReturnValue(0)
  const world = falling(140, {}, { viewHeight, goldNext: 0 })
  const { camY } = world
  expect(highestWithin(world, 1.5)).toBeLessThan(camY - 100)
  // `goldNext` is the altitude of the rescue plus the spacing of 1500, here 400 + 1500.
  expect(world).toMatchObject({ ach: { goldRescues: 1 }, goldNext: 1900 })
  // The next fall ends the run: no second golden platform appears until the hero has climbed higher.
  highestWithin(world, 1.5)
  expect(world.over).toBe(true)
})

test('no rescue is used up while there is a platform under the hero', () => {
  vi.spyOn(Math, 'random').mockReturnValue(0)
  const world = falling(50, { wings: 1 }, { wingsMark: -100, goldNext: 0 })
  // Five units above the line is still below the hero, who starts 50 above it, so this platform
  // holds back both the golden platform and the wings.
  const platform = world.add('normal', { y: deathLine(world) - 5 })
  world.step(1 / 60)
  expect(world).toMatchObject({ goldRolled: false, wingsMark: -100 })
  Object.assign(platform, { gone: true })
  // The golden platform is rolled before the wings flap. If one appeared here, it would be under
  // the hero and keep the wings from starting.
  world.goldNext = Infinity
  world.step(1 / 60)
  expect(world.wingsMark).toBeGreaterThan(0)
})

test('two and three flaps carry the hero 1.5 and 2 times as high as one', () => {
  const [one, two, three] = [1, 2, 3].map((wings) => {
    // The early `wingsMark` means that the wings are already recharged. Each level above 1 adds a
    // flap, which comes when the previous rise has nearly ended.
    const world = falling(50, { wings }, { wingsMark: -100 })
    return world.by - highestWithin(world, 2.4)
  })
  expect(two! / one!).toBeCloseTo(1.5, 1)
  expect(three! / one!).toBeCloseTo(2, 1)
})
