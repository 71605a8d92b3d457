import type { CosmicEvents } from '#game/world/sim/cosmicEvents.ts'
import type { WorldPalette } from './worldPalette.ts'

/** The soft light behind the reward that lies on a platform. */
export function drawRewardHalo(
  _ctx: CanvasRenderingContext2D,
  _cosmic: CosmicEvents,
  _cameraOffset: number,
  _time: number,
  _reducedMotion: boolean,
  _palette: WorldPalette,
): void {}

export function drawCosmicEffects(
  _ctx: CanvasRenderingContext2D,
  _cosmic: CosmicEvents,
  _heroX: number,
  _heroY: number,
  _cameraOffset: number,
  _time: number,
  _reducedMotion: boolean,
  _palette: WorldPalette,
  _withBanner = true,
  _worldWidth = 360,
  _withHalo = true,
): void {}

export function drawMilestoneBanner(
  _ctx: CanvasRenderingContext2D,
  _cosmic: CosmicEvents,
  _palette: WorldPalette,
  _worldWidth = 360,
): void {}
