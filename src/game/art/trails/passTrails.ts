/*
 * Paints one particle of a trail around the origin in each function, with remainders of `serial`
 * choosing the shape and colour. Each painter calls `fade` before it paints, because canvas
 * opacity affects only what is drawn afterwards. Transforms are not undone here, so the context
 * comes back moved or rotated.
 */
import { fillRectColor, fillStarAtOrigin } from '#game/art/paint/artPrimitives.ts'
import { curve, ellipse, fill, line, polygon } from '#game/art/paint/paths.ts'
import { colourInTurn } from './colourInTurn.ts'
import type { TrailArt } from './trailArt.ts'

/** The trails of the season pass. */
export const passTrails = {
  /** Musical notes and bubbles, with kelp between them. */
  trail_pass_ocean(ctx, size, serial, time, age) {
    fade(ctx, age)
    // Multiples of three are notes and the rest are bubbles. Of the bubbles, those with remainder
    // 1 by four also get kelp: 1, 5 and 13 do, but 9 is a note.
    if (serial % 3 === 0) {
      ctx.rotate(0.2 * Math.sin(3 * time + serial))
      fill(ellipse(ctx, -0.4 * size, size, 0.8 * size, 0.55 * size, -0.3), '#68e0d2')
      const flag = [1.7 * size, -1.8 * size, 1.4 * size, -0.8 * size]
      line(curve(ctx, [0.3 * size, size], [[0.3 * size, -2 * size], flag], false), '#d5fff1', 1.1)
      return
    }
    ctx.translate(0, -7 * age)
    const radius = size * (0.8 + 0.6 * age)
    fill(ellipse(ctx, 0, 0, radius), 'rgba(104,224,210,.2)')
    // Strokes the outline of the bubble just filled, so no other path may be started in between.
    line(ctx, serial % 2 ? '#68e0d2' : '#d5fff1', 1)
    fillRectColor(ctx, -0.5 * radius - 0.5, -0.5 * radius - 0.5, 1, 1, '#ffffff')
    if (serial % 4 !== 1) return
    line(curve(ctx, [size, 2 * size], [[2 * size, 0, size, -2 * size]], false), '#36a66a', 1)
  },

  /** Stars and pastel confetti. */
  trail_pass_fairy(ctx, size, serial, time, age) {
    fade(ctx, age)
    ctx.rotate(0.8 * time + serial)
    if (serial % 3 === 0) fillStarAtOrigin(ctx, 1.2 * size, '#fff0a8')
    else {
      const colour = colourInTurn(['#ff9bd5', '#a5f3fc', '#d5b2ff', '#fff0a8'], serial)
      fillRectColor(ctx, -0.35 * size, -0.35 * size, 0.7 * size, 0.7 * size, colour)
    }
    // Independent of the star test above: 4 gets a square with a cross, 12 a star with a cross.
    if (serial % 4) return
    for (const [x, y] of [
      [2 * size, 0],
      [0, 2 * size],
    ] as const) {
      line(polygon(ctx, [-x, -y, x, y], false), 'rgba(255,255,255,.7)', 0.7)
    }
  },

  /** A dinosaur's footprints among embers. */
  trail_pass_dino(ctx, size, serial, _time, age) {
    fade(ctx, age)
    if (serial % 3 === 0) {
      fill(ellipse(ctx, 0, 0.5 * size, 0.9 * size, 0.65 * size), '#73543a')
      for (const side of [-1, 0, 1]) {
        // The middle toe reaches further than the outer two: with size 10, its centre is at -9 and
        // theirs at -6.
        const y = (side ? -0.6 : -0.9) * size
        fill(ellipse(ctx, 0.75 * size * side, y, 0.3 * size, 0.8 * size, 0.35 * side), '#73543a')
      }
      return
    }
    // The second curve ends where the first began, which closes the drop.
    const ember = curve(
      ctx,
      [0, -1.5 * size],
      [
        [1.2 * size, 0.4 * size, 0, size],
        [-1.2 * size, 0.4 * size, 0, -1.5 * size],
      ],
    )
    fill(ember, serial % 2 ? '#ffb347' : '#e85d35')
    fillRectColor(ctx, -0.5, -0.5 * size, 1, 1, '#fff0a8')
  },

  /** A macaw's feathers. */
  trail_pass_rainforest(ctx, size, serial, time, age) {
    fade(ctx, age)
    ctx.rotate(0.8 * Math.sin(3 * time + serial) + 2 * age)
    const colour = colourInTurn(['#1768b0', '#f3c847', '#e95a46', '#36a66a'], serial)
    fill(ellipse(ctx, 0, 0, 0.55 * size, 1.8 * size), colour)
    // Gathers the shaft and three V-shaped barbs in one path, so a single stroke paints them all.
    // The shaft sticks out 0.4 of `size` below the feather.
    ctx.beginPath()
    ctx.moveTo(0, -1.8 * size)
    ctx.lineTo(0, 2.2 * size)
    for (const barb of [-1, 0, 1]) {
      const y = 0.55 * size * barb
      ctx.moveTo(-0.55 * size, y - 0.3 * size)
      ctx.lineTo(0, y)
      ctx.lineTo(0.55 * size, y - 0.3 * size)
    }
    line(ctx, '#fff0b0', 0.55)
  },
} satisfies Record<string, TrailArt>

/**
 * Leaves 35% of the opacity at age 1. Multiplying keeps what the caller set: 0.8 becomes 0.28 at
 * the end.
 */
function fade(ctx: CanvasRenderingContext2D, age: number) {
  ctx.globalAlpha *= 1 - 0.65 * age
}
