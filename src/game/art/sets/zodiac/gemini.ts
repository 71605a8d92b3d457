/*
 * Paints a costume split into two halves, one of day and one of night: a two-coloured chest, a
 * starry cloak, a face that is half sun and half moon, two orbiting discs and a trail of paired
 * discs. Chest and cloak have one method for smooth canvas shapes and one for cells, while the
 * face and the orbiting discs choose by their pixel flag. Nothing is stored between calls, so
 * motion comes only from the time, age and serial passed in. Later shapes cover earlier ones,
 * which fixes the order of painting.
 */
import { fillCircle, fillRectColor, fillStarPath } from '#game/art/paint/artPrimitives.ts'
import { curve, ellipse, fill, fillStroke, line, polygon } from '#game/art/paint/paths.ts'
import { facingFactors, mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { bothSides, coloursOfSet, swayAt } from '#game/art/sets/setKit.ts'
import { positiveMod } from '#game/model/numbers.ts'

const { c, lc, d, a, b } = coloursOfSet('gemini')
const night = '#1c2260'
const sun = '#ffd23a'
const moon = '#e8eaf6'
const eye = '#2a3070'

export const gemini: SetArt = {
  front(ctx) {
    fillRectColor(ctx, 0, -18, 11, 18, a)
    for (const [x, y] of [
      [-6, -13],
      [-3, -6],
      [-7, -4],
      [5, -13],
      [3, -7],
      [7, -4],
    ] as const) {
      ctx.fillStyle = x < 0 ? b : lc
      fillStarPath(ctx, x, y, 1.3, 0.5)
    }
    fill(polygon(ctx, [-4, -17, 0, -10, 0, -17]), a)
    fill(polygon(ctx, [4, -17, 0, -10, 0, -17]), c)
    fillRectColor(ctx, -11, -7.5, 22, 2.6, b)
    fillRectColor(ctx, -1.6, -8, 3.2, 3.6, d)
  },

  pixFront(plot) {
    plot(0, -12, 7, 11, a)
    plot(-1, -12, 1, 6, a)
    plot(1, -12, 1, 6, c)
    for (const [x, y] of [
      [-4, -9],
      [-3, -4],
      [-5, -3],
      [3, -9],
      [2, -5],
      [4, -3],
    ] as const) {
      const colour = x < 0 ? b : lc
      plot(x, y, 1, 1, colour)
      plot(x - 1, y + 1, 3, 1, colour)
    }
    plot(-6, -6, 12, 2, b)
    plot(-1, -6, 2, 2, d)
  },

  sil(ctx, time, facing) {
    const hem = 17 + swayAt(time)
    bothSides(
      ctx,
      (side) => {
        // Only the lowest corner depends on hem, so the cloak swings at its foot while the
        // shoulder stays put.
        const half = [
          [15, -20, 17, -13, hem, 3],
          [9, 6, 0, 2],
        ]
        fillStroke(curve(ctx, [0, -18], half), side < 0 ? night : a)
        ctx.fillStyle = side < 0 ? '#ffe070' : '#4a7aff'
        for (const [x, y] of [
          [9, -10],
          [13, -3],
          [6, -2],
          [12, -13],
        ] as const) {
          fillStarPath(ctx, x, y, 1.3 + 0.3 * Math.sin(4 * time + x), 0.5)
        }
      },
      facing,
    )
    const { sc } = facingFactors(facing)
    for (const x of [-2, 2]) fillStroke(ellipse(ctx, x * sc, -17, 2), b)
  },

  pixSil(plot, time, facing, shade) {
    const { P, both } = mirrorPlot(plot, facing)
    const frame = Math.floor(6 * time)
    both((side) => {
      // The product with facing swaps the night and day cloth when facing changes its sign.
      const isNight = side * facing < 0
      const cloth = isNight ? night : a
      for (let y = -12; y <= 3; y++) {
        // Widens the cloak downwards, from 3 cells at y -12 to 11 at y 3, where 7.5 rounds up to
        // 8. The edge cell at 3 + width replaces the outermost of them.
        const width = 3 + Math.round((y + 12) / 2)
        P(side, 4, y, width, 1, y === -12 ? shade(cloth, 0.3) : cloth)
        P(side, 3 + width, y, 1, 1, shade(cloth, -0.3))
      }
      const star = isNight ? '#ffe070' : '#4a7aff'
      for (const [x, y] of [
        [8, -8],
        [11, -2],
        [6, 1],
        [7, -4],
      ] as const) {
        P(side, x, y - 1, 1, 3, star)
        P(side, x - 1, y, 3, 1, star)
        // In frame 0 the star at (8, -8) gets a white centre, in frame 1 those at (6, 1) and (7,
        // -4), in frame 2 none and in frame 3 the one at (11, -2).
        if (positiveMod(x + y + frame, 4) === 0) P(side, x, y, 1, 1, '#ffffff')
      }
    })
    for (const x of [-3, 1]) {
      plot(x, -14, 2, 2, b)
      plot(x, -14, 1, 1, '#ffffff')
    }
  },

  item(ctx, _time, pixel, plot) {
    if (pixel) {
      plot(-11, -24, 1, 2, '#ff4ab8')
      plot(10, -24, 1, 2, '#3a3aa8')
      plot(-10, -25, 10, 6, sun)
      plot(0, -25, 10, 6, moon)
      plot(-8, -23, 3, 1, eye)
      plot(4, -23, 3, 1, eye)
      plot(-9, -21, 1, 1, '#c8a020')
      plot(-8, -20, 3, 1, '#c8a020')
      plot(4, -20, 3, 1, '#8a8ea8')
      plot(7, -21, 1, 1, '#8a8ea8')
      return
    }
    bothSides(ctx, (side) => {
      const half = [
        [5, -28.5, 11, -26],
        [12, -18, 5.5, -17, 0, -18.5],
      ]
      fillStroke(curve(ctx, [0, -26], half), side < 0 ? sun : moon)
      fill(ellipse(ctx, 5.5, -23, 2.2, 1, 0.25), eye)
    })
    // The mouths differ, so they can't be mirrored with the eyes. This arc is the lower part of
    // its ellipse and smiles, the next is the upper part and frowns; their different centres bring
    // both to about y -20.
    line(ellipse(ctx, -5.5, -21.5, 2, 2, 0, 0.2 * Math.PI, 0.8 * Math.PI), '#a87a10', 0.8)
    line(ellipse(ctx, 5.5, -18.8, 2, 2, 0, 1.2 * Math.PI, 1.8 * Math.PI), '#6a6e88', 0.8)
  },

  extras({ ctx, pixel, cell, glowAt, orbitAround }) {
    orbitAround(2, 15, 6, 1.8, -22, (x, y, index, isInFront) => {
      // Skips the sun and the moon while they are hidden behind the head.
      if (!isInFront && Math.abs(x) < 12) return
      const isMoon = index === 1
      if (pixel) {
        cell(x - 1, y - 1, isMoon ? moon : sun, 3, 3)
        cell(x - 1, y - 1, '#ffffff')
        if (isMoon) cell(x + 1, y, '#8a8ea8', 1, 2)
        return
      }
      glowAt(x, y, 5, isMoon ? 'rgba(200,210,255,.45)' : 'rgba(255,210,58,.5)')
      fillCircle(ctx, x, y, 2, isMoon ? moon : sun)
      // A smaller dark disc, shifted to the right and up, leaves a crescent of the moon visible at
      // the left.
      if (isMoon) fillCircle(ctx, x + 0.9, y - 0.4, 1.6, eye)
    })
  },

  trail(ctx, x, y, size, serial, _time, age) {
    const turn = 10 * age + serial
    // The sine moves the discs apart and the cosine changes their sizes, as if they circled each
    // other. At turn 0 both are in the middle, with radii of 0.9 and 0.3 times size.
    const [aside, nearer] = [2 * size * Math.sin(turn), 0.3 * Math.cos(turn)]
    fillCircle(ctx, x + aside, y, size * (0.6 + nearer), sun)
    fillCircle(ctx, x - aside, y, size * (0.6 - nearer), moon)
  },
}
