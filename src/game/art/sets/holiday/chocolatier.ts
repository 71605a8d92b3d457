/*
 * Draws one set's artwork in two styles: smooth canvas paths in front and sil, coarse cells
 * through plot in pixFront and pixSil, with item choosing by its pixel flag. No state is kept
 * between frames; movement comes from time, or from age in the trail. Overlaps depend on painting
 * order, so later calls cover earlier ones.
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
import { facingFactors, mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { bothSides, coloursOfSet } from '#game/art/sets/setKit.ts'

const { c, lc, d, a, b } = coloursOfSet('chocolatier')
const eggs = ['#ff9ac8', '#7ac8ff', '#ffe070'] as const
const wicker = '#c8964a'
const darkWicker = '#a8743a'

export const chocolatier: SetArt = {
  front(ctx, time) {
    fillRectColor(ctx, 0, -17, 10, 17, lc)
    for (const y of [-14, -10, -6]) {
      for (const x of [-3, 3]) {
        fillCircle(ctx, x, y, 1.1, a)
        fillRectColor(ctx, x - 0.8, y - 0.4, 1.6, 0.5, b)
      }
    }
    // The phase climbs from 0 towards 1 and jumps back: time 1 gives 0.6, time 2 gives 0.2. The
    // drip point that uses 4 * phase sinks from y -6 towards -2 and then snaps up again.
    const phase = (0.6 * time) % 1
    const drip = [
      [-5, -10],
      [-5, -8],
      [-6, -6 + 4 * phase, -7, -8],
      [-8, -5 - phase, -9, -8],
    ]
    fill(curve(ctx, [-9, -10], drip), d)
  },

  pixFront(plot, time) {
    plot(0, -12, 6, 11, lc)
    for (const y of [-10, -7, -4]) {
      plot(-2, y, 1, 1, a)
      plot(2, y, 1, 1, a)
    }
    plot(-6, -12, 3, 1, d)
    plot(-5, -11, 1, 1 + (Math.floor(4 * time) % 2), d)
  },

  sil(ctx, time, facing) {
    const { sc } = facingFactors(facing)
    // Seven scallops run from right to left, 4.33 apart, so their x goes from 13 to about -13
    // before scaling. Adding the index inside the sine makes the hem ripple instead of moving as
    // one piece.
    const hem = Array.from({ length: 7 }, (_, scallop) => {
      const x = (13 - 4.33 * scallop) * sc
      return [x - sc, 6.4 + 1.2 * Math.sin(2 * time + scallop), x - 2.2 * sc, 4]
    })
    const cape = [
      [10 * sc, -17],
      [17 * sc, -8, 15 * sc, 0, 13 * sc, 4],
      ...hem,
      [-15 * sc, 0, -17 * sc, -8, -10 * sc, -17],
    ]
    fillStroke(curve(ctx, [-10 * sc, -17], cape), c)
    const sash = [[-4 * sc, -12, 4 * sc, -8, 12 * sc, -10]]
    line(curve(ctx, [-12 * sc, -10], sash, false), lc, 0.8)
    bothSides(
      ctx,
      () => {
        withTransform(ctx, 14, -6, 0.4, () => {
          for (const end of [-1, 1]) {
            strokeFill(polygon(ctx, [2.2 * end, 0, 4.2 * end, -1.6, 4.2 * end, 1.6]), b)
          }
          // The sweet goes on last because the wrapper triangles start at 2.2, inside its radius
          // of 2.4, and their tips have to be hidden.
          strokeFill(ellipse(ctx, 0, 0, 2.4, 1.6), a)
        })
      },
      facing,
    )
  },

  pixSil(plot, time, facing, shade) {
    const { P, row, pt, both } = mirrorPlot(plot, facing)
    for (let y = -12; y <= 3; y++) row(y, 9 + Math.round((y + 12) / 4), y % 2 ? c : shade(c, 0.12))
    const turn = Math.floor(Math.floor(6 * time) / 2)
    // The remainder can be -1 for a negative sum, so Math.abs keeps the height at 1 or 2 cells.
    // With turn 0, drip -5 gives 2 and drip -4 gives 1.
    for (let drip = -5; drip <= 5; drip++) pt(2 * drip, 4, c, 2, 1 + Math.abs((turn + drip) % 2))
    for (let x = -10; x <= 10; x++) pt(x, -7 + Math.round(Math.sin(0.5 * x)), lc)
    both((side) => {
      P(side, 11, -5, 3, 2, a)
      P(side, 10, -5, 1, 2, b)
      P(side, 14, -5, 1, 2, b)
      P(side, 11, -5, 1, 1, '#ffffff')
    })
  },

  itemLayer: 'front',

  item(ctx, time, pixel, plot) {
    if (pixel) {
      plot(-14, -10, 9, 5, darkWicker)
      for (let x = -14; x <= -6; x += 2) plot(x, -9, 1, 4, wicker)
      plot(-12, -15, 3, 2, darkWicker)
      // Here egg is the index into eggs and x the left cell. The parity of x sets the bounce, so
      // the egg at -13 is up while the two at -10 and -8 are down.
      for (const [egg, x] of [-13, -10, -8].entries()) {
        plot(x, -13 - Math.abs((Math.floor(3 * time) + x) % 2), 3, 3, eggs[egg]!)
      }
      return
    }
    // The arc from PI to 2 * PI is the upper half, ending at the basket's top corners. Drawn
    // first, it stays behind the eggs.
    line(ellipse(ctx, -10, -9, 5, 5, 0, Math.PI, 2 * Math.PI), darkWicker, 1)
    for (const [index, egg] of eggs.entries()) {
      withTransform(ctx, -13 + 3 * index, -10, 0.15 * Math.sin(3 * time + index), () => {
        fillStroke(ellipse(ctx, 0, 0, 1.8, 2.4), egg)
        const band = [-1.6, 0, -1.6, -0.5, -0.8, -0.5, 0, 0.5, 0.8, -0.5, 1.6, -0.5]
        line(polygon(ctx, band, false), '#ffffff', 0.5)
      })
    }
    // The basket comes after the eggs and covers their lower ends, which reach down to about -7.6,
    // so they seem to lie inside.
    fillStroke(polygon(ctx, [-15, -9, -5, -9, -6, -4, -14, -4]), wicker)
    for (const y of [-7.5, -5.8]) line(polygon(ctx, [-14.6, y, -5.4, y], false), '#8a5420', 0.4)
  },

  extras({ ctx, orbitAround, dotAt }) {
    atOpacity(ctx, 0.7, () => {
      // A higher index sits higher and smaller: index 2 is raised by 4 and has size 0.8.
      const puff = (x: number, y: number, index: number) =>
        dotAt(x, y - 2 * index, 1.2 - 0.2 * index, '#e8d8c8')
      orbitAround(3, 5, 1.6, 1.5, -18, puff, -14)
    })
  },

  trail(ctx, x, y, size, serial, _time, age) {
    withTransform(ctx, x, y + 7 * age, serial + 5 * age, () => {
      ctx.lineCap = 'round'
      // The test for multiples of three comes first, so serials 0 to 5 give a, c, lc, a, lc, c.
      const colour = serial % 3 === 0 ? a : serial % 2 ? c : lc
      line(ellipse(ctx, 0, 0, 0.8 * size, 0.8 * size, 0, 0, 1.3 * Math.PI), colour, 0.6 * size)
    })
  },
}
