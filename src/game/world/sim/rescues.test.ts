import { afterEach, expect, test, vi } from 'vitest'
import { addEnemy, addPlatform, play, quietWorld } from './quietWorld.fixture.ts'
import { deathLine } from './worldOps.ts'
import type { WorldSim } from './worldSim.ts'

afterEach(() => vi.restoreAllMocks())

const relics = ['relic_hourglass']
/** The hero falls through the death line. */
function fall(changes: Partial<WorldSim> = {}) {
  const run = quietWorld({ adventure: true, goldRolled: true, vy: 600, ...changes })
  run.world.by = deathLine(run.world) - 1
  run.world.fallFrom = run.world.by - 360
  run.world.step(1 / 60)
  return run
}

test('without a save the run ends on the line', () => {
  const { world, events } = fall({ enemyFallPending: true })
  expect(events).toEqual(['over'])
  expect(world).toMatchObject({ over: true, ach: { hitFalls: 1 } })
  expect(world.splashK).toBeCloseTo(0.5, 1)
  expect(world.splash[0]?.y).toBe(deathLine(world))
  const { by } = world
  world.step(1 / 60)
  expect(world.by).toBe(by)
})

test('saves come in their order, one a fall, and the card brings its own back', () => {
  const cards = { supernova: 1, rocket: 1, bastion: 1 }
  const { world } = fall({ cards, relics, lifeline: true, P: { ...quietWorld().world.P, revive: true } })
  const names = ['SUPERNOVA', 'SALVO', 'FENDA', 'SEGUNDA', 'BASTIÃO']
  const speeds = [1312.5, 1155, 1050, 1155, 1207.5]
  names.forEach((name, i) => {
    expect(world.popups.at(-1)?.text).toContain(name)
    expect(world.vy).toBeCloseTo(-speeds[i]!)
    expect(world.obstacles.immunity).toBe(3)
    Object.assign(world, { plats: [], by: deathLine(world) + 1, vy: 600 })
    world.step(1 / 60)
  })
  expect(world.over).toBe(true)
})

test('a second chance costs half of the coins and the chain', () => {
  const stats = { ...quietWorld().world.stats, carrots: 41, mult: 4 }
  const P = { ...quietWorld().world.P, revive: true }
  const { world } = fall({ cards: { rocket: 1 }, P, stats, fever: 3, streakShow: 6 })
  expect(world.runCoins()).toBe(21)
  expect(world).toMatchObject({ fever: 0, streakShow: 0, stats: { mult: 1 } })
})

test('the supernova burns enemies and carrots alike', () => {
  const { world } = quietWorld({ adventure: true, cards: { supernova: 1 }, vy: 600 })
  world.by = deathLine(world) + 1
  const carrot = { dx: 0, taken: false }
  addPlatform(world, 20, -5100, 'normal', { carrot })
  addEnemy(world, 20, -5200)
  world.step(1 / 60)
  expect(carrot.taken).toBe(true)
  expect(world).toMatchObject({ obstacles: { items: [] }, orangeCollected: 0 })
})

test('whoever rises from below the line is safe', () => {
  const { world } = quietWorld({ vy: -700 })
  world.by = deathLine(world) + 20
  world.step(1 / 60)
  expect(world.over).toBe(false)
})

test.each([300, 450, 800, 1400])('in a view %i high a golden platform carries him back up', (viewHeight) => {
  vi.spyOn(Math, 'random').mockReturnValue(0)
  const { world, events } = quietWorld({ viewHeight })
  let highest = 0
  play(world, 1.5, () => {
    if (events.includes('reward')) highest = Math.min(highest, world.by)
  })
  expect(world).toMatchObject({ ach: { goldRescues: 1 }, goldNext: 2000 })
  expect(highest).toBeLessThan(-5100)
  // No second one before he has climbed on.
  play(world, 1.5)
  expect(world.over).toBe(true)
})

test('no save is spent while a platform lies under him', () => {
  vi.spyOn(Math, 'random').mockReturnValue(0)
  const { world } = quietWorld({ adventure: true, cards: { wings: 1 }, wingsMark: -100, vy: 100 })
  world.by = deathLine(world) - 50
  const platform = addPlatform(world, 180, deathLine(world) - 5)
  world.step(1 / 60)
  expect(world).toMatchObject({ goldRolled: false, wingsMark: -100 })
  platform.gone = true
  world.goldNext = Infinity
  world.step(1 / 60)
  expect(world.wingsMark).toBeGreaterThan(0)
})

test('three flaps carry him twice as high as one', () => {
  const rise = (level: number) => {
    const cards = { wings: level }
    const { world } = quietWorld({ adventure: true, cards, wingsMark: -100, vy: 100, goldRolled: true })
    const from = deathLine(world) - 50
    world.by = from
    let highest = from
    play(world, 2.4, () => {
      highest = Math.min(highest, world.by)
    })
    return from - highest
  }
  expect(rise(2) / rise(1)).toBeCloseTo(1.5, 1)
  expect(rise(3) / rise(1)).toBeCloseTo(2, 1)
})
