import type { Platform } from './types.ts'
import type { WorldSim } from './worldSim.ts'

/** Launches the hero from a sling or warp platform. */
export function special(_world: WorldSim, _platform: Platform): void {}

/** Moves hero and camera through a warp. */
export function stepWarp(_world: WorldSim, _dt: number): void {}
