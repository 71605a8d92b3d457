/*
 * Checks what a hit does to the hero, his shield, his guards and the enemies around him. Most
 * tests put an enemy within touching distance with addEnemy and run a single step, in which
 * stepEnemies detects the hit and picks the reaction. A shield takes precedence over a guard, and
 * only an unprotected hero is knocked away. Elements made by operators take a separate path, which
 * a mocked custom.step feeds here.
 */
import { expect, test, vi } from 'vitest'
import { EmptyWorld } from './emptyWorld.fixture.ts'

test('an enemy knocks an unprotected hero away and stops his rise', () => {
  const world = new EmptyWorld()
  world.addEnemy()
  world.step(1 / 60)
  // The enemy is 5 units to the right of the hero, so the push goes left, which is negative.
  expect(world.recoil).toBe(-290)
  // The hero was rising faster than this. The knockback limits his rise to 380 and doesn't reverse
  // it.
  expect(world.vy).toBe(-380)
  expect(world.enemyFallPending).toBe(true)
  expect(world.ach).toEqual({ 'hitBy:packet': 1, airHits: 1 })
  expect(world.events).toEqual(['hit'])
  const x = world.bx
  world.wait(1)
  expect(x - world.bx).toBeGreaterThan(70)
})

test('a knockback ends a sling flight, so that the hero can land on every platform again', () => {
  const world = new EmptyWorld()
  const target = world.add('normal', { y: world.by - 300 })
  world.slingF = { x0: 180, x1: 180, T: 1, e: 0, t: target }
  world.forcePerfect = target
  world.slingAim = true
  world.addEnemy()
  world.step(1 / 60)
  expect(world.locked).toBe(false)
  // This isn't the sling's target, so he could not land on it if the flight were still in
  // progress.
  world.landOn(world.add(), 40)
  expect(world.vy).toBeLessThan(0)
  expect(world.ach.slingPerfects).toBeUndefined()
})

test('a hit removes one layer of a shield, but none during a rocket boost', () => {
  const world = new EmptyWorld()
  const hit = () => {
    // The previous hit started a period of immunity, which would keep the next enemy from hitting.
    world.obstacles.immunity = 0
    world.addEnemy()
    world.step(1 / 60)
    return [world.cosmic.shield, world.shieldN]
  }
  world.cosmic.shield = true
  world.shieldN = 2
  expect(hit()).toEqual([true, 1])
  expect(hit()).toEqual([false, 0])
  expect(world.recoil).toBe(0)
  expect(world.ach.shieldBlocks).toBe(2)
  // The layer count is still 0 here. A shield without a count breaks like one with a single layer,
  // but the boost prevents even that.
  world.cosmic.shield = true
  world.cosmic.boost = 1
  expect(hit()).toEqual([true, 0])
  expect(world.events).toEqual(['shieldBreak', 'shieldBreak'])
})

test.each([
  // Columns: powers, whether the hero is rising, whether the guard stays charged, expected counters
  [{ smash: true }, true, true, { smashKills: 1 }],
  [{ viking: true }, false, false, { smashKills: 1 }],
  [{ auraEvery: 20 }, false, false, {}],
])('with %o a charged guard absorbs the hit', (powers, isRising, isLeft, counters) => {
  const world = new EmptyWorld()
  Object.assign(world.P, powers)
  world.charge = true
  // The run's time is set directly, and the guard's recharge is measured against it.
  world.t = 40
  world.vy = isRising ? -500 : 100
  const enemy = world.addEnemy()
  world.step(1 / 60)
  // Smashing upwards costs no charge. The other two cases use it up.
  expect(world.charge).toBe(isLeft)
  expect(world.recoil).toBe(0)
  expect(world.ach).toMatchObject(counters)
  // A smash removes the enemies that hit and are less than 60 units to the side. A plain guard
  // leaves the enemy in the world.
  expect(world.obstacles.items.includes(enemy)).toBe(!('smashKills' in counters))
  world.wait(world.chargeEvery() + 0.1)
  expect(world.charge).toBe(true)
})

test('with thorns, a broken shield gives seven seconds of immunity, clears nearby enemies, and returns', () => {
  const world = new EmptyWorld({ cards: { thorns: 3 } })
  world.cosmic.shield = true
  world.shieldN = 1
  world.addEnemy()
  world.addEnemy({ y: world.by - 400 })
  const far = world.addEnemy({ y: world.by - 460 })
  world.step(1 / 60)
  expect(world.obstacles.immunity).toBe(7)
  expect(world.obstacles.items).toEqual([far].filter(({ y }) => y > world.by - 100))
  // The return is scheduled only when the last layer breaks, 120 seconds after that moment.
  expect(world.thornsAt).toBeCloseTo(world.t + 120)
})

test('the heart turns enemies near a breaking shield into coins', () => {
  const world = new EmptyWorld({ relics: ['relic_heart'] })
  world.cosmic.shield = true
  world.addEnemy()
  world.addEnemy({ y: world.by - 200 })
  world.step(1 / 60)
  // Three coins for each of the two enemies, including the one that didn't touch the hero.
  expect(world.bonusCoins).toBe(6)
  expect(world.obstacles.items).toEqual([])
})

test('an operator-made enemy breaks the whole shield, which thorns restore, and no guard stops the next one', () => {
  const world = new EmptyWorld({ cards: { thorns: 3 } })
  const touch = { x: world.bx - 10, y: world.by, value: 1 }
  // The mock keeps returning this touch, so the second step meets the same enemy without a shield.
  const step = vi.spyOn(world.custom, 'step').mockReturnValue([{ kind: 'enemy', ...touch }])
  world.cosmic.shield = true
  world.shieldN = 3
  world.charge = true
  world.step(1 / 60)
  // All three layers go at once, unlike after a hit by an ordinary enemy, which takes one.
  expect([world.cosmic.shield, world.shieldN]).toEqual([false, 0])
  expect(world.thornsAt).toBeGreaterThan(119)
  world.step(1 / 60)
  // The touch lies to the left, so the push goes right. The charged guard doesn't help, and the
  // hero is made to fall at a speed of at least 120.
  expect([world.recoil, world.vy]).toEqual([260, 120])
  expect(world.events).toEqual(['shieldBreak', 'hit'])
  step.mockReturnValue([{ kind: 'collectible', ...touch, value: 9 }])
  world.step(1 / 60)
  // The value of 9 is limited to 5 carrots.
  expect(world.stats.carrots).toBe(5)
})

test('reports the enemies for their sounds in every step, even if there are none', () => {
  const world = new EmptyWorld()
  const listener = vi.fn()
  world.enemySounds = listener
  world.step(1 / 60)
  expect(listener).toHaveBeenLastCalledWith([])
  const drone = world.addEnemy({ kind: 'sniffer', orbital: true, y: world.by - 300 })
  world.step(1 / 60)
  // An orbital enemy is reported as 'orbital' instead of by its kind. This one is above the view,
  // but is still in the list.
  expect(listener).toHaveBeenLastCalledWith([{ ref: drone, sound: 'orbital', hit: false, onScreen: false }])
})
