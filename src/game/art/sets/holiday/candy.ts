/*
 * Draws the candy set: a striped front, spinning lollipops with a garland of sweets, and cotton
 * candy in a cone. Smooth paths and block plots have separate methods for front and silhouette,
 * and item switches between the two styles itself. Shared colour lists are indexed by remainders,
 * which ties each modulus to a list length. Clipping, scaling and spinning are confined by saving
 * and restoring the context.
 */
import { fillCircle } from '#game/art/paint/artPrimitives.ts'
import {
  curve,
  ellipse,
  fill,
  fillPatterned,
  fillStroke,
  line,
  polygon,
  withTransform,
} from '#game/art/paint/paths.ts'
import { facingFactors, mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { coloursOfSet } from '#game/art/sets/setKit.ts'
import { positiveMod } from '#game/model/numbers.ts'

const { c, lc, a, b } = coloursOfSet('candy')
const green = '#3ac84a'
/**
 * Read with sweet % 5, while swirl is read with a modulus of 4; changing either list's length
 * means changing those numbers too.
 */
const sweets = [c, a, b, green, '#c84aff'] as const
const swirl = [c, a, b, green] as const
const sky = '#b0e8ff'
const glint = 'rgba(255,255,255,.7)'

export const candy: SetArt = {
  front(ctx) {
    // The clip keeps the slanted bars inside the front panel. It lasts until the matching restore,
    // without which the buttons and later drawing would be clipped as well.
    ctx.save()
    polygon(ctx, [-10, -17, 10, -17, 10, 0, -10, 0]).clip()
    for (let k = -6; k <= 7; k++) {
      const x = 3.4 * k
      // Bars are 2.6 wide at a spacing of 3.4, so a strip of the underlying colour shows between
      // them. They start at y -18, above the panel, so the clip trims them cleanly.
      fill(polygon(ctx, [x - 12, -18, x - 9.4, -18, x - 0.4, 0, x - 3, 0]), k % 2 ? '#ffffff' : c)
    }
    ctx.restore()
    for (const [y, colour] of [
      [-14, green],
      [-10, '#ffd23a'],
      [-6, a],
    ] as const) {
      fillStroke(ellipse(ctx, 0, y, 1.6, 1.2), colour)
      fillCircle(ctx, -0.5, y - 0.4, 0.4, '#ffffff')
    }
    fillStroke(ellipse(ctx, -5.6, -5, 2.6), lc)
    fillCircle(ctx, -6.4, -5.8, 0.8, glint)
  },

  pixFront(plot) {
    for (let y = -12; y <= -2; y++) {
      for (let x = -6; x <= 5; x++) {
        // Two cells on, two cells off. On row -12, cells -6 and -5 are skipped and -4 and -3 are
        // white; the pattern moves one cell left on the next row, which makes a diagonal.
        if (Math.floor((x + y + 20) / 2) % 2 === 0) plot(x, y, 1, 1, '#ffffff')
      }
    }
    plot(0, -11, 1, 1, green)
    plot(0, -8, 1, 1, '#ffd23a')
    plot(0, -5, 1, 1, a)
    plot(-5, -5, 3, 3, lc)
    plot(-5, -5, 1, 1, '#ffffff')
  },

  sil(ctx, time, facing) {
    const { sc, fl } = facingFactors(facing)
    ctx.lineWidth = 1.1
    for (const side of [-fl, fl]) {
      withTransform(ctx, 14 * side * sc, -20, 0, () => {
        ctx.save()
        // Scaling comes before the rotation, so the disc is squashed first and the swirl turns
        // inside that fixed oval. In the opposite order the oval itself would tumble.
        ctx.scale(sc, 1)
        // Drawn before the disc, which covers the upper end of the stick, and before the rotation,
        // so the stick doesn't spin.
        line(polygon(ctx, [-2 * side, 6, -6 * side, 14], false), '#ffffff', 1.6)
        fillStroke(ellipse(ctx, 0, 0, 7), '#ffffff')
        ctx.rotate(side * 1.6 * time)
        swirl.forEach((colour, arm) => {
          // 26 points at steps of 0.04 cover 0 to 1 inclusive. Each arm makes two full turns out
          // to radius 6.4, inside the disc's 7, and the four arms start a quarter turn apart.
          const points = Array.from({ length: 26 }, (_, step) => {
            const along = 0.04 * step
            const angle = 4 * Math.PI * along + (arm * Math.PI) / 2
            return [6.4 * along * Math.cos(angle), 6.4 * along * Math.sin(angle)]
          })
          line(polygon(ctx, points.flat(), false), colour, 1.6)
        })
        ctx.restore()
        // Placed after the restore so the highlight stays still while the swirl spins.
        fill(ellipse(ctx, -2 * sc, -3, 2 * sc, 1, -0.5), 'rgba(255,255,255,.5)')
      })
    }
    for (let sweet = 0; sweet < 11; sweet++) {
      // Sweets spread evenly from 0.08π to 0.92π; sweet 5 lands on 0.5π, the low middle of the
      // garland.
      const angle = Math.PI * (0.08 + 0.084 * sweet)
      const [x, y] = [10 * sc * Math.cos(angle), -10.5 + 4 * Math.sin(angle)]
      fillCircle(ctx, x, y, 1.5, sweets[sweet % 5]!)
      fillCircle(ctx, x - 0.5, y - 0.5, 0.45, '#ffffff')
    }
  },

  pixSil(plot, time, facing) {
    const { P, pt, both } = mirrorPlot(plot, facing)
    both((side) => {
      for (let dy = -6; dy <= 6; dy++) {
        for (let dx = -6; dx <= 6; dx++) {
          // This is the squared distance, so 36 stands for radius 6, and values above 30 form the
          // white rim.
          const distance = dx * dx + dy * dy
          if (distance > 36) continue
          const angle = Math.atan2(dy, dx) + 1.6 * time * side
          // Counts quarter turns and adds one arm for every 3 cells outwards, which bends the
          // sectors into a spiral. At time 0, offset (-3, -3) gives -1.5 + 1.41, floored to -1;
          // positiveMod turns that into 3, the green arm.
          const arm = Math.floor((2 * angle) / Math.PI + Math.sqrt(distance) / 3)
          P(side, 13 + dx, -20 + dy, 1, 1, distance > 30 ? '#ffffff' : swirl[positiveMod(arm, 4)]!)
        }
      }
      for (let i = 0; i < 6; i++) P(side, 9 - 0.6 * i, -13 + i, 1, 1, '#ffffff')
    })
    for (let sweet = 0; sweet < 9; sweet++) {
      const angle = Math.PI * (0.1 + 0.1 * sweet)
      pt(9 * Math.cos(angle), -13 + 3 * Math.sin(angle), sweets[sweet % 5]!, 2, 2)
    }
  },

  item(ctx, time, pixel, plot) {
    if (pixel) {
      for (let row = 0; row < 6; row++) {
        // The cone between the hero's head and the cotton candy.
        plot(-3 + Math.round(row / 2), -32 - row, Math.max(2, 6 - row), 1, row % 2 ? '#ffffff' : a)
      }
      for (const [x, y, radius, colour] of [
        [-6, -44, 5, sky],
        [4, -45, 5, lc],
        [-1, -50, 5, lc],
        [0, -42, 4, sky],
      ] as const) {
        for (let dy = -radius; dy <= radius; dy++) {
          // Half the row width of a circle. At radius 5, row 3 gives 4, so 8 cells; at the very
          // top the root is 0 and the minimum of 1 keeps a two-cell cap.
          const half = Math.max(1, Math.round(Math.sqrt(radius * radius - dy * dy)))
          plot(x - half, y + dy, 2 * half, 1, colour)
        }
      }
      // Joins the cotton candy to its cone.
      plot(-3, -38, 6, 1, sky)
      plot(-1, -57, 2, 2, '#e8102a')
      plot(0, -59, 1, 2, '#3a8a2a')
      for (let i = 0; i < 6; i++) {
        plot(-7 + ((7 * i) % 14), -50 + ((5 * i) % 10), 1, 1, ['#ffd23a', green, '#c84aff'][i % 3]!)
      }
      return
    }
    ctx.lineWidth = 1
    fillPatterned(
      ctx,
      () => polygon(ctx, [-4, -37, 4, -37, 0, -30]),
      '#ffffff',
      () => {
        for (let stripe = 0; stripe < 6; stripe++) {
          const x = 2.4 * stripe
          // The stripes run from y -38 to -29, one unit beyond the cone at both ends, so no bare
          // strip is left at its edges.
          const corners = [x - 6, -38, x - 4.6, -38, x - 2, -29, x - 3.4, -29]
          fill(polygon(ctx, corners), stripe % 2 ? '#ffffff' : a)
        }
      },
    )
    withTransform(ctx, 0, -45, 0, () => {
      const breath = 1 + 0.04 * Math.sin(2 * time)
      ctx.scale(breath, breath)
      ctx.lineWidth = 0.6
      // The list is declared at the end of the module, which works as long as item isn't called
      // while the module is still loading.
      for (const [x, y, radius, colour] of puffs) fillStroke(ellipse(ctx, x, y, radius), colour)
      // A second pass with slightly smaller, unoutlined circles covers the outlines that fall
      // inside neighbouring puffs, leaving a contour around the whole cloud. It needs the first
      // pass to be complete.
      for (const [x, y, radius, colour] of puffs) fillCircle(ctx, x, y, radius - 0.6, colour)
      for (let i = 0; i < 4; i++) {
        line(ellipse(ctx, -3 + 2 * i, -6, 3 + i, 3 + i, 0, 1.1 * Math.PI, 1.6 * Math.PI), glint, 0.5)
      }
      for (let i = 0; i < 10; i++) {
        // The remainders scatter ten sprinkles without random numbers, so they keep their places
        // from frame to frame: i 3 lands at (-3, 1).
        withTransform(ctx, -8 + ((7 * i) % 16), -14 + ((5 * i) % 16), i, () => {
          const colour = ['#ffd23a', green, '#c84aff', '#ff5a8a'][i % 4]!
          fill(polygon(ctx, [-0.9, -0.3, 0.9, -0.3, 0.9, 0.3, -0.9, 0.3]), colour)
        })
      }
    })
    ctx.lineWidth = 1
    line(curve(ctx, [0, -60.4], [[1, -63, 3, -63]], false), '#3a8a2a', 0.7)
    // Covers the lower end of the stalk drawn just before it.
    fillStroke(ellipse(ctx, 0, -58.6, 2), '#e8102a')
    fillCircle(ctx, -0.6, -59.2, 0.5, '#ffffff')
  },

  trail(ctx, x, y, size, serial, time, age) {
    const colour = swirl[serial % 4]!
    withTransform(ctx, x + 2 * Math.sin(5 * age + serial), y + 6 * age, 2 * time + serial, () => {
      fill(ellipse(ctx, 0, 0, 1.1 * size, 0.75 * size), colour)
      for (const end of [-size, size]) {
        // The sign of end mirrors the wrapper twist: with size 2 the triangles open from x 2 to 4
        // and from -2 to -4.
        fill(polygon(ctx, [end, 0, 2 * end, -0.7 * size, 2 * end, 0.7 * size]), colour)
      }
      fill(ellipse(ctx, -0.5 * size, -0.4 * size, 0.4 * size, 0.3 * size), 'rgba(255,255,255,.6)')
    })
  },
}

/** The cotton candy, as [x, y, radius, colour]. */
const puffs = [
  [-7, 1, 6, lc],
  [7, 0, 6, sky],
  [-4, -6, 6.4, sky],
  [4, -7, 6.4, lc],
  [0, -12, 6, lc],
  [0, -2, 7, '#ffe0f0'],
] as const
