/*
 * Draws the beach set in two styles: front and sil trace smooth canvas paths, while pixFront and
 * pixSil build the same subjects from blocks passed to plot. The item and extras methods cover
 * both styles themselves and branch on a pixel flag. Movement is worked out afresh from time,
 * phase or age in each call, so no state is kept between frames. The petal helper is shared by the
 * front flower and the trail.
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
import { bothSides, cellSwayAt, coloursOfSet, drawFlower, swayAt } from '#game/art/sets/setKit.ts'

const { d, a, b } = coloursOfSet('beach')
const pearl = '#fff4e4'
const bottle = '#1e5a3a'
const foil = '#e8c040'
const label = '#f4efe2'
const cork = '#c89a5a'
/**
 * Both silhouette methods index this with flower % 3, so it needs at least three entries for their
 * non-null assertions to hold.
 */
const lei = ['#ff5a8a', '#ffd23a', '#ff8a3a'] as const

/** Draws five oval petals that point outwards. */
function rosePetals(
  ctx: CanvasRenderingContext2D,
  distance: number,
  length: number,
  width: number,
  turn: number,
  paint: () => void,
) {
  for (let petal = 0; petal < 5; petal++) {
    // One angle sets both the position and the tilt of a petal, which makes its long axis point
    // away from the centre. Petals are 72 degrees apart, and paint must run inside the loop
    // because it acts on the ellipse just traced.
    const angle = turn + (2 * Math.PI * petal) / 5
    ellipse(ctx, distance * Math.cos(angle), distance * Math.sin(angle), length, width, angle)
    paint()
  }
}

export const beach: SetArt = {
  front(ctx, time) {
    for (let x = -9; x <= 9; x += 2) {
      line(ellipse(ctx, x, -1, 1, 1, 0, 0, Math.PI), d, 0.5)
      fillCircle(ctx, x, -1.4, 0.3, d)
    }
    line(curve(ctx, [-6, -9], [[0, -1, 6, -9]], false), b, 0.6)
    for (let bead = -2; bead <= 2; bead++) {
      // The string of beads sags: bead 0 sits at y -5.6, and beads -2 and 2 sit at x -4.6 and 4.6,
      // y -7.4.
      ellipse(ctx, 2.3 * bead, -5.6 - 0.9 * Math.abs(bead), 0.7, 1)
      fill(ctx, pearl)
      line(ctx, b, 0.6)
    }
    withTransform(ctx, 6, -7, 0, () => {
      rosePetals(ctx, 1.5, 1.4, 0.9, 0.1 * Math.sin(time), () => {
        fill(ctx, '#ffffff')
        line(ctx, d, 0.6)
      })
      fillCircle(ctx, 0, 0, 0.7, a)
    })
  },

  pixFront(plot) {
    for (let x = -6; x <= 4; x += 2) plot(x, -1, 1, 1, d)
    plot(-4, -12, 1, 2, b)
    plot(3, -12, 1, 2, b)
    plot(-3, -10, 6, 1, b)
    for (const x of [-3, -1, 1]) plot(x, -10, 1, 1, pearl)
    plot(3, -6, 3, 3, '#ffffff')
    plot(4, -5, 1, 1, a)
  },

  sil(ctx, time, facing) {
    const sway = 2 * swayAt(time)
    bothSides(
      ctx,
      () => {
        // Sway is added only to the outer x values, so the wing flutters at its edge while its
        // root at x 6 stays put.
        const wing = [
          [18, -14, 20 + sway, -2, 16 + sway, 6],
          [10, 2, 6, -4],
        ]
        fillStroke(curve(ctx, [6, -16], wing), 'rgba(255,255,255,.75)')
        line(curve(ctx, [8, -12], [[16, -6, 14 + sway, 4]], false), a, 0.6)
      },
      facing,
    )
    const { sc } = facingFactors(facing)
    for (let flower = 0; flower < 9; flower++) {
      // Angles run from 0.1π to 0.9π. Flower 4 is at 0.5π, which puts it in the middle at y -6.5,
      // the lowest point of the garland.
      const angle = Math.PI * (0.1 + 0.1 * flower)
      const [x, y] = [10 * sc * Math.cos(angle), -10.5 + 4 * Math.sin(angle)]
      const petals = { colour: lei[flower % 3]!, radius: 0.9, distance: 1 }
      drawFlower(ctx, x, y, petals, { colour: '#ffffff', radius: 0.5 })
    }
  },

  pixSil(plot, time, facing) {
    const { P, pt, both } = mirrorPlot(plot, facing)
    const frame = Math.floor(6 * time)
    const sway = 2 * cellSwayAt(time)
    both((side) => {
      for (let y = -12; y <= 4; y++) {
        // The width stays positive on all rows: 3 cells at y -12, 7 at y -4 and 3 again at y 4,
        // where the inner edge has moved out to 14.
        const [inner, outer] = [6 + Math.max(0, y + 4), 9 + Math.round(0.5 * (y + 12))]
        // Rows below y -4 shift with the sway. The accent stripe repeats every five rows and
        // climbs one row whenever frame grows by one.
        P(side, inner + (y > -4 ? sway : 0), y, outer - inner, 1, (y + frame) % 5 === 0 ? a : '#f4f8ff')
      }
    })
    for (let flower = 0; flower < 9; flower++) {
      const angle = Math.PI * (0.1 + 0.1 * flower)
      pt(9 * Math.cos(angle), -12 + 3 * Math.sin(angle), lei[flower % 3]!, 2, 2)
    }
  },

  itemLayer: 'front',

  item(ctx, time, pixel, plot) {
    // Runs from 0 up to 1 and starts again; time 2 gives 0.8. The cork and the bubbles share it,
    // so they stay in step.
    const pop = (0.9 * time) % 1
    if (pixel) {
      plot(9, -22, 4, 9, bottle)
      plot(9, -22, 1, 9, '#3a8a5a')
      plot(10, -25, 2, 3, foil)
      plot(9, -18, 4, 2, label)
      for (let bubble = 0; bubble < 4; bubble++) {
        // The bubbles are a quarter cycle apart. With pop at 0.5 their rises are 4, 6, 0 and 2
        // cells.
        const rise = Math.floor(8 * ((pop + bubble / 4) % 1))
        plot([9, 12, 11, 10][bubble]!, -27 - rise, 1, 1, '#ffffff')
      }
      plot(11, -27 - Math.floor(14 * pop), 2, 2, cork)
      return
    }
    withTransform(ctx, 11, -17, 0.35, () => {
      const glass = [
        [-2.4, -2],
        [-2.4, -4, -1, -5],
        [-1, -8],
        [1, -8],
        [1, -5],
        [2.4, -4, 2.4, -2],
        [2.4, 5],
      ]
      fillStroke(curve(ctx, [-2.4, 5], glass), bottle)
      fillRectColor(ctx, -2.4, -1, 4.8, 2.6, label)
      fillRectColor(ctx, -1.1, -8.4, 2.2, 2, foil)
      for (let bubble = 0; bubble < 5; bubble++) {
        const rise = (pop + bubble / 5) % 1
        const x = 1.6 * Math.sin(2 * bubble + 6 * rise)
        // A bubble is fully transparent by the time its rise wraps to 0, which hides the jump back
        // to the bottle neck.
        atOpacity(ctx, 1 - rise, () => fillCircle(ctx, x, -9 - 9 * rise, 0.7 - 0.3 * rise, '#ffffff'))
      }
      withTransform(ctx, 0, -10 - 14 * pop, 9 * pop, () => fillRectColor(ctx, -0.9, -1, 1.8, 2, cork))
    })
  },

  extras({ ctx, pixel, cell, streamParticles }) {
    streamParticles(5, 10, 8, -30, 14, 0.8, (x, _y, _index, phase) => {
      // Height is taken from phase instead of the supplied y: phase 0.5 gives y -23 at half
      // opacity.
      const y = -16 - 14 * phase
      atOpacity(ctx, 1 - phase, () => {
        if (pixel) cell(x, y, '#fff8d0')
        else line(ellipse(ctx, x, y, 0.6 + phase), 'rgba(255,248,208,.9)', 0.7)
      })
    })
  },

  trail(ctx, x, y, size, serial, time, age) {
    withTransform(ctx, x, y + 5 * age, 0, () => {
      if (serial % 3) {
        // Adding time to the sine's argument makes the ripple travel along the five points instead
        // of standing still.
        const wave = [-2, -1, 0, 1, 2].flatMap((at) => [at * size, 0.5 * size * Math.sin(at + 4 * time)])
        line(polygon(ctx, wave, false), 'rgba(90,200,224,.8)', 0.8)
        return
      }
      rosePetals(ctx, 0.6 * size, 0.7 * size, 0.45 * size, 2 * age, () => fill(ctx, '#ffffff'))
      fillCircle(ctx, 0, 0, 0.3 * size, '#f0e0a0')
    })
  },
}
