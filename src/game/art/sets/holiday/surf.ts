/*
 * Paints a wetsuit, a breaking wave behind the hero and a surfboard under the feet. The smooth
 * wave in sil is a single curved outline filled with a gradient, whereas pixSil asks waveEdges for
 * the left and right limits of each row and fills the span between them. item rocks the board and
 * loops its foam on a phase that restarts at 0. extras adds rising spray, and trail leaves puffs
 * of foam.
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
import { bothSides, coloursOfSet, swayAt, verticalFade } from '#game/art/sets/setKit.ts'

const { a, b } = coloursOfSet('surf')
const board = '#fff4e0'
const fin = '#1a2a4a'
const spray = '#7af0ff'

export const surf: SetArt = {
  front(ctx) {
    bothSides(ctx, () => fill(polygon(ctx, [10, -16, 6, -16, 8, 0, 10, 0]), a))
    fillRectColor(ctx, -0.5, -17, 1, 9, b)
    fillRectColor(ctx, -1, -8.5, 2, 1.6, '#d8dce4')
    const wave = [
      [-2, -7, 0, -4.5],
      [1.5, -3, 3.5, -5.5],
    ]
    line(curve(ctx, [-4, -4], wave, false), b, 1)
  },

  pixFront(plot) {
    plot(-6, -12, 2, 11, a)
    plot(4, -12, 2, 11, a)
    plot(0, -12, 1, 6, b)
    plot(-3, -4, 2, 1, b)
    plot(-1, -5, 2, 1, b)
    plot(1, -4, 2, 1, b)
  },

  sil(ctx, time, facing) {
    const { sc } = facingFactors(facing)
    const sway = swayAt(time)
    // Enlarges the wave, so that its crest curls over the hero's head instead of being hidden behind it.
    ctx.translate(0, 6)
    // The translations on either side of the scale hold the height y = 6 in place, so the wave
    // grows upwards from its foot: y = -32 lands at 6 + 1.4 * -38 = -47.2. The enlargement also
    // applies to the foam drawn further down.
    ctx.scale(1.4, 1.4)
    ctx.translate(0, -6)
    const wave = [
      [-20 * sc, -14, -4 * sc, -32, 10 * sc, -26 + sway],
      [2 * sc, -24, -2 * sc, -16, 4 * sc, -12],
      [12 * sc, -6, 15 * sc, 6],
    ]
    fillStroke(curve(ctx, [-16 * sc, 6], wave), verticalFade(ctx, -30, spray, 6, '#1a6ab8'))
    for (let foam = 0; foam < 6; foam++) {
      // The blobs run back from the crest, each a little lower and smaller: the radius falls from
      // 1.4 to 0.8.
      const x = (10 - 2.2 * foam) * sc + 0.5 * Math.sin(4 * time + foam)
      fillCircle(ctx, x, -26 + 0.6 * foam + sway, 1.4 - 0.12 * foam, '#ffffff')
    }
  },

  pixSil(plot, time, facing) {
    const { pt } = mirrorPlot(plot, facing)
    const { ws, flip } = facingFactors(facing)
    for (let y = -37; y <= 4; y++) {
      const edges = waveEdges(y).map((x) => Math.round(x * ws) * flip)
      // Turning the hero can swap the two edges, so the left one is looked up rather than assumed.
      // Edges of -13 and 10 become 13 and -10 under a flip of -1, and the row must then start at
      // -10.
      const left = Math.min(...edges)
      const water = y < -8 ? '#3ab0e0' : '#1a6ab8'
      plot(left, y, Math.max(...edges) - left, 1, y < -18 ? spray : water)
    }
    const frame = Math.floor(6 * time)
    for (let foam = 0; foam < 5; foam++) {
      // Neighbouring blobs sit on alternate rows, -38 and -37, and trade places with each frame,
      // which makes the crest bubble.
      pt(13 - 3 * foam, -38 + ((frame + foam) % 2), '#ffffff', 3, 2)
    }
  },

  itemLayer: 'front',

  item(ctx, time, pixel, plot) {
    // Runs from 0 up to 1 and starts again, 1.6 times per unit of time.
    const foamPhase = (1.6 * time) % 1
    if (pixel) {
      const bob = Math.round(Math.sin(2.2 * time))
      plot(-15, 1 + bob, 30, 2, board)
      plot(-17, 2 + bob, 2, 1, board)
      plot(15, 1 + bob, 3, 1, a)
      // The white edge and the coloured stripe are laid over the finished board, and they add the
      // same bob so as not to slide off it.
      plot(-15, 1 + bob, 30, 1, '#ffffff')
      plot(-12, 2 + bob, 24, 1, b)
      plot(-2, 3 + bob, 3, 2, fin)
      const drift = Math.round(4 * foamPhase)
      plot(-18 + drift, 4, 2, 1, '#c8fbff')
      plot(16 - drift, 4, 2, 1, '#c8fbff')
      return
    }
    withTransform(ctx, 0, 2.4, 0.07 * Math.sin(2.2 * time), () => {
      // The fin is drawn before the board, so that the board hides its root.
      fill(polygon(ctx, [-3, 1.6, 0, 5, 1.6, 1.6]), fin)
      const edges = [
        [-15, -2.4, 0, -2.2],
        [15, -2.2, 18, 0],
        [15, 2.2, 0, 2.2],
        [-15, 2.4, -17, 0],
      ]
      fillStroke(curve(ctx, [-17, 0], edges), board)
      fillRectColor(ctx, -13, -0.5, 26, 1, b)
      fill(ellipse(ctx, 14.5, 0, 2.6, 1.6), a)
    })
    // The foam fades out as it spreads, so the jump back to phase 0 goes unseen. At phase 0.5 it
    // lies at (19, 2.5) with radius 1.5 and half its opacity.
    const foam = `rgba(200,250,255,${1 - foamPhase})`
    bothSides(ctx, () => fillCircle(ctx, 17 + 4 * foamPhase, 4 - 3 * foamPhase, 1 + foamPhase, foam))
  },

  extras({ ctx, streamParticles, dotAt }) {
    streamParticles(6, 10, 10, -26, 14, 0.9, (x, _y, index, phase) => {
      const colour = index % 2 ? '#ffffff' : spray
      // The height comes from phase instead of the y handed in, so a drop climbs from -12 towards
      // -26 and turns transparent on the way.
      atOpacity(ctx, 1 - phase, () => dotAt(x, -12 - 14 * phase, 0.8, colour))
    })
  },

  trail(ctx, x, y, size, serial, _time, age) {
    const middle = y + 4 * age
    for (let puff = 0; puff < 3; puff++) {
      const [dx, dy] = [0.9 * size * (puff - 1), 0.3 * size * Math.sin(2 * puff + serial)]
      // The middle puff has a base factor of 0.9 and the outer two 0.6; each of them grows with
      // age.
      const radius = size * (0.6 + 0.3 * (puff % 2)) * (1 + age)
      fillCircle(ctx, x + dx, middle + dy, radius, `rgba(255,255,255,${0.9 - 0.5 * age})`)
    }
    if (serial % 3 === 0) fillCircle(ctx, x, middle - size, 0.3 * size, b)
  },
}

/**
 * Returns the left and right edge of the pixel wave at this height. Above the head, its crest curls over to the right.
 */
function waveEdges(y: number): readonly [left: number, right: number] {
  // The back of the crest follows an ellipse around y = -24. Rows above y = -38 would put a
  // negative number under the root, so callers must stay at or below that height. The right edge
  // reaches 15 in the top rows but 4 beneath them, which leaves the hollow under the curling lip.
  if (y < -24) return [2 - Math.round(15 * Math.sqrt(1 - ((y + 24) / 14) ** 2)), y < -32 ? 15 : 4]
  // depth goes from 0 at y = -24 to 1 at y = 4. The left edge starts at -13, the value the crest
  // above also ends on, so the back has no step.
  const depth = (y + 24) / 28
  // The front slopes out quickly, from -2 at y = -24 to 8 at y = -19, then runs more steeply down
  // from 7 to 12 at the foot.
  const right = y < -18 ? -2 + 2 * (y + 24) : 12 - Math.round(6 * (1 - depth))
  return [-13 - Math.round(2 * Math.sin(3 * depth)), right]
}
