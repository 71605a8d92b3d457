/*
 * Builds the floor from horizontal lines that move down the screen and fixed lines that fan out
 * from the horizon, then lets blocks fall over the whole height. The perspective is imitated with
 * spacing alone: gaps between lines grow towards the bottom edge. Opacity is shared through the
 * pen, so the order of the steps matters.
 */
import type { Pen } from '#game/art/paint/pen.ts'
import { drawPicture } from '#game/art/paint/picture.ts'
import { seededNoise } from '#game/art/paint/seededNoise.ts'
import { drawWrapped, parallaxWrap } from '#game/world/draw/parallax.ts'
import type { Sky } from '#game/world/draw/sky/skyView.ts'

const colour = '#19e0b0'
/** A new grid line appears at the horizon once the previous one has moved this far. */
const horizonLineGap = 11.2

/** Draws an endless grid of light that runs towards the viewer, under falling blocks of data. */
export function drawGrid(pen: Pen, sky: Sky): void {
  const { width, height, cameraOffset } = sky
  const horizon = 0.55 * height
  drawHorizon(pen, width, horizon)
  // Pixel art can't draw lines thinner than a pixel, so it uses a lower opacity instead.
  const light = pen.pixel ? 0.2 : 0.35
  pen.opacity = light
  // Wrapping after one gap is seamless. At an offset of 11.2 the first line is where the second
  // one stands at offset 0, and all later lines follow from it.
  const offset = (30 * pen.time + 0.1 * cameraOffset) % horizonLineGap
  // The step is 28 * 0.4 = 11.2 at the horizon and grows to about 28 * 0.85 = 23.8 at the bottom.
  for (let y = horizon + offset; y < height; y += 28 * ((y - horizon) / height + 0.4)) {
    pen.box(0, y, width, 1, colour)
  }
  // Sets no opacity of its own, so it must run before the blocks change it.
  drawLinesToHorizon(pen, width, height, horizon)
  for (let block = 0; block < 10; block += 1) {
    const fallen = 40 * pen.time * (0.5 + seededNoise(block, 93))
    const x = width * seededNoise(block, 91)
    const place = parallaxWrap(height * seededNoise(block, 92) + fallen, cameraOffset, 0.2, height)
    const blockColour = block % 3 ? colour : '#ff4fd8'
    drawWrapped(place, 14, height, (y) => {
      pen.opacity = 0.6
      pen.box(x, y, 6, 6, blockColour)
      pen.opacity = 0.24
      // The trail starts 14 above the block, which is the margin given to drawWrapped.
      pen.box(x + 1, y - 14, 4, 12, blockColour)
    })
  }
  pen.opacity = 1
}

function drawHorizon(pen: Pen, width: number, y: number): void {
  // The width is part of the name because the picture is painted for that width.
  drawPicture(pen, `horizon${width}`, 0, y, [0, 60, width, 2], (light) => {
    const steps = 12
    for (let step = 0; step < steps; step += 1) {
      light.opacity = 0.028
      // All twelve boxes end at the horizon and shrink from 60 to 0.4 in height, so their faint
      // layers add up to a glow of about 0.29 there.
      light.box(0, -60 * (1 - step / steps) ** 2, width, 60 * (1 - step / steps) ** 2, '#3af0d0')
    }
    light.opacity = 0.5
    light.box(0, -1, width, 1, '#8ffbe4')
  })
}

function drawLinesToHorizon(pen: Pen, width: number, height: number, horizon: number): void {
  const middle = width / 2
  const depth = height - horizon
  const { ctx, pixel, scale } = pen
  const lines = Math.max(12, Math.ceil(width / 30))
  if (!pixel) {
    ctx.beginPath()
    for (let line = -lines; line <= lines; line += 1) {
      ctx.moveTo(middle + 14 * line, horizon)
      ctx.lineTo(middle + 70 * line, height)
    }
    ctx.strokeStyle = colour
    ctx.lineWidth = 1
    ctx.stroke()
    return
  }
  for (let line = -lines; line <= lines; line += 1) {
    for (let y = horizon; y < height; y += 1 / scale) {
      // Follows the same slant as the stroked lines: 14 units apart at the horizon, 70 at the
      // bottom.
      const x = middle + line * (14 + (56 * (y - horizon)) / depth)
      if (x >= 0 && x < width) pen.box(x, y, 0.1, 0.1, colour)
    }
  }
}
