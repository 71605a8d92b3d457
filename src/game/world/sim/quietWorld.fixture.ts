/*
 * Builds a still world in which a test places just the platforms and enemies it needs.
 * `quietWorld` empties the world and records its events, the add functions put objects straight
 * into its lists, and `play` advances it.
 */
import type { Enemy, EnemyKind } from './obstacleWaves.ts'
import type { Platform, PlatformKind, WorldEvent } from './types.ts'
import { WorldSim } from './worldSim.ts'

/** A run in which nothing is there and nothing comes, with the hero at a place in the middle of the climb. */
export function quietWorld(changes: Partial<WorldSim> = {}): { world: WorldSim; events: WorldEvent[] } {
  const world = new WorldSim()
  const events: WorldEvent[] = []
  world.adventure = changes.adventure ?? false
  world.arm()
  world.startPicks = 0
  world.plats = []
  const y = -5000
  // Up is negative, so a y of -5000 gives a `maxUp` of 5000 and an `alt` of 500. `topY` lies far
  // above, as if the rows up to there already existed.
  Object.assign(world, { by: y, vy: 0, camY: y, maxUp: -y, alt: -y / 10, topY: -1e6 })
  world.stats.platforms = 20
  Object.assign(world, { nextDraft: Infinity, reducedMotion: true, ...changes })
  world.onEvent = (event) => void events.push(event)
  return { world, events }
}

export function addPlatform(
  world: WorldSim,
  x: number,
  y: number,
  kind: PlatformKind = 'normal',
  changes: Partial<Platform> = {},
): Platform {
  // `x` is the middle of the default width: 180 puts the left edge at 140. A `w` in `changes`
  // leaves that edge in place.
  const platform = Object.assign(world.mk(x - 40, y, 80, kind), changes)
  world.plats.push(platform)
  return platform
}

export function addEnemy(
  world: WorldSim,
  x: number,
  y: number,
  changes: Partial<Enemy> & { kind?: EnemyKind } = {},
): Enemy {
  const enemy: Enemy = {
    kind: 'packet',
    orbital: false,
    x,
    y,
    vx: 0,
    vy: 0,
    age: 0,
    phase: 0,
    hit: false,
    repel: 0,
    seek: null,
    fuse: 0,
    ...changes,
  }
  world.obstacles.items.push(enemy)
  return enemy
}

export function play(world: WorldSim, seconds: number, afterStep = () => {}): void {
  // The tolerance absorbs rounding in the summed time, so that one second takes 60 steps, not 61.
  for (let time = 0; time < seconds - 1e-9; time += 1 / 60) {
    world.step(1 / 60)
    afterStep()
  }
}
