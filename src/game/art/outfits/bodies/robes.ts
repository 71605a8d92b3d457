import type { BodyArt } from '#game/art/outfits/outfitArt.ts'
import { fillCircle, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import { curve, fill, fillStroke, polygon } from '#game/art/paint/paths.ts'

const sashBlue = '#2a4ab8'
const gold = '#f5c22e'
const ruby = '#e0303c'

/** Robes and royal mantles. */
export const robes = {
  /** A royal mantle with an ermine collar, a blue sash and a star medal. */
  ermine: {
    vector: {
      front(ctx, { a, b }) {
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
        const medal = Array.from({ length: 8 }, (_, corner) => {
          const radius = corner % 2 ? 1.2 : 2.4
          return [radius * Math.cos(0.785 * corner), -6 + radius * Math.sin(0.785 * corner)]
        })
        fill(polygon(ctx, medal.flat()), gold)
        fillCircle(ctx, 0, -6, 0.9, ruby)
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
        for (let step = 0; step < 10; step++) plot(-6 + step, -9 + step, 2, 1, sashBlue)
        plot(-1, -6, 3, 3, gold)
        plot(0, -5, 1, 1, ruby)
        plot(-1, -6, 1, 1, '#fff3b0')
      },
      back(plot, { c, l, a, b }) {
        plot(-8, -12, 16, 11, c)
        plot(-8, -12, 16, 2, a)
        plot(-8, -12, 1, 11, l)
        for (const x of [-5, 0, 5]) plot(x, -11, 1, 1, b)
      },
    },
  },
} satisfies Record<string, BodyArt>
