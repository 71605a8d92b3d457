/*
 * Paints running and skating clothes, both as smooth canvas shapes and as blocks of cells. The
 * layers are independent and keep no state, but the canvas ones may leave settings such as the
 * line cap, font or text alignment changed on the context. Two helpers at the end serve the canvas
 * versions: one writes centred text on a back, the other traces a row of flames for the caller to
 * fill. The cell versions build the same motifs by hand from small rectangles.
 */
import type { BodyArt } from '#game/art/outfits/outfitArt.ts'
import { fillRectColor } from '#game/art/paint/artPrimitives.ts'
import { shadeColor } from '#game/art/paint/colours.ts'
import { curve, ellipse, fill, line, polygon } from '#game/art/paint/paths.ts'
import { dots, stitch } from './trimmings.ts'

const zipSilver = '#e8e8f0'
const chainSilver = '#c8ccd8'
const cord = '#f2f2f2'
const cream = '#f4d0a0'

/** Clothes for running and skating. */
export const sportswear = {
  /** An athlete's tank top with the number seven. */
  tank: {
    vector: {
      front(ctx, { l, a, b }) {
        fill(polygon(ctx, [-4.5, -17, 0, -12, 4.5, -17]), l)
        fillRectColor(ctx, -8.5, -15, 1.6, 14, a)
        fillRectColor(ctx, 6.9, -15, 1.6, 14, a)
        // Rounds the ends of the thick stroke that forms the digit. It has to be set before
        // `line`, and it is not reset here.
        ctx.lineCap = 'round'
        line(polygon(ctx, [-2.6, -11.5, 2.6, -11.5, -0.6, -4], false), b, 1.8)
        fillRectColor(ctx, -11, -2.5, 22, 2.5, a)
        fillRectColor(ctx, -11, -2.5, 22, 0.7, b)
      },
      back: (ctx, { b }) => print(ctx, '7', 7, -6, b),
    },
    pixel: {
      coat(plot, { a, b }) {
        plot(-7, -2, 14, 1, a)
        plot(-7, -1, 14, 1, b)
        plot(-7, -12, 2, 10, a)
        plot(5, -12, 2, 10, a)
      },
      front(plot, { l, a, b }) {
        plot(-3, -12, 6, 1, l)
        plot(-2, -11, 4, 1, l)
        plot(-1, -10, 2, 1, l)
        plot(-6, -11, 1, 9, a)
        plot(5, -11, 1, 9, a)
        plot(-2, -9, 4, 1, b)
        plot(1, -8, 1, 1, b)
        plot(0, -7, 1, 2, b)
        plot(-1, -5, 1, 2, b)
      },
      back(plot, { b }) {
        plot(-1, -10, 3, 1, b)
        plot(1, -9, 1, 2, b)
        plot(0, -7, 1, 2, b)
      },
    },
  },

  /** A skater's shirt, with flames along the hem and a wallet chain. */
  flametee: {
    vector: {
      front(ctx, { l, a, b }) {
        fill(flames(ctx, 7, -9, -1, 7, 4, -2), a)
        // The smaller flames use the same spacing of 3 but start one flame later, so their tall
        // ones fall on the short outer ones. There they reach -4 against -4.5, which leaves a rim
        // of `a`.
        fill(flames(ctx, 5, -6, -1, 4.5, 2.5, -1), b)
        fillRectColor(ctx, -3.5, -16.5, 7, 1.2, l)
        curve(ctx, [4, -1], [[8, 3, 10, -2]], false)
        // `stitch` gets no path of its own; it works on the open curve traced just before.
        stitch(ctx, chainSilver, 0.7, 0.9, 0.5)
      },
      back: (ctx, { b }) => print(ctx, 'SK8', 4, -8, b),
    },
    pixel: {
      coat(plot, { d, a }) {
        plot(-7, -2, 14, 1, d)
        for (const x of [-6, -3, 0, 3, 6]) {
          plot(x, -4, 2, 2, a)
          // Positions alternate between odd and even, so the tips alternate between rows -5 and
          // -6.
          plot(x, x % 2 ? -5 : -6, 1, 2, a)
        }
      },
      front(plot, { l, a, b }) {
        plot(-2, -12, 4, 1, l)
        for (let x = -5; x <= 4; x++) {
          // Heights repeat as 2, 3, 4 from left to right. Every column ends at row -3, just above
          // the hem, and the taller ones get a cell of `b` right below their tip.
          const height = 2 + ((x + 5) % 3)
          plot(x, -2 - height, 1, height, a)
          if (height > 2) plot(x, -1 - height, 1, 1, b)
        }
        plot(3, -2, 1, 1, chainSilver)
        plot(4, -1, 2, 1, chainSilver)
        plot(6, -2, 1, 1, chainSilver)
      },
      back(plot, { b }) {
        plot(-2, -9, 1, 3, b)
        plot(0, -9, 2, 1, b)
        plot(0, -8, 1, 1, b)
        plot(-1, -7, 3, 1, b)
      },
    },
  },

  /** A track jacket with two slanting stripes and a zip. */
  wind: {
    vector: {
      front(ctx, { d, a, b }) {
        fill(polygon(ctx, [-11, -4, 11, -12, 11, -8, -11, 0]), a)
        // Overlaps the lower quarter of the first stripe, so 3 of its 4 units stay visible.
        fill(polygon(ctx, [-11, -1, 11, -9, 11, -7, -11, 1]), b)
        fillRectColor(ctx, -0.5, -16, 1, 15, zipSilver)
        fillRectColor(ctx, -1.2, -11, 2.4, 1.6, zipSilver)
        fill(polygon(ctx, [-6, -16.5, 0, -14, 6, -16.5, 4, -13, 0, -12, -4, -13]), d)
      },
      back: (ctx, { a }) => fillRectColor(ctx, -6, -12, 12, 1.4, a),
    },
    pixel: {
      front(plot, { d, a, b }) {
        for (let step = 0; step < 14; step++) {
          // Climbs about one row for every two columns, from -3 at the left edge to -10 at step
          // 13.
          const y = -3 - Math.round(0.55 * step)
          plot(-7 + step, y, 1, 2, a)
          plot(-7 + step, y + 2, 1, 1, b)
        }
        plot(0, -12, 1, 10, zipSilver)
        plot(-4, -12, 3, 1, d)
        plot(2, -12, 3, 1, d)
      },
      back: (plot, { a }) => plot(-5, -9, 10, 1, a),
    },
  },

  /** A hoodie with a pocket and drawstrings. */
  hoodie: {
    vector: {
      trims(ctx, { a }) {
        for (let x = -11; x <= 10; x += 3) fillRectColor(ctx, x, -4, 1.5, 3, a)
        fillRectColor(ctx, -11, -4, 22, 0.8, cream)
      },
      front(ctx, { d, a }) {
        fill(ellipse(ctx, 0, -7, 5, 2.4), d)
        for (const side of [-1, 1]) line(polygon(ctx, [2 * side, -16, 2.4 * side, -11.5], false), cord, 0.8)
        // Knots at the lower ends of the two cords, so these points must match the ends of the
        // lines above.
        dots(ctx, 0.7, cord, [-2.4, -11.5, 2.4, -11.5])
        fill(polygon(ctx, [-2, -4, 2, -4, 3.5, 1, 0.5, 0, -1, 2]), a)
      },
    },
    pixel: {
      coat(plot, { a }) {
        for (let x = -7; x <= 6; x++) plot(x, -4, 1, 2, x % 2 ? a : cream)
        plot(-7, -2, 14, 1, shadeColor(a, -0.3))
      },
      front(plot, { d, a }) {
        plot(-2, -12, 1, 4, cord)
        plot(2, -12, 1, 4, cord)
        plot(-4, -7, 8, 2, d)
        plot(-4, -7, 8, 1, shadeColor(d, -0.2))
        plot(-1, -4, 3, 3, a)
      },
    },
  },
} satisfies Record<string, BodyArt>

/**
 * Writes `text` centred on x = 0, with the letters standing on `baseline` and rising towards
 * negative y. The font, alignment and fill colour stay set on the context afterwards.
 */
function print(ctx: CanvasRenderingContext2D, text: string, size: number, baseline: number, colour: string) {
  ctx.font = `bold ${size}px sans-serif`
  ctx.textAlign = 'center'
  ctx.fillStyle = colour
  ctx.fillText(text, 0, baseline)
}

/** Traces the outline of a row of flames that stand on y = 0. Every second flame is taller by `extra`. */
function flames(
  ctx: CanvasRenderingContext2D,
  count: number,
  left: number,
  startY: number,
  height: number,
  extra: number,
  valleyY: number,
) {
  const tongues = Array.from({ length: count }, (_, at) => {
    const x = left + 3 * at
    // The first pair is a control point, so a flame rises only about halfway to it: with height 7
    // and valleys at -2, the tip is at -4.5, and with 4 extra it is at -6.5.
    return [x + 0.5, -height - extra * (at % 2), x + 1.5, valleyY]
  })
  // Returns along y = 0 from `-left` to `left`, so `left` has to be negative and the base is
  // centred on x = 0.
  return curve(ctx, [left, startY], [...tongues, [-left, 0], [left, 0]])
}
