/*
 * Draws the boxrocket set: a cardboard body with crayon marks, side flaps and fins, and a pair of
 * rockets with flames. Smooth and block versions sit in paired methods, except in item, where the
 * pixel flag picks the branch. One flicker function drives the flame length in both branches.
 * Everything is recomputed from time, age and serial, and line caps changed for crayon strokes are
 * set back to butt afterwards.
 */
import { fillRectColor } from '#game/art/paint/artPrimitives.ts'
import {
  curve,
  ellipse,
  fill,
  fillStroke,
  line,
  polygon,
  strokeFill,
  withTransform,
} from '#game/art/paint/paths.ts'
import { facingFactors, mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { bothSides, coloursOfSet } from '#game/art/sets/setKit.ts'
import { positiveMod } from '#game/model/numbers.ts'

const { c, lc, d, a } = coloursOfSet('boxrocket')
const crayon = { red: '#ff3a3a', yellow: '#ffd23a', blue: '#2a8aff', green: '#3ac84a', orange: '#ff8a1a' }
const tape = '#f0f0dc'

/**
 * Adds two waves of different speeds so the flame looks uneven. The result stays between -0.35 and
 * 0.35, a range the flame lengths in item depend on.
 */
const flickerAt = (time: number) => 0.2 * Math.sin(16 * time) + 0.15 * Math.sin(7 * time)

export const boxrocket: SetArt = {
  front(ctx, time) {
    line(polygon(ctx, [-10, -9, 10, -9], false), d, 0.4)
    ctx.lineCap = 'round'
    // The arc stops at 6.2, just short of a full turn, which leaves the small gap of a hand-drawn
    // circle.
    line(ellipse(ctx, -5, -13, 1.8, 1.8, 0, 0, 6.2), crayon.red, 0.7)
    line(ellipse(ctx, -0.6, -13, 1.6, 1.6, 0, 0.2, 6.4), crayon.green, 0.7)
    line(polygon(ctx, [3, -14.6, 7, -14.6, 7, -11.6, 3, -11.6]), crayon.yellow, 0.7)
    line(ellipse(ctx, 0, -4, 3.4, 3.4, 0, Math.PI, 2 * Math.PI), crayon.blue, 0.7)
    // Swings from π to 2π, the upper half of the dial. When the sine is 0 the angle is 1.5π and
    // the needle points straight up to y -7.
    const needle = Math.PI + (Math.PI * (1 + Math.sin(2 * time))) / 2
    line(polygon(ctx, [0, -4, 3 * Math.cos(needle), -4 + 3 * Math.sin(needle)], false), crayon.blue, 0.7)
    line(polygon(ctx, [-8, -1, -8, -7, -5, -6, -8, -5], false), crayon.orange, 0.7)
    ctx.lineCap = 'butt'
    fillRectColor(ctx, -10, -17, 20, 1, 'rgba(255,255,255,.25)')
  },

  pixFront(plot, time) {
    plot(-6, -7, 12, 1, d)
    plot(-4, -11, 2, 2, crayon.red)
    plot(-1, -11, 2, 2, crayon.green)
    plot(2, -11, 3, 2, crayon.yellow)
    plot(-2, -4, 5, 1, crayon.blue)
    plot(-2, -5, 1, 1, crayon.blue)
    plot(2, -5, 1, 1, crayon.blue)
    plot(Math.floor(2 * time) % 2 ? -1 : 1, -6, 1, 1, crayon.blue)
    plot(-6, -5, 1, 4, crayon.orange)
    plot(-5, -5, 2, 1, crayon.orange)
  },

  sil(ctx, time, facing) {
    const { sc } = facingFactors(facing)
    ctx.lineWidth = 1.1
    // The box edges, folds and tape are multiplied by sc, so they narrow together as the facing
    // changes.
    const [left, right] = [-11 * sc, 11 * sc]
    fillStroke(polygon(ctx, [left, -18, right, -18, right, 0, left, 0]), c)
    for (let fold = 0; fold < 6; fold++) {
      const x = (-10 + 4 * fold) * sc
      line(polygon(ctx, [x, -17, x, -1], false), d, 0.4)
    }
    bothSides(
      ctx,
      (side) => {
        // The origin sits on the box's top corner, which acts as the hinge. Adding side to the
        // sine's argument puts the flaps out of step.
        withTransform(ctx, 11, -18, 0.5 + 0.08 * Math.sin(3 * time + side), () =>
          fillStroke(polygon(ctx, [0, 0, 9, -2, 9, 2, 0, 4]), lc),
        )
        fillStroke(polygon(ctx, [11, -8, 18, 0, 18, 6, 11, 0]), a)
        fillRectColor(ctx, 13.4, -1, 1, 3, '#ffffff')
      },
      facing,
    )
    // The tape is painted last and is translucent, so the folds beneath it still show.
    fillRectColor(ctx, left, -12, 22 * sc, 2.4, 'rgba(240,240,220,.75)')
    fillRectColor(ctx, -1.2 * sc, -18, 2.4 * sc, 18, 'rgba(240,240,220,.75)')
  },

  pixSil(plot, time, facing, shade) {
    const { P, row, both } = mirrorPlot(plot, facing)
    // positiveMod keeps the result at 0 or 1 even for a negative time, where a plain remainder
    // could be -1 and fail the comparison.
    const isRaised = positiveMod(Math.floor(3 * time), 2) === 1
    for (let y = -13; y <= -1; y++) row(y, 9, y === -9 ? tape : y % 2 ? c : shade(c, -0.08))
    plot(-1, -13, 2, 13, tape)
    both((side) => {
      for (let i = 0; i < 6; i++) {
        // Only the two outermost of the six flap cells lift, so the flap seems to bend at its tip.
        const lift = i > 3 && isRaised ? 1 : 0
        P(side, 9 + i, -14 - Math.round(0.6 * i) - lift, 1, 2, lc)
      }
      // The fin widens downwards, from the minimum of 1 cell at y -6 to 5 cells at y 3.
      for (let y = -6; y <= 3; y++) P(side, 9, y, Math.max(1, Math.round(0.6 * (y + 6))), 1, a)
      P(side, 11, -1, 1, 2, '#ffffff')
    })
  },

  itemPlacement: { py: -18, sx: 1.3, s: 1.12 },

  item(ctx, time, pixel, plot) {
    const flicker = flickerAt(time)
    if (pixel) {
      const flame = [crayon.yellow, crayon.orange, crayon.red] as const
      // The rockets are 4 cells wide, so starting at 9 and -13 makes them span 9 to 13 and -13 to
      // -9, mirrored around x 0.
      for (const x of [9, -13]) {
        plot(x, -26, 4, 14, lc)
        plot(x, -26, 1, 14, '#ffffff')
        plot(x + 1, -29, 2, 3, crayon.red)
        plot(x + 1, -30, 1, 1, crayon.red)
        // The flicker changes the flame by at most two rows, giving 3 to 7 rows.
        for (let row = 0; row <= 4 + Math.round(6 * flicker); row++) {
          // Odd rows are two cells narrower and start one cell further in, which gives the flame a
          // ragged edge: widths run 4, 2, 4, 2, 3, 1, 3.
          const width = 4 - 2 * (row % 2) - (row > 3 ? 1 : 0)
          plot(x + (row % 2), -12 + row, Math.max(1, width), 1, flame[row % 3]!)
        }
      }
      return
    }
    ctx.lineWidth = 1
    for (const side of [-1, 1]) {
      const x = 11 * side
      fillStroke(polygon(ctx, [x - 2.6, -28, x + 2.6, -28, x + 2.6, -12, x - 2.6, -12]), lc)
      for (let band = 0; band < 5; band++) {
        line(polygon(ctx, [x - 2.6, -26 + 3 * band, x + 2.6, -24.6 + 3 * band], false), d, 0.4)
      }
      fillStroke(polygon(ctx, [x - 2.6, -28, x, -34, x + 2.6, -28]), crayon.red)
      strokeFill(ellipse(ctx, x, -23, 1.2), crayon.blue)
      ctx.lineCap = 'round'
      // Red is the longest and widest scribble and goes first, so the shorter orange and yellow
      // ones stay visible on top.
      for (const [i, colour] of [crayon.red, crayon.orange, crayon.yellow].entries()) {
        const scribble = Array.from({ length: 9 }, (_, step) => {
          const along = step / 8
          // The swing shrinks along the flame: red starts at 2.6 and ends at 1.04, so the scribble
          // narrows to a tip.
          const wiggle = Math.sin(14 * along + 20 * time + i) * (2.6 - 0.6 * i) * (1 - 0.6 * along)
          return [x + wiggle, -12 + along * (9 - 2 * i) * (1 + flicker)]
        })
        line(polygon(ctx, scribble.flat(), false), colour, 0.9)
      }
      ctx.lineCap = 'butt'
    }
    // Reaches 0.6 past the inner edge of both rockets at 8.4, which ties them together visually.
    fillRectColor(ctx, -9, -20, 18, 2, 'rgba(240,240,220,.8)')
  },

  trail(ctx, x, y, size, serial, time, age) {
    withTransform(ctx, x, y + 12 * age, 0, () => {
      // The flame's length varies from 2.2 to 3.4 times size, and serial shifts the rhythm so that
      // neighbouring flames differ.
      const length = size * (2.8 + 0.6 * Math.sin(26 * time + serial))
      const tongue = [
        [-1.6 * size, 0.4 * length, 0.4 * size * Math.sin(18 * time + serial), length],
        [1.6 * size, 0.4 * length, size, 0],
      ]
      fill(curve(ctx, [-size, 0], tongue), serial % 2 ? '#ff641d' : '#ff982c')
      fill(ellipse(ctx, 0, 0.2 * length, 0.45 * size, 0.36 * length), '#fff3a0')
      fillRectColor(ctx, -0.2 * size, 0, 0.4 * size, 0.8 * size, '#ffffff')
    })
  },
}
