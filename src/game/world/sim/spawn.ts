import type { Platform } from './types.ts'
import { mk } from './worldOps.ts'
import type { WorldSim } from './worldSim.ts'

/** Adds the next row of platforms. */
export function spawn(world: WorldSim): void {
  world.topY -= 130
  world.plats.push(mk(world, 6 + Math.random() * (world.worldWidth - 108), world.topY, 96, 'normal'))
}

/** May add a twin beside a platform of a wide world. */
export function fillWideRow(_world: WorldSim, _platform: Platform): void {}
