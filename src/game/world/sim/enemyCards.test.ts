/*
 * Exercises the automatic shots and the card effects on enemies by running an EmptyWorld in steps
 * of 1/60 second. Each test sets ammunition, cards or enemy state directly, lets time pass with
 * wait, and then checks the state of the world. The times are chosen to fall just before or after
 * a cooldown, fuse or recharge ends.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { EmptyWorld } from './emptyWorld.fixture.ts'

afterEach(() => vi.restoreAllMocks())

/** Creates a world whose enemies can't hit the hero. */
function safeWorld(cards: Record<string, number>, changes: Partial<EmptyWorld> = {}) {
  const world = Object.assign(new EmptyWorld({ cards }), changes)
  // Far longer than the longest test, which simulates about 26 seconds.
  world.obstacles.immunity = 1000
  return world
}

test('the blaster fires before the gun, at one enemy after another', () => {
  vi.spyOn(Math, 'random').mockReturnValue(0.9)
  const world = safeWorld({ blaster: 2 }, { blastAmmo: 2, gunAmmo: 3 })
  const enemies = [100, 150, 200, 250].map((x) => world.addEnemy({ x, y: world.by - 200 }))
  world.wait(0.1)
  expect(world).toMatchObject({ blastAmmo: 1, gunAmmo: 3 })
  // The third enemy is the nearest to the hero.
  expect(world.shots[0]?.target).toBe(enemies[2])
  world.wait(0.45)
  expect(world).toMatchObject({ blastAmmo: 0, gunAmmo: 3 })
  // Shots are 0.45 seconds apart, so the gun kills the last two enemies and keeps its third round
  // for lack of a target.
  world.wait(2)
  expect(world).toMatchObject({ gunAmmo: 1, ach: { shots: 4, kills: 4 }, shots: [] })
  expect(world.events.filter((event) => event === 'shieldBreak')).toHaveLength(4)
  // The blaster needs 25 seconds to reload, and fired its last shot just over 2 seconds ago: 22 more aren't enough.
  world.wait(22)
  expect(world.blastAmmo).toBe(0)
  world.wait(1)
  expect(world.blastAmmo).toBe(2)
})

test('after a miss, the next shot hits the same enemy', () => {
  // A random number of 0 makes the blaster miss, 60 units to the left. The gun doesn't roll for
  // misses.
  vi.spyOn(Math, 'random').mockReturnValue(0)
  const world = safeWorld({ blaster: 1 }, { blastAmmo: 1, gunAmmo: 1 })
  world.addEnemy({ x: 100, y: world.by - 200 })
  world.wait(0.4)
  expect(world).toMatchObject({ blastAmmo: 0, gunAmmo: 1, ach: { shots: 1 } })
  world.wait(0.6)
  expect(world).toMatchObject({ gunAmmo: 0, ach: { shots: 2, kills: 1 }, obstacles: { items: [] } })
})

test('the magnet keeps enemies at arm’s length, the thorns draw them in', () => {
  const world = safeWorld({ magnet: 3 })
  const enemy = world.addEnemy({ kind: 'satellite', x: world.bx, y: world.by - 150 })
  const distance = () => world.by - 15 - enemy.y
  world.wait(3)
  expect(distance()).toBeCloseTo(64, 0)
  // Replacing the cards also removes the magnet, which would otherwise hold its distance of 64.
  world.cards = { thorns: 2 }
  world.cosmic.shield = true
  world.wait(3)
  expect(distance()).toBeLessThan(2)
})

test('the damper throws the enemy that hit the hero at another one, or blows it up', () => {
  const world = safeWorld({ damper: 3 })
  const thrown = world.addEnemy({ kind: 'satellite', hit: true })
  const quarry = world.addEnemy({ kind: 'satellite', y: world.by - 200 })
  world.damperSeek()
  expect(thrown.seek).toBe(quarry)
  // The gap of 185 must shrink below 26, which takes about 0.3 seconds at 520 units per second.
  world.wait(0.5)
  expect(world.obstacles.items).toEqual([])
  world.addEnemy({ kind: 'satellite', hit: true })
  world.damperSeek()
  // The fuse lasts 0.35 seconds, so the enemy is still there after 0.3.
  world.wait(0.3)
  expect(world.obstacles.items).toHaveLength(1)
  world.wait(0.1)
  expect(world.obstacles.items).toEqual([])
  expect(world.events).toEqual(['shieldBreak', 'shieldBreak'])
  expect(world.ach.kills).toBeUndefined()
})

test('the thorns’ shield returns when it is due', () => {
  const world = safeWorld({ thorns: 3 }, { thornsAt: 1 })
  world.wait(0.9)
  expect(world.cosmic.shield).toBe(false)
  world.wait(0.2)
  expect(world).toMatchObject({ shieldN: 1, thornsAt: 0, cosmic: { shield: true }, events: ['shieldOn'] })
})
