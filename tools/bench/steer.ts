import { choosePlatform, pickCard } from '#game/world/sim/playedRun.fixture.ts'
import { deathLine } from '#game/world/sim/worldOps.ts'
import type { WorldSim } from '#game/world/sim/worldSim.ts'

/** Steers the hero to the highest platform in reach, and lifts him before he falls out of the world. */
export function steer(world: WorldSim): void {
  if (world.draftReady) pickCard(world)
  const platform = choosePlatform(world)
  if (platform && !world.locked) world.targetX = platform.x + platform.w / 2
  if (world.vy > 0 && world.by > deathLine(world) - 70) world.vy = -1100
}
