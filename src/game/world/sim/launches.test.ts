/*
 * Plays whole launches in a world with hand-placed platforms: the hero lands on a launcher, the
 * world runs in steps of 1/60 second, and the target, counters and events are compared.
 */
import { expect, test } from 'vitest'
import { EmptyWorld } from './emptyWorld.fixture.ts'

/** Runs the world for this many seconds. */
function play(world: EmptyWorld, seconds: number): void {
  for (let i = Math.round(seconds * 60); i > 0; i--) world.step(1 / 60)
}

test('a sling throws the hero onto its target, through other platforms and even if the target moves', () => {
  const world = new EmptyWorld()
  const launcher = world.add('sling')
  const target = world.add('moving', { x: 20, y: launcher.y - 200, vx: 60, ox: 20, range: 80 })
  world.landOn(launcher)
  expect(world).toMatchObject({ forcePerfect: target, locked: true })
  // Added only after the launch, because 100 units above the launcher it would qualify as a target
  // itself.
  world.add('normal', { x: 0, w: 360, y: launcher.y - 100 })
  play(world, 1.2)
  expect(target.used).toBe(true)
  expect(world.ach).toMatchObject({ jumps: 2, slingPerfects: 1 })
  expect(world.events).toEqual(['jump', 'perfect', 'sling', 'jump', 'perfect'])
})

test('a warp takes the hero to the platform closest to 2,400 units above him, but never to a moving one', () => {
  const world = new EmptyWorld()
  const launcher = world.add('warp')
  const above = (rise: number) => ({ y: launcher.y - rise })
  world.add('moving', above(2400))
  // Just above the minimum rise of 1,920, but 470 units off the ideal. The orbit platform is only
  // 100 off, and the moving one would win if its kind were allowed.
  world.add('normal', above(1930))
  const target = world.add('orbit', { ...above(2500), oy: launcher.y - 2500, rx: 50, ry: 20, ph: 0, left: 2 })
  world.landOn(launcher)
  expect(world.warpS?.t).toBe(target)
  // Waits until the hero reappears, then puts another platform in his way.
  play(world, 3.15)
  // Lies between the target and the hero, who reappears 24 units above it.
  world.add('normal', { x: 0, w: 360, y: target.y - 10 })
  play(world, 0.5)
  expect(target.used).toBe(true)
  expect(world).toMatchObject({ ach: { warps: 1, warpPerfects: 1 }, locked: false })
  expect(world.events).toEqual(expect.arrayContaining(['warp', 'warpIn', 'fever']))
})

test.each(['sling', 'warp'] as const)('a %s without a target is just a high jump', (kind) => {
  const world = new EmptyWorld()
  world.landOn(world.add(kind))
  // `special` replaces the speed that the landing had set.
  expect(world).toMatchObject({ vy: -828, locked: false })
  expect(world.events).not.toContain(kind)
})
