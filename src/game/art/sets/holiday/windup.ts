/*
 * Draws a clockwork outfit with springs and turning gears, a wind-up key and a trail of loose
 * parts, all computed from the time passed in. The outfit and key exist in a smooth version and in
 * one made of cells, with similar motion in both. `gear` only traces a path around the origin, so
 * callers first move the origin with `withTransform` and then paint the result. The colours and
 * small constants at the top are shared by the methods.
 */
import { fillCircle, fillRectColor } from '#game/art/paint/artPrimitives.ts'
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

const { c, lc, d, a, b } = coloursOfSet('windup')
const steel = '#c8ccd8'
const dial = '#f4f0e8'
const buttons = ['#3ac84a', '#ffd23a', '#2a8aff'] as const

/** Traces the outline of a gear around the origin. `outer` is the radius at its teeth. */
function gear(ctx: CanvasRenderingContext2D, teeth: number, outer: number, inner: number) {
  // Corners alternate between the two radii, so each tooth is a single point. Eight teeth give 16
  // corners, 22.5 degrees apart.
  const corners = Array.from({ length: 2 * teeth }, (_, corner) => {
    const angle = (corner * Math.PI) / teeth
    const radius = corner % 2 ? inner : outer
    return [radius * Math.cos(angle), radius * Math.sin(angle)]
  })
  return polygon(ctx, corners.flat())
}

export const windup: SetArt = {
  front(ctx, time) {
    fillRectColor(ctx, -8, -16, 16, 1.6, lc)
    fillRectColor(ctx, -8, -3, 16, 1.6, d)
    for (let rivet = 0; rivet < 6; rivet++) {
      for (const y of [-15.2, -2.2]) fillCircle(ctx, -7 + 2.8 * rivet, y, 0.5, a)
    }
    fillStroke(ellipse(ctx, 0, -10, 3.6), dial)
    // Draws a line along a ray from the dial's centre at (0, -10). An angle of 0 points right, and
    // since y grows downwards, larger angles go clockwise.
    const hand = (angle: number, from: number, to: number, width: number) => {
      const [x, y] = [Math.cos(angle), Math.sin(angle)]
      line(polygon(ctx, [from * x, -10 + from * y, to * x, -10 + to * y], false), d, width)
    }
    // A step of 0.785 is about an eighth of a turn. The ticks start at 2.6, exactly where the
    // moving hand ends.
    for (let tick = 0; tick < 8; tick++) hand(0.785 * tick, 2.6, 3.2, 0.4)
    hand(2 * time, 0, 2.6, 0.8)
    buttons.forEach((colour, index) => {
      fillCircle(ctx, -4 + 4 * index, -5, 1.1, colour)
      fillCircle(ctx, -4.3 + 4 * index, -5.3, 0.35, '#ffffff')
    })
  },

  pixFront(plot, time) {
    plot(-6, -12, 12, 1, lc)
    plot(-6, -2, 12, 1, d)
    for (let x = -5; x <= 5; x += 2) {
      plot(x, -12, 1, 1, a)
      plot(x, -2, 1, 1, a)
    }
    plot(-2, -10, 5, 5, dial)
    plot(0, -8, 1, 1, d)
    // Up, right, down and left of the centre cell, so stepping through the list turns the hand
    // clockwise.
    const hands = [
      [0, -9],
      [1, -8],
      [0, -7],
      [-1, -8],
    ] as const
    // `positiveMod` keeps the index between 0 and 3. A time of 2.6 gives step 5, hence index 1,
    // and the hand points right.
    const [x, y] = hands[positiveMod(Math.floor(2 * time), 4)]!
    plot(x, y, 1, 1, d)
    for (const [place, left] of [-4, 0, 3].entries()) plot(left, -4, 1, 1, buttons[place]!)
  },

  sil(ctx, time, facing) {
    ctx.lineWidth = 1.1
    // Rounding the sine leaves three heights, -0.4, 0 and 0.4, so the shoulder pieces jerk like a
    // mechanism instead of gliding.
    const hop = 0.4 * Math.round(Math.sin(8 * time))
    const stretch = 1 + 0.3 * Math.sin(6 * time)
    bothSides(
      ctx,
      () => {
        // The width is set again here because the callback itself lowers it to 0.9 further down.
        ctx.lineWidth = 1.1
        fillStroke(polygon(ctx, [7, -18 + hop, 15, -18 + hop, 15, -13 + hop, 7, -13 + hop]), a)
        fillRectColor(ctx, 7.6, -17.4 + hop, 6.8, 0.8, '#ffffff')
        for (const x of [8.6, 13.4]) fillCircle(ctx, x, -14.4 + hop, 0.5, d)
        const coil = Array.from({ length: 17 }, (_, i) => [
          11 + 1.6 * Math.sin(1.6 * i),
          -18 + hop - 0.6 * i * stretch,
        ])
        line(polygon(ctx, coil.flat(), false), steel, 0.9)
        ctx.lineWidth = 0.9
        // The coil ends at 9.6 times `stretch` and the ball is centred at 10 times, so the ball
        // covers the end at any stretch.
        fillStroke(ellipse(ctx, 11, -18 + hop - 10 * stretch, 1.6), c)
        withTransform(ctx, 10, -6, 1.5 * time, () => {
          fillStroke(gear(ctx, 8, 4, 3), b)
          fillCircle(ctx, 0, 0, 1, d)
        })
      },
      facing,
    )
  },

  pixSil(plot, time, facing, shade) {
    const { P, both } = mirrorPlot(plot, facing)
    const length = Math.round(4 + 2 * Math.sin(6 * time))
    const phase = positiveMod(Math.floor(4 * time), 2)
    both((side) => {
      P(side, 5, -14, 6, 4, a)
      P(side, 5, -14, 6, 1, '#ffffff')
      P(side, 6, -11, 1, 1, d)
      P(side, 9, -11, 1, 1, d)
      // `phase` flips between 0 and 1, which swaps the zigzag's two columns and makes the spring
      // jiggle.
      for (let i = 0; i < length; i++) P(side, 7 + ((i + phase) % 2), -15 - i, 1, 1, steel)
      // The ball is two cells high and rests on the coil. With a `length` of 4, the coil fills -15
      // to -18 and the ball -19 and -20.
      P(side, 7, -16 - length, 2, 2, c)
      for (let tooth = 0; tooth < 8; tooth++) {
        // `P` mirrors x for one side, which would reverse that gear's rotation. Multiplying by
        // `side` cancels this, so both gears turn the same way on screen.
        const angle = 0.785 * tooth + 1.5 * time * side
        P(side, 8 + 2.6 * Math.cos(angle), -5 + 2.6 * Math.sin(angle), 1, 1, b)
      }
      P(side, 8, -5, 1, 1, shade(b, -0.4))
    })
  },

  /** The key is drawn upright, but worn horizontally. It turns about its shaft. */
  itemPlacement: { px: -3, py: -12, r: -Math.PI / 2, s: 1.6 },

  item(ctx, time, pixel, plot) {
    // The cosine foreshortens the key's wings as it turns: full width at 1 or -1, edge-on at 0.
    const spin = Math.cos(3 * time)
    const spread = Math.abs(spin)
    if (pixel) {
      const half = Math.max(1, Math.round(8 * spread))
      plot(-1, -14, 3, 4, '#a8a8b8')
      plot(0, -20, 1, 6, steel)
      for (const x of [-half, 1]) {
        plot(x, -28, half, 8, b)
        plot(x, -28, half, 1, '#fff0a0')
      }
      plot(-1, -25, 3, 3, steel)
      // Close to edge-on, the wings are too narrow to show the holes.
      if (spread > 0.3) {
        plot(-Math.round(half / 2) - 1, -25, 2, 2, d)
        plot(Math.round(half / 2) + 1, -25, 2, 2, d)
      }
      return
    }
    ctx.lineWidth = 1
    fillStroke(polygon(ctx, [-1.6, -15, 1.6, -15, 1.6, -10, -1.6, -10]), '#a8a8b8')
    fillStroke(polygon(ctx, [-0.9, -22, 0.9, -22, 0.9, -15, -0.9, -15]), steel)
    withTransform(ctx, 0, -27, 0, () => {
      // A scale of 0 would make the wings and hub disappear, so a thin sliver always remains.
      ctx.scale(Math.max(0.12, spread), 1)
      for (const side of [-1, 1]) {
        // The gradient is mirrored along with the wing, so both wings run from bright at the hub
        // to dark at the outer edge.
        const brass = ctx.createLinearGradient(2 * side, -5, 10 * side, 5)
        brass.addColorStop(0, '#fff0a0')
        brass.addColorStop(0.5, b)
        brass.addColorStop(1, '#a87a10')
        const wing = [
          [6 * side, -8, 12 * side, -6, 11 * side, 0],
          [12 * side, 6, 6 * side, 8, 1.6 * side, 2.4],
        ]
        fillStroke(curve(ctx, [1.6 * side, -2.4], wing), brass)
        fill(ellipse(ctx, 6.6 * side, 0, 2.4, 2.8), 'rgba(60,40,10,.5)')
      }
      fillStroke(ellipse(ctx, 0, 0, 2.6), steel)
    })
    // The opacity runs from 0 to 0.8. It peaks at one of the two edge-on moments of a turn and is
    // 0 at the other.
    atOpacity(ctx, 0.4 * (1 + Math.sin(3 * time)), () => fillRectColor(ctx, -0.4, -33, 0.8, 4, '#ffffff'))
  },

  trail(ctx, x, y, size, serial, time, age) {
    // Serials divisible by 3 become springs, which fall without turning. The others become gears,
    // whose direction depends on whether the serial is odd.
    const isGear = serial % 3 !== 0
    const turn = 3 * time * (serial % 2 ? 1 : -1)
    withTransform(ctx, x, y + 5 * age, isGear ? turn : 0, () => {
      if (isGear) {
        fill(gear(ctx, 6, 1.2 * size, 0.8 * size), serial % 2 ? '#ffd23a' : steel)
        fillCircle(ctx, 0, 0, 0.3 * size, '#5a3a10')
        return
      }
      // The 11 points run from -1.4 to 1.4 times `size`, which centres the spring on the particle.
      const coil = Array.from({ length: 11 }, (_, i) => [size * Math.sin(1.6 * i), (0.28 * i - 1.4) * size])
      line(polygon(ctx, coil.flat(), false), steel, 0.5)
    })
  },
}
