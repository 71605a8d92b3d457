import type { WorldSim } from './worldSim.ts'

export function updateShots(_world: WorldSim, _dt: number): void {}

export function stepEnemyCards(_world: WorldSim, _dt: number): void {}

export function damperSeek(_world: WorldSim): void {}
