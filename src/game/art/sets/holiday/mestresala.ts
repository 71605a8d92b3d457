/*
 * Draws a tailcoat with a fringed sash and shoulder pieces, a hat with a tall curling plume,
 * drifting confetti and a feather trail. The coat tails come from geometry shared through the set
 * kit, and this code adds their trim, shoulders and fringe for one side, then has that side
 * mirrored. Smooth and cell versions follow the same plan, with parts fixed at the root and moving
 * more towards the free end. Everything is recomputed from time, phase or age.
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
  strokeFill,
  withTransform,
} from '#game/art/paint/paths.ts'
import { mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import {
  bothSides,
  cellSwayAt,
  coatTailPath,
  coatTailRows,
  coloursOfSet,
  swayAt,
} from '#game/art/sets/setKit.ts'

const { c, d, a, b } = coloursOfSet('mestresala')
const gold = '#ffd23a'
const plumes = [a, b, '#ffffff', gold] as const
const confetti = [gold, '#ff4ab8', '#5ad8ff'] as const

export const mestresala: SetArt = {
  front(ctx, time) {
    fill(polygon(ctx, [-10, -16, -6, -17, 10, -3, 10, 1]), a)
    for (let thread = 0; thread < 9; thread++) {
      // Spaces nine threads along the sash, from (-8, -13.5) to (8, -0.7). Only the lower end of a
      // thread swings, so it stays attached to the cloth.
      const [x, y] = [-8 + 2 * thread, -13.5 + 1.6 * thread]
      line(polygon(ctx, [x, y, x + 0.5 * Math.sin(6 * time + thread), y + 2], false), gold, 0.5)
    }
    for (let ruffle = 0; ruffle < 3; ruffle++) {
      // One traced path is painted twice, first filled and then outlined, so the thin edge stays
      // visible. The widths shrink from 2.2 to 1.4 going down.
      const lace = ellipse(ctx, -3, -7.5 + 1.8 * ruffle, 2.2 - 0.4 * ruffle, 1)
      fill(lace, '#ffffff')
      line(lace, d, 0.4)
    }
    fillCircle(ctx, -3, -5.5, 0.8, b)
  },

  pixFront(plot, time) {
    for (let step = 0; step < 10; step++) plot(-6 + step, -12 + step, 3, 2, a)
    // The start alternates between 0 and 1 four times a second, so the gold cells jump between the
    // odd and even steps of the sash.
    for (let step = Math.floor(4 * time) % 2; step < 10; step += 2) plot(-5 + step, -9 + step, 1, 1, gold)
    plot(-3, -12, 3, 1, '#ffffff')
    plot(-3, -11, 2, 1, '#ffffff')
    plot(-3, -10, 3, 1, '#ffffff')
    plot(-2, -11, 1, 1, b)
  },

  sil(ctx, time, facing) {
    const sway = swayAt(time)
    bothSides(
      ctx,
      (side) => {
        // The drawing is mirrored for one side, so multiplying by the side cancels that and both
        // tails blow the same way. A sway of 1 becomes -1 on the mirrored side, which then shows
        // as 1 again.
        const wind = sway * side
        fillStroke(coatTailPath(ctx, wind), c)
        // The trim's outer end takes the same wind as the tail, because otherwise it would slide
        // off the edge. Its inner end at (0, 1) stays fixed.
        line(curve(ctx, [17 + wind, 7.8], [[8, 6.8, 0, 1]], false), a, 1.4)
        fillStroke(ellipse(ctx, 11, -16, 4.5, 2.2), a)
        for (let thread = 0; thread < 6; thread++) {
          const x = 7.5 + 1.3 * thread
          const swing = 0.4 * side * Math.sin(5 * time + thread)
          line(polygon(ctx, [x, -14.5, x + swing, -10.5], false), a, 0.7)
        }
      },
      facing,
    )
  },

  pixSil(plot, time, facing, shade) {
    const { P, both } = mirrorPlot(plot, facing)
    const [sway, frame] = [cellSwayAt(time), Math.floor(6 * time)]
    both((side) => {
      for (const { y, inner, outer } of coatTailRows) {
        // Only rows below y = 3 shift with the wind, and the side factor again cancels the
        // mirroring.
        const x = inner + (y > 3 ? sway * side : 0)
        P(side, x, y, outer - inner, 1, y % 2 ? c : shade(c, -0.1))
        // Rows with an inner edge of 0 meet at the middle and have no open edge, so they get no
        // trim.
        if (inner) P(side, x, y, 2, 1, a)
      }
      P(side, 6, -14, 6, 2, a)
      P(side, 6, -14, 6, 1, shade(a, 0.35))
      for (let thread = 0; thread < 6; thread++) {
        // Neighbouring threads are 2 and 3 cells long and swap six times a second, which makes the
        // fringe shimmer.
        P(side, 6 + thread, -12, 1, 2 + ((thread + frame) % 2), shade(a, -0.15))
      }
    })
  },

  item(ctx, time, pixel, plot) {
    const sway = 1.5 * Math.sin(3 * time)
    if (pixel) {
      plot(-12, -33, 24, 3, c)
      plot(-8, -36, 16, 3, c)
      plot(-12, -31, 24, 1, gold)
      plot(-2, -35, 3, 3, a)
      for (let feather = 0; feather < 6; feather++) {
        // The lean grows with height. At a sway of 1.5, the lowest piece stays at 0 and the
        // highest shifts by round(1.25) = 1, so the plume bends instead of sliding off the hat.
        const x = Math.round((sway * feather) / 6)
        plot(x - 2, -38 - 2 * feather, feather > 0 ? 5 : 3, 2, b)
        plot(x - 1, -38 - 2 * feather, 1, 2, '#ffb0d4')
      }
      const tip = Math.round(sway)
      // These two blocks form the tip that curls over to the right, and they take the full rounded
      // sway.
      plot(tip - 1, -50, 8, 2, b)
      plot(tip + 5, -48, 3, 3, b)
      return
    }
    const hat = [
      [0, -40, 13, -31],
      [0, -33, -13, -31],
    ]
    fillStroke(curve(ctx, [-13, -31], hat), c)
    line(curve(ctx, [-12, -31.4], [[0, -33.4, 12, -31.4]], false), gold, 0.9)
    fillCircle(ctx, 0, -34, 1.8, a)
    fillCircle(ctx, 0, -34, 0.8, gold)
    // Placed between the hero's ears: in front of an ear, the plume would look like part of it.
    const plume = [
      [-5, -44, -4 + sway, -54, 3 + sway, -55],
      [8 + sway, -55, 7 + sway, -49, 4 + sway, -50],
      [4, -46, 4, -40, 1.4, -36],
    ]
    strokeFill(curve(ctx, [-1, -36], plume), b)
    // The upper end carries the same sway as the plume, which keeps the pale rib inside it.
    line(curve(ctx, [0.4, -37], [[-1, -46, 3 + sway, -52.5]], false), '#ffd0e6', 0.8)
  },

  extras({ ctx, pixel, cell, streamParticles }) {
    streamParticles(8, -12, 24, -50, 22, 0.35, (x, y, index, phase) => {
      const colour = confetti[index % 3]!
      atOpacity(ctx, 1 - phase, () => {
        // Cells cannot be rotated, so the pixel style places one plain cell. The smooth style
        // tumbles a small strip, with the index giving each piece its own starting angle.
        if (pixel) cell(x, y, colour)
        else withTransform(ctx, x, y, 9 * phase + index, () => fillRectColor(ctx, -1, -0.4, 2, 0.8, colour))
      })
    })
  },

  trail(ctx, x, y, size, serial, _time, age) {
    const drift = 3 * Math.sin(3 * age + serial)
    // The sine limits the tilt to 0.8 radians either way, so the feather rocks as it falls and
    // never turns over.
    withTransform(ctx, x + drift, y + 6 * age, 0.8 * Math.sin(4 * age + serial), () => {
      // The width is that of the curve's bend points, and the curve reaches only half as far: at
      // size 2 the bend lies at 2.2 and the feather is 1.1 wide on either side.
      const [wide, long] = [1.1 * size, 2 * size]
      const edges = [
        [wide, 0, 0, long],
        [-wide, 0, 0, -long],
      ]
      fill(curve(ctx, [0, -long], edges), plumes[serial % 4]!)
      line(polygon(ctx, [0, -long, 0, long], false), 'rgba(0,0,0,.25)', 0.3)
    })
  },
}
