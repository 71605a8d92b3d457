/*
 * Draws tumbling rocks, singly or as a drifting field. A rock is one eight-cornered outline
 * painted three times, smaller each time and shifted towards the light, with one or two dents on
 * top. The field computes each rock's place from time, camera and seeded noise, so it keeps no
 * state between frames.
 */
import { Pen } from '#game/art/paint/pen.ts'
import { seededNoise } from '#game/art/paint/seededNoise.ts'
import { positiveMod } from '#game/model/numbers.ts'
import { parallaxWrap } from './parallax.ts'

/** A rock's colours: its body, its lit side and its highlight. */
export type RockColours = readonly [body: string, lit: string, shine: string]

export const ROCK_GREY: RockColours = ['#2b2f45', '#3d4360', '#565d80']
export const ROCK_BROWN: RockColours = ['#4a3b36', '#76604f', '#a48a6c']

/** Draws a rock that tumbles in space, lit from the upper left. */
export function drawRock(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  size: number,
  seed: number,
  angle: number,
  [body, lit, shine]: RockColours,
  pixel = false,
): void {
  const pen = new Pen(ctx, pixel)
  const corners: number[] = []
  for (let corner = 0; corner < 8; corner += 1) {
    // The noise depends on the seed and not on the angle, so a rock keeps its shape while it
    // turns.
    const reach = size * (0.72 + 0.32 * seededNoise(seed, corner + 10))
    const turn = angle + (corner * Math.PI) / 4
    corners.push(reach * Math.cos(turn), reach * Math.sin(turn))
  }
  // `corners` alternates x and y offsets. The shift isn't rotated, so the light stays at the upper
  // left.
  const face = (scale: number, shift: number, colour: string) =>
    pen.shape(
      corners.map((place, at) => (at % 2 ? y : x) + place * scale + shift * size),
      colour,
    )
  face(1, 0, body)
  face(0.78, -0.12, lit)
  face(0.3, -0.32, shine)
  pen.box(x + 0.2 * size, y + 0.05 * size, Math.max(2, 0.22 * size), Math.max(2, 0.18 * size), body)
  if (size > 10) pen.box(x - 0.25 * size, y + 0.35 * size, 0.16 * size, 0.14 * size, body)
}

/** Draws rocks that drift left or right, and sink as the hero climbs. */
export function drawRockField(
  ctx: CanvasRenderingContext2D,
  cameraOffset: number,
  viewHeight: number,
  time: number,
  parallax: number,
  size: number,
  count: number,
  seed: number,
  colours: RockColours,
  width = 360,
  pixel = false,
): void {
  const span = viewHeight + 4 * size
  for (let rock = 0; rock < count; rock += 1) {
    const direction = rock % 2 ? 1 : -1
    const drift = time * (3 + 10 * parallax) * direction
    // Wraps outside the view: with width 360 and size 10, x runs from -20 to 380, so rocks don't
    // pop in at the edges.
    const x = positiveMod(seededNoise(rock, seed) * width + drift, width + 4 * size) - 2 * size
    // Spaces the rocks evenly over the span before the noise moves each one.
    const base = (rock * span) / count + 60 * seededNoise(rock, seed + 1)
    const y = parallaxWrap(base, cameraOffset, parallax, span) - 2 * size
    const rockSize = size * (0.75 + 0.5 * seededNoise(rock, seed + 2))
    drawRock(ctx, x, y, rockSize, rock + seed, 0.2 * time * direction + rock, colours, pixel)
  }
}
