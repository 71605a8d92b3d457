import { contextOfSize } from '#game/art/paint/sharedCanvas.ts'
import { cameraAnchorY } from '#game/model/altitude.ts'
import { farmScenePalette } from '#game/model/farm/palette.ts'
import { FarmPainter } from '#game/world/farm/farmPainter.ts'
import { WARP_PHASE_ENDS, WARP_STAND } from '#game/world/sim/launches.ts'
import type { PresentationPose } from '#game/world/sim/types.ts'
import type { WorldSim } from '#game/world/sim/worldSim.ts'
import { drawAltitudeBackdrop, drawAltitudeScenery, farmFade } from './altitudeBackdrop.ts'
import { gpuFiltersAvailable } from './paletteFilter.ts'
import { drawForegroundClouds } from './sky/clouds.ts'
import { paintSky, skyColours } from './sky/sky.ts'
import { phaseOf, snapToPixel, type View } from './view.ts'

/** Draws everything behind the playfield on one canvas, frame by frame. */
class BackdropPainter {
  private readonly farm = new FarmPainter()
  private scaleBefore = 0

  /** `first` and `last` are the canvas rows at the top and the bottom of the playfield. */
  paint(ctx: CanvasRenderingContext2D, view: View, first: number, last: number, isSeparate: boolean): void {
    const { altitude, night, pixel, scale, left, top, cameraOffset, height, width, time } = view
    ctx.save()
    try {
      ctx.setTransform(1, 0, 0, 1, 0, 0)
      paintSky(ctx, skyColours(altitude, night), first, last, pixel)
      ctx.setTransform(scale, 0, 0, scale, left, top)
      // Turns image smoothing off while the view zooms fast: the difference isn't visible, and drawing images takes
      // less than half the time.
      if (Math.abs(scale / this.scaleBefore - 1) > 0.005) ctx.imageSmoothingEnabled = false
      this.scaleBefore = scale
      drawAltitudeBackdrop(ctx, altitude, cameraOffset, height, time, night, width, pixel, view.reducedMotion)
      if (isSeparate) drawForegroundClouds(ctx, view)
      farmFade(ctx, cameraOffset, height, () => {
        const colours = farmScenePalette(night)
        const { phase } = view
        this.farm.draw(ctx, pixel, time, { phase, groundY: cameraOffset, height, width, left: 0, colours })
      })
    } finally {
      ctx.restore()
    }
  }
}

const painters = new WeakMap<HTMLCanvasElement, BackdropPainter>()

function painterOf({ canvas }: CanvasRenderingContext2D): BackdropPainter {
  const painter = painters.get(canvas) ?? new BackdropPainter()
  painters.set(canvas, painter)
  return painter
}

/** Paints everything behind the playfield on the whole canvas. Pixel art may reuse the previous frame's picture. */
export function paintBackdrop(ctx: CanvasRenderingContext2D, view: View, mayReuse: boolean): void {
  const { width, height } = ctx.canvas
  const painter = painterOf(ctx)
  const cache = view.pixel ? pixelBackdropCache(width, height) : null
  if (!cache) {
    painter.paint(ctx, view, 0, height, false)
    return
  }
  const stamp = `${width}x${height}|${Number(view.night)}|${view.width}`
  if (!mayReuse || cache.stamp !== stamp || cache.painter !== painter) {
    painter.paint(cache.ctx, view, 0, height, false)
    Object.assign(cache, { stamp, painter })
  }
  ctx.drawImage(cache.canvas, 0, 0)
}

interface BackdropCache {
  canvas: HTMLCanvasElement
  ctx: CanvasRenderingContext2D
  /** Identifies the picture on the canvas; empty if nothing has been painted yet. */
  stamp: string
  painter?: BackdropPainter
}

let shared: BackdropCache | null = null

/**
 * Returns the page's shared canvas for pixel-art backdrops, resized if necessary. Null if the browser can't create it.
 */
export function pixelBackdropCache(width: number, height: number): BackdropCache | null {
  const before = shared?.canvas
  const isSame = before?.width === width && before.height === height
  const ctx = contextOfSize(shared?.ctx ?? null, width, height, {
    willReadFrequently: !gpuFiltersAvailable(),
  })
  if (!ctx) return null
  if (!shared || !isSame) shared = { canvas: ctx.canvas, ctx, stamp: '' }
  ctx.imageSmoothingEnabled = false
  return shared
}

/**
 * Paints the landmarks at a warp's destination in advance, invisibly and a little per frame, while the hero is still
 * sinking into the warp platform. Painting them on his arrival would make the game stutter.
 */
export function prepaintArrival(ctx: CanvasRenderingContext2D, { warpS }: WorldSim, view: View): void {
  if (!warpS || warpS.e >= WARP_PHASE_ENDS[0]) return
  const { height, time, night, width, pixel, reducedMotion, scale, left, top } = view
  const arrival = warpS.y1 - WARP_STAND
  ctx.save()
  ctx.setTransform(scale, 0, 0, scale, left, top)
  ctx.globalAlpha = 0
  drawAltitudeScenery(
    ctx,
    -arrival / 10,
    cameraAnchorY * height - arrival - 10,
    height,
    time,
    night,
    width,
    pixel,
    reducedMotion,
  )
  ctx.restore()
}

/**
 * The position of the game's canvas on the wider backdrop canvas. `height` and `top` are in pixels of the backdrop
 * canvas; `scale` is the number of game canvas pixels per world unit.
 */
interface GameCanvasPosition {
  scale: number
  height: number
  top: number
}

/** Draws the whole backdrop on its own canvas, which is wider than the game's and lies behind it. */
export function drawBackdrop(
  world: WorldSim,
  ctx: CanvasRenderingContext2D,
  canvasWidth: number,
  game: GameCanvasPosition,
  night: boolean,
  defaultCameraY: number,
  pose: PresentationPose | undefined,
): void {
  const { pixel, reducedMotion } = world
  const { zoom = 1, cameraX = 0, cameraY = defaultCameraY, time = world.renderTime } = pose ?? {}
  const scale = game.scale * zoom
  const height = game.height / game.scale
  const offset = -world.camY + cameraY + cameraAnchorY * height
  const top = game.top + cameraAnchorY * game.height * (1 - zoom)
  const view: View = {
    phase: phaseOf(pose),
    time,
    night,
    pixel,
    reducedMotion,
    altitude: world.maxUp / 10,
    width: canvasWidth / game.scale,
    height,
    cameraOffset: pixel ? snapToPixel(offset, scale, top) : offset,
    scale,
    left: (canvasWidth * (1 - zoom)) / 2 + cameraX * scale,
    top,
  }
  painterOf(ctx).paint(ctx, view, game.top, game.top + game.height, true)
}
