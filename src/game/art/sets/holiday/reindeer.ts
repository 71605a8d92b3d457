/*
 * Paints a costume of overlapping scales, a strap with bells, and antlers hung with lights, in two
 * styles that share one palette. front and sil draw smooth canvas paths, pixFront and pixSil lay
 * rectangular cells through plot, and item serves both styles by branching on pixel. Movement is
 * worked out afresh from the time passed in, so no state is carried from one call to the next.
 * Later shapes cover earlier ones, which makes the order of calls part of the picture.
 */
import { fillCircle, fillRectColor, fillStarPath } from '#game/art/paint/artPrimitives.ts'
import { curve, ellipse, fill, fillStroke, line, polygon } from '#game/art/paint/paths.ts'
import { facingFactors, mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { bothSides, coloursOfSet } from '#game/art/sets/setKit.ts'
import { facingAngle } from '#game/model/sets/facing.ts'

const { c, lc, a, b } = coloursOfSet('reindeer')
const antler = '#8a5a2a'
const bark = '#5a3412'
/** The cells of the right antler: the beam from the brow upwards, then its tines. */
const antlerCells = [
  [6, -34, 3, 5],
  [8, -38, 3, 5],
  [10, -42, 3, 5],
  [12, -47, 3, 6],
  [13, -37, 5, 2],
  [16, -41, 2, 5],
  [7, -43, 4, 2],
  [6, -47, 2, 5],
] as const
/**
 * The top left corner of each 2 by 2 bulb. The position in this list also picks the bulb's colour
 * and its place in the blinking, so reordering the entries changes both.
 */
const bulbCells = [
  [8, -34],
  [16, -36],
  [11, -40],
  [13, -44],
] as const
const strap = '#6a3a1a'
const brass = '#ffd23a'
const bulbs = ['#ff3a4a', brass, '#3ad8ff'] as const

export const reindeer: SetArt = {
  front(ctx, time) {
    fillRectColor(ctx, -10, -9, 20, 8, lc)
    fillRectColor(ctx, -10, -9, 20, 1, a)
    fillRectColor(ctx, -10, -1.6, 20, 1, a)
    // Flipping the sign of side swaps the ends, which gives the two diagonals of a cross: (-8,
    // -17) to (8, -2), and (8, -17) to (-8, -2).
    for (const side of [-1, 1]) line(polygon(ctx, [8 * side, -17, -8 * side, -2], false), b, 2)
    for (const [x, y] of [
      [-5, -14],
      [5, -14],
      [0, -9.5],
      [-5, -5],
      [5, -5],
    ] as const) {
      // Using x as the phase keeps the two bells of one column in step, while the columns swing
      // apart from each other.
      const middle = x + 0.5 * Math.sin(7 * time + x)
      // The arc from PI to 2 * PI is the upper half of the bell and ends at its right edge. The
      // next point must therefore be the right rim, or the outline would cross itself.
      ellipse(ctx, middle, y, 1.3, 1.3, 0, Math.PI, 2 * Math.PI)
      ctx.lineTo(middle + 1.5, y + 0.8)
      ctx.lineTo(middle - 1.5, y + 0.8)
      fill(ctx, a)
      fillCircle(ctx, middle, y + 1.1, 0.4, '#3a2a10')
    }
  },

  pixFront(plot, time) {
    plot(-6, -7, 12, 6, lc)
    plot(-6, -7, 12, 1, a)
    plot(-6, -2, 12, 1, a)
    for (let step = 0; step < 10; step++) {
      plot(-5 + step, -12 + step, 1, 1, b)
      plot(4 - step, -12 + step, 1, 1, b)
    }
    const frame = Math.floor(4 * time)
    for (const [x, y] of [
      [-4, -10],
      [3, -10],
      [0, -7],
      [-3, -4],
      [3, -4],
    ] as const) {
      // A remainder takes the sign of the dividend, so Math.abs keeps the step at 0 or 1 to the
      // left. At frame 0 the bell at x = -3 gives -1 and moves to -4, while the one at x = -4
      // stays; the next frame swaps them.
      plot(x - Math.abs((frame + x) % 2), y, 2, 2, a)
    }
  },

  sil(ctx, time, facing) {
    ctx.lineWidth = 0.7
    bothSides(
      ctx,
      () => {
        for (let scale = 0; scale < 7; scale++) {
          const [bulge, y] = [1.5 * Math.sin(1.3 * scale), -17 + 2.6 * scale]
          fillStroke(ellipse(ctx, 12 + bulge, y, 5, 2.4, 0.5), scale % 2 ? lc : c)
          if (scale % 3 === 1) fillCircle(ctx, 14 + bulge, y - 0.6, 0.8, '#ffffff')
        }
      },
      facing,
    )
    const { sc } = facingFactors(facing)
    line(curve(ctx, [-14 * sc, -9.5], [[0, 0.5, 14 * sc, -9.5]], false), strap, 2.2)
    for (const x of [-9, -3, 3, 9]) {
      // The outer bells sit higher, to follow the hanging strap: without the bounce, y is -3.75 at
      // x = 3 and -5.25 at x = 9.
      fillCircle(ctx, x * sc, -3 - 0.25 * Math.abs(x) + 0.3 * Math.sin(8 * time + x), 1.3, brass)
    }
  },

  pixSil(plot, _time, facing, shade) {
    const { P, pt, both } = mirrorPlot(plot, facing)
    both((side) => {
      for (let scale = 0; scale < 7; scale++) {
        // Rows are 2 apart and 2 high, so the scales leave no gaps; odd rows move one cell
        // outwards to stagger them.
        const [shift, y] = [scale % 2, -14 + 2 * scale]
        P(side, 6 + shift, y, 5, 2, scale % 2 ? lc : c)
        P(side, 10 + shift, y, 1, 1, shade(c, -0.3))
        if (scale % 3 === 1) P(side, 9, y, 1, 1, '#ffffff')
      }
    })
    // A parabola that is 0 at the ends and deepest in the middle: x = 12 gives 0, x = 8 gives 2
    // and x = 0 gives 3. The strap and its bells share it, so the bells stay two rows below the
    // strap wherever it sags.
    const sag = (x: number) => Math.round((144 - x * x) / 48)
    for (let x = -12; x <= 12; x++) pt(x, -11 + sag(x), strap)
    for (const x of [-8, -3, 3, 8]) pt(x, -9 + sag(x), brass, 2, 2)
  },

  item(ctx, time, pixel, plot) {
    if (pixel) {
      const frame = Math.floor(4 * time)
      const { P, both } = mirrorPlot(plot, 1)
      both((side) => {
        for (const [x, y, w, h] of antlerCells) P(side, x, y, w, h, antler)
        // This second pass repaints a one-cell column of each block as bark, so it has to follow
        // the antler colour.
        for (const [x, y, , h] of antlerCells) P(side, x, y, 1, h, bark)
        for (const [bulb, [x, y]] of bulbCells.entries()) {
          // Each bulb is dark for one frame in three. Bulbs 0 and 3 share both colour and phase,
          // so at frame 0 these two are dark together.
          P(side, x, y, 2, 2, (frame + bulb) % 3 ? bulbs[bulb % 3]! : '#2a2a2a')
        }
      })
      return
    }
    bothSides(ctx, (side) => {
      ctx.lineCap = 'round'
      // The beam and its three tines are gathered in one path, so that a single stroke paints them
      // all with the same width and round ends.
      ctx.beginPath()
      ctx.moveTo(5, -30)
      ctx.quadraticCurveTo(7, -38, 6, -46)
      for (const [x, y, tipX, tipY] of [
        [6.6, -36, 11, -39],
        [6.4, -41, 3, -45],
        [9, -37.5, 10, -43],
      ] as const) {
        ctx.moveTo(x, y)
        ctx.lineTo(tipX, tipY)
      }
      line(ctx, antler, 2)
      // Eleven points climb from y = -31 to y = -45 while x weaves around 6. The five bulbs below
      // use points 0, 2, 4, 6 and 8, so shortening the wire below nine points would leave a bulb
      // without a position.
      const wire = Array.from({ length: 11 }, (_, bend) => [6 + 1.4 * Math.sin(1.2 * bend), -31 - 1.4 * bend])
      line(polygon(ctx, wire.flat(), false), '#2a5a2a', 0.5)
      for (let bulb = 0; bulb < 5; bulb++) {
        // Adding side shifts the phase, so the two antlers do not blink in unison.
        const isLit = Math.sin(5 * time + 1.7 * bulb + side) > 0
        const [x, y] = wire[2 * bulb]!
        fillCircle(ctx, x!, y! - 1, 0.8, isLit ? bulbs[bulb % 3]! : '#3a3a3a')
      }
    })
  },

  extras({ time, glowAt, orbitAround, sparkleAt }) {
    // Leaves out the nose's glow while the hero turns, or it would also show on the back of his head.
    if (!facingAngle) glowAt(0, -18, 6, `rgba(255,60,60,${Math.sin(4 * time) > 0 ? 0.6 : 0.25})`)
    orbitAround(4, 10, 3, 1.2, -42, (x, y) => sparkleAt(x, y, 1, '#fff0b0'))
  },

  trail(ctx, x, y, size, serial, _time, age) {
    fillCircle(ctx, x, y + 4 * age, size * (0.6 + age), 'rgba(255,255,255,.85)')
    // Odd marks end here as a plain puff; even ones also get a star, which takes its colour from
    // the fillStyle set below.
    if (serial % 2) return
    ctx.fillStyle = brass
    fillStarPath(ctx, x + 1.6 * size, y + 4 * age - size, 0.8 * size, 0.3 * size)
  },
}
