/*
 * Lays seven drifting patches of haze first, then three galaxies over them, each made of a glow,
 * two dotted arms and a core. Only the arms turn; the glow stays still beneath them. The galaxies
 * use slightly different camera factors, from 0.03 to 0.05, so they shift against each other as
 * the camera moves.
 */
import type { Pen } from '#game/art/paint/pen.ts'
import { seededNoise } from '#game/art/paint/seededNoise.ts'
import { positiveMod } from '#game/model/numbers.ts'
import { paintGlow } from '#game/world/draw/glow.ts'
import { drawLandmark } from '#game/world/draw/landmark.ts'
import { drawWrapped, landmarkY, parallaxWrap } from '#game/world/draw/parallax.ts'
import type { Sky } from '#game/world/draw/sky/skyView.ts'

const SPIRAL_GALAXIES = [
  { x: 0.22, place: 0.2, radius: 46, arms: '#c8a6ff', core: '#ffd6f0' },
  { x: 0.74, place: 0.45, radius: 64, arms: '#7fd8ff', core: '#fff2c8' },
  { x: 0.5, place: 0.75, radius: 34, arms: '#ff9ad8', core: '#ffffff' },
] as const

/** Draws three turning galaxies in a light haze. */
export function drawSpirals(pen: Pen, { width, height, cameraOffset }: Sky): void {
  for (let disc = 0; disc < 7; disc += 1) {
    // Radius and colour depend only on the index, so the name `haze${disc}` stands for the same
    // picture in every frame.
    const radius = 18 + 22 * seededNoise(disc, 203)
    const range = width + 80
    // With a range that extends 40 past both sides, even a patch of radius 40 is out of sight when
    // it wraps.
    const x = positiveMod(width * seededNoise(disc, 201) + 6 * pen.time, range) - 40
    const y = parallaxWrap(height * seededNoise(disc, 202), cameraOffset, 0.12, height)
    const colour = disc % 2 ? '#b36bff' : '#3fa8ff'
    pen.opacity = 0.55
    drawWrapped(y, radius, height, (top) =>
      drawLandmark(pen, `haze${disc}`, x, top, [radius, radius, radius, radius], (haze) =>
        paintGlow(haze, radius, radius, colour),
      ),
    )
  }
  SPIRAL_GALAXIES.forEach(({ x, place, radius, arms, core }, galaxy) => {
    const landmark = { altitude: 12_550, place, factor: 0.03 + 0.01 * galaxy, above: 150, below: 150 }
    const y = landmarkY(landmark, cameraOffset, height)
    const reach = [radius * 1.3, radius * 0.6, radius * 1.3, radius * 0.6] as const
    pen.opacity = 0.7
    drawLandmark(pen, `spiral${galaxy}`, x * width, y, reach, (glow) =>
      paintGlow(glow, radius * 1.3, radius * 0.6, arms),
    )
    // The middle galaxy turns the other way, and each one is a little faster than the one before.
    drawArms(pen, x * width, y, radius, arms, pen.time * (0.15 + 0.05 * galaxy) * (galaxy === 1 ? -1 : 1))
    // drawArms leaves the pen at the faint opacity of its last dot, about 0.21, so it must be set
    // again.
    pen.opacity = 0.9
    pen.disc(x * width, y, 5 + galaxy, 0.7 * (5 + galaxy), core)
  })
  pen.opacity = 1
}

function drawArms(pen: Pen, x: number, y: number, radius: number, colour: string, turn: number): void {
  const dots = 40
  for (const arm of [0, Math.PI]) {
    for (let dot = 0; dot < dots; dot += 1) {
      const progress = dot / dots
      // An arm winds 5 radians from the core to its tip, and the second arm is the first one
      // turned by half a circle.
      const angle = turn + arm + 5 * progress
      const distance = 4 + progress * radius
      const size = progress < 0.3 ? 3 : 2
      pen.opacity = 0.7 - 0.5 * progress
      // Flattens the spiral to nearly the proportions of the glow, 0.6 to 1.3.
      const top = y + distance * Math.sin(angle) * 0.45
      pen.box(x + distance * Math.cos(angle) - size / 2, top - size / 2, size, size, colour)
    }
  }
}
