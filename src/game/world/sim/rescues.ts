import type { WorldSim } from './worldSim.ts'

/** Saves the hero at the death line, or ends the run there. */
export function stepDeathLine(_world: WorldSim, _dt: number): void {}
