/*
 * Draws a haunted rider's costume: a breastplate with a glowing face, a torn cloak with flames
 * rising behind the shoulders, a carried pumpkin lantern, and ghostly wisps as the trail. `item`
 * computes the lantern's bobbing height first, then either passes it to `drawPixelLantern` or
 * paints the smooth lantern around it. Fires are built from sines or stepped remainders of `time`,
 * with an offset per tongue, so no random numbers or stored state are involved. The shared
 * `flames` table gives the smooth lantern its fire layers.
 */
import { fillCircle, fillGlow } from '#game/art/paint/artPrimitives.ts'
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
import { coloursOfSet, verticalFade } from '#game/art/sets/setKit.ts'
import { positiveMod } from '#game/model/numbers.ts'

const { c, lc, a, b } = coloursOfSet('headless')
const steel = '#8a8a9a'
const light = '#fff0a0'

export const headless: SetArt = {
  front(ctx, time) {
    const plate = [
      [0, -18, 8, -16],
      [7, -3],
      [0, -1, -7, -3],
    ]
    fillStroke(curve(ctx, [-8, -16], plate), lc)
    // Two sines of unrelated speed make the light flicker unevenly, while the opacity stays
    // between 0.3 and 0.9.
    const glow = `rgba(255,122,26,${0.6 + 0.2 * Math.sin(5 * time) + 0.1 * Math.sin(13 * time)})`
    for (const side of [-1, 1]) {
      fill(polygon(ctx, [1.4 * side, -12, 4.4 * side, -12, 2.9 * side, -9.6]), glow)
    }
    // The zigzag forms the upper lip, and the last two segments close the mouth below it.
    const teeth = Array.from({ length: 7 }, (_, j) => [-4.4 + 1.47 * j, -7.6 + 1.4 * (j % 2)])
    fill(curve(ctx, [-4.4, -7.6], [...teeth, [4.4, -5.6], [0, -4, -4.4, -5.6]]), glow)
    ctx.setLineDash([1, 0.6])
    line(curve(ctx, [-9, -15], [[-4, -2, 9, -2]], false), steel, 0.6)
    // Dashes stay set on the context, so without this reset later strokes would be dashed too.
    ctx.setLineDash([])
  },

  pixFront(plot, time) {
    // The threshold below zero keeps the bright colour on for about 60 percent of each cycle.
    const glow = Math.sin(5 * time) > -0.3 ? a : '#c84a10'
    plot(-5, -12, 10, 9, lc)
    plot(-5, -12, 10, 1, '#5a5a6a')
    plot(-3, -10, 2, 1, glow)
    plot(1, -10, 2, 1, glow)
    plot(-3, -7, 6, 1, glow)
    plot(-2, -6, 1, 1, glow)
    plot(1, -6, 1, 1, glow)
    for (let k = 0; k < 5; k++) plot(-6 + 2 * k, -11 + 2 * k, 1, 1, steel)
  },

  sil(ctx, time, facing) {
    const { sc, fl } = facingFactors(facing)
    ctx.lineWidth = 1.2
    for (let k = 0; k < 9; k++) {
      const x = (-18 + 4.5 * k) * sc
      // The last term adds up to 5.6 in the middle, so the fire peaks behind the neck. Heights
      // range from 10 at the edges to 21.6 at the centre.
      const height = 13 + 3 * Math.sin(9 * time + 1.7 * k) + 1.4 * (4 - Math.abs(k - 4))
      const tongue = [
        [x + Math.sin(6 * time + k), -15 - 0.6 * height, x, -15 - height],
        [x + 2.4 * sc, -15 - 0.4 * height, x + 2.4 * sc, -15],
      ]
      // Each tongue needs its own fade, because the transparent end has to follow its changing
      // tip.
      const fade = verticalFade(ctx, -15, b, -15 - height, 'rgba(220,190,255,0)')
      fill(curve(ctx, [x - 2.4 * sc, -15], tongue), fade)
    }
    const hem = Array.from({ length: 9 }, (_, k) => {
      // Tears have base lengths of 4, 7 and 10. They run from right to left to continue the
      // cloak's outline, and the cloak is filled after the flames so that it covers their roots.
      const tear = 4 + 3 * (k % 3) + 1.5 * Math.sin(4 * time + 1.3 * k)
      return [
        [(14 - 4 * k) * sc, 8 + tear],
        [(12 - 4 * k) * sc, 8],
      ]
    })
    const cloak = [
      [9 * sc, -17],
      [18 * sc, -10, 19 * sc, 0, 16 * sc, 8],
      ...hem.flat(),
      [-19 * sc, 0, -18 * sc, -10, -9 * sc, -17],
    ]
    fillStroke(curve(ctx, [-9 * sc, -17], cloak), c)
    for (let k = 0; k < 4; k++) {
      const y = 12 + 2 * Math.sin(3 * time + k)
      // `sc` also scales a radius here, and canvas ellipses reject negative radii, so it must not
      // be below zero.
      fill(ellipse(ctx, (-12 + 8 * k) * sc, y, 3 * sc, 2), 'rgba(154,90,255,.25)')
    }
    // The side given by `fl` is painted last, so it lies on top where the two overlap.
    for (const side of [-fl, fl]) {
      const x = side * sc
      for (const spike of [9, 12, 14.6]) {
        // The middle spike is the tallest. The shoulder plate painted after the loop hides the
        // spikes' bases.
        const tip = spike === 12 ? -23.4 : -22
        fillStroke(polygon(ctx, [(spike - 0.8) * x, -17.6, spike * x, tip, (spike + 0.8) * x, -17.6]), steel)
      }
      fillStroke(ellipse(ctx, 11 * x, -16, 4.4 * sc, 2.6), lc)
    }
  },

  pixSil(plot, time, facing, shade) {
    const { P, row, pt, both } = mirrorPlot(plot, facing)
    const frame = Math.floor(6 * time)
    for (let y = -13; y <= 6; y++) row(y, 9 + Math.round(0.35 * (y + 13)), y % 2 ? c : shade(c, 0.1))
    for (let k = -7; k <= 7; k++) {
      // The longer tatters are four columns apart, and the pattern moves one column left with each
      // frame.
      const flicker = positiveMod(frame + k, 4) === 0 ? 1 : 0
      pt(2 * k, 7, c, 2, 2 + 2 * ((k + 7) % 3) + flicker)
    }
    for (let k = 0; k < 7; k++) {
      // The last term raises the middle, giving 4 to 7 cells at the edges and 7 to 10 at the
      // centre. The top two cells of a tongue are pale.
      const height = 4 + positiveMod(frame + 3 * k, 4) + (3 - Math.abs(k - 3))
      for (let cell = 0; cell < height; cell++) {
        pt(-5 + 1.6 * k, -14 - cell, cell > height - 3 ? '#e0c8ff' : b)
      }
    }
    both((side) => {
      P(side, 8, -15, 6, 2, lc)
      for (const x of [8, 10, 12]) P(side, x, x === 10 ? -19 : -18, 1, 3, steel)
    })
  },

  item(ctx, time, pixel, plot) {
    const middle = -30 + Math.sin(2 * time)
    if (pixel) {
      drawPixelLantern(plot, time, middle)
      return
    }
    const flicker = 0.3 * Math.sin(9 * time) + 0.15 * Math.sin(23 * time)
    // The arm's end uses `middle`, so the hand follows the lantern as it bobs.
    line(curve(ctx, [8, -16], [[13, -20, 19, middle + 5]], false), '#2a2a36', 2.4)
    ctx.lineWidth = 1
    // Inside this transform, coordinates are relative to the lantern's centre.
    withTransform(ctx, 22, middle, 0, () => {
      fillGlow(ctx, 0, 0, 16, 'rgba(255,122,26,.4)')
      fillStroke(ellipse(ctx, -4.4, 0, 4.6, 6), '#e86a10')
      // The middle lobe covers the inner edges of the side lobes, which makes the pumpkin look
      // ribbed.
      fillStroke(ellipse(ctx, 0, 0, 5.4, 6), a)
      fillStroke(ellipse(ctx, 4.4, 0, 4.6, 6), '#e86a10')
      fillStroke(
        curve(
          ctx,
          [-1, -5.6],
          [
            [-1.4, -9, 1.4, -9.4],
            [1, -5.6],
          ],
        ),
        '#3a8a2a',
      )
      for (const side of [-1, 1])
        fill(polygon(ctx, [1.4 * side, -1.6, 4.6 * side, -1.6, 3 * side, -4]), light)
      const teeth = Array.from({ length: 9 }, (_, j) => [-5 + 1.25 * j, 1.4 + 1.6 * (j % 2)])
      fill(curve(ctx, [-5, 1.4], [...teeth, [0, 5.4, -5, 1.4]]), light)
      for (const [k, [colour, opacity]] of flames.entries()) {
        // Successive layers are narrower and taller: half widths 3.4, 2.6 and 1.8 with base
        // heights 8, 11 and 14. The flicker changes a height by at most 2.7, so none collapses.
        const half = 3.4 - 0.8 * k
        const height = 8 + 3 * k + 6 * flicker
        const tongue = [
          [-0.6 * half + 3 * flicker, -5 - 0.6 * height, 4 * flicker, -5 - height],
          [0.6 * half, -5 - 0.5 * height, half, -5],
        ]
        atOpacity(ctx, opacity, () => fill(curve(ctx, [-half, -5], tongue), colour))
      }
      for (let k = 0; k < 4; k++) {
        // Four puffs are a quarter of a cycle apart. They widen from 2 to 5 and are transparent
        // when the phase wraps, which hides their return to the bottom.
        const phase = (0.6 * time + k / 4) % 1
        const smoke = `rgba(154,90,255,${0.5 * (1 - phase)})`
        fillCircle(ctx, 3 * Math.sin(6 * phase + k), -14 - 14 * phase, 2 + 3 * phase, smoke)
      }
    })
  },

  trail(ctx, x, y, size, serial, time, age) {
    withTransform(ctx, x, y - 9 * age, 0, () => {
      const lean = 0.4 * Math.sin(10 * time + serial)
      // The gradient is centred on the shifted origin, so it travels with the wisp. It ends at 2.4
      // times `size`, just short of the flame's tip at 2.6, which therefore fades out completely.
      const wisp = ctx.createRadialGradient(0, 0, 0, 0, 0, 2.4 * size)
      wisp.addColorStop(0, 'rgba(230,210,255,.95)')
      wisp.addColorStop(0.4, 'rgba(154,90,255,.6)')
      wisp.addColorStop(1, 'rgba(154,90,255,0)')
      const flame = [
        [-1.2 * size, -size, lean * size, -2.6 * size],
        [1.2 * size, -size, size, size],
        [0, 1.6 * size, -size, size],
      ]
      fill(curve(ctx, [-size, size], flame), wisp)
    })
  },
}

/**
 * The order matters: `item` paints from first to last and uses the position to size each layer. It
 * is declared below its reader, which works because `item` reads it only when called, after the
 * module has loaded.
 */
const flames = [
  ['#ffd23a', 0.9],
  [a, 0.75],
  ['#c83a0a', 0.6],
] as const

/**
 * Places the lantern's parts relative to `middle`, so they bob together, while the arm stays
 * fixed. Face and stalk come after the body so that they remain visible.
 */
function drawPixelLantern(plot: Parameters<SetArt['pixFront']>[0], time: number, middle: number) {
  plot(8, -22, 2, 8, lc)
  plot(9, middle - 4, 12, 9, a)
  plot(9, middle - 4, 12, 1, '#ffb060')
  plot(9, middle + 4, 12, 1, '#a8400a')
  plot(13, middle - 4, 1, 9, '#d8600a')
  plot(17, middle - 4, 1, 9, '#d8600a')
  plot(11, middle - 2, 2, 2, light)
  plot(17, middle - 2, 2, 2, light)
  plot(12, middle + 2, 7, 1, light)
  plot(14, middle - 6, 2, 2, '#3a8a2a')
  const frame = Math.floor(8 * time)
  for (let k = 0; k < 5; k++) {
    const colour = k < 2 ? '#ffd23a' : k < 4 ? a : b
    // The flame climbs 2 rows per block, and the remainder staggers it sideways: at frame 0 the
    // columns are 13, 14, 15, 13 and 14. Each new frame shifts this pattern, so the fire seems to
    // rise and twist.
    plot(13 + positiveMod(frame + k, 3), middle - 8 - 2 * k, 2, 2, colour)
  }
}
