/*
 * Layers a painted planet, three turning rings of dots and a stream of ice blocks, in that order.
 * The caller's `risen` value moves only the planet and its rings; the blocks drift with the time.
 * paintPlanet uses canvas blending modes to put half of each painted ring behind the ball and half
 * in front, so its steps can't be reordered.
 */
import { ellipse, line } from '#game/art/paint/paths.ts'
import type { Pen } from '#game/art/paint/pen.ts'
import { seededNoise } from '#game/art/paint/seededNoise.ts'
import { paintBall } from '#game/world/draw/glow.ts'
import { drawLandmark } from '#game/world/draw/landmark.ts'
import { drawWrapped, parallaxWrap } from '#game/world/draw/parallax.ts'
import { drawRock, type RockColours } from '#game/world/draw/rocks.ts'
import type { Sky } from '#game/world/draw/sky/skyView.ts'
import { drawRing } from './dots.ts'

const ice: RockColours = ['#7a8ca8', '#b8c8e0', '#ffffff']

/** Draws a giant planet with rings that rises in the corner, among blocks of ice. */
export function drawRingedPlanet(
  pen: Pen,
  { width, height, cameraOffset }: Sky,
  _reducedMotion: boolean,
  risen: number,
): void {
  // The planet starts 280 units low and slows as it arrives: it is 70 low when `risen` is 0.5, and
  // in place at 1.
  const [x, y] = [0.75 * width, 0.85 * height + 280 * (1 - risen) ** 2]
  pen.opacity = 1
  drawLandmark(pen, 'ringed planet', x, y, [206, 122, 206, 122], paintPlanet)
  pen.opacity = 0.5
  for (let ring = 0; ring < 3; ring += 1) {
    // The height stays near 0.19 of the width, the same ratio as the painted rings.
    const radii = [170 + 14 * ring, 32 + 3 * ring] as const
    drawRing(pen, x, y, { radii, dots: 120, colour: '#e8dcc0', size: 1.4, angle: 0.05 * pen.time })
  }
  pen.opacity = 0.85
  for (let rock = 0; rock < 12; rock += 1) {
    const drift = pen.time * (30 + 40 * seededNoise(rock, 272))
    // The range reaches 20 past both sides, so a block, at most 7 in size, wraps out of sight.
    const left = ((width * seededNoise(rock, 271) + drift) % (width + 40)) - 20
    const place = parallaxWrap(height * seededNoise(rock, 273), cameraOffset, 0.22, height)
    const size = 3 + 2 * (rock % 3)
    drawWrapped(place, 1.1 * size, height, (top) =>
      drawRock(pen.ctx, left, top, size, rock + 70, pen.time + rock, ice, pen.pixel),
    )
  }
  pen.opacity = 1
}

function paintPlanet(pen: Pen): void {
  const { ctx } = pen
  // Draws one half of every ring: 0 gives the lower half, which is in front, and 1 the upper half,
  // which is behind.
  const rings = (start: number) => {
    for (const [radius, width, colour] of [
      [156, 9, 'rgba(201,164,106,.35)'],
      [172, 14, 'rgba(232,220,192,.4)'],
      [192, 10, 'rgba(201,164,106,.3)'],
    ] as const) {
      const arc = ellipse(ctx, 0, 0, radius, 0.19 * radius, 0, start * Math.PI, (start + 1) * Math.PI)
      line(arc, colour, width * 0.5)
    }
  }
  paintBall(pen, 120, ['#2c1e12', '#7a5b34', '#b8935c'])
  ctx.save()
  // Paints only where the ball already is, so the bands, which are wider than the ball, are cut
  // off at its edge.
  ctx.globalCompositeOperation = 'source-atop'
  for (const [y, height, colour, light] of [
    [-78, 10, '#e0c088', 0.2],
    [-40, 14, '#a07a44', 0.55],
    [-14, 6, '#e0c088', 0.25],
    [10, 10, '#a07a44', 0.55],
    [44, 16, '#6b4c28', 0.35],
    [80, 9, '#a07a44', 0.3],
  ] as const) {
    pen.opacity = light
    pen.disc(0, y, 130, height, colour)
  }
  pen.opacity = 0.35
  pen.disc(0, -30, 150, 5, '#20140a')
  pen.opacity = 1
  // Paints beneath what is already there, so the ball hides the far half of the rings. The near
  // half follows after the normal mode is restored.
  ctx.globalCompositeOperation = 'destination-over'
  rings(1)
  ctx.restore()
  rings(0)
}
