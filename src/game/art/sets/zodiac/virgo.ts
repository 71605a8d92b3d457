/*
 * Paints the parts of the 'virgo' set: a belted front, a robe with wheat at the sides, a wreath,
 * falling petals and a trail. As in the other set, front and sil have cell-based twins in pixFront
 * and pixSil, while item and extras choose the style by pixel. The robe is narrowed and turned by
 * the factors from facingFactors, and its lower part follows the sway. All positions are worked
 * out anew from time or age.
 */
import { fillCircle } from '#game/art/paint/artPrimitives.ts'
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
import {
  bothSides,
  cellSwayAt,
  coloursOfSet,
  drawFlower,
  swayAt,
  verticalFade,
} from '#game/art/sets/setKit.ts'

const { c, a, b } = coloursOfSet('virgo')
const robe = '#fbfaf4'
const wheat = '#d8b04a'
const grain = '#f0d070'
const leafColours = ['#d8a83a', '#5aa86a'] as const

/** Returns the corners of a border shaped like the top of a castle wall. */
const battlements = (y: number) =>
  Array.from({ length: 18 }, (_, step) => [step - 9, y - (step % 2), step - 8, y - (step % 2)]).flat()

export const virgo: SetArt = {
  front(ctx) {
    // Each step adds two points at one height, and the next step starts at the same x one unit
    // higher or lower, which gives the upright edges. For -15.5 the line begins (-9, -15.5), (-8,
    // -15.5), (-8, -16.5), (-7, -16.5).
    for (const y of [-15.5, -2.5]) line(polygon(ctx, battlements(y), false), a, 0.6)
    line(curve(ctx, [-10, -7], [[0, -5, 10, -7]], false), b, 1)
    line(curve(ctx, [2, -6], [[2.2, -4.4, 3, -3]], false), b, 0.7)
    line(curve(ctx, [3.4, -6], [[3.7, -4.6, 4.6, -3.6]], false), b, 0.7)
    fill(polygon(ctx, [0, -13, 1.5, -10.5, 0, -8, -1.5, -10.5]), a)
  },

  pixFront(plot) {
    for (const y of [-12, -2]) {
      for (let pair = 0; pair < 6; pair++) {
        plot(-6 + 2 * pair, y, 1, 1, a)
        // Each odd pair ends in c, so the row repeats a, a, a, c, with c at -3, 1 and 5.
        plot(-5 + 2 * pair, y, 1, 1, pair % 2 ? c : a)
      }
    }
    plot(-6, -6, 12, 1, b)
    plot(2, -5, 1, 3, b)
    plot(4, -5, 1, 2, b)
    plot(0, -10, 1, 1, a)
    plot(-1, -9, 3, 1, a)
    plot(0, -8, 1, 1, a)
  },

  sil(ctx, time, facing) {
    const { sc } = facingFactors(facing)
    const sway = swayAt(time)
    // Both lower corners move by the same -sway, so the hem shifts as a whole while the shoulders
    // at ±9 * sc stay put.
    const [left, right] = [-14 * sc - sway, 14 * sc - sway]
    const outline = [
      [0, -19, 9 * sc, -16],
      [18 * sc, -2, right, 6],
      [(left + right) / 2, 12 + sway, left, 6],
      [-18 * sc, -2, -9 * sc, -16],
    ]
    fillStroke(curve(ctx, [-9 * sc, -16], outline), robe)
    const hem = Array.from({ length: 15 }, (_, step) => {
      const x = -13 * sc - sway + 1.86 * sc * step
      const y = 5.2 + 2.4 * Math.sin((Math.PI * step) / 14) - (step % 2)
      return [x, y, x + 1.86 * sc, y]
    })
    // The slice drops the last point, which is two numbers. Before scaling and sway, the border
    // then ends at -13 + 14 * 1.86 = 13.04, level with its start at -13; the extra point would be
    // at 14.9, beyond the robe's corner at 14.
    line(polygon(ctx, hem.flat().slice(0, -2), false), a, 0.7)
    bothSides(
      ctx,
      () => {
        for (const y of [-14, -10, -6, -2]) {
          line(curve(ctx, [10, y + 1], [[10.4, y - 1.6, 13, y - 1, 12, y + 0.8]], false), wheat, 0.6)
        }
      },
      facing,
    )
  },

  pixSil(plot, time, facing, shade) {
    const { P, row, pt, both } = mirrorPlot(plot, facing)
    const { ws, flip } = facingFactors(facing)
    const sway = cellSwayAt(time)
    for (let y = -12; y <= 4; y++) {
      // The half width is 8 down to row -6 and then grows to 13 at row 4, since 0.45 * 10 = 4.5
      // rounds up to 5.
      const half = 8 + Math.round(0.45 * Math.max(0, y + 6))
      const shift = y > -2 ? -sway : 0
      row(y, half, shade(robe, y % 2 ? 0 : -0.06), shift)
      // Finds the outermost cell of the row for the shading. A half width of 8 at ws 1 gives 7, so
      // the cell is 7 or, when flipped, -8. The minimum of 1 keeps the edge from going below 0
      // when the robe is very narrow.
      const edge = Math.max(1, Math.round(half * ws)) - 1
      plot((flip > 0 ? edge : -edge - 1) + Math.round(shift * flip), y, 1, 1, shade(robe, -0.22))
    }
    for (let step = 0; step <= 10; step++) {
      const x = -11 + 2 * step - sway / 2
      pt(x, 3 + (step % 2), a)
      pt(x, 5, shade(robe, -0.3), 2)
    }
    both((side) => {
      for (let ear = 0; ear < 5; ear++) P(side, 8 + (ear % 2), -10 + 2 * ear, 1, 2, wheat)
      P(side, 8, -1, 2, 1, shade(wheat, 0.3))
    })
  },

  item(ctx, time, pixel, plot) {
    for (let leaf = 0; leaf < 9; leaf++) {
      // Spreads nine leaves evenly from 1.12π to 1.88π. Leaf 4 is at 1.5π, which is straight up
      // because y grows downwards.
      const angle = Math.PI * (1.12 + 0.095 * leaf)
      const colour = leafColours[leaf % 2]!
      const isGreen = leaf % 2 === 1
      if (pixel) {
        const [x, y] = [12 * Math.cos(angle) - 1, -22 + 12 * Math.sin(angle)]
        plot(x, y, 2, 2, colour)
        plot(x, y, 1, 1, isGreen ? '#8ad49a' : grain)
        continue
      }
      // The extra quarter turn points each leaf's long axis away from the wreath's centre, with
      // negative y towards the outer tip.
      withTransform(ctx, 12.5 * Math.cos(angle), -21 + 12.5 * Math.sin(angle), angle + Math.PI / 2, () => {
        strokeFill(ellipse(ctx, 0, 0, isGreen ? 1.2 : 0.9, 2.6), colour)
        // Leaves just this callback; the loop goes on with the next leaf.
        if (isGreen) return
        fillCircle(ctx, 0, -1.1, 0.4, grain)
        fillCircle(ctx, 0, 0.5, 0.4, grain)
      })
    }
    if (pixel) {
      plot(-1, -35, 3, 3, '#4a8ad8')
      plot(0, -34, 1, 1, '#ffffff')
      return
    }
    const petals = { colour: '#4a8ad8', radius: 1.1, distance: 1.5, turn: 0.5 * time }
    drawFlower(ctx, 0, -34, petals, { colour: '#ffffff', radius: 0.8 })
  },

  extras({ ctx, time, pixel, cell }) {
    if (pixel) {
      for (let fallen = 0; fallen < 6; fallen++) {
        const phase = (0.4 * time + fallen / 6) % 1
        const x = -12 + 5 * fallen + Math.sin(7 * phase)
        cell(x, -46 + 14 * phase, fallen % 2 ? grain : '#ffffff', 1, 2)
      }
      return
    }
    const light = verticalFade(ctx, -56, 'rgba(160,200,255,0)', -30, 'rgba(200,225,255,.35)')
    fill(polygon(ctx, [-4, -56, 4, -56, 12, -30, -12, -30]), light)
    for (let fallen = 0; fallen < 7; fallen++) {
      // Offsets of a seventh spread the petals over the fall. Each starts again at the top after
      // 2.5 units of time, and the fade to 0 below hides that jump.
      const phase = (0.4 * time + fallen / 7) % 1
      const sway = Math.sin(7 * phase)
      atOpacity(ctx, 1 - phase, () =>
        fill(
          ellipse(ctx, -12 + 4 * fallen + sway, -48 + 16 * phase, 0.6, 1.3, sway),
          fallen % 2 ? grain : '#ffffff',
        ),
      )
    }
  },

  trail(ctx, x, y, size, serial, _time, age) {
    const sway = Math.sin(5 * age + serial)
    withTransform(ctx, x + 3 * sway, y + 5 * age, 0.6 * sway, () => {
      if (serial % 3) {
        fill(ellipse(ctx, 0, 0, 0.5 * size, 1.1 * size), '#e8c050')
        return
      }
      line(polygon(ctx, [0, 1.5 * size, 0, -1.5 * size], false), '#ffffff', 0.6)
      for (let barb = 0; barb < 5; barb++) {
        // The roots climb from 0.5 to -1.3 times the size, and each barb ends half a size higher,
        // so the top one reaches -1.8, past the spine's end at -1.5.
        const root = (0.5 - 0.45 * barb) * size
        line(polygon(ctx, [0, root, 0.8 * size, root - 0.5 * size], false), '#ffffff', 0.6)
      }
    })
  },
}
