/*
 * Paints a skating outfit: a knitted front with snowflakes, a streaming striped scarf, and
 * earmuffs from which small skates hang. The scarf is the most involved part: sil first computes a
 * row of points along a travelling wave, then builds threads, stripes and borders from those same
 * points so that they move as one. pixSil repeats the idea in columns of cells, with its own
 * smaller wave. item draws the earmuffs in either style, and trail leaves curved scratches that
 * fade with age.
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
import { facingFactors } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { coloursOfSet } from '#game/art/sets/setKit.ts'
import { positiveMod } from '#game/model/numbers.ts'

const { c, lc, d, b } = coloursOfSet('skater')
const white = '#ffffff'
const steel = '#c8ccd8'

export const skater: SetArt = {
  front(ctx) {
    fillRectColor(ctx, -10, -11, 20, 4.4, white)
    for (const x of [-8, -4, 0, 4, 8]) {
      // The angles are eighths of a turn. Each bar is centred on the turning point and so makes
      // two opposite arms, which means four bars give a flake with eight arms.
      for (const turn of [0, 0.785, 1.57, 2.355]) {
        withTransform(ctx, x, -8.8, turn, () => fillRectColor(ctx, -1.6, -0.25, 3.2, 0.5, d))
      }
    }
    for (let k = 0; k < 12; k++) {
      // Each tooth is as wide as the step of 1.6, so the teeth join into an unbroken zigzag above
      // and below the white band.
      const x = -9 + 1.6 * k
      fill(polygon(ctx, [x, -12, x + 0.8, -13.2, x + 1.6, -12]), b)
      fill(polygon(ctx, [x, -6.2, x + 0.8, -5, x + 1.6, -6.2]), b)
    }
    fillStroke(ellipse(ctx, 0, -17, 7, 2.4), lc)
    for (let k = 0; k < 9; k++) line(polygon(ctx, [-6 + 1.4 * k, -18.6, -6 + 1.4 * k, -15.4], false), d, 0.4)
    for (let k = 0; k < 16; k++) line(polygon(ctx, [-9 + 1.2 * k, -2.6, -9 + 1.2 * k, -0.4], false), d, 0.3)
  },

  pixFront(plot) {
    plot(-6, -8, 12, 3, white)
    for (const x of [-4, 0, 4]) {
      plot(x, -8, 1, 3, d)
      plot(x - 1, -7, 3, 1, d)
    }
    // The upper cells take the even columns and the lower ones the odd columns, so the two edges
    // of the band are staggered.
    for (let x = -6; x <= 4; x += 2) {
      plot(x, -9, 1, 1, b)
      plot(x + 1, -5, 1, 1, b)
      plot(x, -2, 1, 1, d)
    }
    plot(-4, -13, 8, 2, lc)
    for (const x of [-3, -1, 1, 3]) plot(x, -13, 1, 2, d)
  },

  /** A scarf that streams to the side. */
  sil(ctx, time, facing) {
    const { sc, fl } = facingFactors(facing)
    const points = Array.from({ length: 15 }, (_, k) => {
      const along = k / 14
      // The wave grows with the distance from the neck: it is 0 at the knot, which holds still,
      // and reaches up to 3 at the tip. Subtracting the time makes the crests travel outwards.
      const wave = 3 * along * Math.sin(7 * along - 6 * time)
      return [(4 + 26 * along) * sc * fl, -15 + 6 * along + wave] as const
    })
    const [endX, endY] = points[14]!
    // The threads start one unit apart at the scarf's end and fan out to 1.3 apart at their tips,
    // each trembling in its own phase.
    for (let thread = -2; thread <= 2; thread++) {
      const tip = [endX + 3 * sc * fl, endY + 1.3 * thread + 0.6 * Math.sin(8 * time + thread)]
      line(polygon(ctx, [endX, endY + thread, ...tip], false), b, 0.7)
    }
    for (let k = 0; k < 14; k++) {
      // Each piece spans two neighbouring points, so 14 pieces use up the 15 points; a longer loop
      // would read past the end.
      const [[x, y], [nextX, nextY]] = [points[k]!, points[k + 1]!]
      const piece = [x, y - 2.4, nextX, nextY - 2.4, nextX, nextY + 2.4, x, y + 2.4]
      // Halving k makes each stripe two pieces long: pieces 0 and 1 are coloured, 2 and 3 are
      // white.
      fill(polygon(ctx, piece), Math.floor(k / 2) % 2 ? white : b)
    }
    ctx.lineWidth = 1.1
    // The borders are stroked along the full length after the pieces are filled. Outlining each
    // piece instead would put lines across the scarf.
    for (const edge of [-2.4, 2.4]) {
      polygon(
        ctx,
        points.flatMap(([x, y]) => [x, y + edge]),
        false,
      ).stroke()
    }
    ctx.lineWidth = 1
    // The loop around the neck comes last, so that it covers the scarf's starting edge.
    fillStroke(ellipse(ctx, 0, -16, 9 * sc, 3), b)
  },

  pixSil(plot, time, facing) {
    const { ws, flip } = facingFactors(facing)
    for (let k = 0; k < 21; k++) {
      const along = k / 20
      const y = Math.round(-12 + 5 * along + 2 * along * Math.sin(7 * along - 6 * time)) - 1
      // The rounding comes before the flip because Math.round takes 2.5 to 3 but -2.5 to -2; the
      // other order would make the two facings differ by a cell.
      plot(Math.round((4 + 20 * along) * ws) * flip, y, 1, 3, Math.floor(k / 3) % 2 ? white : b)
    }
    // This is the last column's position from the loop above, worked out at its middle row, so the
    // three threads line up with the three rows of the scarf. Changes to the wave there must be
    // repeated here.
    const [endX, endY] = [Math.round(24 * ws) * flip, Math.round(-7 + 2 * Math.sin(7 - 6 * time))]
    for (let thread = -1; thread <= 1; thread++) plot(endX + flip, endY + thread, 2, 1, b)
    plot(-Math.round(7 * ws), -13, Math.round(14 * ws), 2, b)
  },

  item(ctx, time, pixel, plot) {
    if (pixel) {
      const swing = positiveMod(Math.floor(3 * time), 2)
      // The band drops towards the ears: x * x / 27 is 0 in the middle and 3 at x = 9.
      for (let x = -9; x <= 9; x++) plot(x, -33 + Math.round((x * x) / 27), 1, 2, x % 2 ? c : lc)
      // The lace hangs from the outer column of each earmuff, 13 and -14. The blades are not
      // mirrored: both extend to the right from the boot's left edge.
      for (const [x, lace, boot] of [
        [9, 13, 11],
        [-14, -14, -14],
      ] as const) {
        plot(x, -30, 5, 5, white)
        plot(x + 1, -29, 3, 3, '#ffe0ec')
        plot(x, -30, 5, 1, white)
        plot(lace, -25, 1, 3 + swing, steel)
        plot(boot, -22, 3, 2, b)
        plot(boot, -20, 4, 1, steel)
      }
      return
    }
    // The path is built again for each stroke: first the wide band, then a thin dashed line along
    // its middle, like stitches.
    const band = () => ellipse(ctx, 0, -21, 14.3, 14.3, 0, 1.14 * Math.PI, 1.86 * Math.PI)
    line(band(), c, 2.6)
    ctx.setLineDash([1, 1])
    line(band(), lc, 0.6)
    // The dash pattern stays on the context until it is changed, so it is cleared here to keep the
    // lines below solid.
    ctx.setLineDash([])
    const swing = 0.25 * Math.sin(4 * time)
    for (const side of [-1, 1]) {
      // Any closer, and the earmuffs would cover the hero's eyes.
      const x = 14.5 * side
      // The skate turns around its top, where the lace is tied. Multiplying by side makes the two
      // swing in opposite directions, by at most 0.25 radians.
      withTransform(ctx, 15.5 * side, -23, side * swing, () => {
        line(polygon(ctx, [0, 0, 0, 5], false), steel, 0.5)
        ctx.lineWidth = 0.5
        fillStroke(polygon(ctx, [-1.6, 5, 1, 5, 1.6, 8, 3, 9, -1.6, 9]), b)
        line(polygon(ctx, [-2.4, 10, 3.6, 10], false), '#e8ecf4', 0.7)
      })
      // Ten steps of 0.628 radians make one full turn, a ring of fluff whose middle the larger
      // disc then fills.
      for (let puff = 0; puff < 10; puff++) {
        fillCircle(ctx, x + 4.4 * Math.cos(0.628 * puff), -27 + 4.4 * Math.sin(0.628 * puff), 2, white)
      }
      fillCircle(ctx, x, -27, 4.2, '#fff4f8')
      fillCircle(ctx, x - 1, -28, 1.6, white)
    }
  },

  trail(ctx, x, y, size, serial, time, age) {
    // The tilt depends on serial alone, so a scratch keeps its slant while it fades; one end is
    // raised as far as the other is lowered.
    const rise = size * Math.sin(serial)
    atOpacity(ctx, 0.9 - 0.5 * age, () => {
      const scratch = [[x, y - 1.4 * size, x + 2.4 * size, y - rise]]
      line(curve(ctx, [x - 2.4 * size, y + rise], scratch, false), '#c8f0ff', 0.7)
    })
    if (serial % 3) return
    fillRectColor(ctx, x + 2 * size * Math.sin(6 * time + serial), y + 6 * age, 0.8, 0.8, white)
  },
}
