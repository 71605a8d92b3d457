/*
 * Fills the sky with a staggered grid of shimmering dots, then lays seven dotted circles over it.
 * Both parts are computed afresh from the time and the camera offset.
 */
import type { Pen } from '#game/art/paint/pen.ts'
import type { Sky } from '#game/world/draw/sky/skyView.ts'
import { drawRing } from './dots.ts'

const gap = 30

/** Draws the last scenery of the climb: a golden lattice of dots, and a rotating flower made of circles. */
export function drawLattice(pen: Pen, { width, height, cameraOffset }: Sky): void {
  const { time } = pen
  for (let row = 0; row * gap < height; row += 1) {
    const y = row * gap
    for (let x = row % 2 ? gap / 2 : 0; x < width; x += gap) {
      pen.opacity = 0.24 + 0.16 * Math.sin(time + 0.02 * x + 0.03 * y)
      pen.box(x, (y + 0.04 * cameraOffset) % height, 2, 2, '#f5c22e')
    }
  }
  const [middle, top] = [width / 2, 0.4 * height]
  const turn = 0.2 * time
  const circle = { radii: [60, 60], colour: '#fff2c8' } as const
  pen.opacity = pen.pixel ? 0.6 : 0.85
  drawRing(pen, middle, top, { ...circle, dots: 60, angle: turn })
  for (let petal = 0; petal < 6; petal += 1) {
    // The petals' centres lie 60 from the middle and their radius is also 60, so each petal passes
    // through the middle.
    const angle = turn + (petal * Math.PI) / 3
    const [x, y] = [middle + 60 * Math.cos(angle), top + 60 * Math.sin(angle)]
    drawRing(pen, x, y, { ...circle, dots: 48, size: 1.7 })
  }
  pen.opacity = 1
}
