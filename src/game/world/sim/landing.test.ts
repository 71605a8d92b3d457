/*
 * Checks when a landing counts, how fast it throws the hero up, and what it does to the score, the
 * FEVER, the cards and the enemies. Most tests call landOn, which places him 1 unit above a
 * platform at a falling speed of 300 and runs one step of 1/60 second. Afterwards, a negative vy
 * means that he bounced, and a positive one that he fell through. Platforms are 96 units wide
 * unless a test changes them, so an offset of 40 is on the platform but far from PERFECT.
 */
import { expect, test } from 'vitest'
import { EmptyWorld } from './emptyWorld.fixture.ts'
import type { PlatformKind } from './types.ts'
import { WorldSim } from './worldSim.ts'

const texts = (world: EmptyWorld) => world.popups.map(({ text }) => text)

test('the hero bounces off the ground once, and it does not count as a platform', () => {
  const world = new EmptyWorld()
  const ground = world.add('normal', { ground: true })
  // EmptyWorld starts with one platform counted, which would hide whether the ground adds another.
  world.stats.platforms = 0
  world.landOn(ground)
  expect(world.vy).toBe(-720)
  expect(world.stats).toMatchObject({ platforms: 0, perfects: 0 })
  // He lands in the very centre, but the ground gives neither 'perfect' nor 'land'.
  expect(world.events).toEqual(['jump'])
  world.landOn(ground)
  expect(world.vy).toBeGreaterThan(0)
})

test('the ground cracks at the first landing, and the hero falls through where he comes down again', () => {
  // Uses the plain simulation, because this run has to start from the ground as a real one does.
  const world = new WorldSim()
  world.reset()
  world.plats.length = 1
  // Pretends that rows exist far above, so that no new platforms appear and he has to come down on
  // the ground again.
  world.topY = -1_000_000
  // The run ends only once he has fallen through the ground. If he kept bouncing, this loop would
  // not finish.
  while (!world.over) {
    // Start steering only after the hero has cracked the ground.
    if (world.groundCrack) world.targetX = 300
    world.step(1 / 60)
  }
  expect(world.groundCrack!.x).toBe(180)
  expect(world.groundHole!.x).toBeGreaterThan(290)
  world.setWorldWidth(560)
  // The crack stays in the middle when the world gets wider: 280 is half of 560.
  expect(world.groundCrack!.x).toBe(280)
})

test.each<[kind: PlatformKind, speed: number, landings: number]>([
  ['normal', 720, 1],
  ['boost', 1050, 1],
  ['gold', 945, 1],
  ['double', 720, 2],
  ['orbit', 720, 2],
])('a %s platform throws him up at %i and carries %i landings', (kind, speed, landings) => {
  const world = new EmptyWorld()
  const platform = world.add(kind)
  // Three landings are one more than the sturdiest of these platforms carries, so every row also
  // tests a fall.
  for (let i = 1; i <= 3; i += 1) {
    world.landOn(platform, 40)
    expect(world.vy < 0).toBe(i <= landings)
    if (i === 1) expect(world.vy).toBe(-speed)
  }
  // One was counted at the start, so the platform adds 1, even if he lands on it twice.
  expect(world.stats.platforms).toBe(2)
  world.wait(0.5)
  expect(platform.gone).toBe(true)
})

test.each([
  // Columns: levels of the legs and anomaly cards, kind of platform, how far beyond its edge the hero can land
  [0, 0, 'normal', 12],
  [3, 0, 'normal', 6],
  [3, 2, 'normal', 6],
  [0, 2, 'orbit', 22],
] as const)(
  'with legs %i and anomaly %i, a %s platform supports the hero up to %i units beyond its edge',
  (legs, anomaly, kind, reach) => {
    // Tries one unit inside and one unit outside the limit.
    for (const [beyond, lands] of [
      [reach - 1, true],
      [reach + 1, false],
    ] as const) {
      const world = new EmptyWorld({ cards: { legs, anomaly } })
      // The offset counts from the centre, so half the width, 48, comes before the part beyond the
      // edge.
      world.landOn(world.add(kind), 48 + beyond)
      expect(world.vy < 0).toBe(lands)
    }
  },
)

test('a landing within 0.22 of the half width from the centre is PERFECT, and any other ends the chain', () => {
  const world = new EmptyWorld()
  // The limit is 0.22 × 48 = 10.56 units, so 10 is PERFECT on either side and 11 below is not.
  world.landOn(world.add(), 10)
  world.landOn(world.add(), -10)
  expect(world.stats).toMatchObject({ perfects: 2, mult: 3, bestStreak: 2, score: 102 })
  // The height of a jump grows with the square of its speed, so the root makes this one 15%
  // higher.
  expect(world.vy).toBeCloseTo(-720 * Math.sqrt(1.15))
  expect(texts(world)).toContain('PERFECT x2')
  world.landOn(world.add(), 11)
  expect(world.stats).toMatchObject({ perfects: 2, mult: 1, bestStreak: 2 })
  expect(world.vy).toBe(-720)
  expect([world.streak, world.streakShow]).toEqual([0, 0])
  expect(world.events).toEqual(['jump', 'perfect', 'jump', 'perfect', 'jump', 'land'])
})

test('FEVER starts with the fifth PERFECT, boosts that jump, doubles points, and can be extended 16 times', () => {
  const world = new EmptyWorld()
  const perfect = () => world.landOn(world.add())
  for (let i = 0; i < 4; i += 1) perfect()
  expect(world.fever).toBe(0)
  perfect()
  // FEVER lasts 4 seconds, and the step of the landing itself already uses up 1/60 of one.
  expect(world.fever).toBeCloseTo(4 - 1 / 60)
  expect(world.vy).toBeCloseTo(-720 * Math.sqrt(1.3))
  expect(world.perfectPts).toBe(20)
  perfect()
  expect(world.perfectPts).toBe(28)
  // The sixth PERFECT adds 2 seconds, and two steps have passed by now.
  expect(world.fever).toBeCloseTo(6 - 2 / 60)
  perfect()
  // The second extension is shorter than the first: 1.9 seconds instead of 2.
  expect(texts(world)).toContain('+1.9s FEVER')
  // With the two extensions above, this makes 22 attempts, more than the 16 that count.
  for (let i = 0; i < 20; i += 1) {
    perfect()
    expect(world.fever).toBeLessThanOrEqual(14)
  }
  expect(world.feverN).toBe(16)
  // The multiplier has stopped at 5 after 27 PERFECT landings in a row.
  expect(world.stats.mult).toBe(5)
  expect(world.popups.at(-1)!.color).toBe('iris')
  // A landing far from the centre ends the chain of PERFECT landings, but not the FEVER.
  world.landOn(world.add(), 40)
  expect(world.fever).toBeGreaterThan(10)
})

test('cards change FEVER and the jumps of a Roguelike run', () => {
  const world = new EmptyWorld({ cards: { stars: 2, gravity: 3 } })
  // Makes the next PERFECT the fifth of its chain, which starts FEVER.
  world.streak = 4
  world.landOn(world.add())
  expect(world.fever).toBeCloseTo(4 * 0.65 + 1 - 1 / 60)
  expect(world.vy).toBeCloseTo(-720 * 1.25)
  world.landOn(world.add(), 40)
  // An ordinary jump is weaker than without cards: 684 instead of 720.
  expect(world.vy).toBeCloseTo(-720 * 0.95)
})

test('a charged jump comes once per recharge, and the hero falls faster after it', () => {
  const world = new EmptyWorld({ cards: { charge: 2 } })
  world.t = 30
  world.landOn(world.add(), 40)
  expect(world.vy).toBeCloseTo(-720 * 1.6)
  world.vy = 100
  world.step(0.02)
  // Gravity of 1500 is raised by 30%, which adds 39 in 0.02 seconds and gives a speed of 139.
  expect(world.vy).toBeCloseTo(100 + 1500 * 0.02 * 1.3)
  world.landOn(world.add(), 40)
  // The charge is spent and hasn't had time to return, so this jump has the normal speed.
  expect(world.vy).toBe(-720)
})

test('the seismic wave waits for an enemy that can hit, then throws away all enemies around the hero', () => {
  const world = new EmptyWorld({ cards: { seismic: 2 } })
  world.t = 50
  // A double platform, because the hero has to land on it twice.
  const platform = world.add('double')
  const harmless = world.addEnemy({ x: 180, y: platform.y - 100, hit: true })
  world.landOn(platform)
  // The only enemy has already hit, so the wave isn't wasted on it.
  expect(world.seisFx).toBe(0)
  const near = world.addEnemy({ x: 180, y: platform.y - 150 })
  const far = world.addEnemy({ x: 180, y: platform.y - 330 })
  world.landOn(platform)
  expect(world.seisMark).toBe(world.t)
  // Once triggered, the wave also takes the enemy that could not trigger it.
  for (const enemy of [harmless, near, far]) {
    expect(enemy.repel).toBeGreaterThan(4)
    expect(enemy.fuse).toBeGreaterThan(0)
    expect(Math.abs(enemy.vx)).toBe(240)
    expect(enemy.vy).toBeLessThan(0)
  }
  // It was 150 units above the platform, so the wave has lifted it by more than 80 within a single
  // step.
  expect(near.y).toBeLessThan(platform.y - 230)
})

test('during a sling flight the hero can only land on the target, and any landing on it is PERFECT', () => {
  const world = new EmptyWorld()
  const target = world.add('moving', { y: world.by - 200, x: 200 })
  const between = world.add('normal', { y: world.by - 100, x: 200 })
  // The flight ends at 248, the centre of the target: 200 plus half of its width.
  world.slingF = { x0: 180, x1: 248, T: 1, e: 0.9, t: target }
  world.forcePerfect = target
  world.slingAim = true
  world.landOn(between)
  expect(world.vy).toBeGreaterThan(0)
  // An offset of 40 would normally end the chain, but forcePerfect names this platform.
  world.landOn(target, 40)
  expect(world.vy).toBeLessThan(0)
  // The single jump shows that the platform in between was not counted as a landing.
  expect(world.ach).toMatchObject({ slingPerfects: 1, jumps: 1 })
  expect(world.locked).toBe(false)
})

test('landing after a warp starts FEVER immediately', () => {
  const world = new EmptyWorld()
  const target = world.add()
  world.forcePerfect = target
  world.warpFall = target
  world.landOn(target, 40)
  expect(world.ach.warpPerfects).toBe(1)
  // One landing is enough here, although FEVER otherwise takes five PERFECT ones.
  expect(world.fever).toBeGreaterThan(3)
})

test('with the angel, a golden platform adds a shield, never removes one, and makes enemies faster', () => {
  const world = new EmptyWorld({ cards: { angel: 1, thorns: 3 } })
  world.cosmic.shield = true
  world.shieldN = 3
  world.landOn(world.add('gold'))
  expect(world.shieldN).toBe(3)
  expect(world.angelUntil).toBe(800)
  expect(world.obstacles.speed).toBeCloseTo(1.15)
  world.cards.thorns = 0
  // Only the count is cleared. The shield itself is still on, and the next golden platform brings
  // the count to 2.
  world.shieldN = 0
  world.landOn(world.add('gold'))
  expect(world.shieldN).toBe(2)
  expect(world.ach.goldRescues).toBe(2)
  // The event also came with the first platform, where the count stayed at 3.
  expect(world.events.filter((event) => event === 'shieldOn')).toHaveLength(2)
})
