import type { GemKind } from '#game/model/cost.ts'
import type { Platform } from './types.ts'
import type { WorldSim } from './worldSim.ts'

/** Offers everything that lies on the platform to the hero. */
export function collectFrom(_world: WorldSim, _platform: Platform): void {}

/** Moves what flies to the hero, and collects what has reached him. */
export function stepFlying(_world: WorldSim, _dt: number): void {}

export function grabCarrot(_world: WorldSim, _x: number, _y: number): void {}

export function grabGem(_world: WorldSim, _x: number, _y: number, _gem: GemKind): void {}

export function grabStar(_world: WorldSim, _x: number, _y: number): void {}
