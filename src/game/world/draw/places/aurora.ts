/*
 * Draws three aurora curtains and, over them, nine drifting ice crystals. Both scroll slowly with
 * the camera and wrap around beyond the view's edges. A curtain is one cached ray stamped side by
 * side, with waves that vary the height and opacity of each copy.
 */
import type { Pen } from '#game/art/paint/pen.ts'
import { drawPicture, getCachedPicture } from '#game/art/paint/picture.ts'
import { seededNoise } from '#game/art/paint/seededNoise.ts'
import { positiveMod } from '#game/model/numbers.ts'
import { landmarkY, parallaxWrap } from '#game/world/draw/parallax.ts'
import type { Sky } from '#game/world/draw/sky/skyView.ts'

/** Draws waving curtains of light across a sky full of ice crystals. */
export function drawAurora(pen: Pen, sky: Sky): void {
  for (const [curtain, colour] of ['#5ff2d0', '#7fd8ff', '#c8a6ff'].entries()) {
    drawCurtain(pen, sky, curtain, colour)
  }
  for (let crystal = 0; crystal < 9; crystal += 1) drawCrystal(pen, sky, crystal)
  // The curtains and crystals leave their own opacity on the pen.
  pen.opacity = 1
}

/** Draws a curtain as adjacent rays, each a whole number of pixels wide. */
function drawCurtain(pen: Pen, { width, height, cameraOffset }: Sky, curtain: number, colour: string): void {
  const { time, scale } = pen
  // The margins of 150 exceed the longest curtain (90 + 14 * 2 = 118), so a curtain is out of
  // sight when it wraps around.
  const landmark = { altitude: 5050, place: 0.18 + 0.24 * curtain, factor: 0.03, above: 150, below: 150 }
  const base = landmarkY(landmark, cameraOffset, height)
  const length = 90 + 14 * curtain
  // The lowest point of a ray is 30 + 18 + 10 = 58 units below `base`, just within the 60 tested
  // here.
  if (!pen.shows(base - length, base + 60)) return
  // At a scale of 0.5, 5 units are 2.5 pixels, rounded to 3, so the step is 6 units. Whole pixels
  // leave no seams between rays.
  const step = Math.max(1, Math.round(5 * scale)) / scale
  const ray = getCachedPicture(pen, `ray${curtain}`, [0, length, step, 10], (rayPen) =>
    paintRay(rayPen, step, length, colour),
  )
  if (!ray) return
  pen.stampEach(ray, (stamp) => {
    for (let x = 0; x < width; x += step) {
      const hem = base + 30 + 18 * Math.sin(0.02 * x + 0.6 * time + curtain)
      const folds = Math.sin(0.09 * x + 0.9 * time + 2 * curtain) + Math.sin(0.031 * x - 0.5 * time)
      // `folds` lies between -2 and 2, so the opacity stays between 0.14 and 0.7.
      pen.opacity = 0.42 + 0.14 * folds
      stamp(x, hem)
    }
  })
}

/** Paints a ray, which is brightest near its lower end and fades upwards. */
function paintRay(pen: Pen, width: number, length: number, colour: string): void {
  if (pen.pixel) {
    const steps = [0.07, 0.16, 0.3, 0.5, 0.78]
    steps.forEach((light, step) => {
      pen.opacity = light
      pen.box(0, -length * (1 - step / 5), width, length / 5, colour)
    })
    return
  }
  const light = pen.ctx.createLinearGradient(0, -length, 0, 10)
  // The two digits appended are a hex alpha, so `colour` must have the form #rrggbb. The peak, c8,
  // is about 78%.
  light.addColorStop(0, `${colour}00`)
  light.addColorStop(0.5, `${colour}38`)
  light.addColorStop(0.85, `${colour}c8`)
  light.addColorStop(1, `${colour}00`)
  pen.ctx.fillStyle = light
  pen.ctx.fillRect(0, -length, width, length + 10)
}

function drawCrystal(pen: Pen, { width, height, cameraOffset }: Sky, crystal: number): void {
  // Crystals 5 to 8 are larger, more opaque and faster, and are drawn last, in front of the
  // others.
  const isNear = crystal >= 5
  const size = isNear ? 18 : 10
  const direction = crystal % 2 ? 1 : -1
  // x runs from -30 to `width` + 30. A crystal reaches at most 12.6 units sideways, so it wraps
  // around unseen.
  const x = positiveMod(width * seededNoise(crystal, 71) + 4 * pen.time * direction, width + 60) - 30
  const range = height + 200
  const y = parallaxWrap(range * seededNoise(crystal, 72), cameraOffset, isNear ? 0.22 : 0.08, range) - 100
  const bob = 4 * Math.sin(0.8 * pen.time + crystal)
  pen.opacity = isNear ? 0.85 : 0.55
  drawPicture(pen, `crystal${size}`, x, y + bob, [0.7 * size, 1.6 * size, 0.7 * size, 1.2 * size], (ice) => {
    const face = (corners: readonly number[], colour: string) =>
      ice.shape(
        corners.map((place) => place * size),
        colour,
      )
    // Order matters: the whole diamond first, then its lower right and upper right facets, then
    // the glint on top.
    face([0, -1.6, 0.7, 0, 0, 1.2, -0.7, 0], '#2a7fb8')
    face([0, 0, 0.7, 0, 0, 1.2], '#1f6699')
    face([0, -1.6, 0.7, 0, 0, 0], '#8fe3ff')
    face([-0.15, -1.1, 0.15, -0.4, -0.25, -0.3], '#ffffff')
  })
}
