/*
 * Builds six ships out of plain boxes, three from the `far` settings and then three from `near`,
 * so the larger, faster ones cover the others. Position depends only on the index, the time and
 * the camera.
 */
import type { Pen } from '#game/art/paint/pen.ts'
import { seededNoise } from '#game/art/paint/seededNoise.ts'
import { positiveMod } from '#game/model/numbers.ts'
import { parallaxWrap } from '#game/world/draw/parallax.ts'
import type { Sky } from '#game/world/draw/sky/skyView.ts'

const far = { parallax: 0.06, scale: 0.8, speed: 2, colour: '#3d4560', opacity: 0.45 }
const near = { parallax: 0.16, scale: 1.4, speed: 5, colour: '#2c3346', opacity: 0.75 }

/** Draws dark, abandoned spaceships that drift by, each with one light. */
export function drawShips(pen: Pen, { width, height, cameraOffset }: Sky): void {
  for (let ship = 0; ship < 6; ship += 1) {
    const { parallax, scale, speed, colour, opacity } = ship < 3 ? far : near
    const drift = pen.time * speed * (ship % 2 ? 1 : -1)
    // Ships with an even index drift left, so the sum can turn negative and needs positiveMod. The
    // range extends 80 past both sides, while a near hull reaches only 30 * 1.4 = 42 from its
    // centre, so it wraps out of sight.
    const x = positiveMod(width * seededNoise(ship, 241) + drift, width + 160) - 80
    const y = parallaxWrap(height * seededNoise(ship, 242), cameraOffset, parallax, height + 120) - 60
    const part = (dx: number, dy: number, w: number, h: number) =>
      pen.box(x + dx * scale, y + dy * scale, w * scale, h * scale, colour)
    pen.opacity = opacity
    part(-30, -5, 60, 10)
    part(-10, -14, 18, 9)
    part(22, -12, 6, 7)
    part(22, 5, 6, 7)
    if (Math.sin(3 * pen.time + ship) > 0.5) pen.box(x - 24 * scale, y - 2, 2, 2, '#ffb04a')
  }
  pen.opacity = 1
}
