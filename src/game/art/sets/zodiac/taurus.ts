/*
 * Paints the parts of the 'taurus' set in two styles with a shared palette. front and sil draw
 * smooth shapes, while pixFront and pixSil build similar motifs from cells; item and extras serve
 * both styles and branch on pixel. Side pieces are described once and mirrored by bothSides or
 * mirrorPlot. Nothing is remembered between frames: movement comes from the time or age passed in.
 */
import { fillCircle, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import { curve, ellipse, fill, fillStroke, line, polygon, withTransform } from '#game/art/paint/paths.ts'
import { mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { bothSides, cellSwayAt, coloursOfSet, drawFlower, swayAt } from '#game/art/sets/setKit.ts'

const { lc, d, a, b } = coloursOfSet('taurus')
const rope = '#8a6a3a'
const leaves = ['#4a9a3a', '#6ac04a'] as const
const horn = '#fff6e0'
const gold = '#e8c040'
const bronze = '#a8801a'

/** The right edge of a toothed leaf that hangs from the origin, as x, y, x, y … */
const leafEdge = [1.7, 1, 1.3, 1.8, 2, 2.8, 1.3, 3.5, 1.4, 4.5] as const
/**
 * Runs down the right edge to the tip at (0, 6), then back up the left. The corners are x, y
 * pairs, so the indexes step by two, and going through them backwards keeps the outline from
 * crossing itself: after the tip comes (-1.4, 4.5), the mirror of the last right corner.
 */
const leaf = [
  0,
  0,
  ...leafEdge,
  0,
  6,
  ...[8, 6, 4, 2, 0].flatMap((corner) => [-leafEdge[corner]!, leafEdge[corner + 1]!]),
]

export const taurus: SetArt = {
  front(ctx) {
    for (let x = -8; x <= 8; x += 2.2) {
      line(curve(ctx, [x, -16], [[x + 2, -11, x - 2, -6, x, -1]], false), lc, 0.7)
    }
    line(curve(ctx, [-9, -4], [[-3, -8, 3, -1, 9, -6]], false), rope, 1.1)
    for (const y of [-13, -8]) {
      fillRectColor(ctx, -2.5, y, 5, 2.2, a)
      fillRectColor(ctx, -1.4, y + 0.6, 2.8, 1, d)
    }
    for (const [x, y] of [
      [-6, -12],
      [6, -10],
      [-4, -3],
    ] as const) {
      fill(ellipse(ctx, x, y, 1.4, 0.7, 0.6), b)
    }
  },

  pixFront(plot) {
    for (let x = -5; x <= 5; x += 2) plot(x, -12, 1, 11, lc)
    for (let knot = 0; knot < 12; knot++) {
      // The rounded wave is 1, 0 or -1, so the rope stays in rows -5 to -3. Knot 2 gives 1.5 *
      // sin(1.8) = 1.46, which rounds to 1 and lands in row -5.
      plot(-6 + knot, -4 - Math.round(1.5 * Math.sin(0.9 * knot)), 1, 1, rope)
    }
    for (const y of [-10, -7]) {
      plot(-2, y, 4, 2, a)
      plot(-1, y, 2, 1, d)
    }
    plot(-5, -9, 2, 1, b)
    plot(4, -8, 2, 1, b)
  },

  sil(ctx, time, facing) {
    const bellX = 13 + 0.5 * swayAt(time)
    bothSides(
      ctx,
      () => {
        ctx.lineWidth = 0.6
        for (let row = 0; row < 4; row++) {
          for (let place = 0; place < 3; place++) {
            const [x, y] = [9 + 2.6 * place + 0.6 * row, -17 + 4 * row + 1.2 * place]
            // Adding row and place to the phase makes neighbouring leaves swing one after another.
            // The turn stays between 0.3 and 0.5.
            const turn = 0.4 + 0.1 * Math.sin(2 * time + row + place)
            withTransform(ctx, x, y, -turn, () => fillStroke(polygon(ctx, leaf), leaves[(row + place) % 2]!))
          }
        }
        // The bells form a chain: the upper body ends at -3 + 2.8 + 1.6 = 1.4, so the lower strap,
        // which starts at 1, overlaps it.
        for (const y of [-3, 1]) {
          line(polygon(ctx, [bellX, y, bellX, y + 1.6], false), '#5a3a1a', 0.7)
          fillStroke(ellipse(ctx, bellX, y + 2.8, 1.2, 1.6), '#c08a3a')
          fillRectColor(ctx, bellX - 1.4, y + 3.4, 2.8, 1, '#6a4a22')
        }
      },
      facing,
    )
  },

  pixSil(plot, time, facing, shade) {
    const { P, both } = mirrorPlot(plot, facing)
    both((side) => {
      for (let row = 0; row < 4; row++) {
        for (let place = 0; place < 3; place++) {
          const [x, y] = [6 + 2 * place + row, -13 + 3 * row + (place % 2)]
          const colour = leaves[(row + place) % 2]!
          P(side, x, y, 2, 1, shade(colour, 0.25))
          P(side, x, y + 1, 3, 1, colour)
          // This cell lies on the leaf's middle row, so it must be painted after that row.
          P(side, x + 1, y + 1, 1, 1, '#2a5a22')
          P(side, x + 1, y + 2, 2, 1, shade(colour, -0.25))
        }
      }
      for (const [x, y] of [
        [11, -1],
        [11 + cellSwayAt(time), 2],
      ] as const) {
        P(side, x, y, 1, 1, '#5a3a1a')
        P(side, x, y + 1, 2, 2, '#c08a3a')
        P(side, x, y + 1, 1, 1, '#e8b860')
        P(side, x, y + 3, 2, 1, '#6a4a22')
      }
    })
  },

  item(ctx, time, pixel, plot) {
    if (pixel) {
      const { P, both } = mirrorPlot(plot, 1)
      both((side) => {
        P(side, 10, -30, 3, 2, horn)
        P(side, 12, -33, 2, 3, horn)
        P(side, 13, -35, 1, 2, '#e0d4b8')
      })
      plot(-2, -16, 4, 1, gold)
      plot(-2, -15, 1, 2, gold)
      plot(1, -15, 1, 2, gold)
      plot(-1, -13, 2, 1, bronze)
      return
    }
    bothSides(ctx, () => {
      const edges = [
        [14, -28, 15, -37],
        [18.5, -26, 9, -24],
      ]
      fillStroke(curve(ctx, [8, -28], edges), horn)
      line(curve(ctx, [11, -28.2], [[12.4, -26.6, 12, -24.8]], false), '#d8c8a0', 0.9)
    })
    // Canvas angles run clockwise from the right, so this range leaves the lower half of the ring,
    // open at the top.
    const ring = ellipse(ctx, 0, -13.5 + 0.3 * Math.sin(3 * time), 2, 2, 0, 0.15, Math.PI - 0.15)
    line(ring, gold, 1.2)
  },

  extras({ ctx, time, pixel, cell }) {
    const colours = ['#ff9ac0', '#fff0a0', '#c8a0ff', '#fff0a0', '#ff9ac0'] as const
    colours.forEach((colour, at) => {
      const x = -7 + 3.5 * at
      // Arches the row: the middle flower sits at -33, the outer ones at about -31.8.
      const y = -31.5 - 1.5 * Math.cos(0.2 * x)
      if (pixel) {
        cell(x - 1, y - 1, colour, 3, 3)
        cell(x, y, '#e8a020')
        cell(x - 2, y + 1, '#5ab85a')
      } else {
        const petals = { colour, radius: 1, distance: 1.2, turn: 0.4 * time }
        drawFlower(ctx, x, y, petals, { colour: '#e8a020', radius: 0.7 })
      }
    })
    const swing = Math.sin(4 * time)
    if (pixel) {
      cell(-1 + swing, -12, gold, 3, 3)
      cell(swing, -9, bronze)
      return
    }
    ctx.lineWidth = 0.6
    fillStroke(curve(ctx, [swing - 1.6, -9.5], [[swing, -14, swing + 1.6, -9.5]]), gold)
    fillCircle(ctx, swing, -9.2, 0.6, bronze)
  },

  trail(ctx, x, y, size, serial, _time, age) {
    // The particle opens during the first third of its life: at age 1/6 it has half its size, and
    // from 1/3 on its full size.
    const opened = size * Math.min(1, 3 * age)
    withTransform(ctx, x, y - 6 * age, serial + 3 * age, () => {
      for (const [dx, dy] of [
        [1, 0],
        [0, 1],
        [-1, 0],
        [0, -1],
      ] as const) {
        const colour = serial % 4 ? '#5ab85a' : gold
        // Neighbouring discs are 0.99 * opened apart, less than their two radii together (1.2 *
        // opened), so they merge into one shape.
        fillCircle(ctx, 0.7 * opened * dx, 0.7 * opened * dy, 0.6 * opened, colour)
      }
    })
  },
}
