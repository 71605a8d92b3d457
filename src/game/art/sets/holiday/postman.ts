/*
 * Paints a postman costume: a satchel with letters and a heart on the front, a cape with letters
 * flying off it, a peaked cap, and letters as the trail. The path and cell silhouettes compute the
 * flight of the letters from the same phase formula, so their timing matches. Each letter is
 * offset by its index, which keeps the three from moving as one.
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
import { facingFactors, mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { cellSwayAt, coloursOfSet, drawSetHeart, swayAt } from '#game/art/sets/setKit.ts'

const { c, lc, d, a, b } = coloursOfSet('postman')
const strap = '#8a5a3a'
const fold = '#c8b898'
const paper = '#fff6ea'

export const postman: SetArt = {
  front(ctx, time) {
    line(polygon(ctx, [-9, -16, 9, -2], false), strap, 1.6)
    fillRectColor(ctx, -8, -8, 7, 5, d)
    for (let letter = 0; letter < 3; letter++) {
      const x = -7.4 + 2 * letter
      const y = -10.5 + 0.4 * Math.sin(3 * time + letter) - 0.3 * letter
      fillRectColor(ctx, x, y, 3, 2.4, b)
      line(polygon(ctx, [x, y, x + 1.5, y + 1.3, x + 3, y], false), fold, 0.4)
    }
    ctx.beginPath()
    ctx.arc(4, -7, 1, Math.PI, 2 * Math.PI)
    ctx.arc(6, -7, 1, Math.PI, 2 * Math.PI)
    // The two arcs meet at x 5 and form the heart's top; this line goes to its point, and filling
    // closes the left side back to x 3.
    ctx.lineTo(5, -4.5)
    fill(ctx, a)
  },

  pixFront(plot, time) {
    for (let step = 0; step < 11; step++) plot(-6 + step, -12 + step, 1, 1, strap)
    plot(-5, -6, 5, 4, d)
    const frame = Math.floor(4 * time)
    for (let letter = 0; letter < 3; letter++) {
      // The parity of frame plus index lifts a letter by one cell, so neighbours are up in turn.
      plot(-5 + 2 * letter, -8 - ((frame + letter) % 2), 2, 2, b)
    }
    plot(3, -10, 1, 1, a)
    plot(5, -10, 1, 1, a)
    plot(3, -9, 3, 1, a)
    plot(4, -8, 1, 1, a)
  },

  sil(ctx, time, facing) {
    const { sc, fl } = facingFactors(facing)
    const sway = swayAt(time)
    const cape = [
      [9 * sc, -17],
      [16 * sc + sway, -10, 18 * sc + 2 * sway, -2, 15 * sc + 2 * sway, 4],
      [-12 * sc, 3],
      [-14 * sc, -8, -9 * sc, -17],
    ]
    fillStroke(curve(ctx, [-9 * sc, -17], cape), c)
    for (let letter = 0; letter < 3; letter++) {
      // Offsets of a third spread the letters evenly along the path: at time 0 the phases are 0,
      // 0.33 and 0.67. A letter that reaches 1 starts again at 0.
      const phase = (0.45 * time + letter / 3) % 1
      const x = (16 + 6 * phase) * sc * fl
      const y = -4 - 22 * phase + 2 * Math.sin(8 * phase + letter)
      withTransform(ctx, x, y, 0.4 * Math.sin(6 * phase + letter), () => {
        // Multiplies instead of assigning, so an opacity already set on the context still counts.
        // The letter fades to 0.4, not to nothing.
        ctx.globalAlpha *= 1 - 0.6 * phase
        ctx.lineWidth = 0.5
        fillStroke(polygon(ctx, [-3, -2, 3, -2, 3, 2, -3, 2]), paper)
        polygon(ctx, [-3, -2, 0, 0.5, 3, -2], false).stroke()
        for (const side of [-1, 1]) fillCircle(ctx, 0.6 * side, 0.6, 0.7, a)
      })
    }
  },

  pixSil(plot, time, facing, shade) {
    const { pt } = mirrorPlot(plot, facing)
    const { ws, flip } = facingFactors(facing)
    const sway = cellSwayAt(time)
    for (let y = -12; y <= 3; y++) {
      const left = Math.round(-8 * ws)
      // The trailing edge flares from 8 at the top to 15 at row 3, and rows below -5 also sway.
      // The other edge stays at -8, so the cape streams to one side.
      const right = Math.round((8 + Math.round(0.45 * (y + 12)) + (y > -5 ? sway : 0)) * ws)
      // Mirroring the span from left to right gives one from -right to -left, so the start changes
      // and the width does not.
      plot(flip > 0 ? left : -right, y, right - left, 1, y % 2 ? c : shade(c, -0.12))
    }
    for (let letter = 0; letter < 3; letter++) {
      const phase = (0.45 * time + letter / 3) % 1
      pt(14 + 5 * phase, -4 - 20 * phase, paper, 4, 3)
      // The heart mark sits one cell in from the letter's corner and shares its phase, so the two
      // travel together.
      pt(15 + 5 * phase, -3 - 20 * phase, a, 2)
    }
  },

  item(ctx, _time, pixel, plot) {
    if (pixel) {
      plot(-9, -36, 18, 5, c)
      plot(-9, -36, 18, 1, lc)
      plot(-11, -31, 14, 2, d)
      plot(-2, -35, 1, 1, a)
      plot(0, -35, 1, 1, a)
      plot(-2, -34, 3, 1, a)
      plot(-1, -33, 1, 1, a)
      return
    }
    fillStroke(
      curve(
        ctx,
        [-9, -31],
        [
          [-9.5, -36],
          [0, -39, 9.5, -36],
          [9, -31],
        ],
      ),
      c,
    )
    // The arc from 0 to π draws just the lower half of the ellipse, as the cap's peak.
    fillStroke(ellipse(ctx, -3, -30.6, 9, 1.8, 0.05, 0, Math.PI), d)
    const heart = [
      [-2.4, -33.6, -1.6, -36, 0, -34.8],
      [1.6, -36, 2.4, -33.6, 0, -32.2],
    ]
    fill(curve(ctx, [0, -32.2], heart), a)
  },

  extras({ ctx, pixel, cell, streamParticles }) {
    streamParticles(3, 10, 6, -56, 16, 0.4, (x, _y, index, phase) => {
      const colour = index % 2 ? '#ff5a8a' : '#ffb0c8'
      // Ignores the stream's own y and derives the height from the phase, so hearts rise from -40
      // to -56 while fading out.
      atOpacity(ctx, 1 - phase, () => drawSetHeart(ctx, x, -40 - 16 * phase, 1.4, colour, pixel, cell))
    })
  },

  trail(ctx, x, y, size, serial, time, age) {
    withTransform(
      ctx,
      x + 2 * Math.sin(4 * age + serial),
      y + 6 * age,
      0.4 * Math.sin(2 * time + serial),
      () => {
        fillRectColor(ctx, -1.4 * size, -size, 2.8 * size, 2 * size, b)
        line(polygon(ctx, [-1.4 * size, -size, 0, 0.2 * size, 1.4 * size, -size], false), fold, 0.4)
        fillCircle(ctx, 0, 0.1 * size, 0.4 * size, a)
      },
    )
  },
}
