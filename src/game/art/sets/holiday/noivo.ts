/*
 * Draws a patchwork groom: a ruffled shirt with a bow tie and flower, coat tails with stitched
 * patches, a moustache with a monocle, and popcorn as a trail. The back view uses coat-tail
 * geometry shared with the set kit and paints patches and shoulder flowers over it for each side.
 * The smooth and cell styles repeat the same motifs, choosing colours by index so the two sides
 * differ. No state is kept, and there are no extra particles beyond the trail.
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
import { mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { bothSides, coatTailPath, coatTailRows, coloursOfSet } from '#game/art/sets/setKit.ts'
import { positiveMod } from '#game/model/numbers.ts'

const { c, a } = coloursOfSet('noivo')
const patches = ['#c8302a', '#ffd23a', '#3a6ab8', '#3ac84a', '#ff5a8a'] as const
const hair = '#2a1a10'
const gold = '#ffd23a'

export const noivo: SetArt = {
  front(ctx, time) {
    fill(polygon(ctx, [-4, -17, 4, -17, 2.5, -1, -2.5, -1]), '#fff8ee')
    for (let k = 0; k < 5; k++) {
      fill(ellipse(ctx, 0, -14 + 2.8 * k, 3.4, 1.2), '#ffffff')
      // Outlines the ellipse that was just filled, since it is still the current path. Tracing
      // anything in between would outline the wrong shape.
      line(ctx, '#d8ccc0', 0.4)
    }
    ctx.lineWidth = 0.6
    for (const side of [-1, 1]) {
      fillStroke(polygon(ctx, [0, -16.5, 4 * side, -18.5, 4 * side, -14.5]), '#c8302a')
    }
    fillCircle(ctx, 0, -16.5, 1, gold)
    for (let petal = 0; petal < 6; petal++) {
      // 1.047 radians is about a sixth of a turn, so six petals fill the circle. Adding the time
      // spins the flower by one radian per second.
      const angle = 1.047 * petal + time
      fillCircle(ctx, -7 + 1.6 * Math.cos(angle), -12 + 1.6 * Math.sin(angle), 1, petal % 2 ? a : gold)
    }
    fillCircle(ctx, -7, -12, 0.8, '#ffffff')
  },

  pixFront(plot, time) {
    plot(-2, -12, 4, 11, '#fff8ee')
    for (let y = -11; y <= -3; y += 2) plot(-2, y, 4, 1, '#ffffff')
    plot(-3, -13, 2, 2, '#c8302a')
    plot(1, -13, 2, 2, '#c8302a')
    plot(-1, -13, 2, 2, gold)
    // The flower changes colour four times a second, which stands in for the smooth version's
    // rotation.
    plot(-6, -10, 3, 3, positiveMod(Math.floor(4 * time), 2) ? a : gold)
    plot(-5, -9, 1, 1, '#ffffff')
  },

  sil(ctx, time, facing) {
    const sway = Math.sin(3 * time)
    bothSides(
      ctx,
      (side) => {
        // The wind blows both tails in the same direction, so this undoes the mirroring of `bothSides`.
        const wind = sway * side
        ctx.lineWidth = 1.2
        fillStroke(coatTailPath(ctx, wind), c)
        for (let k = 0; k < 3; k++) {
          // The first patch stays still, and the next two move by a third and two thirds of the
          // wind, following the tail, which swings more towards its end.
          const [x, y] = [12.4 - 0.8 * (k % 2) + (wind * k) / 3, -4 + 4.6 * k]
          const patch = [x - 1.6, y - 1.4, x + 1.6, y - 1.4, x + 1.6, y + 1.4, x - 1.6, y + 1.4]
          // An offset of 2 on one side keeps the tails from matching: the top patch uses colour 2
          // there and colour 0 on the other side.
          fill(polygon(ctx, patch), patches[(side > 0 ? k + 2 : k) % 5]!)
          // The short dashes look like stitches around the patch that was just traced. They must
          // be cleared again, or the next tail would get a dashed outline.
          ctx.setLineDash([0.5, 0.4])
          line(ctx, String(ctx.strokeStyle), 0.3)
          ctx.setLineDash([])
        }
        for (let r = 0; r < 3; r++) {
          const [x, y] = [11 + 2.4 * r, -17 + 2 * (r % 2)]
          for (let k = 0; k < 6; k++) {
            // The middle flower turns against its neighbours. Below, the side factor cancels the
            // mirroring, so matching flowers on both sides turn the same way.
            const angle = 1.047 * k + (r % 2 ? time : -time)
            const colour = patches[(r + k) % 5]!
            fillCircle(ctx, x + 1.4 * side * Math.cos(angle), y + 1.4 * Math.sin(angle), 1, colour)
          }
          fillCircle(ctx, x, y, 0.7, '#ffffff')
        }
      },
      facing,
    )
  },

  pixSil(plot, time, facing, shade) {
    const { P, both } = mirrorPlot(plot, facing)
    const step = positiveMod(Math.floor(3 * time), 2)
    both((side) => {
      for (const { y, inner, outer } of coatTailRows) {
        // The step is not multiplied by the side, so here the lower tails move outwards and back
        // together instead of blowing one way.
        P(side, inner + (y > 4 ? step : 0), y, outer - inner, 1, y % 2 ? c : shade(c, 0.15))
      }
      for (let k = 0; k < 4; k++) {
        // The patches run diagonally, from (8, -6) to (11, 6), with the same colour offset between
        // the sides.
        P(side, 8 + k, -6 + 4 * k, 2, 2, patches[(side > 0 ? k + 2 : k) % 5]!)
      }
      for (let k = 0; k < 3; k++) {
        const y = -14 + 2 * (k % 2)
        P(side, 8 + 2 * k, y, 2, 2, patches[(k + step) % 5]!)
        P(side, 8 + 2 * k, y, 1, 1, '#ffffff')
      }
    })
  },

  item(ctx, time, pixel, plot) {
    if (pixel) {
      // The list holds the height of each column going outwards, with the last two a cell higher.
      // A cell extends to the right of its x, so the mirror image of column 1 is -2.
      for (const [k, y] of [-15, -15, -15, -15, -16, -16].entries()) {
        plot(1 + k, y, 1, 2, hair)
        plot(-2 - k, y, 1, 2, hair)
      }
      plot(7, -18, 1, 3, hair)
      plot(-8, -18, 1, 3, hair)
      // The monocle surrounds the hero's eye, because its thin ring would be hard to see on the dark eye.
      plot(2, -27, 8, 1, gold)
      plot(2, -17, 8, 1, '#c8961a')
      plot(1, -26, 1, 9, gold)
      plot(10, -26, 1, 9, gold)
      plot(8, -25, 1, 3, 'rgba(220,240,255,.7)')
      for (let k = 0; k < 7; k++) plot(10 + (k % 2), -17 + k, 1, 1, k % 2 ? '#c8961a' : gold)
      return
    }
    const bob = 0.5 * Math.sin(3 * time)
    // Only the tip carries the bob, while the two points at x = 0 stay fixed, so the halves remain
    // joined under the nose. The path is built by hand because it mixes curves with an arc for the
    // curled end.
    bothSides(ctx, () => {
      ctx.beginPath()
      ctx.moveTo(0, -18.5)
      ctx.bezierCurveTo(4, -20.5, 8, -17, 9, -20 + bob)
      ctx.arc(8, -21 + bob, 1.3, 0, Math.PI)
      ctx.bezierCurveTo(7, -18, 4, -18, 0, -17)
      fill(ctx, hair)
    })
    // The glass is faint enough for the eye to show through. The ring follows at full strength and
    // covers its edge.
    atOpacity(ctx, 0.35, () => fillCircle(ctx, 5, -22, 3.9, '#c8e8ff'))
    line(ellipse(ctx, 5, -22, 3.9), gold, 1.1)
    fill(ellipse(ctx, 3.6, -24, 1.1, 0.5, -0.6), 'rgba(255,255,255,.8)')
    ctx.setLineDash([0.8, 0.6])
    line(curve(ctx, [8.9, -21.5], [[11 + bob, -14, 6, -9]], false), gold, 0.5)
    ctx.setLineDash([])
    fillCircle(ctx, -5, -20, 0.6, hair)
  },

  trail(ctx, x, y, size, serial, time, age) {
    // Until age 0.35 the trail piece is a kernel, and after that it is popped corn.
    const hasPopped = age > 0.35
    const drift = 2 * size * age * Math.sin(2.3 * serial)
    // The rise is counted from the moment of popping, so it starts at 0 without a jump: at age
    // 0.85 the piece is 7 higher.
    withTransform(ctx, x + drift, y - (hasPopped ? 14 * (age - 0.35) : 0), serial + time, () => {
      if (!hasPopped) {
        fill(ellipse(ctx, 0, 0, 0.5 * size, 0.8 * size), gold)
        return
      }
      for (let puff = 0; puff < 5; puff++) {
        // 1.257 radians is about a fifth of a turn. The puffs have radius 0.6 sizes and sit 0.7
        // from the centre, so neighbours overlap into one shape.
        const [puffX, puffY] = [Math.cos(1.257 * puff), Math.sin(1.257 * puff)]
        fillCircle(ctx, 0.7 * size * puffX, 0.7 * size * puffY, 0.6 * size, '#fffaf0')
      }
      fillCircle(ctx, 0, 0, 0.35 * size, '#f0d070')
    })
  },
}
