/*
 * Paints two distant layers whose opacity depends on altitude, with pines giving way to mountains.
 * Pines are drawn afresh on each call, in a smooth or a pixel style, while the mountains go
 * through `drawPicture` under a key. Both layers set the opacity of the caller's pen, which is put
 * back to 1 at the end.
 */
import { seededNoise } from '#game/art/paint/seededNoise.ts'
import { ramp } from './parallax.ts'
import { Pen } from './pen.ts'
import { drawPicture } from './picture.ts'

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
  // The ground stays 20 below the view until the camera offset passes two thirds of the view's
  // height, then sinks by 0.15 per unit. A view of 400 with an offset of 900 gives 420 + (135 -
  // 40) = 515.
  const groundY = viewHeight + 20 + Math.max(0, 0.15 * cameraOffset - 0.1 * viewHeight)
  const isBehindFarm = cameraOffset <= 2 * viewHeight
  if (woods > 0 && !isBehindFarm && pen.shows(groundY - tallestPine, groundY)) {
    pen.opacity = woods * (night ? 0.35 : 0.55)
    drawPines(pen, width, groundY, night)
  }
  const mountains = ramp(altitude, 150, 350) * (1 - ramp(altitude, 700, 950))
  if (mountains > 0) {
    pen.opacity = mountains * (night ? 0.5 : 0.7)
    // The key must name everything that the painting depends on, here width and night. Opacity is
    // left out because it is set on the pen outside.
    drawPicture(pen, `mountains${width}${night}`, 0, viewHeight, [0, 165, width, 12], (range) =>
      paintMountains(range, width, night),
    )
  }
  pen.opacity = 1
}

/**
 * An upper bound for both styles. A pixel pine is at most 109 high, so its last row is 108, and
 * that row's top lies 120 above the ground.
 */
const tallestPine = 121

function drawPines(pen: Pen, width: number, groundY: number, night: boolean): void {
  if (pen.pixel) {
    drawPinesPixel(pen.ctx, width, groundY, night)
    return
  }
  for (let x = -10; x < width + 20; x += 34) {
    // The remainder varies the heights without randomness, by the same formula as in the pixel
    // style: x = -10 gives 80 - 10 = 70, and x = 24 gives 80 + 18 = 98.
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
      // Narrows towards the tip, but widens again at every sixth row, where a new tier starts. In
      // a pine 80 high, half the width is 9.7 at row 20 and 12.3 at row 24.
      const half = (1 - row / height) * 16 * (0.75 + 0.35 * (1 - tier))
      const y = groundY - 12 - row
      pen.box(x - half, y, 2 * half, 4, middle)
      pen.box(x - half, y, 1.2 * half, 4, light)
      pen.box(x + half - 3, y, 3, 4, dark)
    }
  }
}

/** Mountains that stand on the bottom edge of the view. */
export function drawMountainsPixel(
  ctx: CanvasRenderingContext2D,
  width: number,
  viewHeight: number,
  night: boolean,
): void {
  new Pen(ctx, true).frame(0, viewHeight, 1, (pen) => paintMountains(pen, width, night))
}

/** Each has a side in the light, one in the shade, and snow. The origin lies on the view's bottom edge. */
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
    // At a share of 1, the valley's height, half the width is 30, so neighbours 60 apart just
    // meet. Further down they overlap, up to the limit of 48.
    const half = (share: number) => Math.min(48, 30 * share)
    const at = (share: number) => top + share * rise
    const foot = (bottom - top) / rise
    pen.shape([peak, top, peak + half(foot), bottom, peak - half(foot), bottom], lit)
    const ridge = [peak + 4, at(0.3), peak - 3, at(0.5), peak + 6, at(0.75), peak, bottom]
    pen.shape([peak, top, ...ridge, peak + half(foot), bottom], shade)
    const line = 0.34
    const side = half(line)
    pen.shape(
      [
        peak,
        top,
        peak + side,
        at(line),
        peak + 0.5 * side,
        at(0.27),
        peak,
        at(0.38),
        peak - 0.5 * side,
        at(0.28),
        peak - side,
        at(line),
      ],
      snow,
    )
    pen.shape([peak, top, peak + side, at(line), peak + 0.5 * side, at(0.27), peak + 2, at(0.33)], snowShade)
  }
}
