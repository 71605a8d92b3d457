/*
 * Draws three tall columns of dust far in the background, four blinking stars on each, and sixteen
 * golden specks with a stronger parallax. Each column's painter is handed to drawLandmark, while
 * the stars are drawn directly, so their blinking can follow the pen's time. The painter fills a
 * column in two haze passes, the body and a glowing rim, which share one sampled depth function.
 */
import type { Pen } from '#game/art/paint/pen.ts'
import { seededNoise } from '#game/art/paint/seededNoise.ts'
import { drawLandmark } from '#game/world/draw/landmark.ts'
import { drawWrapped, landmarkY, parallaxWrap, ramp } from '#game/world/draw/parallax.ts'
import { cloudNoise, paintHaze, sampled } from '#game/world/draw/sky/haze.ts'
import type { Sky } from '#game/world/draw/sky/skyView.ts'

const above = 120
const reach = [72, 50, 72, 320] as const

/** Draws towers of dust in which new stars begin to shine. */
export function drawTowers(pen: Pen, { width, height, cameraOffset }: Sky): void {
  for (let tower = 0; tower < 3; tower += 1) {
    const x = width * (0.2 + 0.3 * tower)
    const landmark = { altitude: 15_550, place: [0.3, 0.16, 0.42][tower]!, factor: 0.04, above, below: 180 }
    const place = landmarkY(landmark, cameraOffset, height) + above
    drawWrapped(place, 200, above + height + 180, (wrapped) => {
      const y = wrapped - above
      // Set inside the callback, because drawYoungStars leaves the opacity at 1 or 0.35.
      pen.opacity = 0.8
      drawLandmark(pen, `tower${tower}`, x, y, reach, (towerPen) => paintTower(towerPen, tower))
      drawYoungStars(pen, x, y, tower)
    })
  }
  pen.opacity = 0.6
  for (let speck = 0; speck < 16; speck += 1) {
    const top = parallaxWrap(height * seededNoise(speck, 222), cameraOffset, 0.15, height)
    pen.box(width * seededNoise(speck, 221), top, 2, 2, '#ffd27a')
  }
  pen.opacity = 1
}

function paintTower(pen: Pen, tower: number): void {
  const spine = (y: number) => 10 * Math.sin((0.9 * y) / 22 + tower)
  /** Returns how deep a point lies inside the dust cloud; 0 at the edge. */
  const depthAt = sampled(reach, 4, (x, y) => {
    // The column widens downwards: for tower 0, the radius is 24 at the top and 45 at y = 300.
    const radius = 24 + 3 * tower + 0.07 * Math.max(0, y)
    const across = (x - 0.7 * spine(Math.max(0, y))) / radius
    const ragged = 1.3 * (cloudNoise(x / 30 + 5, y / 44 + 5, tower) - 0.5)
    return 1 - Math.hypot(across, Math.min(0, y) / radius) + ragged
  })
  paintHaze(pen, reach, ['#241c1c', '#4a3327', '#80552f', '#b98442', '#e0b468'], (x, y) => {
    const depth = depthAt(x, y)
    if (depth <= 0) return 0
    // Lights the dust tower from the upper left.
    const facing = depth - depthAt(x - 6, y - 7)
    // `facing` is positive where the dust is shallower towards the upper left, so that side
    // brightens.
    const light = 0.3 + 0.9 * facing + 0.25 * cloudNoise(x / 16 + 3, y / 24, tower + 5)
    const foot = ramp(y, 310, 130)
    // The minimum of 0.12 keeps the shaded side from vanishing.
    return Math.min(4 * depth, 1) * Math.max(0.12, light) * foot
  })
  paintHaze(pen, reach, ['#2a8f88', '#7fe6d4'], (x, y) => {
    const depth = depthAt(x, y)
    if (depth <= -0.02 || depth > 0.2) return 0
    // paintHaze clamps negative differences to 0, so only edges that face the upper left glow.
    return 1.1 * (depthAt(x + 5, y + 6) - depth) * ramp(y, 250, 60)
  })
}

function drawYoungStars(pen: Pen, x: number, y: number, tower: number): void {
  for (let star = 0; star < 4; star += 1) {
    const isLit = Math.sin(pen.time * (2 + star) + 3 * tower + star) > 0.3
    pen.opacity = isLit ? 1 : 0.35
    pen.twinkle(x - 8 + 6 * star, y + 20 + 50 * star, isLit ? 5 : 2, '#fff6d0')
  }
}
