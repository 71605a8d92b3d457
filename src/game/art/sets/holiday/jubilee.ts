/*
 * Draws a gift-box front, a layered train with a large bow, a bunch of floating balloons and a
 * balloon trail. The smooth and the cell versions share colours and balloon positions but have
 * their own geometry, and the cell balloons ignore the shape given in the table. Two helpers serve
 * the smooth style: one traces a layer of the train, the other paints a balloon by its shape.
 * Movement depends only on the time or age passed in, and the knots are painted last to hide where
 * the parts join.
 */
import { fillCircle, fillRectColor, fillStarPath } from '#game/art/paint/artPrimitives.ts'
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
import { coloursOfSet } from '#game/art/sets/setKit.ts'
import { positiveMod } from '#game/model/numbers.ts'

const { c, lc, d, a } = coloursOfSet('jubilee')
const knot = '#ffe070'

/** The bouquet of balloons, whose strings meet at (8, -18). */
const balloons = [
  [10, -38, '#ffd23a', 'star'],
  [20, -44, '#ff8ac8', 'heart'],
  [14, -50, '#7ad8ff', 'Z'],
  [24, -54, '#c8a0ff', 'T'],
  [6, -48, '#ff5a5a', 'round'],
] as const

export const jubilee: SetArt = {
  front(ctx, time) {
    fillRectColor(ctx, -10, -17, 20, 17, lc)
    fillRectColor(ctx, -1.4, -17, 2.8, 17, a)
    fillRectColor(ctx, -10, -9.4, 20, 2.8, a)
    withTransform(ctx, 0, -8 + 0.3 * Math.sin(2 * time), 0, () => {
      for (const side of [-1, 1]) {
        // The list alternates x and y, so only the values at even positions are multiplied by the
        // side. On the left, the pair 3.6, 6 becomes -3.6, 6.
        fillStroke(
          polygon(
            ctx,
            [0.8, 0.6, 3.6, 6, 2.2, 5.4, 1.6, 6.6].map((value, at) => (at % 2 ? value : side * value)),
          ),
          a,
        )
        fillStroke(curve(ctx, [0, 0], [[6 * side, -6, 8 * side, 2, 0, 0]]), a)
        fill(ellipse(ctx, 3.4 * side, -1.2, 1.4, 0.6, -0.5 * side), '#fff0a0')
      }
      fillCircle(ctx, 0, 0, 1.4, knot)
    })
    fillCircle(ctx, 6, -4, 2.2, a)
    // Text takes its font, alignment and colour from the context, so all three are set after the
    // circle and right before the text.
    ctx.font = 'bold 3px sans-serif'
    ctx.textAlign = 'center'
    ctx.fillStyle = d
    ctx.fillText('ZT', 6, -3)
  },

  pixFront(plot, time) {
    // Switches between 0 and 1 every half second. The loops and knot rise by it while the two
    // ribbon ends below stay still.
    const lift = positiveMod(Math.floor(2 * time), 2)
    plot(-6, -12, 12, 11, lc)
    plot(-1, -12, 2, 11, a)
    plot(-6, -7, 12, 2, a)
    plot(-4, -8 - lift, 3, 3, a)
    plot(1, -8 - lift, 3, 3, a)
    plot(-1, -7 - lift, 2, 2, '#fff0a0')
    plot(-2, -5, 1, 3, a)
    plot(1, -5, 1, 3, a)
    plot(3, -12, 3, 3, a)
    plot(4, -11, 1, 1, d)
  },

  sil(ctx, time, facing) {
    const { sc, fl } = facingFactors(facing)
    const sway = 1.2 * Math.sin(2 * time)
    ctx.lineWidth = 1.2
    // The widest layer goes first and is opaque. The narrower ones follow at 0.9 opacity, letting
    // a little of the layer beneath show through.
    for (const [layer, colour] of [d, c, lc].entries()) {
      atOpacity(ctx, layer ? 0.9 : 1, () => fillStroke(trainPath(ctx, time, layer, sc, sway), colour))
    }
    for (let i = 0; i < 10; i++) {
      // A sine exceeds 0.5 for a third of its cycle, so a star is large and white for a third of
      // the time. Adding the index keeps the stars out of step.
      const isBright = Math.sin(5 * time + i) > 0.5
      const outer = isBright ? 1.1 : 0.7
      ctx.fillStyle = isBright ? '#ffffff' : a
      // The stars get fixed scattered places: star 3 has x = -14 + 5 = -9 and y = 2 + 5 = 7. The
      // sway is added after the scaling, as in the train, so they move with the cloth.
      fillStarPath(ctx, (-14 + ((11 * i) % 28)) * sc + sway, 2 + ((7 * i) % 8), outer, 0.35)
    }
    withTransform(ctx, 0, -6, 0, () => {
      // The facing factor decides which half of the bow is painted first, and so which one
      // overlaps the other.
      for (const side of [-fl, fl]) {
        const x = side * sc
        // The sway is added without the side factor, so both ribbons blow the same way. The root
        // keeps its place, and the three points around (9, 13.6) cut a notch into the end.
        const ribbon = [
          [6 * x, 6, 6 * x + sway, 10, 12 * x + sway, 14],
          [9 * x + sway, 13.6],
          [8 * x + sway, 16],
          [3 * x + sway, 10, 3 * x, 6, -0.4 * x, 2],
        ]
        fillStroke(curve(ctx, [1.4 * x, 1], ribbon), a)
        fillStroke(curve(ctx, [0, 0], [[14 * x, -14, 20 * x, 4, 0, 0]]), a)
        fill(ellipse(ctx, 8 * x, -5, 3 * sc, 1.2, -0.6 * side), 'rgba(255,255,255,.45)')
      }
      fillStroke(ellipse(ctx, 0, 0, 3 * sc, 2.6), knot)
    })
  },

  pixSil(plot, time, facing, shade) {
    const { P, row, pt, both } = mirrorPlot(plot, facing)
    const sway = Math.round(Math.sin(2 * time))
    const frame = Math.floor(5 * time)
    for (let y = -4; y <= 9; y++) {
      const colour = y > 6 ? d : y % 2 ? c : lc
      // The half-width grows from 7 at the top to 17 at y = 9. Only rows below y = 2 sway, which
      // keeps the upper part attached to the body.
      row(y, 7 + Math.round(0.8 * (y + 4)), colour, y > 2 ? sway : 0)
    }
    // Neighbouring columns are one and two cells tall and swap five times a second, which makes
    // the hem ripple.
    for (let k = -7; k <= 7; k++) pt(2 * k + sway, 10, d, 1, positiveMod(frame + k, 2) ? 2 : 1)
    for (let i = 0; i < 8; i++) {
      pt(-12 + ((11 * i) % 24) + sway, (7 * i) % 8, positiveMod(frame + i, 3) ? a : '#ffffff')
    }
    both((side) => {
      for (let y = -24; y <= -16; y++) {
        // Gives the loop a diamond outline: 9 cells wide at y = -20, shrinking by 2 a row to 1 at
        // y = -24 and y = -16.
        P(side, 2, y, Math.round(9 - 2 * Math.abs(y + 20)), 1, y % 2 ? a : shade(a, 0.25))
      }
      for (let i = 0; i < 10; i++) {
        // Only the last three steps of the ribbon sway. The shift is multiplied by the side to
        // undo the mirroring, so both ribbons move the same way.
        P(side, 2 + Math.round(0.4 * i) + (i > 6 ? sway * side : 0), -15 + 1.6 * i, 2, 2, a)
      }
    })
    plot(-2, -21, 4, 3, knot)
  },

  item(ctx, time, pixel, plot) {
    if (pixel) {
      // The index shifts the phase of each balloon, and x and y swing at different speeds, so the
      // bunch does not move as one block.
      balloons.forEach(([left, top, colour], k) => {
        const x = left + Math.round(1.2 * Math.sin(1.5 * time + k))
        const y = top + Math.round(Math.sin(2 * time + k))
        for (let j = 0; j < 12; j++) {
          // Places dots evenly from the meeting point towards (x, y + 4), just under the balloon.
          // For a balloon resting at (10, -38), dot 6 lands at (9, -26).
          plot(8 + ((x - 8) * j) / 12, -18 + ((y + 22) * j) / 12, 1, 1, '#e8e8f0')
        }
        plot(x - 3, y - 3, 6, 6, colour)
        plot(x - 2, y - 4, 4, 1, colour)
        plot(x - 2, y + 3, 4, 1, colour)
        plot(x - 2, y - 2, 1, 2, '#ffffff')
      })
      return
    }
    ctx.lineWidth = 0.8
    balloons.forEach(([left, top, colour, shape], k) => {
      const x = left + 1.4 * Math.sin(1.5 * time + k)
      const y = top + 1.2 * Math.sin(2 * time + k)
      // The bend point stays at height -24 and takes only 0.4 of the sideways offset, so strings
      // leave the hand steeply and then curve outwards.
      const string = [[8 + 0.4 * (x - 8), -24, x, y + 5]]
      line(curve(ctx, [8, -18], string, false), 'rgba(230,230,240,.9)', 0.4)
      // Painted after its string, so the balloon covers the string's upper end.
      drawBalloon(ctx, x, y, colour, shape)
      fill(ellipse(ctx, x - 1.6, y - 2.4, 1.2, 0.6, -0.6), 'rgba(255,255,255,.85)')
    })
    fillStroke(ellipse(ctx, 8, -18, 1.4), a)
  },

  trail(ctx, x, y, size, serial, time, age) {
    const colour = ['#ff5ab8', '#68dfff', '#ffe24a', '#a68aff', '#6bf09b'][serial % 5]!
    const middle = y - 12 * age
    const string = [[x + size * Math.sin(7 * time + serial), middle + 2.6 * size, x, middle + 3.8 * size]]
    // Starts 1.45 sizes below the centre, which is the vertical radius of the balloon drawn next,
    // so the string stays attached at any size.
    line(curve(ctx, [x, middle + 1.45 * size], string, false), colour, 0.8)
    fill(ellipse(ctx, x, middle, 1.15 * size, 1.45 * size, 0.15 * Math.sin(4 * time + serial)), colour)
    fill(ellipse(ctx, x - 0.35 * size, middle - 0.55 * size, 0.22 * size, 0.45 * size, -0.3), '#ffffff')
  },
}

/** Traces the outline of one layer of the gown's train, with its scalloped hem. Layer 0 is the outermost. */
function trainPath(ctx: CanvasRenderingContext2D, time: number, layer: number, sc: number, sway: number) {
  // Each further layer is 3 narrower on either side and its hem 0.4 higher: half-widths 18, 15 and
  // 12, hems at 8, 7.6 and 7.2. A strip of the layer beneath therefore stays visible.
  const half = 18 - 3 * layer
  const top = -4 + 0.6 * layer
  const hem = top + 12 - layer
  const scallops = Array.from({ length: 9 }, (_, j) => {
    const x = (-half + (j * half) / 4) * sc + sway
    // The bend point lies 2 below the hem, give or take 0.8. Adding both the index and the layer
    // makes the waves travel along the hem and differ between layers.
    const dip = top + 14 - layer + 0.8 * Math.sin(3 * time + j + layer)
    return [x + (half / 8) * sc, dip, x + (half / 4) * sc, hem]
  })
  // The two points at top - 4 carry no sway, so the waist stays fixed while everything below it
  // shifts.
  const sides = [
    [-half * sc + sway, top + 4, -half * sc + sway, hem],
    ...scallops,
    [half * sc + sway, top + 4, 8 * sc, top - 4],
  ]
  return curve(ctx, [-8 * sc, top - 4], sides)
}

function drawBalloon(ctx: CanvasRenderingContext2D, x: number, y: number, colour: string, shape: string) {
  // The gradient is tied to the balloon's position, so the shine at the upper left travels with
  // it. From 35% onwards the foil has the plain colour.
  const foil = ctx.createLinearGradient(x - 5, y - 5, x + 5, y + 5)
  foil.addColorStop(0, '#ffffff')
  foil.addColorStop(0.35, colour)
  if (shape === 'star') {
    ctx.fillStyle = foil
    fillStarPath(ctx, x, y, 6, 2.8)
    ctx.stroke()
  } else if (shape === 'heart') {
    const lobes = [
      [x - 8, y - 1, x - 4, y - 7, x, y - 2.6],
      [x + 4, y - 7, x + 8, y - 1, x, y + 5],
    ]
    fillStroke(curve(ctx, [x, y + 5], lobes), foil)
  } else if (shape === 'round') {
    fillStroke(ellipse(ctx, x, y, 4.4, 5.4), foil)
  } else {
    // Any other shape is painted as text, which is how the letters in the table work. The thick
    // outline goes first so that the fill covers its inner half. The line width is put back
    // because the caller sets it once for the whole bunch.
    const { lineWidth } = ctx
    ctx.font = 'bold 13px sans-serif'
    ctx.textAlign = 'center'
    ctx.textBaseline = 'middle'
    ctx.lineWidth = 2.4
    ctx.strokeText(shape, x, y)
    ctx.fillStyle = foil
    ctx.fillText(shape, x, y)
    ctx.lineWidth = lineWidth
  }
}
