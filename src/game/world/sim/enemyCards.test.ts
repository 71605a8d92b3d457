import { afterEach, expect, test, vi } from 'vitest'
import { addEnemy, play, quietWorld } from './quietWorld.fixture.ts'

afterEach(() => vi.restoreAllMocks())

/** The hero hangs in the air, where nobody can hit him. */
function hover(changes: Parameters<typeof quietWorld>[0] = {}) {
  const run = quietWorld({ adventure: true, ...changes })
  return {
    ...run,
    wait: (seconds: number, afterStep = () => {}) =>
      play(run.world, seconds, () => {
        Object.assign(run.world, { by: -5000, vy: 0 })
        run.world.obstacles.immunity = 5
        afterStep()
      }),
  }
}

test('the blaster fires before the gun, at one enemy after the other', () => {
  vi.spyOn(Math, 'random').mockReturnValue(0.9)
  const { world, wait, events } = hover({ cards: { blaster: 2 }, blastAmmo: 2, gunAmmo: 3 })
  const enemies = [100, 150, 200, 250].map((x) => addEnemy(world, x, -5200))
  wait(0.1)
  expect(world).toMatchObject({ blastAmmo: 1, gunAmmo: 3 })
  expect(world.shots[0]?.target).toBe(enemies[2])
  wait(0.45)
  expect(world).toMatchObject({ blastAmmo: 0, gunAmmo: 3 })
  wait(2)
  expect(world).toMatchObject({ gunAmmo: 1, ach: { shots: 4, kills: 4 }, shots: [] })
  expect(events.filter((event) => event === 'shieldBreak')).toHaveLength(4)
  // Loaded again after its 25 seconds.
  wait(22)
  expect(world.blastAmmo).toBe(0)
  wait(1)
  expect(world.blastAmmo).toBe(2)
})

test('a missed shot leaves the enemy to the next one', () => {
  vi.spyOn(Math, 'random').mockReturnValue(0)
  const { world, wait } = hover({ cards: { blaster: 1 }, blastAmmo: 1, gunAmmo: 1 })
  addEnemy(world, 100, -5200)
  wait(0.4)
  expect(world).toMatchObject({ blastAmmo: 0, gunAmmo: 1, ach: { shots: 1 } })
  wait(0.6)
  expect(world).toMatchObject({ gunAmmo: 0, ach: { shots: 2, kills: 1 }, obstacles: { items: [] } })
})

test('the magnet keeps enemies at arm’s length, the thorns draw them in', () => {
  const { world, wait } = hover({ cards: { magnet: 3 } })
  const enemy = addEnemy(world, 180, -5015 - 150, { kind: 'satellite' })
  wait(3)
  expect(-5015 - enemy.y).toBeCloseTo(64, 0)
  world.cards = { thorns: 2 }
  world.cosmic.shield = true
  wait(3)
  expect(-5015 - enemy.y).toBeLessThan(2)
})

test('the damper throws the enemy that hit at another one, or blows it up', () => {
  const { world, wait, events } = hover({ cards: { damper: 3 } })
  const thrown = addEnemy(world, 180, -5040, { kind: 'satellite', hit: true })
  const quarry = addEnemy(world, 180, -5200, { kind: 'satellite' })
  world.damperSeek()
  expect(thrown.seek).toBe(quarry)
  wait(0.5)
  expect(world.obstacles.items).toEqual([])
  addEnemy(world, 180, -5040, { kind: 'satellite', hit: true })
  world.damperSeek()
  wait(0.3)
  expect(world.obstacles.items).toHaveLength(1)
  wait(0.1)
  expect(world.obstacles.items).toEqual([])
  expect(events).toEqual(['shieldBreak', 'shieldBreak'])
  expect(world.ach.kills).toBeUndefined()
})

test('the thorns’ shield returns in its time', () => {
  const { world, wait, events } = hover({ cards: { thorns: 3 }, thornsAt: 1 })
  wait(0.9)
  expect(world.cosmic.shield).toBe(false)
  wait(0.2)
  expect(world).toMatchObject({ shieldN: 1, thornsAt: 0, cosmic: { shield: true } })
  expect(events).toEqual(['shieldOn'])
})
