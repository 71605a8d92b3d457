/*
 * Paints the scene from back to front around one centre: the hole and its disc, then a turning
 * ring of dots, then the debris. The disc is a brightness function that paintBlackHole samples
 * twice, in full before the black circle and for the lower half after it, so the ring seems to
 * wrap around the hole. Moving parts get their positions from pen.time and seeded noise, so
 * nothing is stored between frames.
 */
import { ellipse, line } from '#game/art/paint/paths.ts'
import type { Pen } from '#game/art/paint/pen.ts'
import { seededNoise } from '#game/art/paint/seededNoise.ts'
import { drawLandmark } from '#game/world/draw/landmark.ts'
import { drawRock, ROCK_GREY } from '#game/world/draw/rocks.ts'
import { cloudNoise, paintHaze } from '#game/world/draw/sky/haze.ts'
import type { Sky } from '#game/world/draw/sky/skyView.ts'
import { drawRing } from './dots.ts'

const radius = 28
const flatness = 0.28

/** Draws a black hole with a ring of fire, and the rocks and sparks that fall into it. */
export function drawBlackHole(pen: Pen, { width, height }: Sky): void {
  const [x, y] = [width / 2, 0.38 * height]
  pen.opacity = 0.85
  drawLandmark(pen, 'black hole', x, y, [125, 62, 125, 62], paintBlackHole)
  pen.opacity = 0.45
  drawRing(pen, x, y, { radii: [34, 34], dots: 48, colour: '#ffcf7a', size: 1.4, angle: 0.8 * pen.time })
  drawFallingThings(pen, x, y, 0.7 * Math.max(width, height))
  pen.opacity = 1
}

function paintBlackHole(pen: Pen): void {
  const reach = [125, 62, 125, 62] as const
  const fire = ['#3a1206', '#8a2e0a', '#e0661a', '#ffb347', '#fff0c0']
  // Dividing dy by the flatness turns the ellipse into a circle, so one distance serves the whole
  // disc. Straight below the centre, the inner edge of 33 lies at dy = 33 * 0.28, about 9.
  const disc = (dx: number, dy: number) => {
    const distance = Math.hypot(dx, dy / flatness)
    if (distance < 33 || distance > 118) return 0
    const streaks = cloudNoise(distance / 7, Math.atan2(dy / flatness, dx) * 1.6 + 9, 4)
    const brightness = (1 - (distance - 33) / 85) ** 1.3
    // The side that rotates towards the viewer is brighter.
    return brightness * (pen.pixel ? 0.85 : 0.55 + 0.75 * streaks) * (1 - (0.25 * dx) / distance)
  }
  // Adds a halo around the hole: light from the far side of the ring, bent by gravity.
  paintHaze(pen, reach, fire, (dx, dy) => {
    const distance = Math.hypot(dx, dy)
    const halo = Math.exp(-(((distance - 36) / 7) ** 2)) * (dy < 0 ? 0.85 : 0.4)
    return Math.max(halo, disc(dx, dy) * 0.92)
  })
  pen.blob(0, 0, radius, '#000000')
  if (!pen.pixel) line(ellipse(pen.ctx, 0, 0, radius + 1.5), 'rgba(255,225,170,.6)', 1.2)
  // That inner edge falls inside the black circle, so the front half must be painted after it to
  // cross its face.
  paintHaze(pen, reach, fire, (dx, dy) => (dy > 0 ? disc(dx, dy) : 0))
}

function drawFallingThings(pen: Pen, x: number, y: number, reach: number): void {
  for (let thing = 0; thing < 36; thing += 1) {
    const speed = 0.12 + 0.1 * seededNoise(thing, 211)
    const fallen = (pen.time * speed + seededNoise(thing, 212)) % 1
    const distance = 30 + (1 - fallen) * reach
    // The squared term makes the spiral tighten near the hole, up to 9 extra radians.
    const angle = 2 * Math.PI * seededNoise(thing, 213) + 9 * fallen * fallen
    const [left, top] = [x + distance * Math.cos(angle), y + 0.6 * distance * Math.sin(angle)]
    // Starting invisible hides the jump back to the outer rim. The full 0.85 is reached halfway
    // in.
    pen.opacity = Math.min(1, 2 * fallen) * 0.85
    if (thing % 6 === 0) {
      drawRock(pen.ctx, left, top, 4 + 6 * (1 - fallen), thing, pen.time + thing, ROCK_GREY, pen.pixel)
    } else {
      const size = fallen > 0.7 ? 1 : 2
      pen.box(left, top, size, size, thing % 5 ? '#ffd9a8' : '#9fd8ff')
    }
  }
}
