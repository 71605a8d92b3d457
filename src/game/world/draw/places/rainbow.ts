import type { Pen } from '#game/art/paint/pen.ts'
import { seededNoise } from '#game/art/paint/seededNoise.ts'
import { drawWrapped, parallaxWrap } from '#game/world/draw/parallax.ts'
import type { Sky } from '#game/world/draw/sky/skyView.ts'

const colours = ['#ff5f6d', '#ffb347', '#ffe66b', '#6bff9a', '#5fd0ff', '#b36bff'] as const
/** How far the rainbow slopes down per unit to the right. */
const slope = 0.6
const bandHeight = 9

/** Draws a rainbow that sways across the whole sky, and coloured drops. */
export function drawRainbow(pen: Pen, { width, height, cameraOffset }: Sky): void {
  const distance = 20 * pen.time + 0.05 * cameraOffset
  const top =
    0.28 * height + backAndForth(distance, 60) - 0.2 * slope * backAndForth(distance, width + height)
  const left = top - (slope * width) / 2
  const right = top + (slope * width) / 2
  pen.opacity = 0.3
  colours.forEach((colour, band) => {
    const y = bandHeight * band
    pen.shape(
      [0, left + y, width, right + y, width, right + y + bandHeight, 0, left + y + bandHeight],
      colour,
    )
  })
  for (let drop = 0; drop < 8; drop += 1) {
    const radius = 3 + (drop % 3)
    const x = width * seededNoise(drop, 251)
    const place = parallaxWrap(height * seededNoise(drop, 252), cameraOffset, 0.18, height)
    pen.opacity = 0.8
    drawWrapped(place, radius, height, (y) => {
      pen.blob(x, y, radius, colours[drop % colours.length]!)
      pen.box(x - 1.5, y - 1.5, 1, 1, '#ffffff')
    })
  }
  pen.opacity = 1
}

/** Returns a position that moves back and forth between 0 and `end` as `distance` grows. */
function backAndForth(distance: number, end: number): number {
  return end - Math.abs((distance % (2 * end)) - end)
}
