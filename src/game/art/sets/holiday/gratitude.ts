/*
 * Draws a woven autumn costume: two patterned bands with a fringe on the front, striped panels at
 * the sides with leaves circling the body, a paper lantern, and sprouting seeds as the trail. The
 * smooth and pixel silhouettes both take their leaves from `leavesAt`, which keeps angles and
 * colours equal in the two styles. Sway is computed from `time` and reaches only loose ends, so
 * cloth stays fixed where it is attached.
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
import { bothSides, cellSwayAt, coloursOfSet, swayAt } from '#game/art/sets/setKit.ts'

const { c, lc, d, a, b } = coloursOfSet('gratitude')
const autumn = ['#d84a1a', '#e8a020', '#a83a1a'] as const
const paper = '#f8b860'

/** Returns the angles and colours of six leaves that circle the body every seven seconds. */
const leavesAt = (time: number) =>
  Array.from({ length: 6 }, (_, leaf) => ({
    angle: 0.9 * time + (leaf * Math.PI) / 3,
    colour: autumn[leaf % 3]!,
  }))

export const gratitude: SetArt = {
  front(ctx, time) {
    for (const [y, colour] of [
      [-14, a],
      [-8, b],
    ] as const) {
      fillRectColor(ctx, -10, y - 2.2, 20, 4.4, d)
      // Lozenges 3 wide at steps of 3 touch at their side corners and form an unbroken chain.
      for (let x = -9; x <= 9; x += 3)
        fill(polygon(ctx, [x, y - 2, x + 1.5, y, x, y + 2, x - 1.5, y]), colour)
    }
    fillRectColor(ctx, -10, -11.2, 20, 0.8, lc)
    fillRectColor(ctx, -10, -5.2, 20, 0.8, lc)
    for (let strand = 0; strand < 15; strand++) {
      const x = -9.5 + 1.3 * strand
      // Only the strand's lower end moves. Using `x` as the phase sends a ripple along the fringe.
      line(polygon(ctx, [x, -2, x + 0.6 * Math.sin(4 * time + x), 0.6], false), lc, 0.6)
    }
  },

  pixFront(plot, time) {
    for (const [y, colour] of [
      [-11, a],
      [-7, b],
    ] as const) {
      plot(-6, y - 1, 12, 3, d)
      // Each cross is 3 cells wide, so these four centres fill the band exactly, from -6 to 5.
      for (const x of [-5, -2, 1, 4]) {
        plot(x, y - 1, 1, 1, colour)
        plot(x - 1, y, 3, 1, colour)
        plot(x, y + 1, 1, 1, colour)
      }
    }
    const step = Math.floor(4 * time) % 2
    for (let x = -6; x <= 4; x += 2) plot(x + step, -2, 1, 2, lc)
  },

  sil(ctx, time, facing) {
    const sway = swayAt(time)
    const panel = [
      [16, -12, 14 + sway, 2],
      [10 + sway, 3],
      [11, -8, 5, -12],
    ]
    bothSides(
      ctx,
      () => {
        fillStroke(curve(ctx, [6, -16], panel), lc)
        for (let tick = 0; tick < 6; tick++) {
          // The ticks step down along the panel's slope, from (8, -13) to (11, 0).
          const [x, y] = [8 + 0.6 * tick, -13 + 2.6 * tick]
          line(polygon(ctx, [x, y, x + 3, y + 1.2], false), a, 0.7)
        }
      },
      facing,
    )
    const { sc } = facingFactors(facing)
    const leaf = [
      [2.2, -0.5, 0, 2.4],
      [-2.2, -0.5, 0, -2.4],
    ]
    for (const { angle, colour } of leavesAt(time)) {
      const [x, y] = [17 * sc * Math.cos(angle), -10 + 6 * Math.sin(angle)]
      // Doubling the angle makes a leaf tumble twice for each lap around the body.
      withTransform(ctx, x, y, 2 * angle, () => {
        atOpacity(ctx, Math.sin(angle) > 0 ? 0.5 : 1, () => fill(curve(ctx, [0, -2.4], leaf), colour))
      })
    }
  },

  pixSil(plot, time, facing, shade) {
    const { P, pt, both } = mirrorPlot(plot, facing)
    const sway = cellSwayAt(time)
    both((side) => {
      for (let y = -12; y <= 2; y++) {
        // The panel slants out from 6 at the top to 10 at row 2. Sway moves only the rows below
        // -2, by whole cells.
        const x = 6 + Math.round(0.3 * (y + 12)) + (y > -2 ? sway : 0)
        const weave = y % 2 ? lc : shade(lc, -0.15)
        // Every third row takes the stripe colour ahead of the weave. Negative rows work too: the
        // remainder is -0, which equals 0, or negative, which still counts as true in the test
        // above.
        P(side, x, y, 3, 1, y % 3 === 0 ? a : weave)
      }
    })
    for (const { angle, colour } of leavesAt(time)) {
      pt(14 * Math.cos(angle), -10 + 5 * Math.sin(angle), colour, 2, 2)
    }
  },

  itemLayer: 'front',

  item(ctx, time, pixel, plot) {
    const top = -36 + 1.5 * Math.sin(1.8 * time)
    // Ranges from 0.4 to 0.8. The pixel lantern turns this into two colours, split at the midpoint
    // 0.6; the smooth one uses it for the glow's opacity and the flame's size.
    const flicker = 0.6 + 0.2 * Math.sin(6 * time)
    if (pixel) {
      plot(10, top, 7, 8, paper)
      plot(10, top, 7, 1, b)
      plot(10, top + 7, 7, 1, b)
      plot(12, top + 2, 3, 4, flicker > 0.6 ? '#fff6c0' : '#ffd870')
      plot(13, top + 8, 1, 3, a)
      return
    }
    // The middle of the pixel lantern, which is 7 cells wide from 10, so both styles hang in the
    // same place.
    const x = 13.5
    fillCircle(ctx, x, top + 4, 8, `rgba(255,200,100,${0.35 * flicker})`)
    fillStroke(ellipse(ctx, x, top + 4, 4, 5), paper)
    // Narrow ellipses as tall as the lantern look like ribs on a rounded surface.
    for (const radius of [2.6, 0.6]) line(ellipse(ctx, x, top + 4, radius, 5), b, 0.6)
    fillCircle(ctx, x, top + 5, 1.2 * flicker + 0.4, '#fff6c0')
    // The control point swings while both ends hold their `x`, so the tassel bends instead of
    // sliding.
    const tassel = [[x + 2 * Math.sin(3 * time), top + 12, 13, top + 14]]
    line(curve(ctx, [x, top + 9], tassel, false), a, 0.7)
  },

  extras({ ctx, glowAt, orbitAround, sparkleAt }) {
    glowAt(0, -8, 14, 'rgba(255,200,90,.35)')
    orbitAround(8, 12, 4, 0.8, -16, (x, y, index, isInFront) => {
      // Skips sparkles that are hidden behind the head.
      if (!isInFront && Math.abs(x) < 11) return
      atOpacity(ctx, isInFront ? 1 : 0.5, () => sparkleAt(x, y, 1.2, index % 2 ? '#ffe8a0' : '#ffffff'))
    })
  },

  trail(ctx, x, y, size, _serial, _time, age) {
    // The stem is full length at an age of 0.4. The glow on its tip grows from nothing and
    // brightens by the same factor.
    const growth = Math.min(1, 2.5 * age)
    const [seedY, tipY] = [y - 4 * age, y - 4 * age - 2 * size * growth]
    fill(ellipse(ctx, x, seedY, 0.6 * size, 0.4 * size), c)
    line(polygon(ctx, [x, seedY, x, tipY], false), '#5ad8a0', 0.7)
    fillCircle(ctx, x, tipY, 0.5 * size * growth, `rgba(255,240,170,${growth})`)
  },
}
