/*
 * Draws two sets of twinkling stars: a white backdrop and coloured ones for the nebulae. Both
 * lists are built once, when the module loads, with positions as fractions that are scaled to the
 * view on each draw. Brightness follows the pen's time, height follows the camera, and both
 * functions leave the pen's opacity at 1.
 */
import type { Pen } from '#game/art/paint/pen.ts'
import { seededNoise } from '#game/art/paint/seededNoise.ts'
import { positiveMod } from '#game/model/numbers.ts'
import { parallaxWrap } from '#game/world/draw/parallax.ts'
import type { Sky } from './skyView.ts'

/** Random stars, different on every page load. Positions are fractions of the view. */
const BACKDROP_STARS = Array.from({ length: 55 }, () => ({
  x: Math.random(),
  y: Math.random(),
  radius: 1.1 + 0.9 * Math.random() ** 2,
  speed: 0.6 + 2 * Math.random(),
  phase: 7 * Math.random(),
  depth: 0.6 + 0.8 * Math.random(),
}))

/** Draws the white stars, which appear above the atmosphere and stay for the rest of the climb. */
export function drawStarField(pen: Pen, { width, height, cameraOffset }: Sky, opacity: number): void {
  for (const { x, y, radius, speed, phase, depth } of BACKDROP_STARS) {
    // Swings between 35% and 100% of the given opacity, so a star dims without vanishing.
    const light = opacity * (0.35 + 0.65 * Math.abs(Math.sin(pen.time * speed + phase)))
    const top = positiveMod(y * height + 0.05 * cameraOffset * depth, height)
    pen.opacity = light
    if (pen.pixel) {
      pen.twinkle(x * width, top, radius > 1.8 ? 2.5 : 1.5, '#ffffff')
      continue
    }
    pen.blob(x * width, top, radius, '#ffffff')
    // Only the largest stars, about 18% of them, get a glow, built from three faint discs that
    // overlap towards the centre.
    if (radius <= 1.7) continue
    pen.opacity = light / 10
    for (const reach of [1.5, 2, 2.6]) pen.blob(x * width, top, reach * radius, '#ffffff')
  }
  pen.opacity = 1
}

const starColours = ['#ffffff', '#9fd8ff', '#ffe39a', '#ffb8d9'] as const

/**
 * Uses noise seeded by the star's index instead of `Math.random`, and cycles through the four
 * colours.
 */
const NEBULA_STARS = Array.from({ length: 26 }, (_, star) => ({
  x: seededNoise(star, 4),
  y: seededNoise(star, 5),
  colour: starColours[star % 4]!,
  isLarge: seededNoise(star, 6) >= 0.5,
}))

/** Draws the coloured stars among the nebulae. */
export function drawColouredStars(pen: Pen, { width, height, cameraOffset }: Sky, opacity: number): void {
  for (const { x, y, colour, isLarge } of NEBULA_STARS) {
    // The star's own `x` shifts its phase, so that the stars don't pulse together.
    const light = opacity * (0.55 + 0.45 * Math.abs(Math.sin(1.3 * pen.time + 20 * x)))
    const top = parallaxWrap(y * height, cameraOffset, 0.12, height)
    pen.opacity = light
    pen.box(x * width, top, isLarge ? 2 : 1, isLarge ? 2 : 1, colour)
    if (!isLarge) continue
    pen.opacity = light / 2
    pen.twinkle(x * width + 1, top + 1, pen.pixel ? 2.2 : 4, colour)
  }
  pen.opacity = 1
}
