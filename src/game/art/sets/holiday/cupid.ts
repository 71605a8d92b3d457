/*
 * Paints hearts, a swaying cape, petals and flapping wings, either as canvas curves or as plotted
 * cells. The front and back views have one method per style, while item and extras branch on or
 * pass along the pixel flag. Motion is calculated afresh from time, without stored state, and
 * repeated pieces use their index to fall out of step. The target helper builds a path and leaves
 * the filling to front.
 */
import { fillCircle } from '#game/art/paint/artPrimitives.ts'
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
import { bothSides, cellSwayAt, coloursOfSet, drawSetHeart, swayAt } from '#game/art/sets/setKit.ts'

const { lc, d, a, b } = coloursOfSet('cupid')
const blush = '#ffd0e0'
const wing = '#ffd0dc'
const innerWing = '#ffb0c4'

/** Traces the outline of a plump heart around (0, -6). */
function target(ctx: CanvasRenderingContext2D, size: number) {
  // The path starts at the bottom tip, goes up the left side to the notch and returns down the
  // right. With size 6 the tip is at y -3 and the notch at -9.
  const sides = [
    [-1.2 * size, -6 - 0.3 * size, -0.6 * size, -6 - 1.1 * size, 0, -6 - 0.5 * size],
    [0.6 * size, -6 - 1.1 * size, 1.2 * size, -6 - 0.3 * size, 0, -6 + 0.5 * size],
  ]
  return curve(ctx, [0, -6 + 0.5 * size], sides)
}

export const cupid: SetArt = {
  front(ctx, time) {
    const beat = 1 + 0.08 * Math.sin(6 * time)
    // The sizes run from large to small because a larger heart painted later would hide the
    // smaller ones. One beat factor scales all three, so the rings keep their proportions.
    for (const [size, colour] of [
      [6, a],
      [4.2, '#ffffff'],
      [2.6, a],
    ] as const) {
      fill(target(ctx, size * beat), colour)
    }
    line(polygon(ctx, [-9, -12, 7, -4], false), b, 0.8)
    fill(polygon(ctx, [8.5, -3.2, 6, -5.4, 6.6, -3]), b)
  },

  pixFront(plot, time) {
    const beat = Math.floor(4 * time) % 2
    // On the beat the left lobe moves one cell out, the right lobe grows by one, and the row below
    // grows on both sides.
    plot(-3 - beat, -9, 3, 2, a)
    plot(1, -9, 3 + beat, 2, a)
    plot(-3 - beat, -7, 7 + 2 * beat, 2, a)
    plot(-2, -5, 5, 1, a)
    plot(-1, -4, 3, 1, a)
    plot(-1, -8, 3, 2, '#ffffff')
    plot(0, -7, 1, 1, a)
    // The shaft drops one cell for every two columns, from y -10 at step 0 to -5 at step 10. It is
    // plotted last to cross over the heart.
    for (let step = 0; step < 11; step++) plot(-6 + step, -10 + Math.round(0.5 * step), 1, 1, b)
  },

  sil(ctx, time, facing) {
    const { sc } = facingFactors(facing)
    const sway = swayAt(time)
    // The sway is added only to the lower right points, so the collar and the left edge stay
    // still.
    const cape = [
      [6 * sc, -18, 14 * sc, -6],
      [16 * sc + sway, 2, 10 * sc + sway, 7],
      [-2 * sc, 2, -12 * sc, 4],
      [-15 * sc, -6, -11 * sc, -17],
    ]
    fillStroke(curve(ctx, [-11 * sc, -17], cape), lc)
    for (let fold = 0; fold < 4; fold++) {
      // The folds end with the same sway as the cape's lower right edge, so they move with the
      // cloth.
      const bend = [(4 + fold) * sc, -8, (10 + 0.6 * fold) * sc + sway, 5]
      line(curve(ctx, [(-9 + 2 * fold) * sc, -16], [bend], false), d, 0.7)
    }
    for (let petal = 0; petal < 5; petal++) {
      const phase = (0.5 * time + petal / 5) % 1
      const turn = 6 * phase + petal
      const x = (-10 + 5 * petal) * sc + 2 * Math.sin(turn)
      withTransform(ctx, x, 5 + 10 * phase, turn, () => {
        // Multiplying keeps any opacity already set on the context. The petal has faded out when
        // its phase wraps, so its jump back to the top is not seen.
        ctx.globalAlpha *= 1 - phase
        fill(ellipse(ctx, 0, 0, 1.6, 0.9), petal % 2 ? a : blush)
      })
    }
  },

  pixSil(plot, time, facing) {
    const { pt } = mirrorPlot(plot, facing)
    const { ws, flip } = facingFactors(facing)
    const sway = cellSwayAt(time)
    for (let y = -12; y <= 5; y++) {
      const left = -9 - Math.round(0.2 * Math.max(0, y + 4))
      // The right edge slants from -6 at the top to 13 at the bottom. The limit of 13 also applies
      // to the sway, so the last row cannot swing further out.
      const right = Math.min(13, -6 + Math.round(1.1 * (y + 12)) + (y > 0 ? sway : 0))
      const [from, to] = [Math.round(left * ws) * flip, Math.round(right * ws) * flip]
      // Mirroring can swap the two ends, so the smaller one becomes the start. With ws 1 and flip
      // -1, the top row's -9 and -6 become 9 and 6, plotted from 6 with width 3.
      plot(Math.min(from, to), y, Math.abs(to - from), 1, y % 3 ? lc : d)
    }
    for (let petal = 0; petal < 5; petal++) {
      const phase = (0.5 * time + petal / 5) % 1
      pt(-9 + 4 * petal, 6 + 9 * phase, petal % 2 ? a : blush, 2)
    }
  },

  item(ctx, time, pixel, plot) {
    const flap = 0.3 * Math.sin(14 * time)
    if (pixel) {
      // The flap of at most 0.3 rounds to a lift of -1, 0 or 1 cells.
      const lift = Math.round(3 * flap)
      for (const x of [-18, 9]) {
        plot(x + 1, -18 - lift, 3, 2, wing)
        plot(x + 5, -18 - lift, 3, 2, wing)
        plot(x, -16 - lift, 9, 3, wing)
        plot(x + 1, -13 - lift, 7, 2, innerWing)
        plot(x + 3, -11 - lift, 3, 1, '#ff8aa8')
        plot(x + 4, -10 - lift, 1, 1, '#ff8aa8')
        // The highlight offset differs per wing, 2 on the left and 6 on the right, to make the
        // pair mirror images.
        plot(x + (x < 0 ? 2 : 6), -17 - lift, 1, 1, '#ffffff')
      }
      return
    }
    bothSides(ctx, () => {
      withTransform(ctx, 8, -11, 0.35 + flap, () => {
        // Moving the wing after the rotation makes it swing about (8, -11), near the body, and not
        // about its own centre.
        ctx.translate(6, -3)
        ctx.scale(1.25, 1.25)
        const outline = [
          [-6, 0, -5, -5, -2.5, -5],
          [-1, -5, 0, -4, 0, -3],
          [0, -4, 1, -5, 2.5, -5],
          [5, -5, 6, 0, 0, 5],
        ]
        fillStroke(curve(ctx, [0, 5], outline), wing)
        const inner = [
          [-3, 0, -2.5, -2.6, -1.3, -2.6],
          [0, -1.6],
          [1.3, -2.6],
          [2.5, -2.6, 3, 0, 0, 3],
        ]
        fill(curve(ctx, [0, 3], inner), innerWing)
        fillCircle(ctx, -2, -3.4, 0.6, '#ffffff')
      })
    })
  },

  extras({ ctx, pixel, cell, orbitAround }) {
    orbitAround(5, 16, 5, 1, -16, (x, y, index, isInFront) => {
      const colour = index % 2 ? '#ff5a8a' : '#ffffff'
      // Hearts on the far part of the orbit are drawn at half opacity, which gives the ring depth.
      atOpacity(ctx, isInFront ? 1 : 0.5, () => drawSetHeart(ctx, x, y, 1.2, colour, pixel, cell))
    })
  },

  trail(ctx, x, y, size, serial, time, age) {
    // Two factors combine: a pulse between 0.75 and 1.25, and a shrink that leaves 70 percent of
    // the size at age 1.
    const beat = size * (1 + 0.25 * Math.sin(8 * time + serial)) * (1 - 0.3 * age)
    const sides = [
      [-1.6 * beat, -0.2 * beat, -0.8 * beat, -1.6 * beat, 0, -0.6 * beat],
      [0.8 * beat, -1.6 * beat, 1.6 * beat, -0.2 * beat, 0, beat],
    ]
    withTransform(ctx, x, y - 6 * age, 0, () =>
      fill(curve(ctx, [0, beat], sides), serial % 2 ? a : '#ff8aa8'),
    )
  },
}
