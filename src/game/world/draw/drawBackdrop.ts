import { canvasOfSize } from '#game/art/paint/sharedCanvas.ts'
import { heroLine } from '#game/model/altitude.ts'
import { drawFarmBackdrop } from '#game/world/farm/farmBackdrop.ts'
import { WARP_PHASE_ENDS, WARP_STAND } from '#game/world/sim/launches.ts'
import type { PresentationPose } from '#game/world/sim/types.ts'
import type { WorldSim } from '#game/world/sim/worldSim.ts'
import { drawAltitudeBackdrop, drawAltitudeScenery, farmFade } from './altitudeBackdrop.ts'
import { gpuFiltersAvailable } from './paletteFilter.ts'
import { drawForegroundClouds } from './sky/clouds.ts'
import { paintSky, skyColours } from './sky/sky.ts'
import { onWholePixel, type View } from './view.ts'

/** Paints everything behind the playfield on the whole canvas. Pixel art may show that of the frame before again. */
export function paintBackdrop(ctx: CanvasRenderingContext2D, view: View, mayReuse: boolean): void {
  const { width, height } = ctx.canvas
  const cache = view.pixel ? pixelBackdropCache(width, height) : null
  if (!cache) {
    paintLayers(ctx, view)
    return
  }
  const stamp = `${width}x${height}|${Number(view.night)}|${view.width}`
  if (!mayReuse || cache.stamp !== stamp) {
    paintLayers(cache.ctx, view)
    cache.stamp = stamp
  }
  ctx.drawImage(cache.canvas, 0, 0)
}

interface BackdropCache {
  canvas: HTMLCanvasElement
  ctx: CanvasRenderingContext2D
  /** What it shows; empty when it shows nothing yet. */
  stamp: string
}

let shared: BackdropCache | null = null

/** The page's canvas for pixel backdrops, in this size. Null where none can be made. */
export function pixelBackdropCache(width: number, height: number): BackdropCache | null {
  const before = shared?.canvas
  const isSame = before?.width === width && before.height === height
  const ctx = canvasOfSize(shared?.ctx ?? null, width, height, { willReadFrequently: !gpuFiltersAvailable() })
  if (!ctx) return null
  if (!shared || !isSame) shared = { canvas: ctx.canvas, ctx, stamp: '' }
  ctx.imageSmoothingEnabled = false
  return shared
}

/**
 * Lets the landmarks at the end of a warp be painted, unseen and a little with each frame, while he sinks into it. He
 * comes there too fast for them to fade in.
 */
export function foreseeArrival(ctx: CanvasRenderingContext2D, { warpS }: WorldSim, view: View): void {
  if (!warpS || warpS.e >= WARP_PHASE_ENDS[0]) return
  const { height, time, night, width, pixel, reducedMotion, scale, left, top } = view
  const arrival = warpS.y1 - WARP_STAND
  ctx.save()
  ctx.setTransform(scale, 0, 0, scale, left, top)
  ctx.globalAlpha = 0
  drawAltitudeScenery(
    ctx,
    -arrival / 10,
    heroLine * height - arrival - 10,
    height,
    time,
    night,
    width,
    pixel,
    reducedMotion,
  )
  ctx.restore()
}

function paintLayers(ctx: CanvasRenderingContext2D, view: View): void {
  const { altitude, night, pixel, scale, left, top } = view
  ctx.setTransform(1, 0, 0, 1, 0, 0)
  paintSky(ctx, skyColours(altitude, night), 0, ctx.canvas.height, pixel)
  ctx.setTransform(scale, 0, 0, scale, left, top)
  copyAsFast(ctx, view)
  drawScenery(ctx, view)
  drawFarm(ctx, view)
  ctx.imageSmoothingEnabled = !pixel
  ctx.setTransform(1, 0, 0, 1, 0, 0)
}

let scaleBefore = 0

/**
 * While the view grows or shrinks fast, nobody sees whether the pixels of its pictures are mixed or picked. Picking them
 * takes less than half as long.
 */
function copyAsFast(ctx: CanvasRenderingContext2D, { scale }: View): void {
  if (Math.abs(scale / scaleBefore - 1) > 0.005) ctx.imageSmoothingEnabled = false
  scaleBefore = scale
}

function drawScenery(ctx: CanvasRenderingContext2D, view: View): void {
  const { altitude, cameraOffset, height, time, night, width, pixel, reducedMotion } = view
  drawAltitudeBackdrop(ctx, altitude, cameraOffset, height, time, night, width, pixel, reducedMotion)
}

function drawFarm(ctx: CanvasRenderingContext2D, view: View): void {
  const { cameraOffset, height, time, night, width, pixel } = view
  farmFade(ctx, cameraOffset, height, () =>
    drawFarmBackdrop(ctx, cameraOffset, height, time, width, night, pixel),
  )
}

/** Where the game's canvas lies in the wider one behind it, in pixels of that, and its pixels a world unit. */
interface GamePlace {
  scale: number
  height: number
  top: number
}

/** Draws the whole backdrop on a canvas that is wider than the game's and lies behind it. */
export function drawBackdrop(
  world: WorldSim,
  ctx: CanvasRenderingContext2D,
  canvasWidth: number,
  game: GamePlace,
  night: boolean,
  pose: PresentationPose,
): void {
  const { pixel, reducedMotion } = world
  const { zoom = 1, cameraX = 0, cameraY = 0, time = world.renderTime } = pose
  const scale = game.scale * zoom
  const height = game.height / game.scale
  const offset = -world.camY + cameraY + heroLine * height
  const top = game.top + heroLine * game.height * (1 - zoom)
  const view: View = {
    time,
    night,
    pixel,
    reducedMotion,
    altitude: world.maxUp / 10,
    width: canvasWidth / game.scale,
    height,
    cameraOffset: pixel ? onWholePixel(offset, scale, top) : offset,
    scale,
    left: (canvasWidth * (1 - zoom)) / 2 + cameraX * scale,
    top,
  }
  ctx.save()
  try {
    ctx.setTransform(1, 0, 0, 1, 0, 0)
    paintSky(ctx, skyColours(view.altitude, night), game.top, game.top + game.height, pixel)
    ctx.setTransform(scale, 0, 0, scale, view.left, view.top)
    copyAsFast(ctx, view)
    drawScenery(ctx, view)
    drawForegroundClouds(ctx, view)
    drawFarm(ctx, view)
  } finally {
    ctx.restore()
  }
}
