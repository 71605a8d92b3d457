/*
 * Paints a paint-spattered smock with dripping hem, a pocket of brushes, and a beret with a brush,
 * once as canvas paths and once as cells. Paint colours come from one short list, indexed by the
 * running number of a drip or splat. The scatter is computed from remainders rather than random
 * numbers, so splats stay put from frame to frame while the hem and its drips sway.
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
import { cellSwayAt, coloursOfSet, swayAt } from '#game/art/sets/setKit.ts'

const { c, lc, d, a, b } = coloursOfSet('painter')
const yellow = '#ffe070'
const green = '#a8f0a0'
const paints = [a, b, lc, '#ff5a8a', '#5ad8ff'] as const
const wood = '#c8864a'
const stalk = '#3a6a9a'

export const painter: SetArt = {
  front(ctx) {
    for (const [x, y, radius, colour] of [
      [-6, -13, 1.6, a],
      [4, -11, 1.2, b],
      [-2, -6, 1.4, yellow],
      [6, -4, 1, a],
      [-7, -3, 1, green],
    ] as const) {
      fillCircle(ctx, x, y, radius, colour)
      // A smaller blob at the lower right edge makes the round dot look like a splash.
      fillCircle(ctx, x + radius, y + 0.8 * radius, 0.35 * radius, colour)
    }
    fillRectColor(ctx, 2, -8, 5, 4, d)
    for (const [x, colour] of [
      [3, a],
      [4.6, b],
      [6, yellow],
    ] as const) {
      // The handles end at y -7.6, a little below the pocket's top edge at -8, so no gap opens
      // between them.
      fillRectColor(ctx, x - 0.3, -11, 0.6, 3.4, '#8a5a3a')
      fillCircle(ctx, x, -11.2, 0.6, colour)
    }
    for (const side of [-1, 1]) fill(polygon(ctx, [0, -6, 3 * side, -7.5, 3 * side, -4.5]), b)
  },

  pixFront(plot) {
    plot(-5, -10, 2, 2, a)
    plot(3, -9, 1, 1, b)
    plot(-2, -5, 2, 1, yellow)
    plot(4, -3, 1, 1, a)
    plot(-5, -3, 1, 1, green)
    plot(1, -6, 4, 3, d)
    plot(2, -8, 1, 2, a)
    plot(3, -8, 1, 2, b)
    plot(4, -8, 1, 2, yellow)
    plot(-2, -12, 2, 2, b)
    plot(1, -12, 2, 2, b)
    plot(0, -12, 1, 1, b)
  },

  sil(ctx, time, facing) {
    const { sc } = facingFactors(facing)
    const sway = swayAt(time)
    // Sway is added to the two hem points only, which keeps the shoulders still while the cloth
    // swings.
    const smock = [
      [10 * sc, -16],
      [15 * sc, -4, 12 * sc + sway, 5],
      [-12 * sc + sway, 5],
      [-15 * sc, -4, -10 * sc, -16],
    ]
    fillStroke(curve(ctx, [-10 * sc, -16], smock), c)
    for (let drip = 0; drip < 7; drip++) {
      const x = (-11 + 3.6 * drip) * sc + sway
      // The remainder scatters the lengths without randomness: drips 0 to 4 add 0, 2, 4, 1 and 3,
      // so drip 2 is about 6 long. The sine then varies that by 0.6.
      const length = 2 + ((7 * drip) % 5) + 0.6 * Math.sin(time + drip)
      const paint = paints[drip % 5]!
      fill(ellipse(ctx, x, 4, 1.5, 1), paint)
      fillRectColor(ctx, x - 0.5, 4, 1, length, paint)
      fillCircle(ctx, x, 4 + length, 0.7, paint)
    }
    for (let splat = 0; splat < 6; splat++) {
      // Yields fixed spots: splat 1 has x = -12 + 5 = -7 and y = -14 + 11 = -3, before the scaling
      // for the facing.
      const [x, y] = [(-12 + ((29 * splat) % 24)) * sc, -14 + ((11 * splat) % 14)]
      fillCircle(ctx, x, y, 0.9 + 0.5 * (splat % 2), paints[(splat + 2) % 5]!)
    }
  },

  pixSil(plot, time, facing) {
    const { row, pt } = mirrorPlot(plot, facing)
    const sway = cellSwayAt(time)
    for (let y = -12; y <= 3; y++) {
      // The size passed to `row` grows from 8 at the top to 12 at the bottom. Odd negative rows
      // leave -1, which is truthy, so the stripes alternate across zero.
      row(y, 8 + Math.round((y + 12) / 4), y % 2 ? c : '#ebe1cc', y > -2 ? sway : 0)
    }
    for (let drip = 0; drip < 7; drip++) {
      // Drips start in row 4, right under the last row of cloth, and take the same sway as the
      // lowest rows so that they stay attached.
      pt(-10 + 3.3 * drip + sway, 4, paints[drip % 5]!, 2, 1 + ((7 * drip) % 4))
    }
    for (let splat = 0; splat < 6; splat++) {
      pt(-10 + ((29 * splat) % 20), -11 + ((11 * splat) % 12), paints[(splat + 2) % 5]!, 2)
    }
  },

  item(ctx, _time, pixel, plot) {
    if (pixel) {
      plot(-10, -34, 16, 4, a)
      plot(-8, -35, 12, 1, a)
      plot(-10, -34, 16, 1, '#b8e4ff')
      plot(-3, -37, 1, 2, stalk)
      for (let cell = 0; cell < 10; cell++) {
        // The brush climbs 0.4 of a cell per column, ending 4 rows higher at cell 9; the last
        // three cells are its tip.
        plot(1 + cell, -31 - Math.round(0.4 * cell), 1, 1, cell < 7 ? wood : b)
      }
      return
    }
    fillStroke(ellipse(ctx, -2, -32.5, 10, 3.6, -0.2), a)
    fill(ellipse(ctx, -4, -34, 4, 1.2, -0.2), 'rgba(255,255,255,.4)')
    line(polygon(ctx, [-3, -36, -3, -38], false), stalk, 1.2)
    withTransform(ctx, 5, -31, -0.4, () => {
      fillRectColor(ctx, 0, -0.5, 7, 1, wood)
      fillRectColor(ctx, 7, -0.6, 1, 1.2, '#a8acb4')
      fill(curve(ctx, [8, -0.8], [[11, 0, 8, 0.8]]), b)
    })
  },

  extras({ ctx, streamParticles, dotAt }) {
    const drops = ['#ff5a8a', '#5ad8ff', yellow, '#7ae04a', '#c88aff']
    streamParticles(5, 8, 10, -40, 16, 0.5, (x, y, index, phase) => {
      atOpacity(ctx, 1 - phase, () => dotAt(x, y, 0.9 + 0.5 * phase, drops[index % 5]!))
    })
  },

  trail(ctx, x, y, size, serial, _time, age) {
    const paint = [a, b, yellow, green, '#c8a8ff'][serial % 5]!
    const middle = y + 8 * age
    fillCircle(ctx, x, middle, 0.9 * size, paint)
    // The puddle waits until age 0.5, when its half-width is 0.32 of the size, and reaches 1.12 at
    // age 1. Starting at or before 0.3 would give a zero or negative radius.
    if (age > 0.5) fill(ellipse(ctx, x, middle + 0.8 * size, 1.6 * size * (age - 0.3), 0.4 * size), paint)
  },
}
