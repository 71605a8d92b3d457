/*
 * Draws a carnival costume in two styles: smooth canvas paths, and small blocks sent to `plot` for
 * the pixel look. Ruffles cover the front and fan out at both sides, and `item` adds a turning
 * parasol in either style. No state is kept between calls; movement comes from `time`, `age` and
 * `serial` alone, so frames can be drawn in any order.
 */
import { fillCircle } from '#game/art/paint/artPrimitives.ts'
import { curve, ellipse, fill, fillStroke, line, polygon } from '#game/art/paint/paths.ts'
import { mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { bothSides, coloursOfSet } from '#game/art/sets/setKit.ts'

const { c, a, b } = coloursOfSet('frevo')
const green = '#2ac85a'
const cloths = [a, c, b, green] as const
const canopy = [...cloths, '#ff8a1a', '#a84ae8'] as const
const carnival = ['#ff2a4a', '#ffd23a', '#2a8aff', '#3ac84a'] as const
const pole = '#4a4a4a'

export const frevo: SetArt = {
  front(ctx, time) {
    cloths.forEach((colour, tier) => {
      // The tier number shifts the phase, so the four cloths swing one after another. Only the
      // scallops' control points get the sway; their joints stay fixed along `y`.
      const [y, sway] = [-15 + 4 * tier, 0.8 * Math.sin(6 * time + tier)]
      const scallops = Array.from({ length: 9 }, (_, scallop) => {
        const x = -10 + 2.5 * scallop
        return [x + 1.25 + sway, y + 4.5, x + 2.5, y]
      })
      fill(curve(ctx, [-10, y], [...scallops, [10, y]]), colour)
    })
  },

  pixFront(plot, time) {
    const step = Math.floor(4 * time)
    cloths.forEach((colour, tier) => {
      for (let x = -6; x <= 3; x += 3) {
        // Neighbouring tiers have opposite parity: at step 0, tier 0 starts at -6 and tier 1 at
        // -5, and at step 1 they swap.
        const left = x + ((step + tier) % 2)
        plot(left, -12 + 3 * tier, 3, 2, colour)
        plot(left + 1, -10 + 3 * tier, 1, 1, colour)
      }
    })
  },

  sil(ctx, time, facing) {
    ctx.lineWidth = 0.6
    bothSides(
      ctx,
      () => {
        // Draws the lowest layer first: it is the widest, and would cover the others.
        for (const layer of [3, 2, 1, 0]) {
          const top = -15 + 1.2 * layer
          const edge = [0, 1, 2, 3, 4, 5].flatMap((point) => {
            const flutter = 0.5 * Math.sin(6 * time + point + layer)
            return [11 + 2.2 * layer + 1.6 * (point % 2) + flutter, top + 2.2 * point]
          })
          fillStroke(polygon(ctx, [7, top, ...edge, 7, -2 + layer]), carnival[layer]!)
        }
      },
      facing,
    )
  },

  pixSil(plot, time, facing) {
    const { P, both } = mirrorPlot(plot, facing)
    const frame = Math.floor(6 * time)
    both((side) => {
      carnival.forEach((colour, layer) => {
        for (let block = 0; block < 6; block++) {
          P(side, 6 + 2 * layer + ((block + frame) % 2), -12 + layer + 2 * block, 2, 2, colour)
        }
      })
    })
  },

  itemLayer: 'front',

  item(ctx, time, pixel, plot) {
    const spin = 3 * time
    const top = -38 + 0.8 * Math.sin(4 * time)
    if (pixel) {
      const y = Math.round(top)
      for (let step = 0; step < 26; step++) plot(-17 + Math.round(0.2 * step), y + step, 1, 1, pole)
      plot(-24, y + 2, 15, 1, canopy[Math.floor(spin) % 6]!)
      // Makes the canopy seem to turn: the strips stay in place, and only their colours move.
      for (const [strip, drop] of [3, 1, 0, 0, 1, 3].entries()) {
        // With `spin` between 1 and 2, strip 0 takes colour 1 and strip 5 wraps round to colour 0.
        // The index stays valid only while time is zero or more.
        const colour = canopy[(strip + Math.floor(spin)) % 6]!
        plot(-26 + 3 * strip, y - 3 + drop, 3, 4, colour)
        plot(-25 + 3 * strip, y + 1 + drop, 1, 1, colour)
      }
      plot(-18, y - 5, 2, 2, '#ffffff')
      return
    }
    line(polygon(ctx, [-17, top, -12, top + 26], false), pole, 0.9)
    // Squashes a circle of radius 9 to a height of 3, so the canopy looks tilted. Six wedges of 60
    // degrees close it.
    const rim = (angle: number) => [-17 + 9 * Math.cos(angle), top + 3 * Math.sin(angle)] as const
    canopy.forEach((colour, wedge) => {
      const angle = spin + (wedge * Math.PI) / 3
      fill(polygon(ctx, [-17, top, ...rim(angle), ...rim(angle + Math.PI / 3)]), colour)
    })
    ctx.lineWidth = 0.6
    ellipse(ctx, -17, top, 9, 3).stroke()
    fillCircle(ctx, -17, top - 0.5, 0.9, '#ffffff')
  },

  extras({ orbitAround, dotAt }) {
    orbitAround(4, 8, 3, 3, -9, (x, y, index) => dotAt(x, y, 0.9, carnival[index]!), 14)
  },

  trail(ctx, x, y, size, serial, _time, age) {
    const spiral: number[] = []
    for (let joint = 0; joint < 14; joint++) {
      // Thirteen steps of 0.6 radians make about one and a quarter turns, while the joint term in
      // `y` pulls the loop out into a streamer.
      const angle = 0.6 * joint + 6 * age + serial
      spiral.push(
        x + 0.9 * size * Math.cos(angle),
        y + 6 * age + 0.18 * size * joint + 0.4 * size * Math.sin(angle),
      )
    }
    line(polygon(ctx, spiral, false), cloths[serial % 4]!, 0.5 * size)
  },
}
