/*
 * Draws a parade uniform: braided cords under a sash, fringed shoulder pieces with a looped cord,
 * a tall plumed hat, and waving ribbons as the trail. The front stands still, while the fringe,
 * the plume and the ribbons move with `time`. Details are layered from back to front, so ends and
 * roots vanish under the piece painted next. The pixel methods rebuild the same parts from rows of
 * cells.
 */
import { fillCircle, fillRectColor, fillStarPath } from '#game/art/paint/artPrimitives.ts'
import { curve, ellipse, fill, fillStroke, line, polygon, withTransform } from '#game/art/paint/paths.ts'
import { facingFactors, mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { bothSides, coloursOfSet } from '#game/art/sets/setKit.ts'
import { positiveMod } from '#game/model/numbers.ts'

const { c, lc, a, b } = coloursOfSet('guard')
const knot = '#fff0a0'
const green = '#3ac84a'
const yellow = '#ffd23a'

/**
 * Sets the fill colour first because `fillStarPath` receives none. The context's fill stays white
 * afterwards.
 */
function whiteStar(ctx: CanvasRenderingContext2D, x: number, y: number, outer: number, inner: number) {
  ctx.fillStyle = '#ffffff'
  fillStarPath(ctx, x, y, outer, inner)
}

export const guard: SetArt = {
  front(ctx) {
    for (let k = 0; k < 6; k++) {
      const y = -15 + 2.4 * k
      const cord = [
        [-3, y - 0.8, 0, y],
        [3, y - 0.8, 6, y],
      ]
      line(curve(ctx, [-6, y], cord, false), a, 0.8)
      for (const x of [-6, 6]) fillCircle(ctx, x, y, 0.6, a)
      fillCircle(ctx, 0, y, 0.7, knot)
    }
    // Painted over the cords, and its lower end is then covered by the belt. The yellow edging
    // strokes this same path, so it has to follow directly.
    fill(polygon(ctx, [-10, -16, -6, -17, 10, -2, 6, -1]), b)
    line(ctx, yellow, 0.4)
    fillRectColor(ctx, -10, -2.6, 20, 2, a)
  },

  pixFront(plot) {
    for (let k = 0; k < 5; k++) {
      plot(-5, -11 + 2 * k, 10, 1, a)
      plot(0, -11 + 2 * k, 1, 1, knot)
    }
    // Each step is 2 cells wide but moves by 1, so the diagonal has no breaks. It covers the knot
    // at (0, -7).
    for (let k = 0; k < 10; k++) plot(-6 + k, -12 + k, 2, 1, b)
    plot(-6, -2, 12, 1, a)
  },

  sil(ctx, time, facing) {
    const { sc } = facingFactors(facing)
    bothSides(
      ctx,
      (side) => {
        for (let k = 0; k < 9; k++) {
          const x = 5.6 + 1.35 * k
          const sway = 0.5 * side * Math.sin(4 * time + k)
          // Odd strands are one unit shorter, and the bead below uses the same terms so that it
          // stays on its strand's end.
          line(polygon(ctx, [x, -14, x + sway, -8 - (k % 2)], false), a, 0.7)
          fillCircle(ctx, x + sway, -7.6 - (k % 2), 0.5, knot)
        }
        ctx.lineWidth = 1.1
        // Comes after the fringe: the plate reaches down to y = -13.4 at its middle, over strands
        // that start at -14.
        fillStroke(ellipse(ctx, 11, -16, 6, 2.6, 0.1), a)
        fill(ellipse(ctx, 11, -16.4, 3.4, 1.4), c)
        whiteStar(ctx, 11, -16.4, 1.2, 0.5)
      },
      facing,
    )
    // Both cords start at the shoulder and end 2 apart. The bead painted next sits on the lower
    // end, at (2, -6) before `sc` is applied.
    for (const drop of [0, 2]) {
      const cord = [[-4 * sc, -4 + drop, 2 * sc, -8 + drop]]
      line(curve(ctx, [-13 * sc, -15], cord, false), a, 1)
    }
    fillCircle(ctx, 2 * sc, -6, 1.1, a)
  },

  pixSil(plot, time, facing, shade) {
    const { P, pt, both } = mirrorPlot(plot, facing)
    const frame = Math.floor(4 * time)
    both((side) => {
      P(side, 5, -14, 8, 2, a)
      P(side, 5, -14, 8, 1, shade(a, 0.35))
      P(side, 8, -14, 2, 1, c)
      for (let k = 0; k < 8; k++) {
        // Strands are 3 or 4 cells long by parity, and the lengths swap four times a second.
        P(side, 5 + k, -12, 1, 3 + positiveMod(k + frame, 2), k % 2 ? a : shade(a, -0.15))
      }
    })
    // Half a sine wave makes the cord hang: it starts at row -12 and is lowest at `k` = 5, on row
    // -8.
    for (let k = 0; k < 10; k++) pt(-10 + 1.2 * k, -12 + Math.round(4 * Math.sin((Math.PI * k) / 10)), a)
  },

  item(ctx, time, pixel, plot) {
    if (pixel) {
      for (let k = 0; k < 12; k++) {
        // The swing grows with `k`, so the plume's root stays at -1 while its top moves by up to 2
        // cells.
        const x = -1 + Math.round((Math.sin(0.5 * k + 3 * time) * k) / 6)
        plot(x, -45 - k, k > 9 ? 2 : 3, 1, k % 3 ? green : yellow)
      }
      plot(-6, -44, 12, 13, c)
      plot(-6, -44, 12, 1, lc)
      plot(-6, -33, 12, 2, a)
      plot(-2, -40, 4, 4, a)
      plot(-1, -39, 2, 2, b)
      plot(-8, -31, 16, 1, '#2a1a10')
      // Rounding leaves the middle five cells on row -29 and lifts the others to -30, so the strap
      // sags slightly.
      for (let x = -7; x <= 6; x++) plot(x, -29 - Math.round(0.2 * Math.abs(x)), 1, 1, a)
      return
    }
    withTransform(ctx, 0, -46, 0.12 * Math.sin(3 * time), () => {
      ctx.lineWidth = 0.5
      for (let k = 0; k < 9; k++) {
        // The middle feather is 22 long and the outer ones 14. They fan out by 0.64 radians to
        // each side, inside the outer transform that rocks the whole plume.
        const length = 14 + 2 * (4 - Math.abs(k - 4))
        withTransform(ctx, 0, 0, 0.16 * (k - 4), () => {
          const feather = [
            [3, -0.6 * length, 0, -length],
            [-3, -0.6 * length, 0, 0],
          ]
          fillStroke(curve(ctx, [0, 0], feather), k % 2 ? yellow : green)
        })
      }
    })
    ctx.lineWidth = 1
    // Half an ellipse, from 0 to π, gives only the lower half, which forms the peak. The hat comes
    // after it and also hides the feathers' roots.
    fill(ellipse(ctx, 0, -31.5, 8, 1.6, 0, 0, Math.PI), '#2a1a10')
    fillStroke(polygon(ctx, [-6.5, -32, -7.5, -45, 7.5, -45, 6.5, -32]), c)
    fillStroke(ellipse(ctx, 0, -45, 7.5, 1.6), lc)
    fillRectColor(ctx, -6.6, -34.6, 13.2, 2.4, a)
    fillStroke(polygon(ctx, [0, -43, 3.6, -40, 2.4, -36, -2.4, -36, -3.6, -40]), a)
    fillCircle(ctx, 0, -39.4, 1.4, b)
    whiteStar(ctx, 0, -39.4, 0.9, 0.4)
    line(curve(ctx, [-6.5, -32], [[0, -26, 6.5, -32]], false), a, 0.8)
  },

  trail(ctx, x, y, size, serial, time, age) {
    // Five points span four times `size`. Adding `serial` to the phase keeps neighbouring ribbons
    // from waving alike.
    const ribbon = [0, 0.25, 0.5, 0.75, 1].flatMap((along) => [
      x - 2 * size + 4 * size * along,
      y + 4 * age + 0.8 * size * Math.sin(6 * along + 6 * time + serial),
    ])
    ctx.lineCap = 'round'
    line(polygon(ctx, ribbon, false), serial % 2 ? green : yellow, 0.9 * size)
  },
}
