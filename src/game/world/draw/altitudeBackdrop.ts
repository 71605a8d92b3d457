import { drawCloudLayers } from './clouds.ts'
import { drawWoodsAndMountains } from './lowerAir.ts'
import { drawNearSpace } from './nearSpace.ts'
import { ramp } from './parallax.ts'
import { Pen } from './pen.ts'
import { drawStarField } from './stars.ts'

type Scene = [
  ctx: CanvasRenderingContext2D,
  altitude: number,
  cameraOffset: number,
  viewHeight: number,
  time: number,
  night: boolean,
  width?: number,
  pixel?: boolean,
]

/** Everything behind the platforms, from the woods to outer space, without the sky and the farm. */
export function drawAltitudeBackdrop(...scene: Scene): void {
  drawAltitudeScenery(...scene)
  drawCloudLayers(...scene)
}

export function drawAltitudeScenery(...scene: Scene): void {
  const [ctx, altitude, cameraOffset, viewHeight, time, night, width = 360, pixel = false] = scene
  const pen = new Pen(ctx, pixel, time)
  drawWoodsAndMountains(pen, { altitude, cameraOffset, viewHeight, width, night })
  const stars = ramp(altitude, 1100, 1600)
  if (stars > 0) drawStarField(pen, { width, height: viewHeight, cameraOffset }, stars)
  drawNearSpace(ctx, altitude, cameraOffset, viewHeight, time, width, pixel)
}

/** Draws the farm as much as it still shows: it fades out while the ground sinks to four times the view's height. */
export function farmFade(
  ctx: CanvasRenderingContext2D,
  cameraOffset: number,
  viewHeight: number,
  draw: () => void,
): void {
  const share = 1 - ramp(cameraOffset, 2 * viewHeight, 4 * viewHeight)
  if (share === 0) return
  const { globalAlpha } = ctx
  ctx.globalAlpha = globalAlpha * share
  draw()
  ctx.globalAlpha = globalAlpha
}
