/*
 * Paints robes, cloaks and a royal mantle, each as smooth canvas shapes and as blocks of cells.
 * Layers take their colours from the recipe and share a few fixed metal tones; those that move
 * compute everything from `time`, so nothing is remembered between frames. Shapes are stacked from
 * the ground up, with bands and sashes first and medals, clasps and glints last, and reordering
 * the calls would hide details. Outlines use whatever stroke style the context already has, since
 * no layer here sets one.
 */
import type { BodyArt } from '#game/art/outfits/outfitArt.ts'
import { fillCircle, fillRectColor, type PixelPlot } from '#game/art/paint/artPrimitives.ts'
import { shadeColor } from '#game/art/paint/colours.ts'
import { atOpacity, curve, ellipse, fill, fillStroke, line, polygon } from '#game/art/paint/paths.ts'
import { drawCelestialWings, drawCelestialWingsPixel } from './celestialWings.ts'
import { cells, stars } from './trimmings.ts'

const sashBlue = '#2a4ab8'
const gold = '#f5c22e'
const ruby = '#e0303c'
const paleGold = '#fff2b0'
const paleCopper = '#ffb070'

/** Robes and royal mantles. */
export const robes = {
  /** A royal mantle with an ermine collar, a blue sash and a star medal. */
  ermine: {
    vector: {
      front(ctx, { a, b }) {
        // The upper edge dips to -14.5 in the middle and the lower edge to -10.75, because a curve
        // goes only halfway to its control point. The dark spots that follow are placed to lie
        // between these edges.
        fillStroke(
          curve(
            ctx,
            [-11, -17],
            [
              [0, -12, 11, -17],
              [10, -13],
              [0, -8.5, -10, -13],
            ],
          ),
          a,
        )
        for (const [x, y] of [
          [-7, -14],
          [-2, -12.6],
          [3, -12.8],
          [7.5, -14.2],
        ] as const) {
          fill(polygon(ctx, [x, y - 0.9, x + 0.5, y + 0.6, x - 0.5, y + 0.6]), b)
        }
        fill(polygon(ctx, [-9, -11, -6.5, -12, 9, 0, 6.5, 1]), sashBlue)
        // Alternating radii of 2.4 and 1.2 at steps of an eighth of a turn give a star with four
        // points. Corner 0 lies at (2.4, -6) and corner 1 at about (0.85, -5.15). `flat` turns the
        // pairs into the plain list of numbers that `polygon` is given elsewhere.
        const medal = Array.from({ length: 8 }, (_, corner) => {
          const radius = corner % 2 ? 1.2 : 2.4
          return [radius * Math.cos(0.785 * corner), -6 + radius * Math.sin(0.785 * corner)]
        })
        fill(polygon(ctx, medal.flat()), gold)
        fillCircle(ctx, 0, -6, 0.9, ruby)
        // Painted after the sash, so that the hem band runs across its lower end.
        fillRectColor(ctx, -11, -1.6, 22, 1.6, a)
        for (const x of [-8, -4, 0, 4, 8]) fillRectColor(ctx, x, -1.4, 0.8, 1, b)
      },
      back(ctx, { c, a, b }) {
        fill(polygon(ctx, [-11, -16, 11, -16, 13, 1, -13, 1]), c)
        fillRectColor(ctx, -11, -17, 22, 3.4, a)
        for (const x of [-8, -3, 2, 7]) fillRectColor(ctx, x, -16, 0.9, 1.6, b)
      },
    },
    pixel: {
      coat(plot, { a, b }) {
        plot(-8, -12, 16, 2, a)
        for (const x of [-6, -2, 2, 6]) plot(x, -11, 1, 1, b)
        plot(-7, -2, 14, 1, a)
        for (const x of [-5, 0, 5]) plot(x, -2, 1, 1, b)
      },
      front(plot, { a, b }) {
        plot(-6, -12, 12, 2, a)
        plot(-4, -10, 8, 1, a)
        plot(-4, -12, 1, 1, b)
        plot(0, -11, 1, 1, b)
        plot(4, -12, 1, 1, b)
        // Each row is two cells wide but moves by only one, so neighbouring rows share a column
        // and the diagonal has no breaks.
        for (let step = 0; step < 10; step++) plot(-6 + step, -9 + step, 2, 1, sashBlue)
        plot(-1, -6, 3, 3, gold)
        plot(0, -5, 1, 1, ruby)
        plot(-1, -6, 1, 1, '#fff3b0')
      },
      back(plot, { c, l, a, b }) {
        plot(-8, -12, 16, 11, c)
        plot(-8, -12, 16, 2, a)
        // Comes after the collar, so this edge also replaces the collar's leftmost cells.
        plot(-8, -12, 1, 11, l)
        for (const x of [-5, 0, 5]) plot(x, -11, 1, 1, b)
      },
    },
  },

  /** A white robe with golden wings, a turning sun and a collar of rays. */
  celestial: {
    vector: {
      wings: (ctx, _recipe, time) => drawCelestialWings(ctx, time),
      front(ctx, { a, b }, time) {
        // The outer rays sit lower and lean further outwards: ray 3 is 1.2 lower than the middle
        // one and tilted by 0.75 radians. Odd rays use `a`, including negative ones, whose
        // remainder of -1 counts as true.
        for (let ray = -3; ray <= 3; ray++) {
          fill(
            ellipse(ctx, 1.9 * ray, -15.5 + 0.4 * Math.abs(ray), 1.3, 2.2, 0.25 * ray),
            ray % 2 ? a : paleGold,
          )
        }
        for (let ray = 0; ray < 12; ray++) {
          // 0.5236 is a twelfth of a turn, and adding `0.6 * time` rotates all the rays together.
          const angle = 0.5236 * ray + 0.6 * time
          const at = (radius: number, turn: number) => [
            radius * Math.cos(angle + turn),
            -8.5 + radius * Math.sin(angle + turn),
          ]
          // A thin triangle with its base at radius 1.8 and its tip at 4.2 or 3.2 in turn. The
          // disc drawn next has radius 1.9 and so hides the bases.
          fill(polygon(ctx, [...at(1.8, -0.12), ...at(1.8, 0.12), ...at(ray % 2 ? 3.2 : 4.2, 0)]), a)
        }
        fillCircle(ctx, 0, -8.5, 1.9, paleGold)
        fillCircle(ctx, -0.5, -9.1, 0.6, '#ffffff')
        const hem = Array.from({ length: 13 }, (_, corner) => [-9 + 1.5 * corner, corner % 2 ? -1.2 : -2])
        line(polygon(ctx, hem.flat(), false), b, 0.6)
      },
    },
    pixel: {
      wings: (plot, _recipe, time) => drawCelestialWingsPixel(plot, time),
      coat: (plot, { a }) => hemBandPixel(plot, a),
      front(plot, { a, b }, time) {
        for (const x of [-4, -2, 0, 2, 4]) {
          plot(x, Math.abs(x) > 2 ? -11 : -12, 2, 2, x % 4 ? a : paleGold)
        }
        plot(-1, -9, 3, 3, paleGold)
        plot(0, -8, 1, 1, '#ffffff')
        // Flips every half unit of `time`: 0.7 gives 1, so upright, and 1.2 gives 2, so diagonal.
        // Swapping the two sets of four cells makes the sun seem to turn. The upright set's top
        // cell replaces a collar cell at (0, -11), so it must follow the collar.
        const isUpright = Math.floor(2 * time) % 2 !== 0
        cells(plot, a, isUpright ? [0, -11, 0, -5, -3, -8, 3, -8] : [-2, -10, 2, -10, -2, -6, 2, -6])
        cells(plot, b, [-6, -3, -4, -2, -2, -3, 0, -2, 2, -3, 4, -2])
      },
    },
  },

  /** A cloak with a spiked collar and runes that glow. */
  runecloak: {
    vector: {
      front(ctx, { l, a, b }, time) {
        for (const side of [-1, 1]) {
          // Draws the outline first: drawn last, it would cover the slim spike.
          polygon(ctx, [2 * side, -12, 9 * side, -20, 8 * side, -13]).stroke()
          // Fills the path that `polygon` left on the context, so no other path may be started
          // between the two calls.
          fill(ctx, l)
        }
        fillRectColor(ctx, -1.4, -14, 2.8, 14, a)
        fillRectColor(ctx, -0.5, -14, 1, 14, paleCopper)
        // The opacity swings between about 0.5 and 1, so the runes dim but never vanish. Only what
        // is drawn inside the callback fades; the stripe and clasp stay solid.
        atOpacity(ctx, 0.45 + 0.55 * (0.55 + 0.45 * Math.sin(3 * time)), () => {
          for (const [x, y] of [
            [-6, -10],
            [5.5, -6],
            [-5, -3.5],
            [6, -11],
          ] as const) {
            line(polygon(ctx, [x - 1.2, y + 1.2, x, y - 1.4, x + 1.2, y + 1.2], false), b, 0.7)
            line(polygon(ctx, [x - 0.8, y, x + 0.8, y], false), b, 0.7)
          }
        })
        fillCircle(ctx, 0, -9, 1.9, a)
        fillCircle(ctx, 0, -9, 1, b)
      },
      back(ctx, { b }, time) {
        atOpacity(ctx, 0.5 + 0.5 * (0.5 + 0.5 * Math.sin(3 * time)), () => {
          line(polygon(ctx, [0, -15, -4, -8, 4, -8]), b, 0.9)
          line(polygon(ctx, [0, -12, 0, -3], false), b, 0.9)
        })
      },
    },
    pixel: {
      coat(plot, { l, d, b }, time) {
        // The two sleeve runes take turns: while one shows `b`, the other falls back to the cloth
        // colour `l`.
        const isFirstLit = Math.sin(3 * time) > 0
        plot(-7, -2, 14, 1, d)
        plot(-6, -9, 1, 2, isFirstLit ? b : l)
        plot(5, -5, 1, 2, isFirstLit ? l : b)
      },
      front(plot, { l, a, b }, time) {
        plot(-6, -14, 2, 3, l)
        plot(4, -14, 2, 3, shadeColor(l, -0.15))
        plot(-4, -12, 2, 1, l)
        plot(2, -12, 2, 1, l)
        plot(-1, -11, 2, 10, a)
        plot(0, -11, 1, 10, paleCopper)
        plot(-1, -8, 2, 2, b)
        // A threshold below zero keeps the runes bright for about 56% of each cycle rather than
        // half.
        const rune = Math.sin(3 * time) > -0.2 ? b : shadeColor(b, -0.5)
        for (const [x, y] of [
          [-5, -8],
          [4, -5],
          [-4, -3],
        ] as const) {
          plot(x, y, 1, 1, rune)
          plot(x - 1, y + 1, 3, 1, rune)
        }
      },
      back(plot, { b }) {
        plot(0, -11, 1, 8, b)
        plot(-2, -7, 5, 1, b)
      },
    },
  },

  /** A mage's robe with a pale stripe down the middle and small stars. */
  robe: {
    vector: {
      trims: (ctx, { a }) => stars(ctx, 1.4, 0.6, a, [-7, -12, 6, -5, -4, -3, 7, -12]),
      front(ctx, { a, b }) {
        fillRectColor(ctx, -1.6, -16, 3.2, 16, a)
        fillRectColor(ctx, -0.6, -16, 1.2, 16, paleGold)
        fillCircle(ctx, 0, -14, 1.8, b)
        stars(ctx, 1.6, 0.7, a, [-5, -9])
        stars(ctx, 1.2, 0.5, a, [5, -11])
      },
    },
    pixel: {
      coat(plot, { a }) {
        cells(plot, a, [-5, -9, 5, -4])
        cells(plot, paleGold, [4, -10])
      },
      front(plot, { a, b }) {
        plot(-1, -12, 2, 11, a)
        plot(0, -12, 1, 11, paleGold)
        plot(-1, -10, 2, 2, b)
        cells(plot, a, [-4, -7, 3, -9])
        cells(plot, paleGold, [-5, -4])
      },
    },
  },

  /** A witch's dress with a pointed collar and a brooch. */
  witch: {
    vector: {
      trims: (ctx, { a }) => fillRectColor(ctx, -11, -2, 22, 2.4, a),
      front(ctx, { d, a, b }) {
        fill(polygon(ctx, [-6, -16, 0, -8, 6, -16]), d)
        // Covers the point of the collar at y = -8, so it has to be drawn after it.
        fillCircle(ctx, 0, -9, 1.6, b)
        fillCircle(ctx, 0, -9, 0.7, a)
        stars(ctx, 1.1, 0.5, b, [-5, -4, 5, -5])
      },
    },
    pixel: {
      coat: (plot, { a }) => hemBandPixel(plot, a),
      front(plot, { d, b }) {
        plot(-4, -12, 8, 1, d)
        plot(-3, -11, 6, 1, d)
        plot(-2, -10, 4, 1, d)
        plot(-1, -9, 2, 2, b)
        cells(plot, b, [-4, -4, 4, -5])
      },
    },
  },
} satisfies Record<string, BodyArt>

/**
 * Two rows at the bottom of the coat, the lower one in a changed shade. The sun robe and the
 * witch's dress share it, so a change here alters both.
 */
function hemBandPixel(plot: PixelPlot, colour: string) {
  plot(-7, -2, 14, 1, colour)
  plot(-7, -1, 14, 1, shadeColor(colour, -0.3))
}
