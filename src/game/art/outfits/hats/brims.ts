/*
 * Paints five brimmed hats, each as canvas shapes and as whole cells. Where a hat has a separate
 * brim, the brim comes first and the crown is painted over it, followed by bands and ornaments.
 * Four of the pixel versions take their crown from `hatDome` and add details at fixed cells, so
 * these must be moved if the dome's rows or width change; the cone of `jingasa` has its own loop.
 */
import { hatDome } from '#game/art/outfits/hatDome.ts'
import type { HatArt } from '#game/art/outfits/outfitArt.ts'
import { fillCircle, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import { shadeColor } from '#game/art/paint/colours.ts'
import {
  curve,
  ellipse,
  fill,
  fillPatterned,
  fillStroke,
  line,
  polygon,
  strokeFill,
} from '#game/art/paint/paths.ts'

/** Hats with a brim. */
export const brims = {
  /** A wide sun hat with a sunflower. */
  sunhat: {
    vector(ctx, { h, hd }, time) {
      fillStroke(ellipse(ctx, 0, -30, 19.5, 4.2), h)
      const crown = curve(
        ctx,
        [-8.5, -31],
        [
          [-8, -38.5, 0, -38.5],
          [8, -38.5, 8.5, -31],
        ],
      )
      fillStroke(crown, h)
      fillRectColor(ctx, -8.4, -33.6, 16.8, 2.2, '#4f9a3a')
      // The height of 0.21 times the radius gives the rings nearly the brim's own flatness, 4.2 to
      // 19.5. Canvas angles from just above 0 to just below pi cover the lower half, so the rings
      // show only in front of the crown.
      for (const radius of [11, 14.5, 18]) {
        line(ellipse(ctx, 0, -30, radius, 0.21 * radius, 0, 0.15, Math.PI - 0.15), hd, 0.5)
      }
      for (let petal = 0; petal < 8; petal++) {
        // 0.785 is about an eighth of a turn, and the sine rocks the whole flower by up to 0.1
        // radians. Each petal is also turned by its angle, so that it points outwards.
        const angle = 0.785 * petal + 0.1 * Math.sin(2 * time)
        const [x, y] = [9 + 2.6 * Math.cos(angle), -34 + 2.6 * Math.sin(angle)]
        fill(ellipse(ctx, x, y, 1.7, 0.9, angle), '#ffcf3a')
      }
      ctx.lineWidth = 1
      // The disc comes last to hide the inner ends of the petals, which reach to 0.9 from the
      // centre, inside its radius of 1.6.
      fillStroke(ellipse(ctx, 9, -34, 1.6), '#7a4a1d')
    },
    pixel(plot, recipe) {
      const { h, hl, hd } = recipe
      plot(-20, -31, 40, 2, h)
      plot(-20, -31, 40, 1, hl)
      plot(-19, -29, 38, 1, hd)
      for (let x = -18; x <= 17; x += 5) plot(x, -30, 2, 1, shadeColor(h, -0.12))
      hatDome(plot, recipe, -38, -31, 8)
      plot(-8, -34, 16, 2, '#4f9a3a')
      plot(-8, -34, 16, 1, '#7ac25a')
      for (const [x, y] of sunflowerPetals) plot(x, y, 2, 2, '#ffcf3a')
      plot(8, -35, 2, 2, '#7a4a1d')
    },
  },

  /** A detective's checked cap with peaks at the front and the back. */
  deerstalker: {
    vector(ctx, { h, hd }, _time, sway) {
      for (const side of [-1, 1]) {
        const peak = curve(
          ctx,
          [17 * side, -29],
          [
            [13 * side, -27, 10 * side, -30],
            [12 * side, -31.5],
          ],
        )
        strokeFill(peak, hd)
      }
      // A function and not a finished path, so that the outline can be traced again: a canvas has
      // only one current path, and the lines of the check replace it.
      const crown = () =>
        curve(
          ctx,
          [-12.5, -28.5],
          [
            [-13, -40, 0, -40.5],
            [13, -40, 12.5, -28.5],
          ],
        )
      fillPatterned(ctx, crown, h, () => {
        for (let x = -12; x <= 12; x += 3) line(polygon(ctx, [x, -42, x, -28]), hd, 0.6)
        for (const y of [-37, -33]) line(polygon(ctx, [-14, y, 14, y]), '#d8a83a', 0.5)
      })
      ctx.lineWidth = 1.4
      fillStroke(ellipse(ctx, 0, -40.5, 1.4), hd)
      line(curve(ctx, [-6, -38], [[0, -43 + 0.4 * sway, 6, -38]], false), '#d8a83a', 0.9)
    },
    pixel(plot, recipe) {
      const { h, hd } = recipe
      hatDome(plot, recipe, -39, -29, 13)
      // The stripes start lower towards the sides to follow the dome: at x 0 the top is row -38,
      // at x 12 it is row -35.
      for (let x = -12; x <= 12; x += 3) plot(x, -38 + Math.round(Math.abs(x) / 4), 1, 9, hd)
      plot(-13, -34, 26, 1, '#d8a83a')
      plot(-16, -30, 6, 2, h)
      plot(10, -30, 6, 2, hd)
      plot(-1, -41, 3, 2, hd)
      plot(-12, -28, 3, 6, h)
      plot(10, -28, 3, 6, hd)
      plot(-11, -22, 1, 1, '#d8a83a')
      plot(11, -22, 1, 1, '#d8a83a')
    },
  },

  /** A cone of lacquered iron, tied under the chin. */
  jingasa: {
    vector(ctx, { h, hl }, time) {
      const hat = () =>
        curve(
          ctx,
          [-19, -28],
          [
            [-9, -33],
            [0, -40],
            [9, -33],
            [19, -28],
            [0, -31, -19, -28],
          ],
        )
      const shine = () =>
        curve(
          ctx,
          [-12, -32],
          [
            [0, -40],
            [-4, -35, -11, -31],
          ],
        )
      fillPatterned(ctx, hat, h, () => fill(shine(), hl))
      line(ellipse(ctx, 0, -34, 2.4), '#f2c14e', 0.8)
      for (let dot = 0; dot < 3; dot++) {
        // 2.09 is about a third of a turn, which spaces the three dots evenly while `time` turns
        // them slowly. They reach 1.8 from the centre and so stay within the ring of 2.4.
        const angle = 2.09 * dot + 0.5 * time
        fillCircle(ctx, 1.1 * Math.cos(angle), -34 + 1.1 * Math.sin(angle), 0.7, '#f2c14e')
      }
      for (const side of [-1, 1]) {
        line(curve(ctx, [11 * side, -29.5], [[12 * side, -16, 3 * side, -9]], false), '#c8283a', 0.9)
      }
    },
    pixel(plot, { h, hl, hd }) {
      for (let y = -40; y <= -29; y++) {
        // The half width grows evenly from 2 in the top row to 19 in the last, which matches the
        // 38 cells of the rim below. Row -35 gives 9.73, rounded to 10.
        const half = Math.round(2 + (17 * (y + 40)) / 11)
        plot(-half, y, 2 * half, 1, h)
        plot(-half, y, Math.max(1, Math.round(half / 2)), 1, hl)
        plot(half - 2, y, 2, 1, hd)
      }
      plot(-19, -28, 38, 1, hd)
      plot(-1, -36, 3, 1, '#f2c14e')
      plot(-2, -35, 1, 2, '#f2c14e')
      plot(2, -35, 1, 2, '#f2c14e')
      plot(-1, -33, 3, 1, '#f2c14e')
      for (let step = 0; step <= 5; step++) {
        // Each piece is 3 high and the next starts 3 lower, so the cords have no gaps. They close
        // in from columns -11 and 10 to -7 and 6.
        const [x, y] = [Math.round(0.8 * step), -27 + 3 * step]
        plot(-11 + x, y, 1, 3, '#c8283a')
        plot(10 - x, y, 1, 3, '#c8283a')
      }
    },
  },

  /** A felt hat, pinched in front. */
  fedora: {
    vector(ctx, { h, hl, hd }) {
      fillStroke(ellipse(ctx, 0, -30.5, 16, 3.4), h)
      const crown = curve(
        ctx,
        [-9.5, -31],
        [
          [-10, -38, -8, -42, -3, -41],
          [0, -38.5, 3, -41],
          [8, -42, 10, -38, 9.5, -31],
        ],
      )
      fillStroke(crown, h)
      fillRectColor(ctx, -9.6, -34, 19.2, 2.6, hd)
      fill(ellipse(ctx, -5, -38.5, 2.6, 1, -0.3), hl)
    },
    pixel(plot, recipe) {
      const { h, hl, hd } = recipe
      plot(-15, -32, 30, 2, h)
      plot(-15, -32, 30, 1, hl)
      plot(-15, -30, 30, 1, hd)
      hatDome(plot, recipe, -41, -33, 10)
      plot(-2, -41, 4, 1, hd)
      plot(-10, -35, 20, 2, hd)
      plot(-6, -39, 3, 1, hl)
    },
  },

  /** A mended straw hat with a red band. */
  straw: {
    vector(ctx, { h, hl, hd }) {
      fillStroke(ellipse(ctx, 0, -30, 18, 3.8), h)
      // These strokes cross the whole brim, and the crown painted next hides the middle ones.
      for (let x = -15; x <= 12; x += 3) line(polygon(ctx, [x, -31.5, x + 1.5, -28.5]), hd, 0.7)
      const crown = curve(
        ctx,
        [-9, -30.5],
        [
          [-9, -39, 0, -39.5],
          [9, -39, 9, -30.5],
        ],
      )
      fillStroke(crown, h)
      fillRectColor(ctx, -9, -33.5, 18, 2, '#d8303a')
      fillRectColor(ctx, 4, -33.5, 3, 2, '#3a6fd0')
      fillRectColor(ctx, -12, -30.5, 3.2, 3.2, '#c08a50')
      fillRectColor(ctx, -11.4, -29.9, 2, 2, hl)
    },
    pixel(plot, recipe) {
      const { h, hl, hd } = recipe
      plot(-18, -31, 36, 3, h)
      plot(-18, -31, 36, 1, hl)
      plot(-17, -28, 34, 1, hd)
      hatDome(plot, recipe, -39, -31, 9)
      plot(-9, -34, 18, 2, '#d8303a')
      plot(4, -34, 3, 2, '#3a6fd0')
      for (let x = -16; x <= 12; x += 4) plot(x, -30, 1, 1, hd)
      // Painted after the weave, because it covers the straw mark at x -12.
      plot(-12, -31, 3, 3, '#c08a50')
    },
  },
} satisfies Record<string, HatArt>

/**
 * The top left cells of 2 by 2 petals around the centre block at (8, -35). The list can stand
 * below `brims` because it is read only when the hat is painted, by which time the module has
 * loaded.
 */
const sunflowerPetals = [
  [8, -37],
  [11, -35],
  [8, -32],
  [5, -35],
  [10, -37],
  [10, -33],
  [6, -33],
  [6, -37],
] as const
