/*
 * Draws a flowered front, a swaying mantle with a fringe of pennants, and a paper balloon, each in
 * a smooth and a pixel version, plus a trail of sparks and small balloons. In both silhouettes one
 * `sway` value is worked out first and added to the hem and the pennants, which keeps them
 * together. The smooth balloon is built from the curves that `seam` returns, while
 * `drawPixelBalloon` fills its shape row by row.
 */
import { fillCircle, fillGlow, fillRectColor } from '#game/art/paint/artPrimitives.ts'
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
import { facingFactors, mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { coloursOfSet, drawFlower, SET_CONFETTI_COLORS } from '#game/art/sets/setKit.ts'
import { positiveMod } from '#game/model/numbers.ts'

const { c, lc, a } = coloursOfSet('arraia')
const flowers = ['#ff2a4a', '#ffd23a', '#2a8aff'] as const
const gores = [...flowers, '#3ac84a'] as const
/**
 * Wraps any whole index, including negative ones, to 0 to 5. The `!` relies on the list having at
 * least six colours.
 */
const confetti = (index: number) => SET_CONFETTI_COLORS[positiveMod(index, 6)]!

export const arraia: SetArt = {
  front(ctx, time) {
    atOpacity(ctx, 0.35, () => fillRectColor(ctx, -10, -17, 20, 17, lc))
    for (const [x, y, colour] of [
      [-5, -13, '#ff2a4a'],
      [4, -12, '#ffd23a'],
      [-2, -6, '#2a8aff'],
      [6, -4, '#ff5a8a'],
      [-7, -3, '#ffd23a'],
    ] as const) {
      // The leaf goes first, so that the flower covers its near end.
      fill(ellipse(ctx, x + 2, y + 1.6, 1.2, 0.5, 0.6), a)
      const petals = { colour, radius: 1.1, distance: 1.4, turn: 0.3 * time }
      drawFlower(ctx, x, y, petals, { colour: '#ffffff', radius: 0.7 })
    }
    for (let k = 0; k < 6; k++) fillRectColor(ctx, -10 + 3.4 * k, -3, 3.4, 1.6, confetti(k))
  },

  pixFront(plot, time) {
    for (const [x, y, colour] of [
      [-4, -10, '#ff2a4a'],
      [3, -9, '#ffd23a'],
      [-1, -5, '#2a8aff'],
      [4, -3, '#ff5a8a'],
    ] as const) {
      plot(x - 1, y, 3, 1, colour)
      plot(x, y - 1, 1, 3, colour)
      plot(x, y, 1, 1, '#ffffff')
      plot(x + 1, y + 1, 1, 1, a)
    }
    // The colours move one place to the left every half second, unlike the band in `front`, which
    // stands still.
    for (let k = 0; k < 6; k++) plot(-6 + 2 * k, -2, 2, 1, confetti(k + Math.floor(2 * time)))
  },

  sil(ctx, time, facing) {
    const { sc } = facingFactors(facing)
    const sway = 1.2 * Math.sin(2.5 * time)
    ctx.lineWidth = 1.3
    // Only the lower points include `sway`, so the mantle swings from the shoulders. It isn't
    // multiplied by `sc`, so the hem swings equally far at any facing.
    const mantle = [
      [10 * sc, -18],
      [18 * sc, -8, 20 * sc + sway, 2, 18 * sc + sway, 10],
      [-18 * sc + sway, 10],
      [-20 * sc + sway, 2, -18 * sc, -8, -10 * sc, -18],
    ]
    fillStroke(curve(ctx, [-10 * sc, -18], mantle), lc)
    const lining = [
      [17 * sc, -4, 18 * sc + sway, 3, 17 * sc + sway, 9],
      [12 * sc + sway, 9],
      [13 * sc, -2, 12 * sc, -12],
    ]
    fill(curve(ctx, [12 * sc, -12], lining), c)
    for (let k = 0; k < 9; k++) {
      // The limit only affects the first flower, which would otherwise sit at -16, outside the
      // mantle's edge at that height. The rows repeat as -10, -4 and 2.
      const [x, y] = [Math.max(-12.5, -16 + 4 * k) * sc, -10 + 6 * (k % 3)]
      for (let petal = 0; petal < 5; petal++) {
        const angle = 1.257 * petal
        fillCircle(ctx, x + 1.2 * sc * Math.cos(angle), y + 1.2 * Math.sin(angle), 0.9, flowers[k % 3]!)
      }
    }
    ctx.lineWidth = 0.4
    for (let k = 0; k < 12; k++) {
      // Each pennant starts where the previous one ends: without sway and with `sc` at 1, the
      // first spans -17 to -13.9.
      const x = (-17 + 3.1 * k) * sc + sway
      const tip = 13.6 + 0.6 * Math.sin(5 * time + k)
      fillStroke(polygon(ctx, [x, 10, x + 3.1 * sc, 10, x + 1.55 * sc, tip]), confetti(k))
    }
    for (let k = 0; k < 10; k++) {
      const angle = Math.PI * (1.05 + 0.1 * k)
      const [cos, sin] = [sc * Math.cos(angle), Math.sin(angle)]
      const ribbon = [[11 * cos, -20 + 4 * sin, 13 * cos + Math.sin(4 * time + k), -16 + 6 * sin]]
      line(curve(ctx, [6 * cos, -17 + 2 * sin], ribbon, false), confetti(k), 1.4)
    }
  },

  pixSil(plot, time, facing, shade) {
    const { row, pt } = mirrorPlot(plot, facing)
    const sway = Math.round(Math.sin(2.5 * time))
    const frame = Math.floor(5 * time)
    for (let y = -13; y <= 7; y++) {
      // Widens from 8 at the top row to 16 at the bottom one.
      const half = 8 + Math.round(0.4 * (y + 13))
      // `y % 2` is -1 for odd negative rows, which still counts as true, so the stripes alternate
      // all the way down.
      row(y, half, y % 2 ? lc : shade(lc, 0.1), y > 0 ? sway : 0)
      pt(half - 1, y, c, 2, 1)
    }
    for (let k = 0; k < 9; k++) pt(Math.max(-9, -14 + 3.5 * k), -9 + 5 * (k % 3), flowers[k % 3]!, 2, 2)
    for (let k = 0; k < 10; k++) {
      const x = -15 + 3 * k + sway
      pt(x, 8, confetti(k), 3, 1)
      // The points are one or two cells long by turns, and neighbours are always in opposite
      // phase.
      pt(x + 1, 9, confetti(k), 1, 1 + positiveMod(frame + k, 2))
      pt(-9 + 2 * k, -14 - positiveMod(k + frame, 2), confetti(k), 2, 1)
    }
  },

  itemPlacement: { px: 3, s: 1.2 },

  item(ctx, time, pixel, plot) {
    const middle = -32 + 1.5 * Math.sin(1.6 * time)
    if (pixel) {
      drawPixelBalloon(plot, time, middle)
      return
    }
    const bob = middle + 32
    // The cord starts at a fixed point and ends at the balloon's foot, so it stretches as the
    // balloon bobs. It is drawn first, to stay behind the balloon.
    line(curve(ctx, [8, -18], [[10, -14 + bob, 14, middle + 11]], false), '#8a6a3a', 0.5)
    withTransform(ctx, 16, middle, 0, () => {
      fillGlow(ctx, 0, 0, 16, 'rgba(255,200,80,.4)')
      ctx.lineWidth = 0.8
      for (let gore = 0; gore < 6; gore++) {
        // A panel goes down one seam and back up the next. The six panels lie between seams -3 and
        // 3, and the first two colours are used twice.
        const paper = curve(ctx, [0, -11], [seam(gore - 3), seam(gore - 2, true)].flat())
        fill(paper, gores[gore % 4]!)
      }
      // These are the curves of `seam(3)` and `seam(-3, true)` written out, so a change to the
      // balloon's shape has to be made in both places.
      const outline = [
        [11, -10, 9, 6, 3.3, 10],
        [-3.3, 10],
        [-9, 6, -11, -10, 0, -11],
      ]
      curve(ctx, [0, -11], outline).stroke()
      for (const y of [-4, 3]) {
        line(curve(ctx, [-8, y], [[0, y + 2, 8, y]], false), 'rgba(255,255,255,.5)', 0.5)
      }
      fill(ellipse(ctx, 0, 10.6, 2 * (1 + 0.3 * Math.sin(12 * time)), 1.4), '#ffe070')
      fillCircle(ctx, 0, 10.4, 0.8, '#ffffff')
      for (let k = 0; k < 5; k++) {
        // Spreads five sparks evenly over one cycle. At time 0, spark 3 has phase 0.6: it is
        // orange, at opacity 0.4, and has fallen 7.2.
        const phase = (0.9 * time + k / 5) % 1
        const spark = phase < 0.5 ? '#ffd23a' : '#ff6a1a'
        atOpacity(ctx, 1 - phase, () =>
          fillCircle(ctx, 3 * Math.sin(8 * phase + k), 12 + 12 * phase, 0.7, spark),
        )
      }
    })
  },

  trail(ctx, x, y, size, serial, time, age) {
    // Three out of four particles are sparks that shrink and redden with age; serials divisible by
    // 4 are balloons.
    if (serial % 4) {
      const colour = age < 0.4 ? '#fff0a0' : age < 0.7 ? '#ffa020' : '#c83a1a'
      fillCircle(ctx, x + size * Math.sin(7 * time + serial), y - 10 * age, size * (0.7 - 0.4 * age), colour)
      return
    }
    withTransform(ctx, x, y - 12 * age, 0, () => {
      const balloon = [
        [1.4 * size, -0.8 * size, 0.5 * size, 0.8 * size],
        [-0.5 * size, 0.8 * size],
        [-1.4 * size, -0.8 * size, 0, -1.6 * size],
      ]
      // Divides first because these serials are multiples of 4. Used directly, 0, 4 and 8 would
      // wrap to 0, 4 and 2 and never reach an odd colour.
      fill(curve(ctx, [0, -1.6 * size], balloon), confetti(Math.floor(serial / 4)))
      fillRectColor(ctx, -0.3 * size, 0.8 * size, 0.6 * size, 0.4 * size, '#ffe070')
    })
  },
}

/**
 * Returns the curve of a seam between two panels of the balloon, from the top down, or from the bottom up. `place` runs
 * from -3 to 3; the first and last seam are the balloon's outline.
 */
function seam(place: number, isUpwards = false): (readonly number[])[] {
  // Scales the outline's curve sideways: seam 0 is a straight line, and seam -1 bulges a third as
  // far to the left as seam -3.
  const bulge = place / 3
  const [upper, lower, foot] = [11 * bulge, 9 * bulge, 1.1 * place]
  // Going up, the control points swap order, and an extra first point leads along the foot to
  // where this seam starts.
  return isUpwards
    ? [
        [foot, 10],
        [lower, 6, upper, -10, 0, -11],
      ]
    : [[upper, -10, lower, 6, foot, 10]]
}

function drawPixelBalloon(plot: Parameters<SetArt['pixFront']>[0], time: number, middle: number) {
  for (let k = 0; k < 8; k++) plot(14 - k, middle + 10 + 0.6 * k, 1, 1, '#8a6a3a')
  for (let dy = -10; dy <= 8; dy++) {
    // Half the row's width: 1 at the top and bottom rows, and 7 in the middle, at `dy` -1.
    const half = Math.round(6 * Math.sin((Math.PI * (dy + 10)) / 18) + 1)
    for (let m = -half; m < half; m++) {
      // Counts from the row's left edge, so it can't be negative. Colours change every two cells,
      // and shift by one every five rows to make a patchwork.
      const paper = Math.floor((m + half) / 2) + Math.floor((dy + 10) / 5)
      plot(16 + m, middle + dy, 1, 1, gores[paper % 4]!)
    }
  }
  plot(14, middle + 9, 4, 2, '#ffe070')
  plot(15, middle + 9, 2, 1, '#ffffff')
  for (let k = 0; k < 3; k++) {
    const phase = (0.9 * time + k / 3) % 1
    plot(15 + k, middle + 12 + 8 * phase, 1, 1, phase < 0.5 ? '#ffd23a' : '#ff8a1a')
  }
}
