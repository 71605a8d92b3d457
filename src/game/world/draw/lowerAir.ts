import { positiveMod } from '#game/model/rawData.ts'
import { ramp } from './parallax.ts'
import { Pen } from './pen.ts'

/** The woods and mountains that show behind the farm as it sinks. */

interface Scene {
  altitude: number
  cameraOffset: number
  viewHeight: number
  width: number
  night: boolean
}

export function drawWoodsAndMountains(pen: Pen, scene: Scene): void {
  const { altitude, cameraOffset, viewHeight, width, night } = scene
  const woods = 1 - ramp(altitude, 150, 350)
  const groundY = viewHeight + 20 + Math.max(0, 0.15 * cameraOffset - 0.1 * viewHeight)
  const isBehindFarm = cameraOffset <= 2 * viewHeight
  if (woods > 0 && !isBehindFarm && pen.shows(groundY - tallestPine, groundY)) {
    pen.opacity = woods * (night ? 0.35 : 0.55)
    drawPines(pen, width, groundY, night)
  }
  const mountains = ramp(altitude, 150, 350) * (1 - ramp(altitude, 700, 950))
  if (mountains > 0) {
    pen.opacity = mountains * (night ? 0.35 : 0.5)
    drawMountains(pen, width, viewHeight, night)
  }
  pen.opacity = 1
}

const tallestPine = 121

function drawPines(pen: Pen, width: number, groundY: number, night: boolean): void {
  if (pen.pixel) {
    drawPinesPixel(pen.ctx, width, groundY, night)
    return
  }
  for (let x = -10; x < width + 20; x += 34) {
    const top = groundY - 80 - ((7 * x) % 30)
    pen.shape([x - 16, groundY, x, top, x + 16, groundY], night ? '#1f5a45' : '#7cc49a')
  }
}

/** Pines in tiers, lit from the left. */
export function drawPinesPixel(
  ctx: CanvasRenderingContext2D,
  width: number,
  groundY: number,
  night: boolean,
): void {
  const pen = new Pen(ctx, true)
  const [light, middle, dark, trunk] = night
    ? ['#2d7a5c', '#1f5a45', '#143d30', '#3a2a1e']
    : ['#a8e3b8', '#7cc49a', '#559e76', '#8a6a4a']
  for (let x = -10; x < width + 20; x += 34) {
    const height = 80 + ((7 * x) % 30)
    pen.box(x - 2, groundY - 10, 4, 10, trunk)
    for (let row = 0; row < height; row += 4) {
      const tier = (row % 24) / 24
      const half = (1 - row / height) * 16 * (0.75 + 0.35 * (1 - tier))
      const y = groundY - 12 - row
      pen.box(x - half, y, 2 * half, 4, middle)
      pen.box(x - half, y, 1.2 * half, 4, light)
      pen.box(x + half - 3, y, 3, 4, dark)
    }
  }
}

function drawMountains(pen: Pen, width: number, viewHeight: number, night: boolean): void {
  if (pen.pixel) {
    drawMountainsPixel(pen.ctx, width, viewHeight, night)
    return
  }
  const valley = viewHeight - 30
  const outline = [-10, viewHeight + 10, -10, valley]
  for (let x = -10; x <= width + 10; x += 60) outline.push(x + 30, peakY(x, viewHeight), x + 60, valley)
  outline.push(width + 70, viewHeight + 10)
  pen.shape(outline, night ? '#2c4a66' : '#9fbfd6')
}

function peakY(x: number, viewHeight: number): number {
  return viewHeight - 90 - positiveMod(13 * x, 70)
}

/** Mountains with a side in the light, one in the shade, and snow. */
export function drawMountainsPixel(
  ctx: CanvasRenderingContext2D,
  width: number,
  viewHeight: number,
  night: boolean,
): void {
  const pen = new Pen(ctx, true)
  const [lit, shade, snow] = night ? ['#3a5c7c', '#24405a', '#8aa6c4'] : ['#b8d3e6', '#86a8c2', '#ffffff']
  const bottom = viewHeight + 10
  for (let x = -10; x <= width + 10; x += 60) {
    const peak = x + 30
    const top = peakY(x, viewHeight)
    const slope = 30 / (viewHeight - 30 - top)
    const half = (y: number) => Math.min(48, slope * (y - top))
    const snowline = top + 0.18 * (viewHeight - 30 - top)
    pen.shape([peak, top, peak, bottom, peak - half(bottom), bottom], lit)
    pen.shape([peak, top, peak, bottom, peak + half(bottom), bottom], shade)
    const cap = half(snowline)
    pen.shape([peak, top, peak + cap / 2, snowline, peak - cap, snowline], snow)
  }
}
