/*
 * Paints a pilgrim costume: a cape with a broad collar, a buckled belt, a tall buckled hat and
 * falling maple leaves. Both drawing styles build up from back to front, so collars, bands and
 * buckles depend on being painted after the cloth beneath them. Leaves in the stream and in the
 * trail draw on the same three colours.
 */
import { fillCircle, fillRectColor, fillStarPath } from '#game/art/paint/artPrimitives.ts'
import { atOpacity, curve, ellipse, fillStroke, line, withTransform } from '#game/art/paint/paths.ts'
import { facingFactors, mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { bothSides, cellSwayAt, coloursOfSet, swayAt } from '#game/art/sets/setKit.ts'

const { c, lc, d, a, b } = coloursOfSet('pilgrim')
const maple = ['#c8402a', '#e88a2a', '#d8b03a'] as const

export const pilgrim: SetArt = {
  front(ctx) {
    const lobe = [
      [11, -17, 9, -11],
      [4, -10, 0, -13],
    ]
    bothSides(ctx, () => fillStroke(curve(ctx, [0, -17], lobe), a))
    fillCircle(ctx, 0, -9, 0.7, b)
    fillCircle(ctx, 0, -6.5, 0.7, b)
    fillRectColor(ctx, -10, -4.5, 20, 2.6, d)
    fillRectColor(ctx, -2.2, -5, 4.4, 3.6, b)
    // Painting the belt colour over the middle of the buckle leaves a rim about one unit wide.
    fillRectColor(ctx, -1.2, -4.1, 2.4, 1.8, d)
  },

  pixFront(plot) {
    plot(-6, -12, 5, 3, a)
    plot(1, -12, 5, 3, a)
    plot(-5, -9, 3, 1, a)
    plot(2, -9, 3, 1, a)
    plot(0, -7, 1, 1, b)
    plot(0, -5, 1, 1, b)
    plot(-6, -3, 12, 2, d)
    plot(-1, -3, 3, 2, b)
    plot(0, -3, 1, 1, d)
  },

  sil(ctx, time, facing) {
    const { sc } = facingFactors(facing)
    const sway = swayAt(time)
    // The hem points and the control-free lower edge carry the sway, while both neck points at y
    // -16 stay fixed.
    const cape = [
      [9 * sc, -16],
      [15 * sc, -4, 13 * sc + sway, 5],
      [-13 * sc + sway, 5],
      [-15 * sc, -4, -9 * sc, -16],
    ]
    fillStroke(curve(ctx, [-9 * sc, -16], cape), c)
    const collar = [
      [10, -19, 17, -16, 15, -10],
      [8, -8, 0, -12],
    ]
    bothSides(
      ctx,
      () => {
        fillStroke(curve(ctx, [0, -18], collar), a)
        line(curve(ctx, [3, -16], [[10, -16, 13, -11]], false), '#d8d2c2', 0.6)
      },
      facing,
    )
  },

  pixSil(plot, time, facing, shade) {
    const { P, row, both } = mirrorPlot(plot, facing)
    for (let y = -12; y <= 2; y++) {
      const colour = y % 2 ? c : shade(c, 0.1)
      // Only rows from -2 down are shifted, so the cape swings at the hem. The size passed grows
      // from 8 at the top to 12 at row 2.
      row(y, 8 + Math.round((y + 12) / 4), colour, y > -3 ? cellSwayAt(time) : 0)
    }
    both((side) => {
      // The collar narrows from 9 to 7 to 5 cells per side, and its light top and darker bottom
      // rows set it off from the cape.
      P(side, 0, -14, 9, 1, '#ffffff')
      P(side, 0, -13, 9, 3, a)
      P(side, 0, -10, 7, 1, a)
      P(side, 0, -9, 5, 1, shade(a, -0.15))
    })
  },

  item(ctx, _time, pixel, plot) {
    if (pixel) {
      plot(-12, -31, 24, 2, c)
      plot(-7, -42, 14, 11, c)
      plot(-7, -42, 2, 11, lc)
      // Plotted after the light strip on the crown, so the band runs unbroken across it.
      plot(-7, -34, 14, 2, d)
      plot(-2, -35, 4, 4, b)
      plot(-1, -34, 2, 2, d)
      return
    }
    fillStroke(ellipse(ctx, 0, -30.5, 13, 2.4), c)
    fillStroke(
      curve(
        ctx,
        [-7.5, -31],
        [
          [-6, -43],
          [0, -44.5, 6, -43],
          [7.5, -31],
        ],
      ),
      c,
    )
    fillRectColor(ctx, -7.3, -34.5, 14.6, 2.6, d)
    ctx.strokeStyle = b
    ctx.lineWidth = 1.1
    // Strokes the edge only, so the hat band shows through the buckle. The cell version gets the
    // same look by repainting the centre.
    ctx.strokeRect(-2, -35.2, 4, 4)
  },

  extras({ ctx, streamParticles, dotAt }) {
    streamParticles(5, -10, 20, -46, 14, 0.4, (x, y, index, phase) => {
      atOpacity(ctx, 1 - phase, () => dotAt(x, y, 0.9, maple[index % 3]!))
    })
  },

  trail(ctx, x, y, fullSize, serial, _time, age) {
    // Half the usual size: larger leaves would merge into one cloud.
    const size = fullSize / 2
    // Leaves swing up to 3 units sideways as they fall, and the serial shifts the swing so that
    // neighbours do not move in step.
    const drift = 3 * Math.sin(4 * age + serial)
    const colour = maple[serial % 3]!
    withTransform(ctx, x + drift, y + 7 * age, serial + 4 * age, () => {
      // The star call takes no colour, so the fill style has to be set first.
      ctx.fillStyle = colour
      fillStarPath(ctx, 0, 0, 1.6 * size, 0.7 * size)
      // The stem is as long as the star's outer radius and is drawn inside the transform, so it
      // turns with the leaf.
      fillRectColor(ctx, -0.3, 0, 0.6, 1.6 * size, colour)
    })
  },
}
