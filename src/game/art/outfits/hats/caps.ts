/*
 * Paints seven named caps and hats in canvas shapes and in whole cells; `elf` and `sleep` share
 * one drawing, so a change to it alters both. The caller supplies `sway`, which shifts the loose
 * tip and what hangs from it while the part on the head stays still. Several pixel versions build
 * a leaning cone row by row, moving each row's centre less the nearer it is to the head. Bands,
 * fur and bells come after the cap, to cover its edge.
 */
import { hatDome } from '#game/art/outfits/hatDome.ts'
import type { HatArt } from '#game/art/outfits/outfitArt.ts'
import { fillCircle, fillRectColor, fillStarPath, SET_OUTLINE_COLOR } from '#game/art/paint/artPrimitives.ts'
import { shadeColor } from '#game/art/paint/colours.ts'
import {
  curve,
  ellipse,
  fill,
  fillPatterned,
  fillStroke,
  polygon,
  strokeFill,
  withTransform,
} from '#game/art/paint/paths.ts'

/** A pointed cap that curls to the right and ends in a pompom. */
const curledCap: HatArt = {
  vector(ctx, { h, a }, _time, sway) {
    const cap = curve(
      ctx,
      [-12, -31],
      [
        [-7, -46, 4, -44],
        [14, -44, 15 + sway, -37],
        [5, -35],
        [12, -31],
      ],
    )
    // Set before the outline is drawn, since a canvas stroke uses the line width that is current
    // at that moment.
    ctx.lineWidth = 3
    strokeFill(cap, h)
    fillRectColor(ctx, -11, -33, 22, 2, a)
    fillCircle(ctx, 15 + sway, -37, 2, a)
  },
  pixel(plot, recipe, _time, sway) {
    hatDome(plot, recipe, -41, -32, 12)
    // Overlapping blocks lead down from the crown to the pompom: the first is at (4, -43), the
    // last at (12, -39).
    for (let step = 0; step <= 8; step++) plot(4 + step, -43 + Math.round(step / 2), 2, 3, recipe.h)
    plot(-12, -33, 24, 2, recipe.a)
    plot(13 + sway, -39, 3, 3, recipe.a)
  },
}

/** Caps with a swaying tip. */
export const caps = {
  elf: curledCap,
  sleep: curledCap,

  /** A striped cap that hangs down on the left, with a star at its tip. */
  nightcap: {
    vector(ctx, { h, hl }, _time, sway) {
      // The tip drops by the size of the sway whichever way it swings, since y grows downwards: a
      // sway of -2 gives (-19, -18), a sway of 2 gives (-15, -18).
      const [tipX, tipY] = [-17 + sway, -20 + Math.abs(sway)]
      const cap = () =>
        curve(
          ctx,
          [-12, -30],
          [
            [-12, -41, 0, -42],
            [13, -41, 12, -30],
            [4, -31, -1, -31],
            [-8, -33, tipX, tipY],
            [-20, -29, -12, -30],
          ],
        )
      fillPatterned(ctx, cap, h, () => {
        // Slanted stripes, 3 wide with gaps of 1, that move 6 to the left on their way down. They
        // start above the cap and end below it, so that they run right up to its outline.
        for (let x = -14; x <= 2; x += 4) {
          fill(polygon(ctx, [x, -46, x + 3, -46, x - 3, -18, x - 6, -18]), hl)
        }
      })
      fillStroke(ellipse(ctx, 0, -30, 12.5, 2.8), hl)
      // `fillStarPath` leaves the star as the current path, which `strokeFill` then outlines.
      fillStarPath(ctx, tipX, tipY, 3, 1.3)
      strokeFill(ctx, '#ffd65a')
    },
    pixel(plot, recipe) {
      const { h, hl, hd } = recipe
      // Only the light shade differs from the defaults, because `hl` is the colour of the cuff
      // here. The dome's arguments go by position, so `hd` is simply passed again.
      hatDome(plot, recipe, -42, -30, 12, h, shadeColor(h, 0.25), hd)
      for (let step = 0; step <= 12; step++) {
        const [x, y] = [-10 - Math.round(0.8 * step), -36 + step]
        plot(x, y, 7 - Math.floor(step / 4), 2, h)
        plot(x, y, 2, 2, hl)
      }
      plot(-12, -32, 24, 3, hl)
      plot(-12, -30, 24, 1, shadeColor(hl, -0.15))
      plot(-19, -24, 5, 3, '#ffd65a')
      plot(-17, -26, 1, 7, '#ffd65a')
    },
  },

  /** A pointed hat with stars. */
  wizard: {
    vector(ctx, { h, a }, _time, sway) {
      fillStroke(ellipse(ctx, 0, -30.5, 15.5, 3.4), h)
      const cone = curve(
        ctx,
        [-10, -31.5],
        [
          [-4, -44, 4 + sway, -56],
          [3, -44, 10, -31.5],
        ],
      )
      fillStroke(cone, h)
      fillRectColor(ctx, -9.6, -34.5, 19.2, 2.2, a)
      // `fillStarPath` takes no colour, so the fill has to be set before the two stars.
      ctx.fillStyle = a
      fillStarPath(ctx, -1, -42, 2.4, 1)
      fillStarPath(ctx, 3, -48, 1.4, 0.6)
      fillCircle(ctx, 4 + sway, -56, 1.3, '#fff2b0')
    },
    pixel(plot, { h, hl, hd, a }, _time, sway) {
      plot(-15, -32, 30, 2, h)
      plot(-15, -32, 30, 1, hl)
      plot(-15, -30, 30, 1, hd)
      for (let y = -54; y <= -33; y++) {
        // `share` runs from 0 at the tip to 1 at the brim, widening the row and bringing its
        // centre back to 0. With no sway, row -43 has a share of 0.52, a half width of 5 and its
        // centre at 2, so it fills columns -3 to 6.
        const share = (y + 54) / 21
        // At least 1, or the top row would have no width.
        const half = Math.max(1, Math.round(9.5 * share))
        const x = Math.round((1 - share) * (4 + sway))
        plot(x - half, y, 2 * half, 1, h)
        plot(x - half, y, 1, 1, hl)
        plot(x + half - 1, y, 1, 1, hd)
      }
      plot(-9, -35, 18, 2, a)
      plot(-1, -43, 3, 1, a)
      plot(0, -44, 1, 3, a)
      plot(3, -49, 1, 1, '#fff2b0')
      plot(4 + sway, -55, 2, 2, '#fff2b0')
    },
  },

  /** Red cap, white fur, white pompom. */
  santa: {
    vector(ctx, { h, hl }, _time, sway) {
      const cap = curve(
        ctx,
        [-12, -29],
        [
          [-8, -42, 2, -43],
          [12, -42, 15 + sway, -32],
          [12, -31],
          [8, -36, 10, -29],
        ],
      )
      ctx.lineWidth = 3
      strokeFill(cap, h)
      // Narrowed again, so that the fur and the pompom don't get the cap's thick outline.
      ctx.lineWidth = 2
      fill(ellipse(ctx, -4, -38, 3, 1.2, -0.4), hl)
      fillStroke(ellipse(ctx, 0, -28.5, 13.5, 3.2), '#ffffff')
      fillStroke(ellipse(ctx, 15 + sway, -31, 3), '#ffffff')
    },
    pixel(plot, { h, hl, hd }, _time, sway) {
      for (let y = -43; y <= -31; y++) {
        const share = (y + 43) / 12
        const half = Math.round(2 + 10 * share)
        const x = Math.round((1 - share) * (8 + sway))
        plot(x - half, y, 2 * half, 1, h)
        plot(x - half, y, 1, 1, hl)
        plot(x + half - 1, y, 1, 1, hd)
      }
      plot(-14, -31, 28, 4, '#ffffff')
      plot(-14, -28, 28, 1, '#d9d9e6')
      // The cap's tip, which folds over towards its pompom.
      plot(10 + sway, -43, 3, 2, h)
      plot(13 + sway, -44, 4, 4, '#ffffff')
      plot(14 + sway, -41, 3, 1, '#d9d9e6')
    },
  },

  /** A bent pointed hat with a buckle. */
  witch: {
    vector(ctx, { h, a, b }, _time, sway) {
      fillStroke(ellipse(ctx, 0, -30.5, 18, 3.6), h)
      const cone = curve(
        ctx,
        [-9, -31.5],
        [
          [-5, -44],
          [-2, -52, 8 + sway, -52],
          [1, -48, 2, -43],
          [9, -31.5],
        ],
      )
      fillStroke(cone, h)
      fillRectColor(ctx, -8.8, -35, 17.6, 2.4, a)
      fillRectColor(ctx, -2, -35.4, 4, 3.2, b)
      // The buckle's opening is painted in the hat's colour, not cut out, so it has to follow the
      // buckle.
      fillRectColor(ctx, -1, -34.6, 2, 1.6, h)
    },
    pixel(plot, { h, hl, hd, a, b }, _time, sway) {
      plot(-18, -32, 36, 2, h)
      plot(-18, -32, 36, 1, hl)
      plot(-17, -30, 34, 1, hd)
      for (let y = -50; y <= -33; y++) {
        const share = (y + 50) / 17
        const half = Math.max(1, Math.round(9 * share))
        const x = Math.round((1 - share) * (7 + sway))
        plot(x - half, y, 2 * half, 1, h)
        plot(x + half - 1, y, 1, 1, hd)
      }
      plot(-9, -36, 18, 2, a)
      plot(-2, -37, 4, 4, b)
      plot(-1, -36, 2, 2, h)
    },
  },

  /** Two horns in two colours, a bell on each. */
  jester: {
    vector(ctx, { h, hd }, _time, sway) {
      for (const side of [-1, 1]) {
        // `side` mirrors the sway as well: a positive one moves both tips outwards, by half its
        // size.
        const tip = side * (16 + 0.5 * sway)
        const horn = curve(
          ctx,
          [2 * side, -32],
          [
            [10 * side, -46, tip, -40],
            [9 * side, -38, 11 * side, -29],
          ],
        )
        fillStroke(horn, side < 0 ? h : hd)
        strokeFill(ellipse(ctx, tip, -40, 2), '#ffd34d')
      }
      fillStroke(ellipse(ctx, 0, -30, 13, 3), '#ffd34d')
      for (const x of [-8, 0, 8]) fillCircle(ctx, x, -30, 0.8, SET_OUTLINE_COLOR)
    },
    pixel(plot, { h, hd }, _time, sway) {
      for (let step = 0; step <= 11; step++) {
        // Half a sine wave lifts the horn from row -32 to -42 at step 6 and brings it down to -35
        // at step 11. The height is 7 at step 5, the thickest point, and falls to 3 towards both
        // ends.
        const y = -32 - Math.round(10 * Math.sin((Math.PI * step) / 12))
        const height = 3 + Math.max(0, 4 - Math.abs(step - 5))
        plot(-4 - step, y, 2, height, h)
        plot(2 + step, y, 2, height, hd)
      }
      plot(-17 + sway, -37, 3, 3, '#ffd34d')
      plot(14 + sway, -37, 3, 3, '#ffd34d')
      plot(-13, -32, 26, 3, '#ffd34d')
      plot(-13, -30, 26, 1, '#d0a020')
    },
  },

  /** A striped paper cone with a pompom. */
  party: {
    vector(ctx, { h, hl }, time) {
      withTransform(ctx, 3, -30, 0.2, () => {
        // Undoes the height of the pivot, so that the shapes below can use ordinary hat
        // coordinates: their point (0, -30) lands on the pivot (3, -30), about which the hat
        // tilts.
        ctx.translate(0, 30)
        const cone = () =>
          curve(
            ctx,
            [-7, -31.5],
            [
              [0, -49],
              [7, -31.5],
              [0, -29.5, -7, -31.5],
            ],
          )
        fillPatterned(ctx, cone, h, () => {
          for (let y = -48; y <= -33; y += 5) {
            fill(polygon(ctx, [-8, y + 3, 8, y, 8, y + 1.8, -8, y + 4.8]), hl)
          }
        })
        for (let dot = 0; dot < 6; dot++) {
          // 1.05 is about a sixth of a turn, so the six dots form a ring that spins with `time`.
          // With three colours, dots opposite each other match.
          const angle = 1.05 * dot + 2 * time
          const colour = ['#ffd34d', '#7ae04a', '#5ac8ff'][dot % 3]!
          fillCircle(ctx, 1.8 * Math.cos(angle), -49 + 1.8 * Math.sin(angle), 1.4, colour)
        }
      })
    },
    pixel(plot, { h, hl, hd }) {
      for (let y = -48; y <= -32; y++) {
        const half = Math.max(1, Math.round((7 * (y + 48)) / 16))
        // Adding 48 counts rows from the tip and keeps the remainder from being negative, as it
        // would be for a negative `y`. Two rows in five are light: -48 and -47, then -43 and -42.
        plot(3 - half, y, 2 * half, 1, (y + 48) % 5 < 2 ? hl : h)
        plot(2 + half, y, 1, 1, hd)
      }
      plot(2, -51, 3, 3, '#7ae04a')
      plot(1, -50, 1, 1, '#ffd34d')
      plot(5, -50, 1, 1, '#5ac8ff')
    },
  },
} satisfies Record<string, HatArt>
