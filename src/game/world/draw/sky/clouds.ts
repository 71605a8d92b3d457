import { Pen } from '#game/art/paint/pen.ts'
import { drawPicture } from '#game/art/paint/picture.ts'
import { fraction, positiveMod } from '#game/model/numbers.ts'
import { ramp } from '#game/world/draw/parallax.ts'
import type { View } from '#game/world/draw/view.ts'

/** The x, y and radius of each puff of a cloud of size 1. */
const CLOUD_PUFFS = [
  [0, 0, 16],
  [20, -7, 21],
  [42, 0, 15],
] as const
/** The x positions of the puffs that form the cloud's flat base. */
const CLOUD_BASE_PUFFS = [10, 21, 32] as const

interface CloudColours {
  shadow: string
  body: string
  light: string
}

const cloudColours: Record<'day' | 'night', CloudColours> = {
  day: { shadow: '#c9dcef', body: '#f4f9ff', light: '#ffffff' },
  night: { shadow: '#2a3f57', body: '#3d5a78', light: '#5a7fa3' },
}

/** Draws the clouds behind the platforms, the most distant ones first. */
export function drawCloudLayers(
  ctx: CanvasRenderingContext2D,
  altitude: number,
  cameraOffset: number,
  viewHeight: number,
  time: number,
  night: boolean,
  width = 360,
  pixel = false,
): void {
  const visibility = cloudVisibility(altitude)
  if (visibility === 0) return
  const draw = (parallax: number, size: number, alpha: number, seed: number) =>
    drawCloudLayer(
      ctx,
      cameraOffset,
      viewHeight,
      parallax,
      size,
      alpha * visibility,
      seed,
      time,
      night,
      width,
      pixel,
    )
  draw(0.08, 0.6, 0.55, 1)
  draw(0.2, 0.85, 0.8, 2)
  draw(0.38, 1.1, 0.95, 3)
}

/** Draws the clouds that pass in front of the hero. They are thin enough for him to stay visible. */
export function drawForegroundClouds(ctx: CanvasRenderingContext2D, view: View): void {
  const { altitude, cameraOffset, height, time, night, width, pixel } = view
  const alpha = 0.15 * cloudVisibility(altitude)
  drawCloudLayer(ctx, cameraOffset, height, 1.35, 1.5, alpha, 4, time, night, width, pixel, cameraOffset)
}

/** Returns the clouds' opacity. They disappear at altitudes where the air gets too thin. */
function cloudVisibility(altitude: number): number {
  return 1 - ramp(altitude, 1200, 2200)
}

/**
 * Draws three clouds that drift sideways, and move down as the camera climbs. If `groundY` is given, they fade out
 * before they reach the ground.
 */
export function drawCloudLayer(
  ctx: CanvasRenderingContext2D,
  cameraOffset: number,
  viewHeight: number,
  parallax: number,
  size: number,
  alpha: number,
  seed: number,
  time: number,
  night: boolean,
  width = 360,
  pixel = false,
  groundY = Infinity,
): void {
  const thickness = night ? 0.35 * alpha : alpha
  if (thickness <= 0.01) return
  const pen = new Pen(ctx, pixel, time)
  const range = viewHeight + 260
  for (let cloud = 0; cloud < 3; cloud += 1) {
    const noise = fraction(Math.sin(12.9 * seed + 78.2 * cloud) * 43_758.5453)
    const drift = time * (4 + 2 * seed) * (cloud % 2 ? 1 : -1)
    const x = positiveMod(noise * width + drift, width + 160) - 80
    const y = positiveMod(cameraOffset * parallax + (cloud * range) / 3 + 90 * noise, range) - 130
    // Makes the cloud as opaque as if it were drawn twice with an opacity of `thickness`.
    pen.opacity = (1 - (1 - thickness) ** 2) * ramp(groundY - y, 45, 145)
    drawPicture(pen, `cloud${size}${night}`, x, y, [17 * size, 29 * size, 58 * size, 27 * size], (cloudPen) =>
      paintCloud(cloudPen, size, cloudColours[night ? 'night' : 'day']),
    )
  }
  pen.opacity = 1
}

/** Paints the cloud's shadow, the cloud itself, and the light on top of it. */
function paintCloud(pen: Pen, size: number, { shadow, body, light }: CloudColours): void {
  const passes = [
    [4 * size, 1, shadow],
    [0, 0.92, body],
    [-5 * size, 0.55, light],
  ] as const
  for (const [shift, scale, colour] of passes) {
    for (const [x, y, radius] of CLOUD_PUFFS) {
      pen.blob(x * size, y * size + shift, radius * size * scale, colour)
    }
    for (const x of CLOUD_BASE_PUFFS) {
      pen.blob(x * size, shift + 5 * size * scale, 13 * size * scale, colour)
    }
  }
}
