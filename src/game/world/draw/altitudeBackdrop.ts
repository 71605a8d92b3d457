import { Pen } from '#game/art/paint/pen.ts'
import { drawPicture } from '#game/art/paint/picture.ts'
import { positiveMod } from '#game/model/numbers.ts'
import { paintGlow } from './glow.ts'
import { drawWrapped, ramp } from './parallax.ts'
import { drawCloudLayers } from './sky/clouds.ts'
import { drawWoodsAndMountains } from './sky/lowerAir.ts'
import { drawNearSpace } from './sky/nearSpace.ts'
import type { Sky } from './sky/skyView.ts'
import { drawDeepSpaceZones, drawOuterSpaceZones } from './sky/spaceZones.ts'
import { drawStarField } from './sky/stars.ts'

type Scene = [
  ctx: CanvasRenderingContext2D,
  altitude: number,
  cameraOffset: number,
  viewHeight: number,
  time: number,
  night: boolean,
  width?: number,
  pixel?: boolean,
  reducedMotion?: boolean,
]

/** Draws everything behind the platforms, from the woods to outer space, except the sky and the farm. */
export function drawAltitudeBackdrop(...scene: Scene): void {
  drawAltitudeScenery(...scene)
  const [ctx, altitude, cameraOffset, viewHeight, time, night, width, pixel] = scene
  drawCloudLayers(ctx, altitude, cameraOffset, viewHeight, time, night, width, pixel)
}

export function drawAltitudeScenery(...scene: Scene): void {
  const [ctx, altitude, cameraOffset, viewHeight, time, night, width = 360, pixel = false, still] = scene
  const pen = new Pen(ctx, pixel, time)
  const sky = { width, height: viewHeight, cameraOffset }
  drawWoodsAndMountains(pen, sky, altitude, night)
  const stars = ramp(altitude, 1100, 1600)
  if (stars > 0) drawStarField(pen, sky, stars)
  drawNearSpace(ctx, altitude, cameraOffset, viewHeight, time, width, pixel)
  drawDeepSpaceZones(ctx, altitude, cameraOffset, viewHeight, time, width, pixel, still)
  drawOuterSpaceZones(ctx, altitude, cameraOffset, viewHeight, time, width, pixel, still)
  const orbs = ramp(altitude, 3700, 4200) * (1 - ramp(altitude, 4400, 4900))
  if (orbs > 0) drawGlowOrbs(pen, sky, orbs)
}

function drawGlowOrbs(pen: Pen, { width, height, cameraOffset }: Sky, opacity: number): void {
  for (let orb = 0; orb < 6; orb += 1) {
    const radius = 10 + 3 * orb
    const reach = 1.5 * radius
    const colour = orb % 2 ? '#ff7ad9' : '#5ff2d0'
    const place = 113 * orb + 15 * Math.cos(0.7 * pen.time + orb) + 0.12 * cameraOffset
    pen.opacity = 0.8 * opacity
    drawWrapped(positiveMod(71 * orb + 20 * Math.sin(pen.time + orb), width), reach, width, (x) =>
      drawWrapped(positiveMod(place, height), reach, height, (y) =>
        drawPicture(pen, `orb${orb}`, x, y, [reach, reach, reach, reach], (glow) => {
          paintGlow(glow, reach, reach, colour)
          glow.opacity = 0.3
          glow.blob(0, 0, 0.6 * radius, colour)
        }),
      ),
    )
  }
  pen.opacity = 1
}

/**
 * Calls `draw` to draw the farm. Fades the farm out while the top of the view rises from two to four view heights above
 * the ground.
 */
export function farmFade(
  ctx: CanvasRenderingContext2D,
  cameraOffset: number,
  viewHeight: number,
  draw: () => void,
): void {
  const opacity = 1 - ramp(cameraOffset, 2 * viewHeight, 4 * viewHeight)
  if (opacity === 0) return
  const { globalAlpha } = ctx
  ctx.globalAlpha = globalAlpha * opacity
  draw()
  ctx.globalAlpha = globalAlpha
}
