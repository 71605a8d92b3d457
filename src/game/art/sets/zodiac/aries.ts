/*
 * Draws a set of horns and fire: a chest panel with two spirals, a cape with a burning hem, curled
 * horns with flames on them, and a trail of embers. Spirals are sampled as points whose radius
 * shrinks while their angle grows. The cape is painted before its flames and shoulder pieces,
 * which would otherwise vanish under it. In `sil` and `pixSil` one sway value per frame moves the
 * hem and the flames together.
 */
import { fillRectColor } from '#game/art/paint/artPrimitives.ts'
import { curve, ellipse, fill, fillStroke, line, polygon } from '#game/art/paint/paths.ts'
import { facingFactors, mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { bothSides, cellSwayAt, coloursOfSet, flamePath, swayAt } from '#game/art/sets/setKit.ts'
import { positiveMod } from '#game/model/numbers.ts'

const { c, lc, d, a, b } = coloursOfSet('aries')
const cape = '#b81e1e'
const flame = '#ff8a3a'

export const aries: SetArt = {
  front(ctx) {
    const panel = [
      [0, -18, 8, -16],
      [7, -5],
      [0, -3, -7, -5],
    ]
    fillStroke(curve(ctx, [-8, -16], panel), lc)
    // The angle grows by 7.65 radians over 18 points, about 1.2 turns, while the radius shrinks
    // from 3.2 to 0.65.
    const spiral = Array.from({ length: 18 }, (_, step) => {
      const angle = -2.2 + 0.45 * step
      const radius = 3.2 - 0.15 * step
      return [1.8 + radius * Math.cos(angle), -11 + radius * Math.sin(angle)]
    })
    bothSides(ctx, () => line(polygon(ctx, spiral.flat(), false), d, 0.9))
    for (let block = -3; block <= 3; block++) {
      // In JavaScript, -3 % 2 is -1, which still counts as true, so the colours also alternate
      // left of the middle.
      fillRectColor(ctx, 2.6 * block - 1, -4, 2, 4, block % 2 ? a : c)
      fillRectColor(ctx, 2.6 * block - 1, -0.8, 2, 0.8, b)
    }
  },

  pixFront(plot) {
    plot(-5, -12, 10, 7, lc)
    plot(-5, -12, 10, 1, b)
    plot(4, -11, 1, 6, d)
    const { P, both } = mirrorPlot(plot, 1)
    both((side) => {
      P(side, 1, -10, 2, 1, d)
      P(side, 3, -9, 1, 2, d)
      P(side, 1, -7, 2, 1, d)
    })
    for (let x = -6; x <= 4; x += 2) {
      plot(x, -4, 1, 3, (x / 2) % 2 ? a : c)
      plot(x, -2, 1, 1, b)
    }
  },

  sil(ctx, time, facing) {
    const { sc } = facingFactors(facing)
    const sway = swayAt(time)
    // The hem runs from right to left in nine pieces, from x = 15 to -15. A quadratic curve gets
    // halfway to its control point, so a `low` of 6.6 makes a scallop that hangs down to 5.3, as
    // its ends are at 4.
    const scallops = Array.from({ length: 9 }, (_, scallop) => {
      const end = 15 - (30 / 9) * (scallop + 1)
      const low = 6.6 + 0.8 * Math.sin(6 * time + scallop)
      return [(end + 30 / 18) * sc + sway, low, end * sc + sway, 4]
    })
    // The points go clockwise: along the shoulders, down the right side, along the hem and back up
    // the left. The shoulders have no sway, so the cape stays attached while its hem moves.
    const outline = [[0, -20, 10 * sc, -17], [13 * sc, -8, 15 * sc + sway, 4], ...scallops]
    fillStroke(curve(ctx, [-10 * sc, -17], [...outline, [-13 * sc, -8, -10 * sc, -17]]), cape)
    for (let tongue = 0; tongue < 8; tongue++) {
      const x = (-11 + 3.1 * tongue) * sc + sway
      fill(flamePath(ctx, x, 3, 2.4 * sc, 4 + (tongue % 3)), flame)
    }
    bothSides(
      ctx,
      () => {
        fillStroke(ellipse(ctx, 11, -15, 4, 3, 0.4), lc)
        line(ellipse(ctx, 11, -15, 1.8), d, 0.7)
      },
      facing,
    )
  },

  pixSil(plot, time, facing, shade) {
    const { P, row, pt, both } = mirrorPlot(plot, facing)
    const frame = Math.floor(6 * time)
    const sway = cellSwayAt(time)
    for (let y = -12; y <= 2; y++) {
      const colour = shade(cape, y === -12 ? 0.3 : y % 2 ? 0 : -0.12)
      // The half-width grows from 8 at the top to 11 at the bottom. Rows down to -4 stay still, so
      // the sway starts below the shoulders.
      row(y, 8 + Math.round(0.2 * (y + 12)), colour, y > -4 ? sway : 0)
    }
    for (let tongue = -5; tongue <= 5; tongue++) {
      const x = 2 * tongue + sway / 2
      // `tongue` starts at -5, where a plain remainder could be negative and give a height below
      // 1. This way it is 1 to 3, and the pattern shifts by one tongue per frame.
      const height = 1 + positiveMod(tongue + frame, 3)
      pt(x, 3, flame, 2)
      pt(x, 3 - height, flame, 1, height)
      // Comes last, because it recolours the top cell of the column above it.
      pt(x, 3 - height, '#ffe070')
    }
    both((side) => {
      P(side, 5, -14, 5, 4, lc)
      P(side, 5, -14, 5, 1, shade(lc, 0.4))
      P(side, 6, -12, 3, 1, shade(lc, -0.2))
      P(side, 5, -11, 5, 1, d)
      P(side, 7, -13, 1, 1, d)
    })
  },

  item(ctx, time, pixel, plot) {
    if (pixel) {
      const { P, both } = mirrorPlot(plot, 1)
      both((side) => {
        // Winds inwards around (13, -26), from a radius of 6 to 2.7. The cells get thinner
        // halfway, so the horn tapers.
        for (let cell = 0; cell < 12; cell++) {
          const angle = -1.2 + 0.5 * cell
          const radius = 6 - 0.3 * cell
          const horn = cell < 6 ? '#f0c070' : '#c88a3a'
          const [x, y] = [13 + radius * Math.cos(angle), -26 + radius * Math.sin(angle)]
          const thickness = cell < 6 ? 3 : 2
          P(side, x, y, thickness, thickness, cell % 3 === 2 ? flame : horn)
        }
      })
      return
    }
    bothSides(ctx, () => {
      const horn = [
        [12, -38, 23, -27, 13, -18],
        [16, -25, 12, -28, 8, -28],
      ]
      fillStroke(curve(ctx, [6, -31], horn), '#e8b050')
      for (let lick = 0; lick < 4; lick++) {
        const [x, y] = [10 + 1.8 * lick, -31 + 2.4 * lick]
        const flicker = 0.5 * Math.sin(8 * time + lick)
        // The flicker moves the control point but not the ends, so the licks stay attached to the
        // horn.
        line(curve(ctx, [x - 1, y + 1], [[x + flicker, y + 0.6, x + 1.2, y - 1.2]], false), '#e8501a', 0.8)
      }
    })
  },

  extras({ ctx, time, pixel, cell, glowAt }) {
    for (const side of [-1, 1]) {
      for (let tongue = 0; tongue < 4; tongue++) {
        const [x, y] = [side * (13 + 1.6 * tongue), -33 + 2.6 * tongue]
        // The outermost tongues are the shortest, at 2 units plus or minus 1.2. Even 0.8 rounds to
        // one row in pixel art.
        const height = 5 - tongue + 1.2 * Math.sin(10 * time + 1.7 * tongue + side)
        if (pixel) {
          const rows = Math.max(1, Math.round(height))
          // A cell extends to the right of its x. The mirror image of the cell from 13 to 14
          // therefore starts at -14, not at -13.
          const left = side > 0 ? x : Math.round(x) - 1
          cell(left, y - rows, tongue % 2 ? flame : '#ffd23a', 1, rows)
          cell(left, y - rows, '#fff4c8')
        } else fill(flamePath(ctx, x, y, 2.2, height, side * 1.4), tongue % 2 ? '#ff6a1a' : '#ffd23a')
      }
    }
    glowAt(0, -30, 12, 'rgba(255,138,58,.25)')
  },

  trail(ctx, x, y, size, serial, _time, age) {
    const turn = 8 * age + 1.3 * serial
    const [emberX, emberY] = [x + 1.6 * size * Math.cos(turn), y - 8 * age + 0.6 * size * Math.sin(turn)]
    const colour = age < 0.4 ? '#ffd23a' : age < 0.7 ? flame : '#8a6a5a'
    // The base is 1.1 sizes below the ember and the flame is 2.2 sizes high, so it is centred on
    // the circling point.
    fill(flamePath(ctx, emberX, emberY + 1.1 * size, 2 * size, 2.2 * size), colour)
  },
}
