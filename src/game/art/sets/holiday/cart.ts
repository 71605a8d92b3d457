/*
 * Draws the cart set: a banded coat with woolly trim, dashed chains at the sides and shopping bags
 * circling the hero. Paired methods supply the smooth and block versions of front and silhouette,
 * and item shares the orbit calculation before it splits by style. The extras are handed to
 * drawing helpers, and the trail leaves curled receipts. Positions follow from time or age in each
 * call, with nothing stored.
 */
import { fillCircle, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import { shadeColor } from '#game/art/paint/colours.ts'
import { curve, ellipse, fillStroke, line, polygon, withTransform } from '#game/art/paint/paths.ts'
import { facingFactors, mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { bothSides, coloursOfSet } from '#game/art/sets/setKit.ts'

const { c, d, a, b } = coloursOfSet('cart')
const wool = '#f4ece0'
const handle = '#34343a'
const bags = [c, a, b] as const

export const cart: SetArt = {
  front(ctx, time) {
    for (const y of [-12, -6]) {
      // The band turns white for roughly 40 percent of the cycle. The two y values differ by 6,
      // nearly a full turn, so both bands flash almost together.
      fillRectColor(ctx, -10, y, 20, 1.8, Math.sin(4 * time + y) > 0.3 ? '#ffffff' : b)
    }
    fillRectColor(ctx, -0.6, -17, 1.2, 17, d)
    for (const x of [-8, 4]) {
      fillRectColor(ctx, x, -3.6, 4, 2.6, d)
      fillRectColor(ctx, x, -3.6, 4, 0.6, a)
    }
  },

  pixFront(plot, time) {
    const stripe = Math.floor(4 * time) % 2 ? '#ffffff' : b
    plot(-6, -10, 12, 1, stripe)
    plot(-6, -6, 12, 1, stripe)
    plot(0, -12, 1, 11, d)
    for (const x of [-5, 2]) {
      plot(x, -3, 3, 2, d)
      plot(x, -3, 3, 1, a)
    }
  },

  sil(ctx, _time, facing) {
    const { sc } = facingFactors(facing)
    // The ovals are 5.6 tall but only 4.6 apart, so each later band overlaps the one above it.
    for (let band = 0; band < 4; band++) fillStroke(ellipse(ctx, 0, -14 + 4.6 * band, 15 * sc, 2.8), c)
    for (let puff = -6; puff <= 6; puff++) {
      fillCircle(ctx, 1.8 * puff * sc, -10 + 0.3 * Math.abs(puff), 2.2, wool)
    }
    ctx.setLineDash([1.4, 0.8])
    bothSides(ctx, () => line(curve(ctx, [13, -15], [[18, -4, 12, 1]], false), a, 1), facing)
    // Waits until both sides are drawn, then returns the context to solid lines.
    ctx.setLineDash([])
  },

  pixSil(plot, time, facing, shade) {
    const { P, row, pt, both } = mirrorPlot(plot, facing)
    // Four bands of three rows fill y -13 to -2 without gaps; the lighter top row is narrower,
    // which rounds the band.
    for (let top = -13; top <= -4; top += 3) {
      row(top, 9, shade(c, 0.25))
      row(top + 1, 11, c)
      row(top + 2, 11, shade(c, -0.2))
    }
    for (let puff = -6; puff <= 6; puff++) pt(1.6 * puff, -14, puff % 2 ? wool : '#ffffff', 2, 2)
    const frame = Math.floor(6 * time)
    both((side) => {
      for (let dash = 0; dash < 6; dash++) {
        // One dash in three is pale. As frame grows the pale one moves to a lower index, so the
        // light runs upwards.
        const colour = (dash + frame) % 3 ? a : '#fff0a0'
        P(side, 11 + Math.round(Math.sin(dash)), -11 + 2 * dash, 1, 1, colour)
      }
    })
  },

  itemLayer: 'front',

  item(ctx, time, pixel, plot) {
    bags.forEach((colour, index) => {
      // The bags stay a third of a turn apart. A return in this callback ends only the current
      // bag, and the others are still drawn.
      const angle = 1.4 * time + (2 * Math.PI * index) / 3
      // Skips bags on the far side, because the hero hides them.
      if (Math.sin(angle) < -0.2) return
      const [x, y] = [14 * Math.cos(angle), -12 + 3 * Math.sin(angle)]
      if (pixel) {
        // The darker 5 by 5 block goes down first, and the 4 by 4 one over it leaves a shaded edge
        // on the right and bottom.
        plot(x - 2, y - 2, 5, 5, shadeColor(colour, -0.35))
        plot(x - 2, y - 2, 4, 4, colour)
        plot(x - 1, y - 4, 1, 2, handle)
        plot(x + 1, y - 4, 1, 2, handle)
        plot(x - 1, y - 4, 3, 1, handle)
        return
      }
      withTransform(ctx, x, y, 0, () => {
        // Bags shrink towards the back: the scale is 1 at the front and about 0.76 at the point
        // where they are skipped.
        const nearness = 0.8 + 0.2 * Math.sin(angle)
        ctx.scale(nearness, nearness)
        fillStroke(polygon(ctx, [-3, -2, 3, -2, 3.6, 4, -3.6, 4]), colour)
        line(ellipse(ctx, 0, -2, 1.6, 1.6, 0, Math.PI, 2 * Math.PI), handle, 0.7)
      })
    })
  },

  extras({ orbitAround, sparkleAt, glowAt }) {
    orbitAround(
      3,
      4,
      1.5,
      2,
      -20,
      (x, y, index) => sparkleAt(x, y, 1.4, index === 0 ? '#ffd23a' : '#ffffff'),
      15,
    )
    glowAt(15, -16, 7, 'rgba(255,210,58,.35)')
  },

  trail(ctx, x, y, fullSize, serial, _time, age) {
    // Half the usual size: larger receipts would merge into one white cloud.
    const size = fullSize / 2
    const curl: number[] = []
    for (let joint = 0; joint < 7; joint++) {
      // The distance grows with the joint while the angle advances by 0.7, which gives a spiral. A
      // fullSize of 4 halves to 2, so distances run from 0.8 to 3.2.
      const [angle, distance] = [0.7 * joint + 4 * age + serial, size * (0.4 + 0.2 * joint)]
      curl.push(x + distance * Math.cos(angle), y + 5 * age + distance * Math.sin(angle))
    }
    ctx.lineCap = 'round'
    const receipt = polygon(ctx, curl, false)
    // The curl is traced once and stroked twice: a broad pale strip first, then a thin grey line
    // along its middle.
    line(receipt, '#f4f4f8', 0.9 * size)
    line(receipt, '#b8bcc8', 0.3)
  },
}
