/*
 * Drives an `EmptyWorld` through single steps and checks the rules that a step applies to
 * movement, shields, records, cards and enemies. Each test builds its own world and sets the
 * fields that matter directly, so nothing carries over between tests. A step of 0 seconds
 * evaluates thresholds without letting time pass, while `wait` and the 1/60 steps let timers and
 * movement run.
 */
import { expect, test } from 'vitest'
import { EmptyWorld } from './emptyWorld.fixture.ts'

const texts = (world: EmptyWorld) => world.popups.map(({ text }) => text)
/** Moves the hero as if he had just climbed to this altitude. */
const climbTo = (world: EmptyWorld, altitude: number) => {
  // Ten world units make one unit of altitude, and four of those make one metre: 600 gives `by` =
  // -6000 and a height of 150.
  world.by = -10 * altitude
  world.vy = 0
  // With a step of 0 seconds the camera can't ease towards the hero, so it has to be moved by
  // hand.
  world.camY = world.by
  world.step(0)
}

test('a late frame slows the run down, a negative one stops it, and after the end nothing moves', () => {
  const world = new EmptyWorld()
  world.step(5)
  world.step(-1)
  expect(world.t).toBe(0.033)
  world.over = true
  world.step(0.01)
  expect(world.t).toBe(0.033)
})

test('keys steer the hero, knockbacks and wind push him, and he never leaves the world', () => {
  const world = new EmptyWorld({ adventure: false })
  world.keyDir = 1
  world.wait(0.2)
  expect(world.targetX).toBeCloseTo(180 + 68)
  expect(world.bx).toBeLessThan(world.targetX)
  // Reversed controls turn the same key round, so another 0.2 seconds take back the 68 units.
  world.chaosT = 10
  world.wait(0.2)
  expect(world.targetX).toBeCloseTo(180)
  world.keyDir = 0
  world.cosmic.wind = 1
  world.wait(0.5)
  expect(world.targetX).toBeCloseTo(186)
  world.recoil = 5000
  world.wait(1)
  expect(world.bx).toBe(360)
})

test('a rocket ends a sling flight, and leaves the hero above a safe platform', () => {
  const world = new EmptyWorld()
  world.P.revive = false
  const target = world.add('normal', { y: world.by - 300 })
  world.slingF = { x0: 180, x1: 180, T: 1, e: 0, t: target }
  world.forcePerfect = target
  world.slingAim = true
  world.cosmic.boost = 0.1
  world.step(1 / 60)
  expect(world.vy).toBe(-1000)
  expect(world.locked).toBe(false)
  while (world.cosmic.boost > 0) world.step(1 / 60)
  expect(world.events).toEqual(['rocketEnd'])
  // The end of the boost sets `vy` to -200 and places the platform 80 units below, before the hero
  // moves in that same step. Hence the loose checks: precision -1 accepts a difference of less
  // than 5.
  expect(world.vy).toBeGreaterThan(-200)
  expect(world.plats.at(-1)).toMatchObject({ w: 140, kind: 'normal' })
  expect(world.plats.at(-1)!.y - world.by).toBeCloseTo(80, -1)
})

test('adds a Classic shield to one that is active while `shieldN` is 0', () => {
  const world = new EmptyWorld({ adventure: false })
  world.cosmic.shield = true
  world.cosmic.place('shield', world.add('normal', { y: world.by + 5 }))
  world.step(0)
  expect(world.shieldN).toBe(2)
  expect(world.ach).toEqual({ shields: 1 })
  expect(world.events).toEqual(['shieldOn'])
})

test('offers cards at fixed altitudes, but only in a Roguelike run', () => {
  for (const adventure of [true, false]) {
    const world = new EmptyWorld({ adventure })
    world.nextDraft = 600
    climbTo(world, 599)
    expect(world.draftReady).toBe(false)
    climbTo(world, 600)
    expect([world.draftReady, world.prevDraft, world.nextDraft]).toEqual(
      adventure ? [true, 600, 1200] : [false, 0, 600],
    )
  }
})

test('celebrates a record once, and every odd thousand with a message', () => {
  const world = new EmptyWorld({ adventure: true })
  world.language = 'en'
  world.recordH = 100
  // 4030 / 40 rounds down to 100, which only equals the record. At 404 the height is 101.
  climbTo(world, 403)
  expect(texts(world)).toEqual([])
  climbTo(world, 404)
  climbTo(world, 1000)
  expect(texts(world)).toEqual(['🚩 NEW RECORD!', '⚡ 250 m!'])
  // 2000 is an even thousand, so it brings sparks but no text or event. Popups pile up here
  // because no time passes to expire them.
  climbTo(world, 2000)
  expect(texts(world)).toHaveLength(2)
  climbTo(world, 5000)
  expect(texts(world)[2]).toBe('⚡ 1,250 m!')
  expect(world.events).toEqual(['record', 'milestone', 'milestone'])
  expect(world.stats).toMatchObject({ height: 1250, score: 1250 })
})

test('records the time at 150 metres and the height after 90 seconds', () => {
  const world = new EmptyWorld()
  world.t = 80
  climbTo(world, 600)
  world.t = 95
  climbTo(world, 900)
  expect([world.timeAt150, world.heightAt90]).toEqual([80, 150])
})

test('the prism makes a shield after 40 seconds, then more and more slowly, and waits while there are three', () => {
  const world = new EmptyWorld({ relics: ['relic_prism'], cards: { thorns: 3 } })
  // Like the amulet, activate a shield but leave `shieldN` at 0. The prism's first shield then raises it to 1.
  world.cosmic.shield = true
  // Each wait is 1.3 times the one before. The first step comes 0.1 seconds too early and the
  // second 0.1 seconds late, and the next wait counts from that second step.
  const made = [40, 52, 67.6].map((seconds) => {
    world.t += seconds - 0.1
    world.step(0)
    const early = world.shieldN
    world.t += 0.2
    world.step(0)
    return [early, world.shieldN]
  })
  expect(made).toEqual([
    [0, 1],
    [1, 2],
    [2, 3],
  ])
  // At three shields the mark follows the clock, so waiting time isn't saved up for later.
  world.t += 200
  world.step(0)
  expect(world.prismMark).toBe(world.t)
})

test("enemies can't hit the hero while the controls are reversed, or just after", () => {
  const world = new EmptyWorld({ adventure: false })
  world.chaosT = 0.1
  world.keyDir = 1
  world.addEnemy()
  world.wait(0.2)
  expect(world.ach).toEqual({})
  expect(world.inverted).toBe(false)
  expect(world.keyDir).toBe(0)
  // Immunity is raised to 0.8 when the reversal ends, about 0.1 seconds before this check.
  expect(world.obstacles.immunity).toBeGreaterThan(0.6)
})

test('the siphon spends coins to shorten recharges, down to 15 seconds', () => {
  const world = new EmptyWorld({ cards: { siphon: 2, blaster: 1, wings: 3 } })
  world.t = 100
  world.gunMark = 95
  world.wingsMark = 95
  world.stats.carrots = 300
  // A step pays at most once, so the count rises one threshold at a time. Eight payments of 10
  // coins cost 80, even after a card's cut has reached its limit: 16 seconds would be due, but the
  // marks move back by only 15 and 10.
  const carrots = [50, 90, 130, 170, 210, 250, 290, 330]
  for (const collected of carrots) {
    world.orangeCollected = collected
    world.step(0)
  }
  expect(world.stats.carrots).toBe(300 - 80)
  expect([world.gunMark, world.wingsMark]).toEqual([95 - 15, 95 - 10])
  expect(texts(world)[0]).toBe('-10 / -2s')
})

test('the cloak gives each enemy only one chance of becoming a ghost', () => {
  const world = new EmptyWorld({ cards: { cloak: 3 } })
  world.obstacles.immunity = 100
  const enemies = Array.from({ length: 200 }, () => world.addEnemy())
  world.step(0)
  const harmless = enemies.filter(({ hit }) => hit).length
  expect(Math.abs(harmless - 100)).toBeLessThan(50)
  // A second roll would turn about half of the remaining enemies into ghosts, so an unchanged
  // count shows that checked enemies are skipped.
  world.step(0)
  expect(enemies.filter(({ hit }) => hit)).toHaveLength(harmless)
})
