/*
 * Paints a stars-and-stripes costume: a belt and star on the front, a waving flag as the
 * silhouette, star-shaped glasses as the item, and a trail of firecrackers that burst. The flag's
 * stripes, clip and outline are all cut from the same strip function, so one wave formula keeps
 * them aligned. The cell version of the flag has its own simpler wave, which moves in five steps
 * per unit of time.
 */
import { fillCircle, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import { atOpacity, curve, ellipse, fill, line, polygon, withTransform } from '#game/art/paint/paths.ts'
import { facingFactors } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { coloursOfSet, drawStar } from '#game/art/sets/setKit.ts'
import { positiveMod } from '#game/model/numbers.ts'

const { c, a } = coloursOfSet('patriot')
const white = '#ffffff'

export const patriot: SetArt = {
  front(ctx) {
    fill(polygon(ctx, [-4, -17, 4, -17, 0, -12]), white)
    fillRectColor(ctx, -10, -3, 20, 3, a)
    for (let x = -9; x <= 9; x += 2) fillRectColor(ctx, x, -2.2, 1, 1.4, white)
    drawStar(ctx, -4, -9, 4.4, 1.9, white)
    // Strokes the star just drawn, which is still the current path, so this has to happen before
    // the smaller star replaces it.
    ctx.stroke()
    drawStar(ctx, -4, -9, 2.6, 1.1, a)
    for (const y of [-14, -10, -6]) fillCircle(ctx, 4, y, 0.8, white)
  },

  pixFront(plot) {
    plot(-2, -12, 4, 2, white)
    plot(-6, -2, 12, 2, a)
    for (let x = -5; x <= 5; x += 2) plot(x, -2, 1, 1, white)
    plot(-4, -10, 1, 5, white)
    plot(-6, -8, 5, 1, white)
    plot(-5, -6, 1, 1, white)
    plot(-3, -6, 1, 1, white)
    for (const y of [-10, -7, -4]) plot(3, y, 1, 1, white)
  },

  /** A flag that flies from one shoulder. */
  sil(ctx, time, facing) {
    const { sc, fl } = facingFactors(facing)
    // Puts the origin at the shoulder and lets the cloth run towards positive x, whichever way the
    // hero faces. The method does not undo this transform, so its caller must restore the context.
    ctx.translate(-9 * sc * fl, -17)
    ctx.scale(sc * fl, 1)
    // The height of the wave grows with the distance from the shoulder: zero at the fixed edge, up
    // to 1.6 at the free one.
    const waveAt = (along: number) => 1.6 * along * Math.sin(5 * along - 5 * time)
    /** Traces the outline of a strip of the cloth. `from` and `to` are fractions of the flag's height. */
    const strip = (from: number, to: number) => {
      const edge = (height: number) =>
        Array.from({ length: 11 }, (_, step) => {
          const along = step / 10
          return [24 * along, 20 * height + waveAt(along) + 3 * along * height]
        })
      // The lower edge is walked backwards so that the outline runs round the strip; in the same
      // direction it would cross itself.
      return polygon(ctx, [...edge(from), ...edge(to).reverse()].flat())
    }
    for (let k = 0; k < 7; k++) fill(strip(k / 7, (k + 1) / 7), k % 2 ? white : c)
    ctx.save()
    strip(0, 1).clip()
    // Makes the corner with the stars tall enough to show below the hero's head, which hides its upper part.
    fillRectColor(ctx, 0, -3, 10.8, 16.5, a)
    for (let k = 0; k < 9; k++) {
      drawStar(ctx, 2 + 3.4 * (k % 3), 5 + 3 * Math.floor(k / 3) + waveAt(k / 30), 0.9, 0.4, white)
    }
    // Drops the clip before the outline is stroked, otherwise the half of the line outside the
    // cloth would be cut away.
    ctx.restore()
    ctx.lineWidth = 1.2
    strip(0, 1).stroke()
  },

  pixSil(plot, time, facing) {
    const { ws, flip } = facingFactors(facing)
    const frame = Math.floor(5 * time)
    for (let k = 0; k < 22; k++) {
      // Column 9 is the axis, so the flag reaches further to one side, and `flip` picks which.
      // When `ws` narrows it, several columns can share an x, and the later one wins.
      const x = Math.round((k - 9) * ws) * flip
      // Scaling by k keeps the fixed edge still; at column 21 the wave reaches 1.5 cells before
      // rounding.
      const wave = Math.round((Math.sin(0.5 * k - frame) * k) / 14)
      for (let row = 0; row < 16; row++) {
        const isCanton = k < 10 && row < 9
        const stripe = Math.floor(row / 2) % 2 ? white : c
        plot(x, -14 + row + wave, 1, 1, isCanton ? ((k + row) % 3 ? a : white) : stripe)
      }
    }
  },

  itemPlacement: { dy: 3, pdy: 3 },

  item(ctx, time, pixel, plot) {
    if (pixel) {
      for (const [x, lens] of [
        [-5, c],
        [5, a],
      ] as const) {
        const frame = '#9aa2b8'
        plot(x - 1, -31, 2, 2, frame)
        plot(x - 5, -29, 10, 2, frame)
        plot(x - 4, -27, 8, 3, frame)
        plot(x - 5, -24, 4, 2, frame)
        plot(x + 1, -24, 4, 2, frame)
        // Covers the middle of the frame cells, so the frame has to be plotted first.
        plot(x - 3, -28, 6, 4, lens)
        plot(x - 2, -27, 1, 1, white)
        plot(x, -26, 1, 1, '#ffd23a')
      }
      plot(-1, -26, 2, 1, '#c8ccd8')
      return
    }
    ctx.lineWidth = 0.8
    const phase = (0.6 * time) % 1
    // Uses the same 0.6 * time as the phase, so the colour changes exactly when the burst
    // restarts. At time 2 the product is 1.2: the phase is 0.2 and the colour is white.
    const sparkle = ['#ffd23a', white, '#5ad8ff'][positiveMod(Math.floor(0.6 * time), 3)]!
    for (const [x, light, dark] of [
      [-5.6, '#ff5a6a', '#8a0e1e'],
      [5.6, '#5a7aff', '#0e1e4a'],
    ] as const) {
      drawStar(ctx, x, -25, 6.4, 3, '#e8ecf4')
      ctx.stroke()
      const lens = ctx.createLinearGradient(x - 4, -29, x + 4, -21)
      lens.addColorStop(0, light)
      lens.addColorStop(1, dark)
      drawStar(ctx, x, -25, 4.8, 2.2, lens)
      atOpacity(ctx, 1 - phase, () => {
        for (let ray = 0; ray < 6; ray++) {
          // 1.047 is close to π/3, which spreads the six rays evenly round the circle.
          const [cos, sin] = [Math.cos(1.047 * ray), Math.sin(1.047 * ray)]
          // Each ray runs from phase to three times phase, so it moves outwards and lengthens
          // together: at 0.5 it spans 0.5 to 1.5.
          const points = [x + phase * cos, -25 + phase * sin, x + 3 * phase * cos, -25 + 3 * phase * sin]
          line(polygon(ctx, points, false), sparkle, 0.4)
        }
      })
      fill(ellipse(ctx, x - 1.4, -26.6, 1.2, 0.5, -0.6), 'rgba(255,255,255,.7)')
    }
    line(curve(ctx, [-2, -25.5], [[0, -27, 2, -25.5]], false), '#c8ccd8', 1.2)
  },

  trail(ctx, x, y, size, serial, time, age) {
    if (age < 0.55) {
      fillRectColor(ctx, x - 0.4 * size, y - 1.2 * size, 0.8 * size, 2.4 * size, serial % 2 ? c : white)
      fillRectColor(ctx, x - 0.3, y - 1.8 * size - Math.sin(20 * time + serial), 0.6, 0.6 * size, '#ffd23a')
      return
    }
    // The burst opens at exactly the particle's size at age 0.55 and reaches 4.6 times that at age
    // 1.
    const reach = size * (1 + 8 * (age - 0.55))
    const colour = ['#ffd23a', '#ff5a6a', '#5a7aff'][serial % 3]!
    withTransform(ctx, x, y, serial, () => {
      for (let ray = 0; ray < 6; ray++) {
        const [cos, sin] = [reach * Math.cos(1.047 * ray), reach * Math.sin(1.047 * ray)]
        line(polygon(ctx, [0.4 * cos, 0.4 * sin, cos, sin], false), colour, 0.6)
      }
    })
  },
}
