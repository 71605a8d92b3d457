/*
 * Draws the caipira set: a checked, patched front, straw and bunting around the body, and a straw
 * hat with a sunflower. Front and silhouette have separate smooth and block methods, while item
 * holds both hat versions behind its pixel flag. Bunting and trail take their colours from one
 * confetti lookup. Motion comes from sines of time in the smooth drawings and from whole frame
 * numbers in the block ones, so the latter move in steps.
 */
import { fillCircle, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import {
  atOpacity,
  curve,
  ellipse,
  fill,
  fillStroke,
  line,
  polygon,
  withTransform,
} from '#game/art/paint/paths.ts'
import { facingFactors, mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { bothSides, coloursOfSet, SET_CONFETTI_COLORS } from '#game/art/sets/setKit.ts'
import { positiveMod } from '#game/model/numbers.ts'

const { lc, d, a } = coloursOfSet('caipira')
const straw = '#e8c870'
/**
 * Wraps the index, so bunting flag 6 reuses colour 0. The assertion relies on the shared list
 * having at least six entries and on a non-negative whole index.
 */
const confetti = (index: number) => SET_CONFETTI_COLORS[index % 6]!

export const caipira: SetArt = {
  front(ctx) {
    for (let y = -17; y <= -2; y += 3) atOpacity(ctx, 0.55, () => fillRectColor(ctx, -10, y, 20, 1.2, d))
    // Both sets of stripes are translucent, so their crossings blend into a third tone and read as
    // woven check.
    for (let x = -9; x <= 9; x += 3) atOpacity(ctx, 0.45, () => fillRectColor(ctx, x, -17, 1, 17, lc))
    for (const [x, y, colour] of [
      [-6, -6, '#ffd23a'],
      [4, -11, '#3ac84a'],
    ] as const) {
      fill(polygon(ctx, [x, y, x + 4, y, x + 4, y + 4, x, y + 4]), colour)
      ctx.setLineDash([0.6, 0.5])
      // Strokes the patch outline still held as the current path, in the stroke colour already
      // set. The dash pattern must be cleared after it, or later strokes would be dashed too.
      line(ctx, String(ctx.strokeStyle), 0.4)
      ctx.setLineDash([])
      fillCircle(ctx, x + 1.2, y + 1.2, 0.5, '#ff5a8a')
      fillCircle(ctx, x + 2.8, y + 2.6, 0.5, '#ffffff')
    }
    ctx.lineWidth = 0.4
    fillStroke(polygon(ctx, [-6, -17, 6, -17, 0, -10]), a)
    fillCircle(ctx, 0, -16, 1.4, '#2a4a8a')
  },

  pixFront(plot) {
    for (let y = -12; y <= -2; y += 2) plot(-6, y, 12, 1, d)
    for (const x of [-5, -2, 1, 4]) plot(x, -12, 1, 11, lc)
    plot(-4, -5, 3, 3, '#ffd23a')
    plot(-3, -4, 1, 1, '#ff5a8a')
    plot(2, -9, 3, 3, '#3ac84a')
    plot(3, -8, 1, 1, '#ffffff')
    plot(-3, -12, 6, 2, a)
    plot(-1, -10, 2, 2, a)
    plot(0, -12, 1, 1, '#2a4a8a')
  },

  sil(ctx, time, facing) {
    const { sc } = facingFactors(facing)
    bothSides(
      ctx,
      () => {
        // Lists the fringe from the outside in, x 15 down to 6, so that it continues the outline
        // that arrives at the outer edge. The y values alternate between -9 and -6.6 before the
        // small flutter is added.
        const fringe = Array.from({ length: 7 }, (_, r) => [
          15 - 1.5 * r,
          -9 + 2.4 * (r % 2) + 0.4 * Math.sin(5 * time + r),
        ])
        ctx.lineWidth = 1
        fillStroke(curve(ctx, [5, -17], [[13, -18, 15, -12], ...fringe, [5, -12]]), straw)
        for (let k = 0; k < 5; k++) {
          line(polygon(ctx, [7 + 1.6 * k, -16, 6.5 + 1.6 * k, -10], false), '#a8803a', 0.4)
        }
      },
      facing,
    )
    line(curve(ctx, [-20 * sc, -16], [[0, -4, 20 * sc, -16]], false), '#8a6a3a', 0.6)
    ctx.lineWidth = 0.5
    for (let k = 0; k < 9; k++) {
      const x = (-18 + 4.5 * k) * sc
      // Follows the sag of the string: the end flags hang at y -15.5 and the middle one, k 4, at
      // -9.5.
      const y = -15.5 + 6 * Math.sin((Math.PI * k) / 8)
      const flutter = 0.6 * Math.sin(4 * time + k)
      // The half width is scaled by sc like the flag's position, so flags narrow together with
      // their spacing. Only the tip flutters.
      fillStroke(polygon(ctx, [x - 1.8 * sc, y, x + 1.8 * sc, y, x + flutter, y + 4.4]), confetti(k))
    }
  },

  pixSil(plot, time, facing, shade) {
    const { P, pt, both } = mirrorPlot(plot, facing)
    const frame = Math.floor(4 * time)
    both((side) => {
      for (const [row, width] of [8, 8, 8, 8, 7, 6].entries()) {
        const colour = row === 0 ? shade(straw, 0.3) : row % 2 ? '#c8a850' : straw
        P(side, 4, -13 + row, width, 1, colour)
      }
      // Neighbouring straws are 1 and 2 cells long and swap on the next frame, which makes the
      // fringe ripple.
      for (let k = 0; k < 5; k++) P(side, 5 + 1.5 * k, -7, 1, 1 + positiveMod(k + frame, 2), '#a8803a')
    })
    // The 32 cells from -15 to 16 map onto 0 to π, so both ends sit at y -13 and the middle dips
    // almost 5 cells.
    for (let x = -15; x <= 16; x++) pt(x, -13 + 5 * Math.sin((Math.PI * (x + 15)) / 31), '#8a6a3a')
    for (let k = 0; k < 9; k++) {
      const x = -15 + 3.75 * k
      const y = -13 + Math.round(5 * Math.sin((Math.PI * k) / 8))
      // Hangs one row below the string. The single cell under it forms the flag's tip and moves
      // between two rows.
      pt(x, y + 1, confetti(k), 2, 1)
      pt(x + 0.5, y + 2 + positiveMod(frame + k, 2), confetti(k))
    }
  },

  item(ctx, time, pixel, plot) {
    if (pixel) {
      const frame = Math.floor(4 * time)
      plot(-15, -32, 30, 2, straw)
      // Dividing by 2 turns the x steps into consecutive whole numbers, 0 to 14, so adjacent
      // strands alternate in length.
      for (let x = -15; x <= 13; x += 2) plot(x, -30, 1, 1 + positiveMod((x + 15) / 2 + frame, 2), '#c8a050')
      plot(-7, -40, 14, 8, straw)
      plot(-7, -40, 14, 1, '#fff0b0')
      plot(-7, -34, 14, 2, '#c8302a')
      for (let petal = 0; petal < 8; petal++) {
        const angle = 0.785 * petal + time
        plot(8 + 3 * Math.cos(angle), -38 + 3 * Math.sin(angle), 2, 2, '#ffd23a')
      }
      plot(7, -39, 4, 4, '#6a3a10')
      plot(-12, -30, 1, 4 + positiveMod(Math.floor(3 * time), 2), a)
      return
    }
    ctx.lineWidth = 1
    // The ribbons are painted before the brim, so the brim overlaps them where they meet. The x in
    // the sine makes the two swing differently.
    for (const [x, colour] of [
      [-13, a],
      [-11, '#ff5a8a'],
    ] as const) {
      const ribbon = [[x, -28, x + 1.5 * Math.sin(4 * time + x), -22]]
      line(curve(ctx, [x + 4, -34], ribbon, false), colour, 1.2)
    }
    // Eighteen points from x -17 to 17 zigzag along the lower rim; the closing segments then
    // return over the top to the starting point.
    const edge = Array.from({ length: 18 }, (_, k) => [
      -17 + 2 * k,
      -30 + 1.6 * (k % 2) + 0.3 * Math.sin(3 * time + k),
    ])
    fillStroke(curve(ctx, [-17, -31], [...edge, [17, -31], [0, -35, -17, -31]]), straw)
    const crown = [
      [-8, -42, 0, -42],
      [8, -42, 7.5, -32],
    ]
    fillStroke(curve(ctx, [-7.5, -32], crown), straw)
    for (let x = -6; x <= 6; x += 2) line(polygon(ctx, [x, -41.5, 1.1 * x, -32.5], false), '#b8903a', 0.4)
    fillRectColor(ctx, -7.6, -35.5, 15.2, 2.4, '#c8302a')
    ctx.lineWidth = 0.6
    for (let petal = 0; petal < 12; petal++) {
      // Steps of 0.5236, about 30 degrees, spread the twelve petals over a full turn. The same
      // angle tilts each ellipse, so petals point outwards.
      const angle = 0.5236 * petal + 0.5 * time
      const [x, y] = [8 + 3.4 * Math.cos(angle), -37 + 3.4 * Math.sin(angle)]
      fillStroke(ellipse(ctx, x, y, 2, 0.9, angle), petal % 2 ? '#ffd23a' : '#ffb020')
    }
    fillCircle(ctx, 8, -37, 2.2, '#6a3a10')
    for (let seed = 0; seed < 5; seed++) {
      // The remainder and the halved index scatter five seeds without repeats: (7, -38), (7.9,
      // -38), (8.8, -37.1), (7, -37.1) and (7.9, -36.2).
      fillCircle(ctx, 7 + 0.9 * (seed % 3), -38 + 0.9 * Math.floor(seed / 2), 0.3, '#3a1a08')
    }
  },

  trail(ctx, x, y, size, serial, time, age) {
    withTransform(ctx, x, y + 6 * age, 0.5 * Math.sin(4 * time + serial), () => {
      fill(polygon(ctx, [-1.3 * size, -size, 1.3 * size, -size, 0, 1.4 * size]), confetti(serial))
      // A half-opaque white strip over the top edge lightens whichever confetti colour is
      // underneath.
      atOpacity(ctx, 0.5, () => fillRectColor(ctx, -1.3 * size, -size, 2.6 * size, 0.3 * size, '#ffffff'))
    })
  },
}
