/*
 * Combines a still picture of the hare with stars and specks that are drawn live on top of it. The
 * `stars` list drives both parts: paintHare joins its points into a closed outline, and
 * drawConstellation puts a flickering star on each point, so moving a point changes both. The
 * painted body in paintFigure has its own coordinates and must be adjusted by hand to match.
 */
import { line, polygon } from '#game/art/paint/paths.ts'
import type { Pen } from '#game/art/paint/pen.ts'
import { drawPicture } from '#game/art/paint/picture.ts'
import { seededNoise } from '#game/art/paint/seededNoise.ts'
import { landmarkY, parallaxWrap } from '#game/world/draw/parallax.ts'
import type { Sky } from '#game/world/draw/sky/skyView.ts'

const place = { altitude: 9450, place: 0.35, factor: 0.03, above: 160, below: 240 }

/** The hare's outline, beginning at its tail. */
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

/** Draws a hare among the stars. */
export function drawConstellation(pen: Pen, { width, height, cameraOffset }: Sky): void {
  const left = width / 2 - 80
  const y = landmarkY(place, cameraOffset, height)
  drawPicture(pen, 'hare', left, y, [14, 55, 160, 100], paintHare)
  stars.forEach(([dx, dy], star) => {
    const isBright = star % 3 === 0
    // The index shifts the phase, so the stars flicker out of step, between 0.2 and 1.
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
  // The figure comes first because it erases part of what is on the canvas, which would also thin
  // the outline.
  paintFigure(pen)
  const corners = stars.flat()
  pen.opacity = 0.75
  if (!pen.pixel) {
    pen.ctx.setLineDash([3, 3])
    line(polygon(pen.ctx, corners), '#f5c22e', 1.4)
    return
  }
  stars.forEach(([x, y], star) => {
    // The remainder leads the last star back to the first and so closes the outline.
    const [nextX, nextY] = stars[(star + 1) % stars.length]!
    // Dots sit about 5 units apart: the first edge is 36 long and gets 7. The end point is left to
    // the next edge.
    const dots = Math.round(Math.hypot(nextX - x, nextY - y) / 5)
    for (let dot = 0; dot < dots; dot += 1) {
      const progress = dot / dots
      pen.box(x + (nextX - x) * progress, y + (nextY - y) * progress, 2, 2, '#f5c22e')
    }
  })
}

/** Paints the figure of the hare around its stars, as on old star maps. */
function paintFigure(pen: Pen): void {
  const gold = '#ffd27a'
  pen.blob(-3, 61, 8, gold)
  pen.disc(30, 60, 27, 23, gold)
  pen.disc(62, 58, 42, 18, gold)
  pen.disc(98, 50, 19, 21, gold)
  pen.shape([80, 46, 108, 14, 136, 32, 112, 62], gold)
  pen.disc(128, 22, 22, 15, gold)
  pen.shape([107, 16, 106, -18, 117, -47, 125, -20, 122, 12], gold)
  pen.shape([122, 12, 125, -16, 136, -42, 143, -16, 137, 12], gold)
  pen.disc(34, 83, 23, 6, gold)
  pen.shape([84, 60, 100, 62, 106, 92, 94, 92], gold)
  pen.shape([98, 56, 112, 54, 122, 86, 110, 88], gold)
  const { ctx } = pen
  ctx.save()
  // From here on, painting removes what is there, and only the opacity of the paint counts, not
  // its colour. The small blob cuts out the eye, and the box, which spans the whole picture, takes
  // away 80% of the figure.
  ctx.globalCompositeOperation = 'destination-out'
  pen.blob(134, 19, 2.2, gold)
  pen.opacity = 0.8
  pen.box(-14, -55, 174, 155, gold)
  ctx.restore()
}
