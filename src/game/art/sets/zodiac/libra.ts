/*
 * Paints a costume of balance: a sash with a chain belt, ribbon loops with small plates, a pair of
 * scales above the head, circling stars and a trail of tiny scales. Slow sine waves of time drive
 * the movement, and the parts of a scale are derived from the same tilt or rise so that they stay
 * attached to each other. The cell style rounds these values to whole cells before sharing them
 * out.
 */
import { fillRectColor, fillStarPath } from '#game/art/paint/artPrimitives.ts'
import {
  atOpacity,
  curve,
  ellipse,
  fill,
  inkedLine,
  line,
  polygon,
  strokeFill,
  withTransform,
} from '#game/art/paint/paths.ts'
import { mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { bothSides, coloursOfSet } from '#game/art/sets/setKit.ts'

const { a, b } = coloursOfSet('libra')
const blue = '#6a8aff'
const brass = '#d8b04a'
const bronze = '#a8801a'
const gold = '#e8c040'
const paleGold = '#ffe890'
const rose = '#ffb0c8'
const sky = '#a8c8ff'

export const libra: SetArt = {
  front(ctx) {
    fill(polygon(ctx, [-9, -16, -4, -17, 9, -3, 5, 0]), a)
    for (const shine of [-7.6, -5.6]) {
      line(polygon(ctx, [shine, -15.8, shine + 13, -2], false), 'rgba(255,255,255,.6)', 0.5)
    }
    // Each link is a pair of small squares, the second half a step further right and lower, which
    // makes the belt look woven.
    for (let x = -10; x <= 10; x += 1.6) {
      fillRectColor(ctx, x, -6.5, 0.9, 1.2, b)
      fillRectColor(ctx, x + 0.8, -5.6, 0.9, 1.2, bronze)
    }
  },

  pixFront(plot) {
    for (let step = 0; step < 12; step++) plot(-6 + step, -12 + step, 3, 1, a)
    for (let x = -6; x <= 5; x++) plot(x, -5, 1, 1, x % 2 ? bronze : b)
    plot(-4, -11, 1, 1, '#ffffff')
  },

  sil(ctx, time, facing) {
    bothSides(
      ctx,
      (side) => {
        // Adding side, which differs in sign, puts the two ribbons out of step instead of letting
        // them mirror each other. The end moves between y 2 and 6 and carries the plate along.
        const end = 4 + 2 * Math.sin(2 * time + side)
        const loop = [
          [14, -24, 27, -14, 20, -6],
          [15, 0, 9, -7, 14, -8],
          [21, -9, 22, -2, 18, end],
        ]
        line(curve(ctx, [8, -14], loop, false), side < 0 ? a : blue, 2.2)
        ctx.lineWidth = 1
        strokeFill(ellipse(ctx, 18, end + 1, 3, 1), brass)
      },
      facing,
    )
  },

  pixSil(plot, time, facing, shade) {
    const { P, both } = mirrorPlot(plot, facing)
    both((side) => {
      const rise = Math.round(2 * Math.sin(2 * time + side))
      const ribbon = side * facing < 0 ? a : blue
      for (let cell = 0; cell < 28; cell++) {
        const angle = (2 * Math.PI * cell) / 28
        // The doubled angle in y traces a figure eight lying on its side, which crosses itself at
        // x 11. The whole-cell rise is added last, so the loop moves as one piece with the plate
        // below it.
        const [x, y] = [11 + 5 * Math.sin(angle), -8 + 5 * Math.sin(2 * angle) + rise]
        P(side, x, y, 2, 2, cell % 4 === 0 ? shade(ribbon, 0.4) : ribbon)
      }
      P(side, 14, -2 + rise, 1, 3, bronze)
      P(side, 12, 1 + rise, 6, 1, brass)
      P(side, 12, 1 + rise, 2, 1, '#fff0b0')
      P(side, 13, 2 + rise, 4, 1, bronze)
    })
  },

  item(ctx, time, pixel, plot) {
    const tilt = Math.sin(1.6 * time)
    const y = -53 + Math.sin(2.2 * time)
    if (pixel) {
      const top = Math.round(y)
      // Only the pans move in this style; the beam stays level. A value of 1 lengthens the left
      // chain from 3 to 4 cells and shortens the right one to 2.
      const lower = Math.round(1.5 * tilt)
      plot(-2, top - 3, 4, 1, paleGold)
      plot(-1, top - 1, 2, 9, bronze)
      plot(-3, top + 8, 6, 1, bronze)
      plot(-10, top, 20, 1, gold)
      for (const [x, colour, sink] of [
        [-12, a, lower],
        [7, blue, -lower],
      ] as const) {
        plot(x + 2, top + 1, 1, 3 + sink, gold)
        plot(x, top + 4 + sink, 5, 1, gold)
        plot(x + 1, top + 5 + sink, 3, 1, colour)
      }
      return
    }
    line(ellipse(ctx, 0, y - 4, 3.4, 1), paleGold, 0.8)
    ctx.lineWidth = 0.8
    inkedLine(polygon(ctx, [0, y - 1.6, 0, y + 9], false), gold, 1.4)
    strokeFill(ellipse(ctx, 0, y + 9.4, 3.4, 1.2), gold)
    // The beam's half length of 9 is turned by at most 0.25 radians, so its ends move on a circle
    // and the beam keeps its length.
    const [reach, drop] = [9 * Math.cos(0.25 * tilt), 9 * Math.sin(0.25 * tilt)]
    inkedLine(polygon(ctx, [-reach, y - drop, reach, y + drop], false), gold, 1.2)
    for (const side of [-1, 1]) {
      const [x, end] = [side * reach, y + side * drop]
      // The pan hangs straight below the beam's end, however far the beam tilts.
      const pan = end + 6
      line(polygon(ctx, [x - 3.4, pan, x, end, x + 3.4, pan], false), bronze, 0.6)
      strokeFill(ellipse(ctx, x, pan, 3.6, 2, 0, 0, Math.PI), side < 0 ? a : blue)
    }
  },

  extras({ ctx, pixel, cell, orbitAround }) {
    orbitAround(4, 15, 3, 1.2, -50, (x, y, star, isInFront) => {
      const colour = star % 2 ? rose : sky
      if (pixel) {
        cell(x, y - 1, colour, 1, 3)
        cell(x - 1, y, colour, 3, 1)
        return
      }
      ctx.fillStyle = colour
      // Stars on the far half of the orbit are painted at half opacity, which sets them behind the
      // head.
      atOpacity(ctx, isInFront ? 1 : 0.5, () => fillStarPath(ctx, x, y, 1.8, 0.7))
    })
  },

  trail(ctx, x, y, size, serial, time, age) {
    // Moves the origin to the beam's middle, so the scale rocks around that point while it rises
    // with age. The serial shifts the rocking, so that successive scales tilt differently.
    withTransform(ctx, x, y - 4 * age, 0.35 * Math.sin(3 * time + serial), () => {
      line(polygon(ctx, [-1.8 * size, 0, 1.8 * size, 0], false), gold, 0.7)
      line(polygon(ctx, [0, 0, 0, -size], false), gold, 0.7)
      for (const side of [-1, 1]) {
        const bowl = ellipse(ctx, 1.8 * side * size, 0.2 * size, 0.7 * size, 0.7 * size, 0, 0, Math.PI)
        fill(bowl, serial % 2 ? rose : sky)
      }
    })
  },
}
