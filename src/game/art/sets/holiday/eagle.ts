/*
 * Paints a costume of scales, white feathers and golden wings in two parallel styles: smooth paths
 * drawn on `ctx`, and coarse cells handed to `plot`. The methods share only the colours fetched
 * once below and do not call one another. No animation state is kept between frames: movement is
 * worked out afresh from `time`, `serial` and `age`. Within a method the order of drawing matters,
 * because later shapes cover earlier ones.
 */
import { fillRectColor } from '#game/art/paint/artPrimitives.ts'
import {
  atOpacity,
  curve,
  ellipse,
  fill,
  fillStroke,
  line,
  polygon,
  withTransform,
} from '#game/art/paint/paths.ts'
import { mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { bothSides, coloursOfSet } from '#game/art/sets/setKit.ts'
import { positiveMod } from '#game/model/numbers.ts'

const { c, lc, d, a } = coloursOfSet('eagle')
const white = '#ffffff'

export const eagle: SetArt = {
  front(ctx, time) {
    for (let j = 0; j < 5; j++) {
      for (let i = -3; i <= 3; i++) {
        // Odd rows shift by 1.4, half of the 2.8 spacing, so that their scales sit between those
        // of the row above.
        const [x, y] = [2.8 * i + 1.4 * (j % 2), -14 + 3 * j]
        fill(curve(ctx, [x - 1.5, y], [[x, y + 3.4, x + 1.5, y]]), j % 2 ? lc : c)
        // Outlines the scale just filled. It reuses the path that `curve` left in `ctx`, so it has
        // to run before another path is begun.
        line(ctx, d, 0.3)
      }
    }
    ctx.lineWidth = 0.6
    for (let k = 0; k < 9; k++) {
      // The angles run from 0.1π to 0.9π, where the sine is positive, so the feathers hang in a
      // shallow arc below y = -16.
      const angle = Math.PI * (0.1 + 0.1 * k)
      const feather = ellipse(ctx, 7 * Math.cos(angle), -16 + 2 * Math.sin(angle), 2.4, 1.4, angle)
      fillStroke(feather, white)
    }
    fillStroke(polygon(ctx, [0, -11, 4, -8, 3, -3, 0, -1.5, -3, -3, -4, -8]), a)
    const chevron = [
      [0, -9 + 0.4 * Math.sin(3 * time), 2.4, -7],
      [0, -4],
    ]
    fill(curve(ctx, [-2.4, -7], chevron), d)
  },

  pixFront(plot, time) {
    for (let j = 0; j < 5; j++) {
      for (let i = -3; i <= 3; i++) {
        plot(2 * i + (j % 2) - 1, -11 + 2 * j, 2, 1, j % 2 ? lc : c)
        plot(2 * i + (j % 2), -10 + 2 * j, 1, 1, d)
      }
    }
    for (let x = -6; x <= 4; x += 2) plot(x, -13, 2, 2, white)
    plot(-2, -8, 4, 5, a)
    plot(-1, -7, 2, 2, d)
    plot(-1, -3, 2, 1, positiveMod(Math.floor(3 * time), 2) ? white : a)
  },

  sil(ctx, time, facing) {
    bothSides(
      ctx,
      () => {
        ctx.lineWidth = 1.1
        for (const [layer, colour] of [white, '#f4f2ec', '#e8e4dc'].entries()) {
          for (let i = 0; i < 6; i++) {
            // The layers average 10, 13 and 16 long, and the last one painted is the longest and
            // darkest. Adding `i` and `layer` to the phase keeps the feathers from stretching in
            // unison.
            const length = 10 + 3 * layer + 0.5 * Math.sin(3 * time + i + layer)
            withTransform(ctx, 4, -17 + 1.5 * layer, -0.2 + 0.28 * i, () => {
              const feather = [
                [0.6 * length, -2.2, length, 0],
                [0.6 * length, 2.2, 0, 1.4],
              ]
              fillStroke(curve(ctx, [0, -1.4], feather), colour)
              line(polygon(ctx, [1, 0, length - 1, 0], false), '#c8c4b8', 0.4)
            })
          }
        }
      },
      facing,
    )
  },

  pixSil(plot, time, facing, shade) {
    const { P, both } = mirrorPlot(plot, facing)
    const frame = Math.floor(3 * time)
    both((side) => {
      for (let i = 0; i < 6; i++) {
        const angle = -0.2 + 0.28 * i
        const length = 9 + 2 * (i % 2)
        for (let along = 2; along < length; along++) {
          const isTip = along === length - 1
          // In any frame two of the six feathers have their tip one cell lower: at frame 0 these
          // are 0 and 3, at frame 1 they are 2 and 5.
          const drop = isTip && positiveMod(frame + i, 3) === 0 ? 1 : 0
          const colour = isTip ? shade(white, -0.12) : along % 2 ? white : '#f0ece4'
          // Feathers are two cells wide: thinner ones would look like whiskers.
          P(side, 3 + along * Math.cos(angle), -13 + along * Math.sin(angle) + drop, 2, 2, colour)
        }
      }
    })
  },

  item(ctx, time, pixel, plot) {
    const flap = 0.12 * Math.sin(3 * time)
    if (pixel) {
      for (let k = 0; k < 7; k++) {
        const angle = -0.9 + 0.24 * k + flap
        // Feathers lengthen up to k = 4, which reaches 20.4, and then shorten to 17.6 at k = 6,
        // which rounds off the wing.
        const length = 14 + 1.6 * k - Math.max(0, 3 * (k - 4))
        for (let along = 4; along < length; along++) {
          const colour = along >= length - 2 ? '#fff4b0' : k % 2 ? a : '#e8a820'
          const x = Math.round(4 + along * Math.cos(angle))
          const y = Math.round(-18 - 0.9 * along * Math.sin(angle))
          plot(x, y, 2, 2, colour)
          // Mirrors a block two cells wide, hence the extra -2: a block at x = 4 covers cells 4
          // and 5, and its twin starts at -6 and covers -6 and -5.
          plot(-x - 2, y, 2, 2, colour)
        }
      }
      return
    }
    bothSides(ctx, () => {
      // The sign is reversed because canvas angles grow downwards on this side, while the cell
      // style subtracts the sine from y. Both styles thus raise the wing when `flap` is positive.
      withTransform(ctx, 5, -18, -flap, () => {
        ctx.lineWidth = 1
        // Counts down so that the topmost feather is painted first and each lower one overlaps the
        // one above it.
        for (let k = 8; k >= 0; k--) {
          const length = 16 + 1.8 * k - Math.max(0, 3.6 * (k - 5))
          // Saves the transform for each feather, since the rotations would otherwise add up. The
          // gradient is created and used under the same rotation, so it runs from root to tip.
          ctx.save()
          ctx.rotate(1 - 0.22 * k)
          const gold = ctx.createLinearGradient(0, 0, length, 0)
          gold.addColorStop(0, '#c88a1a')
          gold.addColorStop(0.6, a)
          gold.addColorStop(1, '#fff4b0')
          const feather = [
            [0.6 * length, -3, length, 0],
            [0.6 * length, 1.8, 0, 1.6],
          ]
          fillStroke(curve(ctx, [0, -1.6], feather), gold)
          ctx.restore()
        }
        const arm = [
          [10, -10, 16, -8],
          [10, -2, 0, 3],
        ]
        fillStroke(curve(ctx, [0, -2], arm), '#e8a820')
        atOpacity(ctx, 0.5 + 0.3 * Math.sin(3 * time), () =>
          line(curve(ctx, [2, -3], [[10, -10, 18, -9]], false), white, 0.8),
        )
      })
    })
  },

  trail(ctx, x, y, fullSize, serial, time, age) {
    // Half the usual size: larger birds would merge into one golden mass.
    const size = fullSize / 2
    const tilt = 0.2 * Math.sin(3 * time + serial)
    withTransform(ctx, x + 4 * Math.sin(serial + 4 * age), y - 6 * age, tilt, () => {
      const beat = 0.7 + 0.25 * Math.sin(10 * time + serial)
      const wing = [3, -beat, 2, 0.4, 0.7, 0.1]
      // Lists the left wing from body to tip in the reverse order of `wing`, so that the outline
      // goes once round the bird without crossing itself.
      const other = [-0.7, 0.1, -2, 0.4, -3, -beat]
      fill(
        polygon(
          ctx,
          [0, -0.7, ...wing, 0, 1.6, ...other].map((value) => value * size),
        ),
        '#ffd94a',
      )
      fillRectColor(ctx, -0.2 * size, -0.8 * size, 0.4 * size, 1.6 * size, '#fff4c8')
      // Only every third bird goes on to get the open ring, whose radius grows with `age`.
      if (serial % 3) return
      const radius = size * (2 + age)
      line(ellipse(ctx, 0, 0, radius, radius, 0, 0.3, 1.5 * Math.PI), '#f7bb26', 0.8)
    })
  },
}
