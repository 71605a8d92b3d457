import { heroLine } from '#game/model/altitude.ts'
import type { Phase } from '#game/world/farm/farmScene.ts'
import type { PresentationPose } from '#game/world/sim/types.ts'
import type { WorldSim } from '#game/world/sim/worldSim.ts'

/** How a frame maps the world onto its canvas. */
export interface View {
  phase: Phase
  /** Seconds. */
  time: number
  night: boolean
  pixel: boolean
  reducedMotion: boolean
  /** The climb so far in altitude units, also between two whole ones. */
  altitude: number
  /** The world's width and the height of it that is in view. */
  width: number
  height: number
  /** Added to a world y to get the view's, which is 0 at the top. */
  cameraOffset: number
  /** Canvas pixels a world unit, and where the view's origin lies on the canvas. */
  scale: number
  left: number
  top: number
}

/** What the steps of one frame share. The context is in view units: world units, with 0 at the view's top. */
export interface Frame {
  world: WorldSim
  view: View
  ctx: CanvasRenderingContext2D
  pose: PresentationPose | undefined
}

/** He climbs without a pose, and as soon as the flight has led to the climb's view. */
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
  const cameraOffset = -world.camY + cameraY + heroLine * height
  const left = (canvasWidth - width * scale) / 2 + (cameraX + shake.x) * scale
  const exactTop = heroLine * canvasHeight * (1 - zoom) + shake.y * scale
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
    cameraOffset: pixel ? onWholePixel(cameraOffset, scale, exactTop, top) : cameraOffset,
    scale,
    left: pixel ? Math.round(left) : left,
    top,
  }
}

/**
 * The camera's offset with which the world's ground lies between two pixels, else every platform would change its shape
 * while the camera moves. Rounded by itself it would let the ground tremble while the view grows or shrinks.
 */
export function onWholePixel(cameraOffset: number, scale: number, exactTop: number, top = exactTop): number {
  return (Math.round(exactTop + cameraOffset * scale) - top) / scale
}

/** The heights of the view that a closer look at it shows. */
export function visibleBand(viewHeight: number, zoom: number): { top: number; bottom: number } {
  const hidden = heroLine * viewHeight * (1 - zoom)
  return { top: -hidden / zoom, bottom: (viewHeight - hidden) / zoom }
}
