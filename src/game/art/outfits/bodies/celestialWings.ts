/*
 * Draws a pair of wings, either as smooth shapes on a canvas or as small blocks through a plot
 * function. Both ways take the width from the shared facing angle and the flapping from the time,
 * and build the left wing by mirroring the right one. Neither keeps state.
 */
import type { PixelPlot } from '#game/art/paint/artPrimitives.ts'
import { shadeColor } from '#game/art/paint/colours.ts'
import { curve, fillStroke, line } from '#game/art/paint/paths.ts'
import { facingAngle } from '#game/model/sets/facing.ts'

/** The rounded tips of the right wing's feathers, from the top down. */
const featherTips = [
  [26, -16],
  [25, -10],
  [22, -4],
  [18, 1],
  [13, 4],
  [7, 5],
] as const

/** Draws two golden wings behind the coat. They get narrower as the hero turns sideways. */
export function drawCelestialWings(ctx: CanvasRenderingContext2D, time: number): void {
  const spread = Math.abs(Math.cos(facingAngle))
  for (const side of [-1, 1]) {
    ctx.save()
    ctx.translate(6 * side * spread, -13)
    // The negative scale mirrors the left wing. It comes before the rotation, so that both wings
    // flap up and down together. At least 0.3 of the width remains in a side view.
    ctx.scale(side * Math.max(0.3, spread), 1)
    ctx.rotate(-0.15 - 0.12 * Math.sin(4.2 * time))
    drawWing(ctx, time)
    ctx.restore()
  }
}

function drawWing(ctx: CanvasRenderingContext2D, time: number) {
  const gold = ctx.createLinearGradient(0, 0, 26, -18)
  gold.addColorStop(0, '#fff3c8')
  gold.addColorStop(0.45, '#ffffff')
  gold.addColorStop(1, '#f7e2a0')
  let [fromX, fromY] = [27, -21]
  const lobes = featherTips.map(([x, y]) => {
    // A control point beyond the line between two tips makes the edge bulge. From (27, -21) to
    // (26, -16) it is (29.5, -17). Each lobe needs the previous tip, so the order of the tips
    // matters.
    const lobe = [fromX + 2.5, (fromY + y) / 2 + 1.5, x, y]
    ;[fromX, fromY] = [x, y]
    return lobe
  })
  ctx.lineWidth = 1.6
  fillStroke(curve(ctx, [0, -2], [[6, -12, 16, -19, 27, -21], ...lobes, [3, 5, 0, 2]]), gold)
  for (const [x, y] of featherTips) {
    line(curve(ctx, [2, 0], [[x / 2, y / 2 - 3, x - 2, y - 1]], false), 'rgba(201,143,28,.55)', 0.7)
  }

  ctx.strokeStyle = '#b8892a'
  ctx.lineWidth = 1
  for (let covert = 0; covert < 4; covert++) {
    const x = 3 + 3.6 * covert
    const y = -5 - 2.6 * covert
    const bends = [
      [x + 2.5, y - 2.5, x + 3.2, y + 1.8],
      [x, y + 2.6, x - 2.2, y - 1.5],
    ]
    fillStroke(curve(ctx, [x - 2.2, y - 1.5], bends), covert % 2 ? '#ffe9a8' : '#ffd34d')
  }
  const shine = `rgba(255,236,150,${0.55 + 0.25 * Math.sin(3 * time)})`
  line(curve(ctx, [2, -4], [[7, -12, 16, -18, 26, -20]], false), shine, 1.1)
}

/**
 * Builds each wing from three rows of 7, 5 and 3 overlapping blocks. Every row flaps slightly
 * later than the one above it, and its last block is darker.
 */
export function drawCelestialWingsPixel(plot: PixelPlot, time: number): void {
  const spread = Math.abs(Math.cos(facingAngle))
  for (const side of [-1, 1]) {
    ;['#ffffff', '#fbeec4', '#f0d890'].forEach((colour, row) => {
      const flap = Math.round(1.2 * Math.sin(5 * time - 0.7 * row))
      // A block extends to the right of its x, so the left wing starts one pixel further out:
      // columns -8 and -7 mirror 7 and 8.
      const rootX = Math.round(7 * side * spread) - (side < 0 ? 1 : 0)
      const rootY = -13 + 3 * row + flap
      const length = 7 - 2 * row
      for (let at = 0; at < length; at++) {
        const x = rootX + Math.round(side * at * Math.max(0.35, spread))
        const y = rootY - Math.round(at * (0.6 - 0.15 * row))
        plot(x, y, 2, 2, at === length - 1 ? shadeColor(colour, -0.12) : colour)
      }
    })
  }
}
