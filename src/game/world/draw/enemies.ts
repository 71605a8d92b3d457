import type { ObstacleWaves } from '#game/world/sim/obstacleWaves.ts'
import type { WorldPalette } from './worldPalette.ts'

export function drawEnemiesVector(
  _ctx: CanvasRenderingContext2D,
  _waves: Pick<ObstacleWaves, 'items'>,
  _yOffset: number,
  _palette: WorldPalette,
  _reducedMotion: boolean,
): void {}

export function drawEnemiesPixel(
  _ctx: CanvasRenderingContext2D,
  _waves: Pick<ObstacleWaves, 'items'>,
  _yOffset: number,
  _palette: WorldPalette,
  _reducedMotion: boolean,
): void {}
