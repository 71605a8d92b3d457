/*
 * Holds the drawings of four coat styles, each as smooth shapes for a canvas and as whole pixels
 * for a plot function. The painters take their colours from the recipe and ignore the time, so
 * these coats don't move. Within a painter, later calls cover earlier ones, which makes the order
 * of the lines part of the drawing. Belts and hems are in a part of their own, and the buckles in
 * `front` are placed to fit over them.
 */
import type { BodyArt } from '#game/art/outfits/outfitArt.ts'
import { fillCircle, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import { shadeColor } from '#game/art/paint/colours.ts'
import { curve, ellipse, fill, line, polygon } from '#game/art/paint/paths.ts'
import { cells, dots } from './trimmings.ts'

/**
 * Colours that stay the same whatever the recipe says.
 */
const hornBrown = '#4a2a14'
const kimonoWhite = '#f2f4f6'
const brass = '#e6c890'
const gold = '#f2c14e'

/** Street coats. */
export const coats = {
  /** A detective's coat with a chequered capelet over the shoulders. */
  inverness: {
    vector: {
      front(ctx, { l, d, a, b }) {
        // Two numbers are a corner; four are a control point followed by the end of a bend.
        const capelet = [
          [0, -18.5, 10.5, -15],
          [10, -8],
          [0, -5.5, -10, -8],
        ]
        fill(curve(ctx, [-10.5, -15], capelet), l)
        // The steps of 2.5 are exact in floating point, so the last line really is drawn at 8.5.
        for (let x = -9; x <= 8.5; x += 2.5) line(polygon(ctx, [x, -17, x, -6.5], false), d, 0.5)
        for (const y of [-14, -11, -8.5]) line(polygon(ctx, [-10, y, 10, y], false), a, 0.4)
        line(polygon(ctx, [-10, -12.5, 10, -12.5], false), b, 0.4)
        // Has to follow the chequered lines, which would otherwise run across the clasp.
        fillRectColor(ctx, -2, -16.5, 4, 2, b)
        dots(ctx, 0.9, hornBrown, [0, -4, 0, -1])
        fillRectColor(ctx, -11, -2.5, 22, 1, d)
      },
      back(ctx, { d }) {
        const capelet = [
          [0, -18, 10, -15],
          [9, -7],
          [0, -5, -9, -7],
        ]
        fill(curve(ctx, [-10, -15], capelet), d)
      },
    },
    pixel: {
      coat(plot, { l, d, a }) {
        const shaded = shadeColor(l, -0.1)
        // The remainder of a negative odd number is -1, which still counts as true, so odd rows
        // get the plain colour and even rows the shaded one.
        for (let y = -12; y <= -7; y++) plot(-8, y, 16, 1, y % 2 ? l : shaded)
        for (const x of [-7, -4, -1, 2, 5]) plot(x, -12, 1, 6, d)
        plot(-8, -10, 16, 1, a)
        plot(-7, -2, 14, 1, d)
      },
      front(plot, { a, b }) {
        plot(-2, -12, 4, 2, b)
        plot(-1, -12, 1, 1, shadeColor(b, 0.3))
        cells(plot, hornBrown, [0, -5, 0, -2])
        plot(-4, -10, 1, 4, a)
        plot(3, -10, 1, 4, a)
      },
      back(plot, { d }) {
        plot(-6, -12, 12, 5, d)
        plot(-6, -12, 12, 1, shadeColor(d, 0.2))
      },
    },
  },

  /** A jacket over a white kimono: waves below, a red cord in front, the family's crest on the back. */
  haori: {
    vector: {
      front(ctx, { l, d, b }) {
        for (const side of [-1, 1]) {
          // Multiplying each x by the side mirrors the panel, so a change to one number moves
          // both.
          fill(polygon(ctx, [6 * side, -17, 1.5 * side, -1, 3.5 * side, 0, 8 * side, -15]), d)
        }
        for (const [x, y] of [
          [-7, -5],
          [-4, -5],
          [5, -5],
          [8, -5],
          [-5.5, -2.5],
          [6.5, -2.5],
          [-8.5, -2.5],
        ] as const) {
          // Three half rings inside each other form one wave.
          for (const radius of [2.2, 1.4, 0.6]) {
            line(ellipse(ctx, x, y, radius, radius, 0, Math.PI), l, 0.5)
          }
        }
        // The white strip comes before the cord and its knot, which lie on top of it.
        fillRectColor(ctx, -1.6, -17, 3.2, 17, kimonoWhite)
        line(polygon(ctx, [-3.5, -9, 3.5, -9], false), b, 1)
        fillCircle(ctx, 0, -9, 1.3, b)
        dots(ctx, 0.6, b, [-1.2, -7.4, 1.2, -7.4])
      },
      back(ctx, { a }) {
        line(ellipse(ctx, 0, -10, 3.2), a, 0.8)
        line(polygon(ctx, [-2.2, -10, 2.2, -10], false), a, 0.8)
        line(polygon(ctx, [0, -12.2, 0, -7.8], false), a, 0.8)
      },
    },
    pixel: {
      coat(plot, { l, d }) {
        plot(-8, -12, 3, 11, d)
        plot(5, -12, 3, 11, d)
        plot(-7, -2, 14, 1, d)
        for (const x of [-6, 5]) {
          // Two pixels, with one more on each side in the row below, form a small arch: for x =
          // -6, columns -6 and -5, then -7 and -4.
          plot(x, -4, 2, 1, l)
          cells(plot, l, [x - 1, -3, x + 2, -3])
        }
      },
      front(plot, { d, b }) {
        plot(-1, -12, 2, 11, kimonoWhite)
        plot(-3, -12, 2, 11, d)
        plot(1, -12, 2, 11, shadeColor(d, -0.15))
        plot(-3, -7, 6, 1, b)
        plot(-1, -8, 2, 2, b)
        cells(plot, b, [-2, -6, 1, -6])
      },
      back(plot, { a }) {
        // Five pixels each way, so that the cross has a true middle at (0, -10).
        plot(-2, -10, 5, 1, a)
        plot(0, -12, 1, 5, a)
        cells(plot, a, [-2, -12, 2, -8])
      },
    },
  },

  /** A belted trench coat over shirt and tie. */
  trench: {
    vector: {
      trims: (ctx, { d }) => fillRectColor(ctx, -11, -6.5, 22, 2.4, d),
      front(ctx, { l, d, a, b }) {
        fill(polygon(ctx, [-3.5, -16, 3.5, -16, 0, -8]), b)
        fill(polygon(ctx, [-0.9, -14.5, 0.9, -14.5, 1.2, -9, 0, -7.8, -1.2, -9]), a)
        // The lapels come after the shirt and tie, and start at the shirt's upper corners, so no
        // gap shows between them.
        for (const side of [-1, 1]) {
          fill(polygon(ctx, [3.5 * side, -16, 7.5 * side, -13, side, -7]), l)
        }
        // Sticks out 0.3 above and below the belt from `trims`, which runs from -6.5 to -4.1.
        fillRectColor(ctx, -2, -6.8, 4, 3, brass)
        // Covers the middle of the buckle and leaves a brass frame, 1 wide at the sides and 0.8
        // above and below.
        fillRectColor(ctx, -1, -6, 2, 1.4, d)
        dots(ctx, 0.8, d, [-4, -4, 4, -4, -4.5, -1, 4.5, -1])
      },
    },
    pixel: {
      coat(plot, { d }) {
        plot(-7, -5, 14, 2, d)
        plot(-7, -5, 14, 1, shadeColor(d, 0.15))
      },
      front(plot, { c, l, d, a, b }) {
        plot(-2, -12, 4, 6, b)
        // The tie is two columns inside the shirt's four, so a column of shirt stays visible on
        // each side.
        plot(-1, -11, 2, 5, a)
        plot(0, -11, 1, 4, shadeColor(a, 0.25))
        plot(-4, -12, 2, 5, l)
        plot(2, -12, 2, 5, shadeColor(c, -0.1))
        // Uses the same two rows as the belt in `coat`; move them together.
        plot(-1, -5, 2, 2, brass)
        cells(plot, d, [-3, -3, 2, -3])
      },
    },
  },

  /** Santa's coat, with fur and a golden buckle. */
  santa: {
    vector: {
      trims(ctx, { a, b }) {
        fillRectColor(ctx, -11, -6.6, 22, 2.8, b)
        fillRectColor(ctx, -11, -1.6, 22, 2.2, a)
      },
      front(ctx, { a, b }) {
        // The strip of fur runs the full length, so the buckle must be painted after it.
        fillRectColor(ctx, -1.5, -16, 3, 16, a)
        fillRectColor(ctx, -2.4, -6.9, 4.8, 3.4, gold)
        fillRectColor(ctx, -1.2, -6, 2.4, 1.6, b)
        dots(ctx, 0.7, '#c8c8d0', [0, -13, 0, -10])
      },
    },
    pixel: {
      coat(plot, { a, b }) {
        plot(-7, -5, 14, 2, b)
        plot(-7, -2, 14, 1, a)
        plot(-6, -1, 12, 1, '#e6e6ee')
      },
      front(plot, { a, b }) {
        plot(-1, -12, 3, 11, a)
        // Shades the left column of the three, which gives the fur some depth.
        plot(-1, -12, 1, 11, '#e6e6ee')
        plot(-2, -5, 5, 2, gold)
        // Covers only the middle of the buckle's upper row. The gold that remains is the row below
        // and one pixel at each end.
        plot(-1, -5, 3, 1, b)
      },
    },
  },
} satisfies Record<string, BodyArt>
