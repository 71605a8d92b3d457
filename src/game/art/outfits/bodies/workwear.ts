/*
 * Paints four outfits for the body, each once with canvas shapes and once with whole cells. The
 * methods take only the outfit's colours and use no time, so these clothes don't move by
 * themselves. Tints for edges, pockets and folds are worked out from those colours, so a new
 * colour scheme needs no further shades. Stitching takes two steps: one call leaves a path on the
 * canvas and `stitch` then strokes it.
 */
import type { BodyArt } from '#game/art/outfits/outfitArt.ts'
import { fillCircle, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import { mixColor, shadeColor } from '#game/art/paint/colours.ts'
import { atOpacity, curve, fill, line, polygon } from '#game/art/paint/paths.ts'
import { cells, dots, stitch } from './trimmings.ts'

/**
 * These four colours are shared by the vector and the pixel drawing of the same object, so that
 * both styles match.
 */
const wood = '#8a5a30'
const steel = '#b9c2cc'
const cherry = '#e0303c'
const straw = '#e8c46a'

/** Clothes for cooking and gardening. */
export const workwear = {
  /** A gardener's overalls: bib, straps and a pocket with a trowel. */
  overalls: {
    vector: {
      front(ctx, { a, b }) {
        fillRectColor(ctx, -5.5, -14, 11, 10, a)
        fillRectColor(ctx, -5.5, -14, 11, 0.8, mixColor(a, '#ffffff', 0.3))
        // The result is not used here: the path stays current on the canvas, and `stitch` strokes
        // it as dashes. No other path may be started between the two calls. The seam lies 0.9
        // inside the bib's sides and 0.8 inside its top and bottom.
        polygon(ctx, [-4.6, -13.2, 4.6, -13.2, 4.6, -4.8, -4.6, -4.8])
        stitch(ctx, mixColor(a, '#ffffff', 0.55), 0.4, 0.8, 0.7)
        fillRectColor(ctx, -7, -17, 2, 4, a)
        fillRectColor(ctx, 5, -17, 2, 4, a)
        dots(ctx, 1, b, [-4.2, -13, 4.2, -13])
        fillRectColor(ctx, -2.2, -11, 4.4, 3.2, mixColor(a, '#10101c', 0.25))
        fillRectColor(ctx, 0.6, -14.2, 0.9, 3.6, wood)
        fillRectColor(ctx, 0.3, -15, 1.5, 1.2, steel)
        fillRectColor(ctx, -11, -4, 22, 4, a)
      },
      back(ctx, { a }) {
        for (const side of [-1, 1]) line(polygon(ctx, [6 * side, -16, -4 * side, -5], false), a, 2)
      },
    },
    pixel: {
      coat(plot, { a }) {
        plot(-7, -4, 14, 3, a)
        plot(-7, -4, 14, 1, shadeColor(a, 0.25))
        plot(-7, -2, 14, 1, shadeColor(a, -0.25))
      },
      front(plot, { a, b }) {
        plot(-4, -11, 8, 8, a)
        plot(-4, -11, 8, 1, shadeColor(a, 0.3))
        plot(-4, -11, 1, 8, shadeColor(a, 0.15))
        plot(3, -11, 1, 8, shadeColor(a, -0.2))
        plot(-5, -13, 1, 3, a)
        plot(4, -13, 1, 3, a)
        // The buttons take the bib's two top corners, where the light row and the side columns
        // meet, so they must be painted after those.
        cells(plot, b, [-4, -11, 3, -11])
        plot(-1, -8, 3, 2, shadeColor(a, -0.3))
        plot(1, -10, 1, 2, wood)
        plot(1, -11, 1, 1, steel)
      },
      back(plot, { a }) {
        // Both straps go down one row per step and cross halfway: at step 4 both cells are (0,
        // -7), and at step 8 they have swapped sides, at (4, -3) and (-4, -3).
        for (let step = 0; step < 9; step++) cells(plot, a, [-4 + step, -11 + step, 4 - step, -11 + step])
      },
    },
  },

  /** A pastry cook's dotted apron with a cupcake in its pocket. */
  apron: {
    vector: {
      front(ctx, { a, b }) {
        fillRectColor(ctx, -6, -13, 12, 13, a)
        fillRectColor(ctx, -6, -13, 12, 0.8, mixColor(a, '#ffffff', 0.35))
        dots(ctx, 0.8, '#ffffff', [-4, -10, 0, -8, 4, -11, -3, -5, 3, -4, 0, -1.5])
        // Painted after the dots, so the pocket covers the inner edge of the two dots beside it.
        // The cake comes next and overlaps the pocket's top.
        fillRectColor(ctx, -2.4, -6, 4.8, 3, b)
        fillCircle(ctx, 0, -6.6, 1.6, '#fff4e0')
        fillCircle(ctx, 0, -7.8, 0.6, cherry)
        fill(polygon(ctx, [-5, -16.5, 5, -16.5, 0, -12.5]), b)
        fillCircle(ctx, 0, -15.6, 1.1, mixColor(b, '#10101c', 0.3))
      },
      back(ctx, { b }) {
        line(curve(ctx, [-3, -6], [[0, -3, 3, -6]], false), b, 1.2)
        for (const side of [-1, 1]) line(polygon(ctx, [side, -5, 3 * side, 0], false), b, 1.2)
      },
    },
    pixel: {
      coat: (plot, { c }) => plot(-7, -2, 14, 1, shadeColor(c, -0.15)),
      front(plot, { a, b }) {
        plot(-4, -10, 8, 9, a)
        plot(-4, -10, 8, 1, shadeColor(a, 0.3))
        plot(3, -9, 1, 8, shadeColor(a, -0.2))
        cells(plot, '#ffffff', [-3, -8, 2, -7, -2, -3, 1, -2])
        plot(-1, -5, 3, 2, b)
        plot(0, -6, 1, 1, cherry)
        plot(-3, -12, 6, 1, b)
        plot(-2, -11, 4, 1, b)
        plot(-1, -10, 2, 1, shadeColor(b, -0.3))
      },
      back(plot, { b }) {
        plot(-3, -5, 6, 1, b)
        plot(-2, -4, 1, 3, b)
        plot(1, -4, 1, 3, b)
      },
    },
  },

  /** A chef's jacket with two rows of buttons and a neckerchief. */
  chef: {
    vector: {
      front(ctx, { d, a, b }) {
        dots(ctx, 0.85, b, [-2.5, -13, 2.5, -13, -2.5, -9.5, 2.5, -9.5, -2.5, -6, 2.5, -6])
        line(curve(ctx, [-5, -16], [[0, -2, 5, -16]], false), d, 0.8)
        fill(polygon(ctx, [-4.5, -16.5, 4.5, -16.5, 0, -12]), a)
        fillCircle(ctx, 0, -15.5, 1.3, '#b0202a')
      },
    },
    pixel: {
      front(plot, { d, a, b }) {
        plot(-3, -12, 6, 2, a)
        plot(-1, -10, 2, 1, a)
        plot(0, -12, 1, 1, shadeColor(a, 0.3))
        // A cell at x fills x to x + 1, so columns -3 and 2 are mirror images about the middle,
        // although their numbers differ.
        for (const y of [-9, -6, -3]) cells(plot, b, [-3, y, 2, y])
        plot(-4, -8, 1, 6, d)
      },
    },
  },

  /** A country shirt in plaid, with stitched patches. */
  caipira: {
    vector: {
      trims(ctx, { a }) {
        atOpacity(ctx, 0.5, () => {
          for (let x = -11; x <= 9; x += 4) fillRectColor(ctx, x, -18, 1.6, 20, a)
          for (let y = -16; y <= 0; y += 4) fillRectColor(ctx, -11, y, 22, 1.4, a)
        })
      },
      front(ctx, { b }) {
        // `as const` keeps each patch a fixed triple. Without it `x`, `y` and `colour` would all
        // have the type string or number, and the arithmetic below would not compile.
        for (const [x, y, colour] of [
          [-5, -6, b],
          [4, -11, straw],
        ] as const) {
          fillRectColor(ctx, x - 1.8, y - 1.8, 3.6, 3.6, colour)
          // Leaves a square path 0.3 inside the patch's edge for `stitch` to stroke, so it has to
          // come after the patch is filled.
          polygon(ctx, [x - 1.5, y - 1.5, x + 1.5, y - 1.5, x + 1.5, y + 1.5, x - 1.5, y + 1.5])
          stitch(ctx, '#ffffff', 0.5, 0.8, 0.8)
        }
        fill(polygon(ctx, [-4, -16, 0, -12, 4, -16]), '#ffffff')
      },
    },
    pixel: {
      coat(plot, { c, a }) {
        for (const x of [-6, -3, 0, 3, 6]) plot(x, -12, 1, 11, shadeColor(a, -0.1))
        // The rows come after the columns and cover them where they cross.
        for (const y of [-10, -6, -3]) plot(-7, y, 14, 1, shadeColor(c, -0.25))
      },
      front(plot, { b }) {
        plot(-3, -12, 6, 1, '#ffffff')
        plot(-2, -11, 4, 1, '#ffffff')
        plot(-1, -10, 2, 1, '#ffffff')
        plot(-5, -6, 3, 3, b)
        plot(-4, -5, 1, 1, shadeColor(b, 0.4))
        plot(3, -10, 3, 3, straw)
        plot(4, -9, 1, 1, '#fff0b8')
      },
    },
  },
} satisfies Record<string, BodyArt>
