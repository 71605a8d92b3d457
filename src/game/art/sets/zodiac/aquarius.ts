/*
 * Draws a set made of water: streams down the chest, a ring and two plumes behind the body, an urn
 * that pours, and a trail of bubbles. The smooth style traces paths, while pixel art plots whole
 * cells and moves in steps of a sixth of a second or by a phase. Paired parts are described once,
 * with x pointing outwards, and mirrored. Nothing is remembered between frames: movement comes
 * from `time` and `age`, often as a phase that runs from 0 to 1 and starts over.
 */
import { fillCircle, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import { atOpacity, curve, ellipse, fill, line, polygon, withTransform } from '#game/art/paint/paths.ts'
import { facingFactors, mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { bothSides, coloursOfSet, radialFade, swayAt, verticalFade } from '#game/art/sets/setKit.ts'

/**
 * An unknown id makes this throw as soon as the module loads, not when the set is first drawn.
 */
const { lc, d, b } = coloursOfSet('aquarius')
const foam = '#e8ffff'
const glass = '#7aeef8'

/** Returns the x coordinate of the water on the right side of the chest. `along` runs from 0 (source) to 1 (hem). */
const streamX = (along: number) => 3 + 5 * along + 1.5 * Math.sin(6 * along)
/**
 * Goes with `streamX`: the same `along` must be passed to both, or a drop would leave its stream.
 * Halfway down, at 0.5, the water is at about (5.7, -8).
 */
const streamY = (along: number) => -15 + 14 * along

export const aquarius: SetArt = {
  front(ctx, time) {
    fill(polygon(ctx, [-3, -17, 3, -17, 1.5, -1, -1.5, -1]), lc)
    const stream = Array.from({ length: 13 }, (_, step) => [streamX(step / 12), streamY(step / 12)]).flat()
    bothSides(ctx, (side) => {
      line(polygon(ctx, stream, false), 'rgba(232,255,255,.75)', 1.6)
      // The right drop is half a cycle ahead, so the two sides don't move in step.
      const phase = (1.2 * time + (side > 0 ? 0.5 : 0)) % 1
      fillCircle(ctx, streamX(phase), streamY(phase), 1, b)
    })
    for (const y of [-12, -10.6, -9.2]) fillRectColor(ctx, -2, y, 4, 0.6, d)
  },

  pixFront(plot, time) {
    plot(-1, -12, 2, 11, lc)
    const { P, both } = mirrorPlot(plot, 1)
    // Each piece is two rows high and starts two rows below the last, so the stream has no gaps.
    // Its columns are 2, 4, 4, 4, 3 and 3.
    both((side) => {
      for (let drop = 0; drop < 6; drop++) {
        P(side, 2 + Math.round(1.5 * Math.sin(drop) + 0.5 * drop), -11 + 2 * drop, 1, 2, '#c8f8ff')
      }
    })
    const step = Math.floor(6 * time) % 6
    plot(-3 - Math.round(step / 2), -11 + 2 * step, 1, 1, b)
    plot(2 + Math.round(step / 2), -11 + 2 * ((step + 3) % 6), 1, 1, b)
  },

  sil(ctx, time, facing) {
    const { sc } = facingFactors(facing)
    // On a canvas, y points down, so the angles from pi to two pi trace the upper half of the
    // ellipse.
    line(ellipse(ctx, 0, -6, 17 * sc, 5, 0, Math.PI, 2 * Math.PI), 'rgba(106,224,240,.85)', 2.6)
    const shine = ellipse(ctx, 0, -6, 16 * sc, 4.4, 0, 1.1 * Math.PI, 1.9 * Math.PI)
    line(shine, 'rgba(232,255,255,.9)', 0.8)
    // Inside `bothSides` a larger x is further out, so both tips swing outwards together instead
    // of blowing the same way.
    const tip = 15 + swayAt(time)
    const plume = [
      [8, -21, 11, -27, tip, -28],
      [15, -23, 13, -19, 12, -11],
    ]
    bothSides(
      ctx,
      () => {
        // The fade is complete at -26, below the tip at -28, so the plume dissolves without a
        // visible end.
        fill(curve(ctx, [7, -11], plume), verticalFade(ctx, -26, 'rgba(232,255,255,0)', -10, lc))
        for (let drop = 0; drop < 3; drop++) {
          const phase = (0.8 * time + drop / 3) % 1
          atOpacity(ctx, 1 - phase, () => fillCircle(ctx, 10 + 5 * phase, -14 - 13 * phase, 0.9, b))
        }
      },
      facing,
    )
  },

  pixSil(plot, time, facing, shade) {
    const { P, pt, both } = mirrorPlot(plot, facing)
    const frame = Math.floor(6 * time)
    for (let cell = 0; cell <= 20; cell++) {
      const angle = Math.PI * (1 + cell / 20)
      const [x, y] = [12 * Math.cos(angle), -6 + 3 * Math.sin(angle)]
      pt(x, y + 1, shade(lc, -0.3), 2)
      // The foam moves one cell towards cell 0 with each frame, as a higher `frame` needs a lower
      // `cell` for the same remainder.
      pt(x, y, (cell + frame) % 5 === 0 ? foam : lc, 2)
    }
    const plumeX = (cell: number) => 6 + Math.round(0.6 * cell + 0.8 * Math.sin(0.8 * cell + 3 * time))
    both((side) => {
      for (let cell = 0; cell < 9; cell++) {
        P(side, plumeX(cell), -12 - cell, 2, 1, cell > 6 ? foam : shade(lc, cell % 3 ? 0 : 0.3))
      }
      // The drop uses `plumeX` too, so it stays on the swaying plume. It climbs nine cells in 1.5
      // seconds, the right one three cells ahead.
      const drop = (frame + (side > 0 ? 3 : 0)) % 9
      P(side, plumeX(drop), -12 - drop, 1, 1, b)
      P(side, 10, -22 + (frame % 3), 1, 1, '#ffffff')
    })
  },

  itemLayer: 'front',

  item(ctx, time, pixel, plot) {
    if (pixel) {
      plot(6, -19, 2, 3, '#2ac0d8')
      plot(9, -22, 4, 2, '#2ac0d8')
      plot(8, -20, 6, 8, glass)
      plot(8, -20, 6, 1, foam)
      plot(9, -16, 4, 2, '#7a5aff')
      const phase = (2 * time) % 1
      for (let drop = 0; drop < 3; drop++) {
        // The sum isn't wrapped at 1, so each column is lower than the one before: at phase 0 the
        // drops have fallen 0, 2 and 5 cells, which gives the water its slope.
        plot(14 + drop, -21 + Math.floor((phase + drop / 3) * 8), 1, 1, foam)
      }
      return
    }
    // Positive angles turn clockwise here, which tips the mouth of the urn to the right, near the
    // place where the drops start.
    withTransform(ctx, 15, -14, 0.5, () => {
      line(curve(ctx, [-2, -4], [[-7, -5, -7, 0, -4.6, 0.5]], false), '#2ac0d8', 1.3)
      const urn = [
        [2, -5],
        [1.6, -3, 5, -2, 5, 1],
        [5, 4, 2.5, 5, 0, 5],
        [-2.5, 5, -5, 4, -5, 1],
        [-5, -2, -1.6, -3, -2, -5],
      ]
      atOpacity(ctx, 0.85, () => fill(curve(ctx, [-2, -5], urn), glass))
      // Filling keeps the current path, so this outlines the urn at full opacity. No other path
      // may be started in between.
      ctx.stroke()
      fillRectColor(ctx, -3.5, -0.4, 7, 1.6, '#7a5aff')
    })
    for (let drop = 0; drop < 4; drop++) {
      const phase = (2 * time + drop / 4) % 1
      atOpacity(ctx, 1 - phase, () =>
        fillCircle(ctx, 19 + 3 * phase, -20 + 14 * phase, 1 - 0.5 * phase, foam),
      )
    }
  },

  extras({ ctx, time, pixel, cell, glowAt, orbitAround }) {
    if (pixel) {
      const paintDrop = (x: number, y: number, drop: number, isInFront: boolean) =>
        cell(x, y, drop % 2 ? '#3fe0f0' : foam, isInFront ? 2 : 1, 1)
      orbitAround(6, 6, 2, 2, -17, paintDrop, 11)
      for (let drop = 0; drop < 8; drop++) {
        const phase = (1.5 * time + drop / 8) % 1
        cell(16 + 4 * phase, -20 + 22 * phase, drop % 2 ? foam : glass, 1, 2)
      }
      return
    }
    for (const radius of [6, 8.5]) {
      const ring = ellipse(ctx, 15, -14, radius, 0.3 * radius, 0.2 * Math.sin(time))
      line(ring, 'rgba(63,224,240,.75)', 0.9)
    }
    line(curve(ctx, [19, -19], [[23, -16, 22, 4]], false), 'rgba(232,255,255,.8)', 1.4)
    orbitAround(4, 8.5, 2.5, 2.5, -14, (x, y) => glowAt(x, y, 1.6, 'rgba(232,255,255,.95)'), 15)
  },

  trail(ctx, x, y, size, serial, _time, age) {
    const middle = y - 10 * age
    const radius = 1.1 * size
    const colour = serial % 2 ? '#3fe0f0' : '#7a5aff'
    // Gradients use canvas coordinates, not those of the shape, so this one has to be made anew
    // around the risen bubble. `zodiacTrail` already fades the particle with age.
    fill(ellipse(ctx, x, middle, radius), radialFade(ctx, x, middle, radius, '#ffffff', colour))
    if (serial % 3 === 0) fillRectColor(ctx, x + 1.6 * size, middle - size, 1, 1, foam)
  },
}
