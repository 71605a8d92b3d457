/*
 * Paints a palm-leaf costume: a skirt of fronds with a flower garland, three fronds at each
 * shoulder, and sunglasses with a sunset tint. The path and cell versions of the shoulder fronds
 * take their swaying angles from one shared function, so they move in the same rhythm. The glasses
 * likewise share one sweep value for the glint that crosses the lens.
 */
import { fillCircle, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import {
  atOpacity,
  curve,
  ellipse,
  fill,
  fillPatterned,
  fillStroke,
  line,
  polygon,
  withTransform,
} from '#game/art/paint/paths.ts'
import { mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { bothSides, coloursOfSet } from '#game/art/sets/setKit.ts'

const { c, lc, d, a, b } = coloursOfSet('palm')
const frame = '#2a1a3a'
const sunset = ['#fff0a0', '#ffb860', '#ff7a6a', '#c85ab8'] as const
const orange = '#ff8a3a'

/** Returns the angles of the three fronds at each shoulder, from the top down. */
const frondAngles = (time: number) =>
  [0, 1, 2].map((frond) => -0.6 + 0.55 * frond + 0.08 * Math.sin(2 * time + frond))

export const palm: SetArt = {
  front(ctx, time) {
    for (let frond = 0; frond < 7; frond++) {
      const [x, sway] = [-9 + 3 * frond, 0.8 * Math.sin(3 * time + frond)]
      // Only the control points and the tip carry the sway; the root at y -16 is the fixed start
      // and end of the outline, so the leaf swings from its top.
      const leaf = [
        [x - 2 + sway, -8, x + sway, 1],
        [x + 2 + sway, -8, x, -16],
      ]
      fill(curve(ctx, [x, -16], leaf), frond % 2 ? lc : c)
      line(polygon(ctx, [x, -16, x + sway, 0], false), d, 0.4)
    }
    for (let flower = -3; flower <= 3; flower++) {
      // The middle flower is lowest, at y -6.2, and the outer ones sit at -7.4, so the row hangs
      // like a garland. Negative odd numbers leave -1, which also counts as true and keeps the
      // colours alternating.
      fillCircle(ctx, 2.4 * flower, -6.2 - 0.4 * Math.abs(flower), 1.1, flower % 2 ? b : a)
    }
  },

  pixFront(plot, time) {
    const step = Math.floor(4 * time)
    for (let frond = 0; frond < 6; frond++) {
      // A frond moves right by one cell in one step out of four. At step 0 that is fronds 0 and 4,
      // so the movement travels across the skirt.
      const x = -6 + 2 * frond + ((step + frond) % 4 ? 0 : 1)
      plot(x, -12, 2, 11, frond % 2 ? lc : c)
      // The dark left column separates fronds that stand edge to edge.
      plot(x, -12, 1, 11, d)
    }
    for (let flower = -3; flower <= 3; flower++) plot(2 * flower, -12, 1, 1, flower % 2 ? b : a)
  },

  sil(ctx, time, facing) {
    const leaf = [
      [9, -6, 18, -1],
      [9, 2, 0, 0],
    ]
    bothSides(
      ctx,
      () => {
        frondAngles(time).forEach((angle, frond) => {
          withTransform(ctx, 6, -15, angle, () => {
            // The middle frond takes the other green so that it stands out from its overlapping
            // neighbours.
            fillStroke(curve(ctx, [0, 0], leaf), frond === 1 ? c : lc)
            for (let x = 2; x <= 14; x += 2.4) {
              line(polygon(ctx, [x, -0.4 - 0.15 * x, x + 1.4, 2.6], false), d, 0.6)
            }
          })
        })
      },
      facing,
    )
  },

  pixSil(plot, time, facing) {
    const { P, both } = mirrorPlot(plot, facing)
    both((side) => {
      frondAngles(time).forEach((angle, frond) => {
        for (let cell = 0; cell < 15; cell++) {
          // The squared term makes the frond droop more towards its tip: nothing at cell 0 and
          // almost 4 rows at cell 14.
          const [x, y] = [5 + cell * Math.cos(angle), -12 - cell * Math.sin(angle) + 0.02 * cell ** 2]
          const leaf = frond === 1 ? c : lc
          P(side, x, y, 1, 2, cell % 3 === 2 ? d : leaf)
          // Odd columns hang two rows lower than even ones, which gives the frond a toothed lower
          // edge.
          if (cell % 2) P(side, x, y + 2, 1, 2, leaf)
        }
      })
    })
  },

  item(ctx, time, pixel, plot) {
    const sweep = (0.7 * time) % 1
    if (pixel) {
      plot(-12, -26, 24, 1, frame)
      plot(-12, -25, 24, 2, sunset[0])
      plot(-12, -23, 24, 2, sunset[1])
      plot(-12, -21, 24, 2, sunset[2])
      plot(-11, -19, 9, 1, sunset[3])
      plot(1, -19, 9, 1, sunset[3])
      plot(-14, -24, 2, 1, frame)
      plot(12, -24, 2, 1, frame)
      // The factor 22 is the lens width of 24 less the glint's own 2 cells, so the glint never
      // leaves the lens.
      plot(-12 + Math.floor(22 * sweep), -25, 2, 5, '#ffffff')
      return
    }
    fillRectColor(ctx, -14.5, -24.4, 3, 1.2, frame)
    fillRectColor(ctx, 11.5, -24.4, 3, 1.2, frame)
    const mirror = ctx.createLinearGradient(0, -27, 0, -18)
    ;[0, 0.4, 0.7, 1].forEach((stop, band) => {
      mirror.addColorStop(stop, sunset[band]!)
    })
    const lens = () =>
      curve(
        ctx,
        [-12, -26],
        [
          [0, -28, 12, -26],
          [12, -18, 5, -17.8],
          [0, -20.2, -5, -17.8],
          [-12, -18, -12, -26],
        ],
      )
    fillPatterned(ctx, lens, mirror, () => {
      // The slanted band travels from -14 to 14 while the lens spans -12 to 12. At both ends it
      // lies mostly outside, which hides the jump when the sweep starts again.
      const x = -14 + 28 * sweep
      fill(polygon(ctx, [x, -28, x + 3, -28, x - 1, -17, x - 4, -17]), 'rgba(255,255,255,.7)')
    })
  },

  extras({ ctx, pixel, cell, orbitAround }) {
    orbitAround(3, 9, 2.5, 1, -28, (x, y, index, isInFront) => {
      // Orbiting pieces are dimmed to half while they pass behind, which gives the ring depth.
      atOpacity(ctx, isInFront ? 1 : 0.5, () => {
        if (pixel) cell(x, y, orange, 2, 1)
        else fill(polygon(ctx, [x, y - 1.6, x + 1.6, y, x, y + 1.6, x - 1.6, y]), index % 2 ? b : orange)
      })
    })
  },

  trail(ctx, x, y, size, serial, _time, age) {
    const middle = y + 3 * age
    // Neighbouring particles start 50 degrees apart and shift hue as they age: serial 3 at age 0.5
    // gives 150 + 100 = 250.
    const hue = (50 * serial + 200 * age) % 360
    fillCircle(ctx, x, middle, 0.5 * size, `hsl(${hue} 90% 70% / .8)`)
    if (serial % 2 || age <= 0.3) return
    ;['#ff5a5a', '#ffd23a', '#3ab8ff'].forEach((colour, band) => {
      const radius = size * (1.4 + 0.5 * band)
      // Canvas angles run clockwise, so 1.1π to 1.9π is the arch over the top. The three bands
      // have radii of 1.4, 1.9 and 2.4 times the size.
      line(ellipse(ctx, x, middle, radius, radius, 0, 1.1 * Math.PI, 1.9 * Math.PI), colour, 0.6)
    })
  },
}
