import { cameraAnchorY } from '#game/model/altitude.ts'
import type { Phase } from '#game/world/farm/farmScene.ts'
import type { PresentationPose } from '#game/world/sim/types.ts'
import type { WorldSim } from '#game/world/sim/worldSim.ts'

/** How a frame maps the world onto its canvas. */
export interface View {
  phase: Phase
  /** In seconds. */
  time: number
  night: boolean
  pixel: boolean
  reducedMotion: boolean
  /** The highest altitude reached so far, not rounded. */
  altitude: number
  /** The view's size in world units, before zooming. */
  width: number
  height: number
  /** Added to a world y to get the y in the view, which is 0 at the top. */
  cameraOffset: number
  /** Canvas pixels per world unit. `left` and `top` are the position of the view's origin on the canvas. */
  scale: number
  left: number
  top: number
}

/**
 * The data that all steps of drawing a frame share. The context uses view units: world units, with y = 0 at the top of
 * the view.
 */
export interface Frame {
  world: WorldSim
  view: View
  ctx: CanvasRenderingContext2D
  pose: PresentationPose | undefined
}

/** Returns the camera's phase. Without a pose, the run has begun and the phase is `climb`. */
export function phaseOf(pose: PresentationPose | undefined): Phase {
  const progress = pose ? (pose.progress ?? 0) : 1
  if (progress === 0) return 'lobby'
  return progress < 1 ? 'flight' : 'climb'
}

export function viewOfWorld(
  world: WorldSim,
  canvasWidth: number,
  canvasHeight: number,
  night: boolean,
  pose: PresentationPose | undefined,
  shake: { x: number; y: number },
): View {
  const { pixel, worldWidth: width } = world
  const { zoom = 1, cameraX = 0, cameraY = 0, time = world.renderTime } = pose ?? {}
  const scale = (canvasWidth / width) * zoom
  const height = (canvasHeight * width) / canvasWidth
  const cameraOffset = -world.camY + cameraY + cameraAnchorY * height
  const left = (canvasWidth - width * scale) / 2 + (cameraX + shake.x) * scale
  const exactTop = cameraAnchorY * canvasHeight * (1 - zoom) + shake.y * scale
  const top = pixel ? Math.round(exactTop) : exactTop
  return {
    phase: phaseOf(pose),
    time,
    night,
    pixel,
    reducedMotion: world.reducedMotion,
    altitude: world.maxUp / 10,
    width,
    height,
    cameraOffset: pixel ? snapToPixel(cameraOffset, scale, exactTop, top) : cameraOffset,
    scale,
    left: pixel ? Math.round(left) : left,
    top,
  }
}

/**
 * Rounds the camera's offset so that the ground lies on a pixel boundary. Otherwise platforms would change shape as the
 * camera moves. `exactTop` is `top` before rounding. Without it, the ground would tremble while the view zooms.
 */
export function snapToPixel(cameraOffset: number, scale: number, exactTop: number, top = exactTop): number {
  return (Math.round(exactTop + cameraOffset * scale) - top) / scale
}

/** Returns the part of the view's height that is visible at this zoom. */
export function visibleBand(viewHeight: number, zoom: number): { top: number; bottom: number } {
  const hidden = cameraAnchorY * viewHeight * (1 - zoom)
  return { top: -hidden / zoom, bottom: (viewHeight - hidden) / zoom }
}
