/*
 * Draws a front with dripping icing, a collar of rosettes with sprinkles and berries, and a tiered
 * cake with candles, each in a smooth and a pixel version, plus a trail of swirls. Both cakes are
 * stacked from the `tiers` table: a tier stands on `base`, which then moves up to that tier's top.
 * The candles are drawn after the loop because they need the last value of `base`.
 */
import { fillCircle, fillGlow, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import {
  curve,
  ellipse,
  fill,
  fillStroke,
  line,
  polygon,
  roundedBox,
  strokeFill,
  withTransform,
} from '#game/art/paint/paths.ts'
import { facingFactors, mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { coloursOfSet } from '#game/art/sets/setKit.ts'
import { positiveMod } from '#game/model/numbers.ts'

const { a, b } = coloursOfSet('baker')
const cream = '#fff8ee'
const linen = '#f4ecd8'
const steel = '#a8acb8'
const berry = '#e8102a'
const sprinkles = ['#ff5a8a', '#ffd23a', '#5ad8ff', '#7ae04a'] as const

/** The cake's tiers from the bottom up: half their width, their height and their colour. */
const tiers = [
  [11, 6, '#ffd8e8'],
  [8.4, 5.4, '#ffffff'],
  [5.8, 5, b],
] as const
const candles = [
  [-3.4, '#5ad8ff'],
  [0, '#ffd23a'],
  [3.4, '#7ae04a'],
] as const

export const baker: SetArt = {
  front(ctx, time) {
    fillStroke(polygon(ctx, [-7, -16, 7, -16, 7, 0, -7, 0]), '#ffffff')
    // The drips run from right to left, since the outline reaches them from the top right corner.
    // Each ends at the x where the next begins, and long and short ones alternate.
    const drips = Array.from({ length: 7 }, (_, k) => {
      const x = 7 - 2.33 * k
      const hang = (k % 2 ? 4 : 1.4) + 0.6 * Math.sin(1.4 * time + k)
      return [
        [x - 0.6, -7.5 + hang, x - 1.2, -7.5 + 0.6 * hang],
        [x - 1.8, -7.5, x - 2.33, -7.5],
      ]
    })
    fill(curve(ctx, [-7, -16], [[7, -16], [7, -7.5], ...drips.flat()]), b)
    fillStroke(polygon(ctx, [-5, -7, -1, -7, -1, -3, -5, -3]), linen)
    for (const wire of [-0.8, 0, 0.8]) {
      // The wires share both ends and differ only in how far they bow: by -1.6, 0 and 1.6 at the
      // control point.
      line(curve(ctx, [-3, -7], [[-3 + 2 * wire, -10, -3, -11]], false), steel, 0.5)
    }
    for (const side of [-1, 1]) fill(polygon(ctx, [5, -3, 5 + 2.4 * side, -4.4, 5 + 2.4 * side, -1.6]), a)
    fillCircle(ctx, 5, -3, 0.8, a)
  },

  pixFront(plot, time) {
    plot(-5, -12, 10, 11, '#ffffff')
    plot(-5, -12, 10, 2, b)
    // Every third column gets a drip of three rows, moving one column to the left each second.
    // Negative columns work too, as `-3 % 3` is -0, which counts as false.
    for (let x = -5; x <= 4; x++) plot(x, -10, 1, (x + Math.floor(time)) % 3 ? 1 : 3, b)
    plot(-4, -6, 3, 3, linen)
    plot(-3, -8, 1, 2, steel)
    plot(2, -3, 3, 1, a)
    plot(3, -4, 1, 3, a)
  },

  sil(ctx, time, facing) {
    const { sc, fl } = facingFactors(facing)
    for (const [row, colour] of ['#ffffff', cream].entries()) {
      for (let rosette = 0; rosette < 12; rosette++) {
        // Twelve steps of 0.0909π cover the upper half circle from π to 2π. The second row is
        // turned back slightly, so its rosettes don't line up with the first.
        const angle = Math.PI * (1 + 0.0909 * rosette) - 0.04 * row
        const radius = 12 + 4 * row
        // The factor 0.35 flattens the arc into a collar. Only the position is narrowed by `sc`,
        // so the rosettes keep their shape.
        withTransform(ctx, radius * sc * Math.cos(angle), -15 + 0.35 * radius * Math.sin(angle), 0, () => {
          for (let petal = 0; petal < 6; petal++) {
            // Six steps of 1.047 radians make a full turn, and the whole rosette rotates slowly
            // with time.
            const turn = 1.047 * petal + 0.2 * time
            fill(ellipse(ctx, 1.5 * Math.cos(turn), 1.2 * Math.sin(turn), 1.6, 1.1, turn), colour)
          }
          ctx.lineWidth = 0.4
          ellipse(ctx, 0, 0, 3).stroke()
          fillCircle(ctx, 0, -0.4, 1.2, cream)
        })
      }
    }
    for (let i = 0; i < 14; i++) {
      const angle = Math.PI * (1 + 0.07 * i)
      // Passing `i` as the rotation, in radians, gives each sprinkle a different tilt without
      // using random numbers.
      withTransform(ctx, (13 + (i % 3)) * sc * Math.cos(angle), -15 + 5.4 * Math.sin(angle), i, () =>
        fillRectColor(ctx, -0.8, -0.25, 1.6, 0.5, sprinkles[i % 4]!),
      )
    }
    ctx.lineWidth = 1
    for (const side of [-fl, fl]) {
      withTransform(ctx, 15 * side * sc, -17, 0, () => {
        const sides = [
          [2.6, -1.6, 0, 3],
          [-2.6, -1.6, 0, -2],
        ]
        strokeFill(curve(ctx, [0, -2], sides), berry)
        fillRectColor(ctx, -1, -2.6, 2, 0.8, '#3a9a3a')
        for (const [x, y] of [
          [-0.6, 0],
          [0.6, 0.8],
          [0, -0.8],
        ] as const) {
          fillRectColor(ctx, x, y, 0.4, 0.4, '#ffe0a0')
        }
      })
    }
  },

  pixSil(plot, time, facing) {
    const { pt } = mirrorPlot(plot, facing)
    for (const [row, colour] of ['#ffffff', cream].entries()) {
      for (let rosette = 0; rosette < 12; rosette++) {
        const angle = Math.PI * (1 + 0.0909 * rosette)
        const radius = 10 + 3 * row
        const [x, y] = [radius * Math.cos(angle), -13 + 0.35 * radius * Math.sin(angle)]
        pt(x - 1, y - 1, colour, 3, 3)
        // Has to follow the 3 by 3 block, which would otherwise cover this cell.
        pt(x, y - 1, linen)
      }
    }
    for (let i = 0; i < 10; i++) {
      const angle = Math.PI * (1 + 0.1 * i)
      // Neighbouring sprinkles take turns being one row lower, and swap twice a second.
      const drop = positiveMod(Math.floor(2 * time) + i, 2) === 0 ? 1 : 0
      pt(12 * Math.cos(angle), -13 + 4 * Math.sin(angle) + drop, sprinkles[i % 4]!)
    }
    for (const x of [-13, 12]) {
      pt(x, -16, berry, 2, 3)
      pt(x, -17, '#3a9a3a', 2, 1)
    }
  },

  item(ctx, time, pixel, plot) {
    if (pixel) {
      // Two rows lower than in the smooth style. At the same height, the cake would hover above the hero's head.
      let base = -30
      tiers.forEach(([halfWidth, height, colour], tier) => {
        // Rounding makes the tiers 6, 5 and 5 rows high, so `base` goes from -30 to -46.
        const [half, rows] = [Math.round(halfWidth), Math.round(height)]
        const top = base - rows
        const icing = tier === 2 ? '#ffffff' : b
        plot(-half, top, 2 * half, rows, colour)
        plot(-half, top, 2 * half, 1, '#ffffff')
        // Steps of 3 switch between odd and even columns, so drips of two and three rows
        // alternate. Adding `tier` reverses the order on the middle tier.
        for (let x = -half; x < half; x += 3) plot(x, top + 1, 1, positiveMod(x + tier, 2) ? 3 : 2, icing)
        plot(-half, base - 1, 2 * half, 1, a)
        base = top
      })
      for (const [place, colour] of candles) {
        // `Math.trunc` keeps the outer candles at -3 and 3; rounding down would put the left one
        // at -4.
        const x = Math.trunc(place)
        plot(x, base - 4, 1, 4, colour)
        // The flame hops between touching the candle and floating one row above it. The middle
        // candle has an even x and the outer ones odd, so it hops in the opposite phase.
        plot(x, base - 6 - positiveMod(Math.floor(8 * time + x), 2), 1, 2, '#ffb020')
      }
      return
    }
    ctx.lineWidth = 0.9
    // Moves from -31 to -37, -42.4 and finally -47.4, where the candles stand.
    let base = -31
    tiers.forEach(([half, height, colour], tier) => {
      drawTier(ctx, time, tier, base, half, height, colour)
      base -= height
    })
    for (const [x, colour] of candles) drawCandle(ctx, time, x, base, colour)
  },

  trail(ctx, x, y, size, serial, time, age) {
    withTransform(ctx, x, y + 5 * age, 1.5 * time + serial, () => {
      // A spiral of 15 points that makes about one and a third turns. Each point is also raised a
      // little more than the last, so the swirl comes to a peak.
      const swirl = Array.from({ length: 15 }, (_, j) => {
        const radius = 0.135 * size * j
        return [radius * Math.cos(0.6 * j), radius * Math.sin(0.6 * j) - 0.08 * size * j]
      })
      ctx.lineCap = 'round'
      line(polygon(ctx, swirl.flat(), false), serial % 3 ? '#ffffff' : '#ffd8e8', 0.5 * size)
    })
  },
}

/** Draws a tier with icing that drips over its edge, and pearls around its foot. */
function drawTier(
  ctx: CanvasRenderingContext2D,
  time: number,
  tier: number,
  base: number,
  half: number,
  height: number,
  colour: string,
) {
  const top = base - height
  const icing = tier === 2 ? '#ffffff' : b
  // Outlines the side of the tier: the front half of the bottom ellipse from right to left, then
  // the front half of the top one back to the right. The canvas joins the arcs with straight
  // lines.
  ctx.beginPath()
  ctx.ellipse(0, base, half, 1.6, 0, 0, Math.PI)
  ctx.ellipse(0, top, half, 1.6, 0, Math.PI, 0, true)
  ctx.closePath()
  fillStroke(ctx, colour)
  fillStroke(ellipse(ctx, 0, top, half, 1.6), icing)
  const drips = Array.from({ length: 9 }, (_, j) => {
    const x = -half + (j * half) / 4
    // Drips reach 1, 1.9 or 2.8 by turns, plus a slow swing. Adding `tier` shifts the pattern, so
    // drips on neighbouring tiers differ.
    const hang = 1 + 0.9 * ((j + tier) % 3) + 0.3 * Math.sin(1.4 * time + j + tier)
    return [x + half / 16, top + 1.6 * hang, x + half / 8, top + 0.6]
  })
  fill(curve(ctx, [-half, top], [...drips, [half, top]]), icing)
  for (let j = 0; j < 9; j++) {
    // The pearls stay 0.8 inside both edges: on the bottom tier they run from -10.2 to 10.2 in
    // steps of 2.55.
    fillCircle(ctx, -half + 0.8 + (j * (2 * half - 1.6)) / 8, base - 0.2, 0.55, a)
  }
}

function drawCandle(ctx: CanvasRenderingContext2D, time: number, x: number, top: number, colour: string) {
  // The candle ends 1 above `top`, which is still on the icing, as its ellipse reaches 1.6 above
  // that line in the middle.
  fillStroke(roundedBox(ctx, x - 0.6, top - 6, 1.2, 5, 0), colour)
  for (let stripe = 0; stripe < 3; stripe++) {
    const y = top - 5 + 1.6 * stripe
    line(polygon(ctx, [x - 0.6, y, x + 0.6, y - 0.6], false), '#ffffff', 0.3)
  }
  // Varies from 0.8 to 1.2, and `x` gives each candle its own phase.
  const flicker = 1 + 0.2 * Math.sin(13 * time + x)
  fillGlow(ctx, x, top - 8, 3, 'rgba(255,200,80,.6)')
  // Only the tip moves, between 7 and 11 above `top`; the flame's foot stays at 6.4.
  const tip = top - 10 * flicker + 1
  const flame = [
    [x + 1.2, top - 7.2, x, top - 6.4],
    [x - 1.2, top - 7.2, x, tip],
  ]
  fill(curve(ctx, [x, tip], flame), '#ffb020')
  fillCircle(ctx, x, top - 7.4, 0.4, '#fff8d0')
}
