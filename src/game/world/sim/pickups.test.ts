/*
 * Tests how pickups are collected: a hero is placed beside a platform, and one step with zero
 * seconds runs the collecting without moving time on. The tests then compare counters, events and
 * popups, and often repeat the step to show that nothing is taken twice. Pickups drawn by a magnet
 * need further steps with real time, as they count only on arrival.
 */
import { expect, test } from 'vitest'
import { EmptyWorld } from './emptyWorld.fixture.ts'
import type { CarrotSlot, Platform } from './types.ts'

/** Puts the hero in mid-air, `beside` units from the middle of a platform with these pickups. */
function meet(beside: number, on: Partial<Platform>, changes: Partial<EmptyWorld> = {}) {
  const world = new EmptyWorld()
  const platform = world.add('normal', { y: world.by, ...on })
  // Both `bx` and `targetX` are set, so that steering has no reason to move the hero away from the
  // chosen spot.
  Object.assign(world, { bx: 180 + beside, targetX: 180 + beside, vy: -30, ...changes })
  world.step(0)
  return { world, platform }
}

const slot = (changes: Partial<CarrotSlot> = {}): CarrotSlot => ({ dx: 0, taken: false, ...changes })

test.each([
  // Columns: pickup, seconds of FEVER left, popup, counters, event
  [{ carrot: slot() }, 0, '+1', { carrotPts: 4, orangeCollected: 1 }, 'carrot'],
  [{ carrot: slot() }, 5, '+2', { carrotPts: 8, orangeCollected: 1 }, 'carrot'],
  [{ carrot: slot({ gem: 'emerald' }) }, 0, '+2', { starPts: 8, gemsCollected: 1 }, 'star'],
  [{ carrot: slot({ gem: 'diamond' }) }, 5, '+8', { starPts: 32, gemsCollected: 1 }, 'star'],
  [{ star: true }, 0, '★ +5', { starPts: 20, starsCollected: 1 }, 'star'],
] as const)('taking %o with %i s of FEVER left shows %s', (on, fever, text, counts, event) => {
  const { world } = meet(20, on, { fever })
  world.step(0)
  expect(world).toMatchObject({ ...counts, events: [event], popups: [{ text }] })
  // The same scene without a pickup gives the score to subtract. Points are kept in quarters, so 4
  // carrot points must raise the score by 1.
  const without = meet(20, {}, { fever }).world
  expect(world.stats.score - without.stats.score).toBe(Number(text.replace('★', '')))
})

test('collects each of several carrots as the hero gets near it', () => {
  const { world, platform } = meet(30, { carrot: slot({ n: 5 }) })
  expect(world.orangeCollected).toBe(1)
  // Bit 2 stands for the third carrot of the row. The slot stays open until all five bits are set.
  expect(platform.carrot).toMatchObject({ taken: false, got: 0b00100 })
  world.bx = 170
  world.step(0)
  expect(platform.carrot).toMatchObject({ taken: true, got: 0b11111 })
  expect(world.stats.carrots).toBe(5)
})

test('a magnet pulls things in, however fast the hero flies', () => {
  const { world } = meet(80, { carrot: slot({ gem: 'ruby', n: 2 }) }, { magnetT: 5 })
  world.add('normal', { y: world.by - 20, carrot: slot({ n: 3 }) })
  world.add('normal', { y: world.by, star: true })
  world.step(0)
  // Three pickups on one platform count as a single pull, hence 3 pulls but 6 flying objects.
  expect(world).toMatchObject({ gemsCollected: 0, orangeCollected: 0, ach: { magnetPulls: 3 } })
  expect(world.flying).toHaveLength(6)
  // Eighty steps last 1.33 s, longer than the 1.2 s after which a flying pickup is collected at
  // any distance.
  for (let i = 0; i < 80; i++) {
    world.vy = -900
    world.step(1 / 60)
  }
  expect(world).toMatchObject({ gemsCollected: 2, orangeCollected: 3, starsCollected: 1, flying: [] })
})

// The magnet adds 18 s to the 10 left, while the gun's two shots stop at the limit of 10.
test.each([
  ['magnet', { magnetT: 10 }, { magnetT: 28, magnetCap: 28, ach: { puMagnet: 1 } }],
  ['gun', { gunAmmo: 9 }, { gunAmmo: 10, ach: { puGun: 1 } }],
  ['chaos', {}, { chaosT: 10, inverted: true, ach: { puChaos: 1 } }],
  ['life', {}, { lifeline: true, ach: { puLife: 1 } }],
] as const)('the power-up "%s" works once', (pu, before, after) => {
  const { world } = meet(0, { pu }, before)
  world.step(0)
  expect(world).toMatchObject({ ...after, events: [pu] })
})
