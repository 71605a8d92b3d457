/*
 * Paints party and sleeping outfits, each in two forms: smooth shapes on a canvas context, and
 * blocks of cells through `plot`. Both forms put x = 0 at the middle of the body and y = 0 near
 * the hem, so heights are negative. No entry keeps any state: a layer takes its colours from the
 * recipe it is given, plus a few fixed ones, and paints at once. Within a layer, the order of the
 * calls therefore decides what covers what.
 */
import type { BodyArt } from '#game/art/outfits/outfitArt.ts'
import { fillCircle, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import { shadeColor } from '#game/art/paint/colours.ts'
import { ellipse, fill, polygon } from '#game/art/paint/paths.ts'
import { cells, dots } from './trimmings.ts'

const blossom = '#ff8fb8'
const confettiGreen = '#7ae04a'

/** Clothes for parties and for sleeping. */
export const partywear = {
  /** A night suit with crescent moons and stars. */
  moonsuit: {
    vector: {
      front(ctx, { c, d, a, b }) {
        dots(ctx, 1.5, a, [-4.8, -16, -2.4, -16, 0, -16, 2.4, -16, 4.8, -16])
        for (const [x, y, radius] of [
          [-5.5, -11, 2],
          [5, -6, 1.6],
          [-2.5, -3.5, 1.3],
        ] as const) {
          fillCircle(ctx, x, y, radius, b)
          // Cuts the disc into a crescent by covering its upper right with the colour `c`, so it
          // looks right only on a ground of that colour. For radius 2 the cover has radius 1.7 and
          // sits 0.9 to the right and 0.5 up. It reaches past the moon's rim, so small details
          // nearby have to be painted after this loop.
          fillCircle(ctx, x + 0.45 * radius, y - 0.25 * radius, 0.85 * radius, c)
        }
        dots(ctx, 0.45, a, [3, -12, -6.5, -5.5, 6.5, -11, 1, -8])
        fillRectColor(ctx, -0.4, -14, 0.8, 13, d)
        dots(ctx, 0.9, b, [0, -12, 0, -8.5, 0, -5])
      },
      back: (ctx, { a }) => fillCircle(ctx, 0, -3, 2.6, a),
    },
    pixel: {
      coat(plot, { d, a }) {
        cells(plot, a, [-6, -9, 5, -5])
        plot(-7, -2, 14, 1, d)
      },
      front(plot, { d, a, b }) {
        cells(plot, a, [-4, -12, -2, -12, 0, -12, 2, -12, 4, -12])
        for (const [x, y] of [
          [-4, -10],
          [4, -6],
        ] as const) {
          // The next three calls form a C that is open on the right, and the fourth tints the cell
          // inside it. From (-4, -10) the left side is at x = -5, in rows -9 and -8.
          plot(x, y, 2, 1, b)
          plot(x - 1, y + 1, 1, 2, b)
          plot(x, y + 3, 2, 1, b)
          plot(x, y + 1, 1, 1, shadeColor(b, 0.3))
        }
        cells(plot, a, [-2, -4, 3, -10])
        plot(0, -11, 1, 10, d)
        // These cells lie on the line drawn just before, so they must come after it.
        cells(plot, b, [0, -10, 0, -7, 0, -4])
      },
      back: (plot, { a }) => plot(-1, -4, 3, 2, a),
    },
  },

  /** A harlequin's suit with a collar of pompoms. */
  jester: {
    vector: {
      front(ctx, { a, b }) {
        for (let row = 0; row < 4; row++) {
          for (let column = -3; column <= 3; column++) {
            // Keeps every second place, shifted by one from row to row: columns -2, 0 and 2 in row
            // 0, but -3, -1, 1 and 3 in row 1. The remainder is -1 for negative odd sums, which
            // still counts as true.
            if ((row + column) % 2) continue
            const x = 3.4 * column
            const y = -14 + 4 * row
            fill(polygon(ctx, [x, y - 2, x + 1.7, y, x, y + 2, x - 1.7, y]), row % 2 ? a : b)
          }
        }
        for (let ball = 0; ball < 5; ball++) {
          // Radius 1.6 at a spacing of 3 makes neighbouring balls overlap slightly, so the collar
          // has no gaps. It also hides the top tips of the first row of diamonds.
          fillCircle(ctx, -6 + 3 * ball, -15.8, 1.6, ball % 2 ? a : '#ffffff')
        }
      },
    },
    pixel: {
      coat: (plot) => plot(-7, -12, 14, 1, '#ffffff'),
      front(plot, { a, b }) {
        for (const x of [-6, -3, 0, 3]) {
          for (const y of [-11, -8, -5, -2]) {
            // `x + y` picks the colour. At (-6, -11) the sum -17 gives -5, an odd number, hence
            // `a`; at (-3, -11) the sum -14 gives -4, hence `b`.
            const colour = Math.trunc((x + y) / 3) % 2 ? a : b
            plot(x + 1, y, 1, 1, colour)
            plot(x, y + 1, 3, 1, colour)
            plot(x + 1, y + 2, 1, 1, colour)
          }
        }
        for (let ball = 0; ball < 5; ball++) plot(-6 + 3 * ball, -13, 2, 2, ball % 2 ? a : '#ffffff')
      },
    },
  },

  /** A party suit with a bow tie and confetti. */
  party: {
    vector: {
      trims(ctx, { a, b }) {
        dots(ctx, 1, a, [-7, -11, 7, -6])
        dots(ctx, 1, b, [5, -13, -3, -4])
        fillCircle(ctx, 0, -14, 1, confettiGreen)
      },
      front(ctx, { a, b }) {
        for (const side of [-1, 1]) fill(polygon(ctx, [0, -14.5, 4 * side, -17, 4 * side, -12]), a)
        fillCircle(ctx, 0, -14.5, 1.2, b)
        dots(ctx, 0.8, b, [0, -10, 0, -6.5, 0, -3])
      },
    },
    pixel: {
      coat(plot, { a, b }) {
        cells(plot, a, [-5, -9])
        cells(plot, b, [4, -10, -4, -3])
        cells(plot, confettiGreen, [5, -4])
      },
      front(plot, { a, b }) {
        plot(-4, -12, 2, 3, a)
        plot(2, -12, 2, 3, a)
        plot(-2, -11, 4, 1, a)
        // The knot goes last because it covers the middle of the bar that joins the two loops.
        plot(-1, -12, 2, 2, b)
        cells(plot, b, [0, -8, 0, -5, 0, -2])
      },
    },
  },

  /** A dress strewn with five-petalled flowers. */
  petal: {
    vector: {
      front(ctx, { a, b }) {
        for (const [x, y, isWhite] of [
          [-5, -11, true],
          [4, -6, false],
          [-2, -3, true],
          [6, -12, false],
        ] as const) {
          for (let petal = 0; petal < 5; petal++) {
            // 1.257 is about a fifth of a full turn in radians, so five petals close the ring.
            const angle = 1.257 * petal
            fillCircle(
              ctx,
              x + 1.1 * Math.cos(angle),
              y + 1.1 * Math.sin(angle),
              0.9,
              isWhite ? '#ffffff' : b,
            )
          }
          // The petals stop 0.2 short of the middle, and this disc fills that hole.
          fillCircle(ctx, x, y, 0.7, isWhite ? b : blossom)
        }
        fill(ellipse(ctx, 0, -15.5, 5, 1.6), a)
      },
    },
    pixel: {
      front(plot, { a, b }) {
        plot(-4, -12, 8, 1, a)
        for (const [x, y, isWhite] of [
          [-4, -9, true],
          [3, -6, false],
          [-2, -4, true],
          [4, -10, false],
        ] as const) {
          const colour = isWhite ? '#ffffff' : b
          plot(x - 1, y, 3, 1, colour)
          plot(x, y - 1, 1, 3, colour)
          plot(x, y, 1, 1, isWhite ? b : blossom)
        }
      },
    },
  },

  /** One-piece pyjamas with a pale belly. */
  pjs: {
    vector: {
      trims(ctx, { l }) {
        fill(ellipse(ctx, -7, -12, 2, 1, 0.4), l)
        fill(ellipse(ctx, -7, -6, 2, 1, 0.4), l)
      },
      front(ctx, { a, b }) {
        fill(ellipse(ctx, 0, -7, 5.5, 6), a)
        fillRectColor(ctx, -0.5, -16, 1, 16, '#c9c3b8')
        // Stops after the tooth at -2.2, as the next would start at -0.6. Teeth 0.6 high at steps
        // of 1.6 leave gaps of 1.
        for (let y = -15; y < -1; y += 1.6) fillRectColor(ctx, -1.1, y, 2.2, 0.6, '#9a948a')
        fillRectColor(ctx, -1.3, -16, 2.6, 2.4, '#e0dad0')
        fill(ellipse(ctx, -4.5, -12, 1.6, 0.8, -0.6), b)
      },
    },
    pixel: {
      coat(plot, { l }) {
        plot(-6, -9, 2, 1, l)
        plot(4, -4, 2, 1, l)
      },
      front(plot, { a, b }) {
        plot(-4, -10, 8, 8, a)
        plot(-4, -10, 1, 8, shadeColor(a, 0.4))
        plot(0, -12, 1, 11, '#9a948a')
        for (let y = -11; y <= -3; y += 2) plot(-1, y, 1, 1, '#c9c3b8')
        // Covers the top of the strip and the tooth at y = -11, so it has to follow the loop.
        plot(-1, -12, 3, 2, '#e0dad0')
        plot(-4, -9, 2, 1, b)
      },
      back: (plot, { a }) => plot(-2, -4, 4, 2, a),
    },
  },
} satisfies Record<string, BodyArt>
