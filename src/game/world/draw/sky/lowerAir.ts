import { Pen } from '#game/art/paint/pen.ts'
import { drawPicture } from '#game/art/paint/picture.ts'
import { seededNoise } from '#game/art/paint/seededNoise.ts'
import { ramp } from '#game/world/draw/parallax.ts'
import type { Sky } from './skyView.ts'

/** Draws the woods that appear as the farm fades, and the mountains that follow them. */
export function drawWoodsAndMountains(pen: Pen, sky: Sky, altitude: number, night: boolean): void {
  const { width, height, cameraOffset } = sky
  const mountains = ramp(altitude, 150, 350) * (1 - ramp(altitude, 700, 950))
  if (mountains > 0) {
    pen.opacity = mountains * (night ? 0.5 : 0.7)
    drawPicture(pen, `mountains${width}${night}`, 0, height, [0, 165, width, 12], (range) =>
      paintMountains(range, width, night),
    )
  }
  const woods = 1 - ramp(altitude, 150, 350)
  const climbed = cameraOffset - 2 * height
  if (woods > 0 && climbed > 0) {
    pen.opacity = woods * (night ? 0.5 : 0.8)
    drawPicture(pen, `woods${width}${night}`, 0, height + 10 + 0.05 * climbed, [0, 122, width, 2], (row) =>
      paintPines(row, width, night),
    )
  }
  pen.opacity = 1
}

/** Draws the woods as pixel art, standing at `groundY`. */
export function drawPinesPixel(
  ctx: CanvasRenderingContext2D,
  width: number,
  groundY: number,
  night: boolean,
): void {
  new Pen(ctx, true).frame(0, groundY, 1, (row) => paintPines(row, width, night))
}

/** Draws the mountains as pixel art, in a view whose bottom edge is at `baseY`. */
export function drawMountainsPixel(
  ctx: CanvasRenderingContext2D,
  width: number,
  baseY: number,
  night: boolean,
): void {
  new Pen(ctx, true).frame(0, baseY, 1, (range) => paintMountains(range, width, night))
}

/** Paints a row of pines in tiers, lit from the left. The origin is on the ground. */
function paintPines(pen: Pen, width: number, night: boolean): void {
  const [light, middle, dark, trunk] = night
    ? ['#2d7a5c', '#1f5a45', '#143d30', '#3a2a1e']
    : ['#a8e3b8', '#7cc49a', '#559e76', '#8a6a4a']
  const tierHeight = 24
  for (let x = -10; x < width + 20; x += 34) {
    const height = 80 + 30 * seededNoise(x / 34, 12)
    pen.box(x - 2, -12, 4, 12, trunk)
    const tiers = Math.ceil(height / tierHeight)
    for (let tier = 0; tier < tiers; tier += 1) {
      const bottom = -12 - tier * tierHeight
      const top = Math.max(-12 - height, bottom - 1.5 * tierHeight)
      const half = 17 * (1 - (tier * tierHeight) / height) + 2
      pen.shape([x, top, x + half, bottom, x - half, bottom], middle)
      pen.shape([x, top, x - 0.25 * half, bottom, x - half, bottom], light)
      pen.shape([x, top, x + half, bottom, x + 0.45 * half, bottom], dark)
    }
  }
}

/** Paints mountains with a lit side, a shaded side, and snow. The origin is on the view's bottom edge. */
function paintMountains(pen: Pen, width: number, night: boolean): void {
  const [lit, shade, snow, snowShade] = night
    ? ['#3a5c7c', '#24405a', '#8aa6c4', '#5f7f9f']
    : ['#b8d3e6', '#86a8c2', '#ffffff', '#d3e3f0']
  const valley = -30
  const bottom = 10
  for (let x = -10; x <= width + 10; x += 60) {
    const peak = x + 30
    const top = -90 - 70 * seededNoise(x / 60, 9)
    const rise = valley - top
    const half = (share: number) => Math.min(48, 30 * share)
    const at = (share: number) => top + share * rise
    const foot = (bottom - top) / rise
    pen.shape([peak, top, peak + half(foot), bottom, peak - half(foot), bottom], lit)
    const ridge = [peak + 4, at(0.3), peak - 3, at(0.5), peak + 6, at(0.75), peak, bottom]
    pen.shape([peak, top, ...ridge, peak + half(foot), bottom], shade)
    const side = half(0.34)
    const snowline = [peak + 0.5 * side, at(0.27), peak, at(0.38), peak - 0.5 * side, at(0.28)]
    pen.shape([peak, top, peak + side, at(0.34), ...snowline, peak - side, at(0.34)], snow)
    pen.shape([peak, top, peak + side, at(0.34), peak + 0.5 * side, at(0.27), peak + 2, at(0.33)], snowShade)
  }
}
