import { expect, test } from 'vitest'
import { addPlatform, play, quietWorld } from './quietWorld.fixture.ts'
import type { PlatformKind } from './types.ts'

/** The hero comes down on a launcher. */
function landOn(kind: PlatformKind, changes: Parameters<typeof quietWorld>[0] = {}) {
  const run = quietWorld({ vy: 100, ...changes })
  addPlatform(run.world, 180, -5000 + 1, kind)
  return run
}

test('a sling throws him onto its target, through everything else and with a moving one', () => {
  const { world, events } = landOn('sling')
  const target = addPlatform(world, 60, -5200, 'moving', { vx: 60, ox: 20, range: 80 })
  world.step(1 / 60)
  expect(world).toMatchObject({ forcePerfect: target, locked: true })
  addPlatform(world, 180, -5100, 'normal', { x: 0, w: 360 })
  play(world, 2, () => {
    if (world.slingF) expect(Math.abs(world.by)).toBeLessThan(5290)
    else if (!target.used) expect.unreachable('He lost his way.')
  })
  expect(target.used).toBe(true)
  expect(world.ach).toMatchObject({ slingPerfects: 1 })
  expect(events.slice(0, 4)).toEqual(['jump', 'perfect', 'sling', 'jump'])
})

test('a warp takes him to the still platform nearest to 2400 above, wherever that has moved', () => {
  const { world, events } = landOn('warp')
  addPlatform(world, 180, -7400, 'moving')
  addPlatform(world, 180, -6900)
  const target = addPlatform(world, 200, -7500, 'orbit', { oy: -7500, rx: 50, ry: 20, ph: 0, left: 2 })
  world.step(1 / 60)
  expect(world.warpS?.t).toBe(target)
  // Something slides in between just as he comes out.
  play(world, 3.15)
  addPlatform(world, 180, target.y - 10, 'normal', { x: 0, w: 360 })
  play(world, 0.5)
  expect(target.used).toBe(true)
  expect(world).toMatchObject({ ach: { warps: 1, warpPerfects: 1 }, locked: false })
  expect(world.fever).toBeGreaterThan(0)
  expect(events.filter((event) => event.startsWith('warp'))).toEqual(['warp', 'warpIn'])
})

test.each(['sling', 'warp'] as const)('a %s without a target is a good jump', (kind) => {
  const { world, events } = landOn(kind)
  world.step(1 / 60)
  expect(world).toMatchObject({ vy: -828, locked: false })
  expect(events).not.toContain(kind)
})
