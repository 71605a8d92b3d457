/*
 * Draws a robe, a cape, circling candles, a bent hat and a trail of bubbles purely from the time
 * passed in, so no state is kept between frames. The outfit and hat have a smooth canvas version
 * and one made of cells, while the trail looks the same in both. `outfitDrawings` sets the ink
 * before it calls the front and the silhouette, and `holidayTrail` lowers the opacity with age
 * before it calls `trail`. The smooth hat ends by passing its `drop` value to `drawCobweb`.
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
  strokeFill,
} from '#game/art/paint/paths.ts'
import { facingFactors, mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { coloursOfSet } from '#game/art/sets/setKit.ts'
import { positiveMod } from '#game/model/numbers.ts'

const { c, lc, a, b } = coloursOfSet('warlock')
const leather = '#5a3a1a'
const wax = '#f4ecd8'
const potions = [a, '#ff5a8a', '#5ad8ff'] as const

export const warlock: SetArt = {
  front(ctx, time) {
    // The opacity swings between 0.4 and 1, so the marks dim but never vanish.
    const glow = `rgba(122,255,106,${0.4 + 0.6 * (0.5 + 0.5 * Math.sin(2.5 * time))})`
    for (const [x, y] of [
      [-6, -13],
      [5, -12],
      [-5, -7],
      [6, -6],
    ] as const) {
      line(polygon(ctx, [x - 1.2, y - 1.4, x + 1.2, y + 1.4], false), glow, 0.6)
      line(polygon(ctx, [x - 1.2, y + 1.4, x, y - 1.4, x + 1.2, y], false), glow, 0.6)
    }
    fillRectColor(ctx, -10, -4, 20, 2, leather)
    for (const [vial, x] of [-6, -1, 4].entries()) {
      fillRectColor(ctx, x, -7, 2.4, 3.4, 'rgba(255,255,255,.4)')
      fillRectColor(ctx, x, -5.4, 2.4, 1.8, potions[vial]!)
      fillRectColor(ctx, x + 0.6, -8, 1.2, 1, '#a8743a')
    }
    // The second circle covers the upper right of the first, which leaves a crescent.
    fillCircle(ctx, 0, -15, 2.2, b)
    fillCircle(ctx, 1, -15.6, 1.8, c)
  },

  pixFront(plot, time) {
    const rune = Math.sin(2.5 * time) > 0 ? a : '#3a8a3a'
    for (const [x, y] of [
      [-5, -11],
      [4, -10],
      [-4, -6],
      [5, -5],
    ] as const) {
      plot(x, y, 1, 2, rune)
      plot(x + 1, y + 1, 1, 1, rune)
    }
    plot(-6, -3, 12, 1, leather)
    for (const [vial, x] of [-4, -1, 2].entries()) plot(x, -5, 1, 2, potions[vial]!)
    plot(-1, -13, 2, 2, b)
    plot(0, -13, 1, 1, c)
  },

  sil(ctx, time, facing) {
    const { sc, fl } = facingFactors(facing)
    ctx.lineWidth = 1.2
    // Eleven torn tips, each followed by a notch at y = 8. An odd `k` hangs 3.2 to 4.8 below that
    // line and an even one 0.2 to 1.8, so the sway can't lift a tip above the notches.
    const hem = Array.from({ length: 11 }, (_, k) => {
      const tear = (k % 2 ? 4 : 1) + 0.8 * Math.sin(3 * time + k)
      return [
        [(13.5 - 3 * k) * sc, 8 + tear],
        [(12 - 3 * k) * sc, 8],
      ]
    })
    // `flat()` removes one level only, so the hem's pairs stay separate points of the outline.
    const robe = [[9 * sc, -17], [14 * sc, -2, 15 * sc, 8], ...hem.flat(), [-14 * sc, -2, -9 * sc, -17]]
    fillStroke(curve(ctx, [-9 * sc, -17], robe), lc)
    // `fl` is never 0 and `sc` is at least 0.3, so both halves of the cape keep some width even
    // when `facing` is 0.
    for (const side of [-fl, fl]) {
      const x = side * sc
      const jags = Array.from({ length: 4 }, (_, k) => [x * (17.8 - 2.5 * k), 2 + 2 * (k % 2)])
      fillStroke(curve(ctx, [8 * x, -16], [[20 * x, -10, 19 * x, 0], ...jags, [9 * x, -4]]), c)
    }
    for (let k = 0; k < 3; k++) {
      const phase = 0.8 * time + 2.094 * k
      const x = 20 * sc * Math.cos(phase)
      const y = -18 + 5 * Math.sin(phase) + 1.5 * Math.sin(2 * time + k)
      // A positive sine puts the candle on the lower half of its ellipse, which reads as nearer;
      // on the upper half it fades.
      atOpacity(ctx, Math.sin(phase) > 0 ? 1 : 0.55, () => {
        strokeFill(polygon(ctx, [x - 1, y, x + 1, y, x + 1, y + 4, x - 1, y + 4]), wax)
        fillGlow(ctx, x, y - 1.6, 3.6, 'rgba(122,255,106,.5)')
        const tip = y - 3 * (1 + 0.25 * Math.sin(14 * time + k))
        const flame = [
          [x + 1.2, y - 0.6, x, y],
          [x - 1.2, y - 0.6, x, tip],
        ]
        fill(curve(ctx, [x, tip], flame), a)
      })
    }
  },

  pixSil(plot, time, facing, shade) {
    const { P, row, pt, both } = mirrorPlot(plot, facing)
    const frame = Math.floor(4 * time)
    for (let y = -13; y <= 6; y++) row(y, 8 + Math.round(0.3 * (y + 13)), y % 2 ? lc : shade(lc, -0.12))
    // Neighbouring strips are 3 and 1 cells long and swap with each frame, so the hem flutters.
    for (let k = -6; k <= 6; k++) pt(2 * k, 7, lc, 1, positiveMod(frame + k, 2) ? 3 : 1)
    both((side) => {
      for (let y = -12; y <= 0; y++) {
        P(side, 7, y, 4 + Math.round(0.35 * (y + 12)), 1, y % 2 ? c : shade(c, 0.15))
      }
    })
    for (let k = 0; k < 3; k++) {
      const phase = 0.8 * time + 2.094 * k
      const [x, y] = [17 * Math.cos(phase), -18 + Math.round(4 * Math.sin(phase))]
      // `pt` multiplies by the signed `facing`, so the candles change sides as the hero turns
      // around.
      pt(x, y, wax, 2, 3)
      pt(x, y - 2 - positiveMod(frame, 2), a, 1, 2)
    }
  },

  item(ctx, time, pixel, plot) {
    const sway = 1.2 * Math.sin(1.5 * time)
    const drop = (1 + Math.sin(1.2 * time)) / 2
    if (pixel) {
      plot(-14, -32, 28, 2, c)
      for (let k = 0; k < 18; k++) {
        const half = Math.max(1, 7 - Math.round(0.38 * k))
        // The crown stands straight up to row 10, then bends by 0.8 cells per row, and sways only
        // from row 13. Row 15 leans 4 cells plus the sway.
        const lean = Math.round((k > 10 ? 0.8 * (k - 10) : 0) + (k > 12 ? sway : 0))
        plot(-half + lean, -33 - k, 2 * half, 1, k % 6 === 5 ? a : lc)
      }
      plot(-7, -36, 14, 2, leather)
      plot(-1, -36, 2, 2, b)
      plot(4, -44, 2, 3, b)
      plot(5, -45, 1, 1, b)
      plot(-13, -30, 1, Math.round(2 + 6 * drop), '#c8c8d0')
      // This rounds in step with the thread above, so the body starts where the thread ends: at a
      // `drop` of 0.5, five cells from -30 reach -25.
      plot(-14, Math.round(-28 + 6 * drop), 3, 2, '#1b2236')
      return
    }
    ctx.lineWidth = 1
    fillStroke(ellipse(ctx, 0, -31, 16, 3, -0.06), c)
    const crown = [
      [-5, -44, -1, -50],
      [4 + sway, -56, 11 + 1.5 * sway, -53],
      [5 + sway, -50, 3, -46],
      [5, -38, 8, -32],
    ]
    fillStroke(curve(ctx, [-8, -32], crown), lc)
    fill(polygon(ctx, [-4, -42, -0.4, -42, -0.4, -38.6, -4, -38.6]), '#4a8a3a')
    ctx.setLineDash([0.6, 0.5])
    // The patch is still the current path, so this stitches around its edge. The dashes must be
    // reset afterwards, or the later strokes would be dashed too.
    line(ctx, String(ctx.strokeStyle), 0.4)
    ctx.setLineDash([])
    fillRectColor(ctx, -7.6, -36, 15.2, 2.8, leather)
    fillRectColor(ctx, -1.6, -36.4, 3.2, 3.6, b)
    fillRectColor(ctx, -0.8, -35.6, 1.6, 2, leather)
    fillGlow(ctx, 4, -44, 5, 'rgba(255,210,58,.45)')
    // The clip keeps the covering circle from spilling past the moon's edge. Only `restore` can
    // lift it again.
    ctx.save()
    ellipse(ctx, 4, -44, 2.6).clip()
    fillCircle(ctx, 4, -44, 2.6, b)
    fillCircle(ctx, 5.4, -45, 2.3, lc)
    ctx.restore()
    drawCobweb(ctx, drop)
  },

  trail(ctx, x, y, size, serial, time, age) {
    const [middleX, middleY] = [x + 2 * Math.sin(3 * time + serial), y - 12 * age]
    const radius = size * (0.5 + 0.9 * age)
    fill(
      ellipse(ctx, middleX, middleY, radius),
      serial % 3 ? 'rgba(122,255,106,.55)' : 'rgba(200,140,255,.6)',
    )
    // Strokes the ellipse that was just filled, so no other path may be started in between.
    line(ctx, 'rgba(255,255,255,.7)', 0.4)
    fillRectColor(ctx, middleX - 0.4 * radius, middleY - 0.5 * radius, 0.7, 0.7, 'rgba(255,255,255,.9)')
  },
}

/** Draws a web at the tip of the brim, and the spider that lowers itself from it. */
function drawCobweb(ctx: CanvasRenderingContext2D, drop: number) {
  const thread = 'rgba(220,220,230,.8)'
  const ink = String(ctx.strokeStyle)
  for (let k = 0; k < 4; k++) {
    const angle = 0.62 * Math.PI + 0.17 * k
    const end = [-15 + 7 * Math.cos(angle), -31 + 4 * Math.sin(angle)]
    line(polygon(ctx, [-15, -31, ...end], false), thread, 0.4)
  }
  for (const radius of [2.4, 4.6]) {
    line(ellipse(ctx, -15, -31, radius, radius, 0, 0.05 * Math.PI, 0.58 * Math.PI), thread, 0.4)
  }
  const down = 7 * drop
  // The thread ends just inside the top of the body, which is drawn later and hides the joint at
  // any `drop`.
  line(polygon(ctx, [-12, -30.4, -12, -28 + down], false), thread, 0.4)
  for (const side of [-1, 1]) {
    for (let leg = 0; leg < 3; leg++) {
      line(polygon(ctx, [-12, -27 + down, -12 + 2 * side, -28 + leg + down], false), ink, 0.4)
    }
  }
  fillCircle(ctx, -12, -27 + down, 1.2, ink)
  fillCircle(ctx, -12.4, -27.3 + down, 0.3, '#ff2a2a')
}
