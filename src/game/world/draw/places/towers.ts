import { seededNoise } from '#game/art/paint/seededNoise.ts'
import { cloudNoise, paintHaze } from '#game/world/draw/haze.ts'
import { atBothEnds, landmarkY, parallaxWrap } from '#game/world/draw/parallax.ts'
import type { Pen } from '#game/world/draw/pen.ts'
import { drawPicture } from '#game/world/draw/picture.ts'
import type { Sky } from '#game/world/draw/skyView.ts'

const above = 120

/** Towers of dust in which new stars light up. */
export function drawTowers(pen: Pen, { width, height, cameraOffset }: Sky): void {
  for (let tower = 0; tower < 3; tower += 1) {
    const x = width * (0.2 + 0.3 * tower)
    const landmark = { altitude: 15_550, place: [0.3, 0.16, 0.42][tower]!, factor: 0.04, above, below: 180 }
    const place = landmarkY(landmark, cameraOffset, height) + above
    atBothEnds(place, 200, above + height + 180, (wrapped) => {
      const y = wrapped - above
      pen.opacity = 0.8
      drawPicture(pen, `tower${tower}`, x, y, [62, 50, 62, 320], (towerPen) => paintTower(towerPen, tower))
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
  const reach = [62, 50, 62, 320] as const
  const spine = (y: number) => 10 * Math.sin((0.9 * y) / 22 + tower)
  const inside = (x: number, y: number) => {
    const radius = 27 - (0.6 * y) / 22 + 3 * tower
    const end = y < 0 ? -y / radius : Math.max(0, (y - 250) / 70)
    const across = (x - spine(Math.max(0, y))) / radius
    const ragged = 1.1 * (cloudNoise(x / 34 + 5, y / 40 + 5, tower) - 0.5)
    return 1 - Math.hypot(across, end) + ragged
  }
  paintHaze(pen, reach, ['#3d2a1c', '#6b4522', '#a06a2a', '#c98a3c'], (x, y) => {
    const depth = inside(x, y)
    if (depth <= 0) return 0
    // Light from the upper left reaches only what faces it.
    const facing = inside(x, y) - inside(x - 7, y - 9)
    return Math.min(0.62, 1.5 * depth) + 0.7 * facing
  })
  paintHaze(pen, reach, ['#1d5f5c', '#3fb8a8', '#9af0dc'], (x, y) => {
    const depth = inside(x, y)
    return depth <= 0 || depth > 0.28 ? 0 : 1.2 * (inside(x + 5, y + 7) - depth) - 0.06
  })
}

function drawYoungStars(pen: Pen, x: number, y: number, tower: number): void {
  for (let star = 0; star < 4; star += 1) {
    const isLit = Math.sin(pen.time * (2 + star) + 3 * tower + star) > 0.3
    pen.opacity = isLit ? 1 : 0.35
    pen.twinkle(x - 8 + 6 * star, y + 20 + 50 * star, isLit ? 5 : 2, '#fff6d0')
  }
}
