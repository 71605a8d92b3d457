/*
 * Builds the sample worlds that the sheets draw. `worldAt` makes a world, lifts it to the altitude
 * and then replaces the platforms there, except the ground, with its own. The lists for a crowded
 * scene are matched by index: `kinds`, the x fractions and `extras` belong together entry by
 * entry.
 */
import { seededRandom } from '#game/model/seededRandom.ts'
import { GameWorld } from '#game/world/gameWorld.ts'
import { liftTo, withRandom } from '#game/world/sim/playedRun.fixture.ts'
import type { Platform, PlatformKind } from '#game/world/sim/types.ts'

const kinds: readonly PlatformKind[] = [
  'normal',
  'moving',
  'gold',
  'sling',
  'double',
  'boost',
  'orbit',
  'warp',
]

/**
 * Returns a world with the hero on a platform at this altitude. If `crowded`, there are platforms, pickups and enemies
 * above him.
 */
export function worldAt(altitude: number, width: number, crowded: boolean): GameWorld {
  // Each call gets a new generator with the same seed, so that the same arguments start from the
  // same random sequence.
  return withRandom(seededRandom(7), () => {
    const world = new GameWorld()
    world.setWorldWidth(width)
    world.accessory = 'jetpack'
    if (altitude > 0) liftTo(world, altitude)
    world.vy = -100
    const ground = world.plats.filter((platform) => platform.ground)
    const first = world.mk(width / 2 - 40, world.by, 80, 'normal')
    // At altitude 0 the hero has the ground, so `first` is left out.
    world.plats = altitude > 0 ? [...ground, first] : ground
    if (!crowded) return world
    kinds.forEach((kind, at) => {
      const x = width * [0.55, 0.12, 0.62, 0.2, 0.7, 0.1, 0.5, 0.3][at]!
      // For `sling`, index 3, in a world 360 wide: x = 360 * 0.2 = 72, y = `world.by` - 180, and
      // `extras[3]` adds the magnet.
      world.plats.push(Object.assign(world.mk(x, world.by - 45 * (at + 1), 72, kind), extras[at]))
    })
    const enemies = ['sniffer', 'packet', 'noise', 'satellite'] as const
    enemies.forEach((kind, at) => {
      world.obstacles.items.push({
        kind,
        orbital: false,
        x: width * [0.85, 0.45, 0.15, 0.8][at]!,
        y: world.by - 70 - 85 * at,
        vx: 30,
        vy: 0,
        age: 1 + at,
        phase: at,
        hit: false,
        repel: 0,
        seek: null,
        fuse: 0,
      })
    })
    return world
  })
}

/**
 * `Object.assign` copies references only, so crowded worlds share these same carrot objects.
 */
const extras: readonly Partial<Platform>[] = [
  { carrot: { dx: 0, taken: false, n: 5 } },
  { star: true },
  { carrot: { dx: 0, taken: false, gem: 'ruby' } },
  { pu: 'magnet' },
  { star: true },
  { pu: 'gun' },
  { carrot: { dx: 0, taken: false, gem: 'diamond' } },
  { pu: 'life' },
]
