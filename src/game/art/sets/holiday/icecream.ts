/*
 * Draws the ice cream costume and its effects twice over: as smooth canvas shapes, and as blocks
 * of whole cells handed to a plot callback. The front and back views have separate methods for the
 * two styles, while the held-up cone picks its style from a flag. Nothing is stored between
 * frames, so motion comes from the time, phase or age passed in, and scattered details come from
 * index arithmetic. Later shapes cover earlier ones, so the order of calls within a method
 * matters.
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
import { coloursOfSet } from '#game/art/sets/setKit.ts'

const { c, lc, a, b } = coloursOfSet('icecream')
const wafer = '#e8b878'
const grid = '#b8864a'
const cherry = '#e8304a'
/**
 * The palettes are indexed with a literal modulo, 4 here and for the flavours, 3 for the melting
 * colours, so a change of length needs the same change where they are read.
 */
const sprinkles = ['#ff5a8a', '#5ad8ff', '#ffe070', '#7ae04a'] as const
const melting = ['#ff9ac0', '#fff0c8', b] as const
const flavours = [c, a, b, lc] as const

export const icecream: SetArt = {
  front(ctx) {
    for (let x = -10; x <= 6; x += 4) fillRectColor(ctx, x, -16, 2, 16, lc)
    fill(polygon(ctx, [-8, -10, 0, -4.5, 8, -10, 5.5, -10, 0, -6.5, -5.5, -10]), a)
    fillStroke(polygon(ctx, [3, -7, 8, -7, 5.5, -1]), wafer)
    fillCircle(ctx, 5.5, -7.6, 2, a)
    fillCircle(ctx, -3, -10, 0.7, b)
    fillCircle(ctx, -3, -6, 0.7, b)
  },

  pixFront(plot) {
    for (let x = -6; x <= 3; x += 3) plot(x, -12, 1, 11, lc)
    plot(-4, -12, 8, 1, a)
    plot(-2, -11, 4, 1, a)
    plot(3, -5, 3, 1, wafer)
    plot(4, -4, 1, 2, wafer)
    plot(3, -7, 3, 2, a)
    plot(-2, -8, 1, 1, b)
    plot(-2, -5, 1, 1, b)
  },

  sil(ctx, time, facing) {
    const { sc } = facingFactors(facing)
    // The drips run from right to left because the outline arrives from the right at (14, -4).
    // Each ends where the next begins, 3 left of its own x. Odd drips are long, and the sine moves
    // a length by at most 1.2, so the shortest is still 0.8.
    const hem = Array.from({ length: 8 }, (_, drip) => {
      const x = (14 - 4 * drip) * sc
      const length = (drip % 2 ? 6 : 2) + 1.2 * Math.sin(1.5 * time + drip)
      return [
        [x + sc, -4, x - sc, -4 + length],
        [x - 2 * sc, length - 2.5, x - 3 * sc, -4],
      ]
    }).flat()
    fillStroke(curve(ctx, [-11 * sc, -17], [[11 * sc, -17], [14 * sc, -4], ...hem]), lc)
    for (let sprinkle = 0; sprinkle < 14; sprinkle++) {
      // Multiplying by 37 and 13 scatters the sprinkles without randomness, so they stay put from
      // frame to frame. Sprinkle 1 gets x = -11 + 15 = 4 and y = -15 + 3 = -12.
      const [x, y] = [-11 + ((37 * sprinkle) % 22), -15 + ((13 * sprinkle) % 10)]
      withTransform(ctx, x * sc, y, sprinkle, () =>
        fillRectColor(ctx, -0.9, -0.3, 1.8, 0.6, sprinkles[sprinkle % 4]!),
      )
    }
  },

  pixSil(plot, time, facing, shade) {
    const { row, pt } = mirrorPlot(plot, facing)
    for (let y = -12; y <= -3; y++) {
      // The rows widen downwards from 9 at y = -12 to 13 at y = -3.
      row(y, 9 + Math.round(0.4 * (y + 12)), y === -12 ? shade(lc, 0.3) : lc)
    }
    // Advances three times a second. At time 1 the step is 3, so the drip at x = -6 has length 2 -
    // 1 = 1.
    const step = Math.floor(Math.floor(6 * time) / 2)
    for (let x = -6; x <= 6; x++) {
      // `step + x` may be negative during the first two seconds. Some drips are then a cell shorter, which does no
      // harm.
      const length = (x % 2 ? 5 : 2) + ((step + x) % 2)
      // A length is at least 1, so a drip always has a last cell to darken as its tip.
      for (let cell = 0; cell < length; cell++) {
        pt(2 * x, -2 + cell, cell === length - 1 ? shade(lc, -0.2) : lc, 2, 1)
      }
    }
    for (let sprinkle = 0; sprinkle < 12; sprinkle++) {
      const [x, y] = [-10 + ((37 * sprinkle) % 20), -11 + ((13 * sprinkle) % 8)]
      pt(x, y, sprinkles[sprinkle % 4]!)
    }
  },

  item(ctx, time, pixel, plot) {
    // Ranges from 0 to 1.6. The pixel drip therefore grows from 2 to 4 cells, and the smooth one
    // both sinks and stretches.
    const drip = 0.8 * (Math.sin(1.5 * time) + 1)
    if (pixel) {
      plot(-6, -34, 12, 4, wafer)
      for (let x = -6; x <= 4; x += 2) plot(x, -33, 1, 1, grid)
      plot(-7, -38, 7, 4, c)
      plot(0, -38, 7, 4, a)
      plot(-3, -42, 6, 4, b)
      plot(-4, -38, 1, 2 + Math.round(drip), lc)
      plot(-1, -42, 2, 1, cherry)
      plot(0, -44, 1, 2, cherry)
      return
    }
    fillStroke(polygon(ctx, [-7, -30, 7, -30, 5, -34.5, -5, -34.5]), wafer)
    for (const x of [-6, -3.6, -1.2, 1.2, 3.6, 6]) {
      line(polygon(ctx, [x, -30, x + 1.6, -34.5], false), grid, 0.5)
    }
    for (const [x, y, flavour] of [
      [-3.4, -37, c],
      [3.4, -37, a],
      [0, -41.5, b],
    ] as const) {
      fillStroke(ellipse(ctx, x, y, 3.6), flavour)
    }
    fill(ellipse(ctx, -4.5, -34 + drip, 0.8, 1.4 + 0.5 * drip), lc)
    fillCircle(ctx, 0, -45.5, 1.4, cherry)
    line(curve(ctx, [0, -46.5], [[1, -48, 2, -48]], false), '#5a8a2a', 0.5)
  },

  extras({ ctx, streamParticles, dotAt }) {
    streamParticles(4, -6, 12, -42, 14, 0.4, (x, y, index, phase) => {
      atOpacity(ctx, 1 - 0.7 * phase, () => dotAt(x, y, 1, melting[index % 3]!))
    })
  },

  trail(ctx, x, y, size, serial, _time, age) {
    // Squaring the age makes the drop speed up as it falls: 3.5 down at age 0.5, but 14 at age 1.
    const middle = y + 14 * age ** 2
    const [top, foot] = [middle - 1.6 * size, middle + 0.8 * size]
    const drop = [
      [x + size, middle, x, foot],
      [x - size, middle, x, top],
    ]
    fill(curve(ctx, [x, top], drop), flavours[serial % 4]!)
    // Odd serials pick only the second and fourth flavours, so the highlight appears on those two
    // colours alone.
    if (serial % 2) fillRectColor(ctx, x - 0.3 * size, middle - 0.4 * size, 0.3 * size, 0.3 * size, '#ffffff')
  },
}
