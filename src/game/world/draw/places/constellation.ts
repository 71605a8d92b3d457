import { line, polygon } from '#game/art/paint/paths.ts'
import { seededNoise } from '#game/art/paint/seededNoise.ts'
import { landmarkY, parallaxWrap } from '#game/world/draw/parallax.ts'
import type { Pen } from '#game/world/draw/pen.ts'
import { drawPicture } from '#game/world/draw/picture.ts'
import type { Sky } from '#game/world/draw/skyView.ts'

const place = { altitude: 9450, place: 0.35, factor: 0.03, above: 160, below: 240 }

/** Along the hare's outline, from its tail. */
const stars = [
  [0, 60],
  [30, 40],
  [70, 45],
  [108, 10],
  [118, -45],
  [125, 5],
  [135, -40],
  [150, 10],
  [140, 35],
  [110, 30],
  [95, 70],
  [40, 75],
] as const

/** A hare among the stars. */
export function drawConstellation(pen: Pen, { width, height, cameraOffset }: Sky): void {
  const left = width / 2 - 80
  const y = landmarkY(place, cameraOffset, height)
  drawPicture(pen, 'hare', left, y, [10, 55, 160, 85], paintHare)
  stars.forEach(([dx, dy], star) => {
    const isBright = star % 3 === 0
    pen.opacity = 0.6 + 0.4 * Math.sin(2 * pen.time + star)
    if (pen.pixel) pen.twinkle(left + dx, y + dy, isBright ? 2.5 : 1.5, '#fff2a8')
    else pen.star(left + dx, y + dy, isBright ? 5 : 3, '#fff2a8')
  })
  pen.opacity = 0.5
  for (let speck = 0; speck < 14; speck += 1) {
    const top = parallaxWrap(height * seededNoise(speck, 96), cameraOffset, 0.1, height)
    pen.box(width * seededNoise(speck, 95), top, 2, 2, '#ffd27a')
  }
  pen.opacity = 1
}

function paintHare(pen: Pen): void {
  const corners = stars.flat()
  pen.opacity = 0.13
  pen.shape(corners, '#ffd27a')
  pen.opacity = 0.75
  if (!pen.pixel) {
    pen.ctx.setLineDash([3, 3])
    line(polygon(pen.ctx, corners), '#f5c22e', 1.4)
    return
  }
  stars.forEach(([x, y], star) => {
    const [nextX, nextY] = stars[(star + 1) % stars.length]!
    const dots = Math.round(Math.hypot(nextX - x, nextY - y) / 5)
    for (let dot = 0; dot < dots; dot += 1) {
      const way = dot / dots
      pen.box(x + (nextX - x) * way, y + (nextY - y) * way, 2, 2, '#f5c22e')
    }
  })
}
