import type { Platform } from '#game/world/sim/types.ts'
import type { Pen } from './pen.ts'

/** What a platform's drawing needs to know beside the platform. */
export interface PlatformScene {
  /** Added to what lies in the world to find it in the view. */
  cameraOffset: number
  worldWidth: number
  /** Seconds for which a warp that has just begun still flares up; 0 for none. */
  warpFx: number
  /** The level of the card that widens platforms that move. */
  anomaly: number
}

/** Draws a platform and the star that stands on it. */
export function drawPlatform(pen: Pen, platform: Platform, scene: PlatformScene): void {
  pen.box(platform.x, platform.y + scene.cameraOffset, platform.w, 10, '#1d8a9e')
}
