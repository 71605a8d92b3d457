/*
 * Paints bows and small objects around the hero, all on the front layer. The halo, carrot and
 * cauldron move with sines of `time`, while the bows and the egg stand still. Shapes are layered
 * from back to front, so the order of calls decides which edges stay visible. The two bows share
 * one painter, which derives its lighter tones from the given colour.
 */
import { fillCircle } from '#game/art/paint/artPrimitives.ts'
import { shadeColor } from '#game/art/paint/colours.ts'
import {
  curve,
  ellipse,
  fill,
  fillPatterned,
  fillStroke,
  line,
  polygon,
  roundedBox,
  strokeFill,
  withTransform,
} from '#game/art/paint/paths.ts'
import type { AccessoryArt } from './accessoryArt.ts'
import { sparkle } from './sparkle.ts'

/** Bows, and things that float or stand beside the hero. */
export const charms = {
  bow: { front: (ctx) => paintBow(ctx, '#e23d4b') },

  bow_blue: { front: (ctx) => paintBow(ctx, '#3f8cff') },

  halo: {
    front(ctx, time) {
      const y = -54 + 1.5 * Math.sin(3 * time)
      line(ellipse(ctx, 0, y, 10, 2.8), 'rgba(255,215,90,.35)', 4)
      // Strokes the same ellipse again, narrower, over the wide faint glow. The short arc after
      // it, from 0.6 to 1.9 radians, brightens the lower edge, since angles run clockwise from the
      // right.
      line(ctx, '#ffd75a', 1.8)
      line(ellipse(ctx, 0, y, 10, 2.8, 0, 0.6, 1.9), '#fff6cf', 0.8)
    },
  },

  /** A golden carrot that floats beside the hero's head. */
  gold: {
    front(ctx, time) {
      // The two axes swing at different rates, so the carrot wanders within 3 units of its centre
      // instead of circling.
      withTransform(ctx, 17 + 3 * Math.sin(2.5 * time), -36 + 3 * Math.cos(3 * time), 0, () => {
        for (const side of [-1, 1]) {
          strokeFill(ellipse(ctx, 1.7 * side, -7.2, 1.2, 2.8, 0.5 * side), '#3aa66b')
        }
        const carrot = () =>
          curve(
            ctx,
            [-4, -4],
            [
              [-3.2, -6, 0, -5.4],
              [3.2, -6, 4, -4],
              [2.6, 1.6, 0, 5.5],
              [-2.6, 1.6, -4, -4],
            ],
          )
        fillPatterned(ctx, carrot, '#f5c518', () => {
          fill(polygon(ctx, [-3, -5, -1.2, -5, -0.6, 3]), '#fff0a0')
          for (const [x, y] of [
            [4, -3],
            [3.4, -0.2],
          ] as const) {
            line(polygon(ctx, [x, y, x - 3, y + 0.6], false), '#b8860c', 0.8)
          }
        })
        // The sparkles take turns: when the sine is 1, the first gets 1 and the second 0, and at
        // -1 it is the reverse.
        const shine = Math.sin(7 * time)
        sparkle(ctx, 5.4, -5, 2.2, 0.5 + 0.5 * shine)
        sparkle(ctx, -5, 1.5, 1.8, 0.5 - 0.5 * shine)
      })
    },
  },

  /** A bubbling cauldron beside the hero. */
  s_cauldron: {
    front(ctx, time) {
      // The legs start at y = -5, inside the pot's outline, so painting the pot afterwards hides
      // their upper ends.
      for (const x of [10, 16]) fillStroke(polygon(ctx, [x - 0.9, -5, x + 0.9, -5, x, -2.4]), '#2a2a36')
      fillStroke(ellipse(ctx, 13, -9, 6, 5.5), '#2a2a36')
      fill(ellipse(ctx, 10.2, -7.8, 1, 2.2, 0.4), '#565668')
      fillStroke(ellipse(ctx, 13, -13, 5.4, 1.7), '#7cf06a')
      fill(ellipse(ctx, 11.6, -13.3, 1.8, 0.5), '#c8ffb8')
      const bob = Math.sin(5 * time)
      fillCircle(ctx, 11, -16.2 + bob, 1.4, 'rgba(170,255,140,.8)')
      fillCircle(ctx, 15, -17.4 - bob, 1, 'rgba(170,255,140,.8)')
    },
  },

  /** A chocolate egg beside the hero. */
  s_eggpack: {
    front(ctx) {
      const egg = () => ellipse(ctx, -13, -10, 5.5, 7)
      fillPatterned(ctx, egg, '#8a4a22', () => {
        // Runs from x = -19 to -7, half a unit beyond the egg on either side, so the stripe
        // reaches both edges.
        line(curve(ctx, [-19, -9], [[-16, -12, -13, -9, -10, -6, -7, -9]], false), '#ff9ad0', 2.2)
        fillCircle(ctx, -13, -13.2, 1.3, '#ffe477')
        fill(ellipse(ctx, -15.6, -13.4, 0.8, 1.7, 0.5), '#b87444')
      })
    },
  },
} satisfies Record<string, AccessoryArt>

/** Paints a bow tied to the hero's ear. */
function paintBow(ctx: CanvasRenderingContext2D, colour: string) {
  withTransform(ctx, 8, -29, 0.3, () => {
    for (const side of [-1, 1]) {
      fillStroke(polygon(ctx, [0, 0, 6 * side, -3.8, 6 * side, 3.8]), colour)
      fill(polygon(ctx, [1.8 * side, -0.4, 5.2 * side, -2.6, 5.2 * side, -1]), shadeColor(colour, 0.4))
    }
    // The knot comes last to cover the point where both loops meet.
    fillStroke(roundedBox(ctx, -1.8, -1.8, 3.6, 3.6, 1.8), shadeColor(colour, 0.12))
  })
}
