/*
 * Paints bark, leafy strands, wandering lights and a branching crown with a nest and a hopping
 * bird. Smooth and cell versions exist side by side; item passes the same hop to whichever crown
 * it draws, and the cell version lives in drawPixelCrown. Loop indices shift the phase of strands
 * and lights, so neighbours move differently without any stored state. Mirrored parts are
 * described for one side only.
 */
import { fillCircle, fillGlow, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import {
  curve,
  ellipse,
  fill,
  fillStroke,
  line,
  polygon,
  strokeFill,
  withTransform,
} from '#game/art/paint/paths.ts'
import { facingFactors, mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { bothSides, coloursOfSet } from '#game/art/sets/setKit.ts'
import { positiveMod } from '#game/model/numbers.ts'

const { c, lc, a, b } = coloursOfSet('dryad')
const moss = '#7ad06a'
const light = '#fffbd0'

export const dryad: SetArt = {
  front(ctx, time) {
    for (let k = 0; k < 7; k++) {
      const x = -8 + 2.4 * k
      line(curve(ctx, [x, -16], [[x + 1.2, -11, x - 1.2, -6, x + 0.4, -1]], false), lc, 0.7)
    }
    for (const [x, y, size] of [
      [-6, -14, 2.4],
      [5, -11, 2],
      [-3, -4, 2.2],
      [7, -3, 1.6],
    ] as const) {
      for (let j = 0; j < 6; j++) {
        // The step of 1.047 is about a sixth of a full turn, so six dots form a ring. The smaller
        // vertical factor flattens the clump a little.
        const [right, down] = [0.6 * size * Math.cos(1.047 * j), 0.5 * size * Math.sin(1.047 * j)]
        fillCircle(ctx, x + right, y + down, 0.55 * size, j % 2 ? a : moss)
      }
    }
    for (const [x, cap] of [
      [-8, '#ff3a3a'],
      [2, '#ffd23a'],
    ] as const) {
      fillRectColor(ctx, x - 0.4, -2.6, 0.8, 1.6, '#f4ecd8')
      // Only the upper half of the ellipse is filled, which makes a domed cap on the stem drawn
      // before it.
      fill(ellipse(ctx, x, -2.6, 1.4, 1.4, 0, Math.PI, 2 * Math.PI), cap)
      fillCircle(ctx, x - 0.5, -3.2, 0.3, '#ffffff')
    }
    fillCircle(ctx, 0, -9, 0.8 + 0.3 * Math.sin(3 * time), b)
  },

  pixFront(plot, time) {
    for (let x = -5; x <= 5; x += 2) plot(x, -12, 1, 11, lc)
    for (const [x, y] of [
      [-4, -11],
      [3, -9],
      [-2, -4],
      [4, -3],
    ] as const) {
      plot(x, y, 3, 2, a)
      plot(x + 1, y - 1, 1, 1, moss)
    }
    plot(-6, -2, 1, 1, '#f4ecd8')
    plot(-7, -3, 3, 1, '#ff3a3a')
    // The centre dot hops between two cells, taking the place of the smooth version's change in
    // size.
    plot(0, Math.floor(3 * time) % 2 ? -7 : -8, 1, 1, b)
  },

  sil(ctx, time, facing) {
    const { sc } = facingFactors(facing)
    for (let k = 0; k < 16; k++) {
      const x = (-11 + 1.47 * k) * sc
      const sway = 1.4 * Math.sin(1.6 * time + 0.6 * k)
      // The root at y -18 does not move, while the lower end spreads to 1.5 times x and carries
      // 1.4 times the sway. The strands therefore fan out and swing from the top.
      const strand = [[1.6 * x, -10, 1.6 * x + sway, 2, 1.5 * x + 1.4 * sway, 12]]
      line(curve(ctx, [x, -18], strand, false), k % 3 ? lc : c, 0.9)
      for (let j = 0; j < 5; j++) {
        const along = 0.2 + 0.18 * j
        // This follows the strand with a straight-line estimate, close enough for leaves to sit
        // near it. The values of along run from 0.2 to 0.92, which puts leaves at y -12 down to
        // 9.6.
        const leafX = x + (0.55 * x + 1.4 * sway) * along + 1
        fill(ellipse(ctx, leafX, -18 + 30 * along, 1.8, 0.7, 1.2 + 0.6 * (k % 2)), (k + j) % 2 ? a : moss)
      }
    }
    for (let k = 0; k < 7; k++) {
      const phase = 0.7 * time + 0.9 * k
      // The horizontal and vertical waves have different speeds, so a light wanders over a wide
      // area and does not circle. Its height stays between -22 and 2.
      const [x, y] = [18 * sc * Math.sin(1.3 * phase + k), -10 + 12 * Math.cos(phase + 2 * k)]
      const bright = (1 + Math.sin(4 * time + 2 * k)) / 2
      // Brightness raises both the radius, from 3 to 5, and the opacity, from 0.3 to 0.8.
      fillGlow(ctx, x, y, 3 + 2 * bright, `rgba(255,240,120,${0.3 + 0.5 * bright})`)
      fillCircle(ctx, x, y, 0.6, light)
    }
  },

  pixSil(plot, time, facing) {
    const { pt } = mirrorPlot(plot, facing)
    for (let k = 0; k < 12; k++) {
      const x = -10 + 1.8 * k
      const sway = Math.round(Math.sin(1.6 * time + 0.6 * k))
      for (let y = -13; y <= 9; y++) {
        const along = (y + 13) / 22
        // A leaf falls on every fourth cell of a strand. Adding k moves the pattern up by one cell
        // on the next strand, so the leaves do not form level rows.
        const isLeaf = positiveMod(y + k, 4) === 0
        const colour = isLeaf ? (k % 2 ? a : moss) : k % 3 ? lc : c
        // At the top along is 0, which leaves the root fixed. At y 9 it is 1, so x is 1.6 times as
        // wide and the full sway applies.
        pt(x * (1 + 0.6 * along) + sway * along, y, colour)
      }
    }
    for (let k = 0; k < 6; k++) {
      const phase = 0.7 * time + 0.9 * k
      // With six lights and a cycle of three, two are dim at a time, and the dimming passes on to
      // others.
      const isDim = positiveMod(Math.floor(3 * time) + k, 3) === 0
      pt(15 * Math.sin(1.3 * phase + k), -10 + 10 * Math.cos(phase + 2 * k), isDim ? '#c8e870' : light)
    }
  },

  item(ctx, time, pixel, plot) {
    // The absolute value makes the bird bounce between 0 and 1.4 above the nest and never sink
    // into it.
    const hop = 1.4 * Math.abs(Math.sin(3 * time))
    if (pixel) {
      drawPixelCrown(plot, hop)
      return
    }
    ctx.lineWidth = 1
    ctx.lineCap = 'round'
    bothSides(ctx, () => {
      line(curve(ctx, [4, -31], [[6, -38, 3, -42, 8, -48]], false), c, 2)
      line(curve(ctx, [5.4, -38], [[10, -40, 13, -44]], false), c, 1.2)
      line(polygon(ctx, [5, -43, 2, -47], false), c, 1.2)
      line(curve(ctx, [4.4, -33], [[6.2, -38, 3.4, -42, 8, -47]], false), lc, 0.5)
      for (const [x, y] of [
        [8, -48],
        [13, -44],
        [2, -47],
        [10, -41],
      ] as const) {
        for (let j = 0; j < 5; j++) {
          // Five petals are 1.257 apart, about a fifth of a turn, and the small time factor turns
          // the blossom slowly.
          const angle = 1.257 * j + 0.3 * time
          const [petalX, petalY] = [x + 1.2 * Math.cos(angle), y + 1.2 * Math.sin(angle)]
          fillCircle(ctx, petalX, petalY, 0.9, j % 2 ? '#ffc0d8' : '#ffe0ec')
        }
        fillCircle(ctx, x, y, 0.4, '#ff6a9a')
      }
    })
    // The branches needed round ends; the nest and its straws are drawn with flat ends and a
    // thinner line.
    ctx.lineCap = 'butt'
    ctx.lineWidth = 0.8
    strokeFill(ellipse(ctx, 0, -33, 5, 2.2, 0, 0, Math.PI), '#8a6034')
    for (let i = 0; i < 6; i++) {
      const x = -4 + 1.4 * i
      line(polygon(ctx, [x - 1, -33, x + 1, -31.4], false), '#5a3a1a', 0.4)
    }
    for (const x of [-2, 1.4]) strokeFill(ellipse(ctx, x, -33.6, 1.3, 1.6), '#7ac8f0')
    // The bird is drawn around its own centre, so the single hop offset moves body, belly, eye and
    // beak together.
    withTransform(ctx, 0, -37 - hop, 0, () => {
      fillStroke(ellipse(ctx, 0, 0, 2.4, 1.8), '#ff8a3a')
      fill(ellipse(ctx, 0.6, 0.6, 1.2, 0.9), '#fff0c8')
      fillCircle(ctx, 1.4, -0.6, 0.4, String(ctx.strokeStyle))
      fill(polygon(ctx, [2.2, -0.4, 3.4, 0, 2.2, 0.4]), '#ffd23a')
    })
  },

  trail(ctx, x, y, size, serial, time, age) {
    withTransform(ctx, x, y - 10 * age + 2 * Math.sin(3 * time + serial), 0, () => {
      fillGlow(ctx, 0, 0, 2.4 * size, 'rgba(220,255,140,.5)')
      for (let ray = 0; ray < 6; ray++) {
        // Adding serial turns the star by a different angle for each piece, so the trail does not
        // repeat one shape.
        const angle = 1.047 * ray + serial
        const tip = [1.4 * size * Math.cos(angle), 1.4 * size * Math.sin(angle)]
        line(polygon(ctx, [0, 0, ...tip], false), 'rgba(255,255,255,.85)', 0.4)
      }
      fillCircle(ctx, 0, 0, 0.4 * size, light)
    })
  },
}

/**
 * Plots the crown from the branches inwards to the nest and the bird. The hop is expected as a
 * distance upwards and is subtracted from y.
 */
function drawPixelCrown(plot: Parameters<SetArt['pixFront']>[0], hop: number) {
  const both = (x: number, y: number, w: number, h: number, colour: string) => {
    plot(x, y, w, h, colour)
    // Subtracting the width as well makes a true mirror image, since plot takes the left edge. A
    // block at x 9 with width 2 lands on -11 and covers -11 and -10.
    plot(-x - w, y, w, h, colour)
  }
  // The main branch climbs 14 cells while moving only 7 outwards, so it rises steeply. The side
  // branch below starts on it at about y -40 and runs flatter.
  for (let k = 0; k < 14; k++) both(4 + Math.round(k / 2), -32 - k, 1, 1, lc)
  for (let k = 0; k < 5; k++) both(7 + k, -40 - Math.round(0.6 * k), 1, 1, lc)
  for (const [x, y] of [
    [9, -46],
    [12, -43],
    [6, -43],
  ] as const) {
    both(x, y, 2, 2, '#ffc0d8')
    both(x, y, 1, 1, '#ffffff')
  }
  plot(-4, -34, 8, 3, '#8a6034')
  plot(-3, -35, 2, 1, '#7ac8f0')
  plot(1, -35, 2, 1, '#7ac8f0')
  // Rounding once gives the body and the eye the same row, so they cannot drift apart by a cell
  // during a hop.
  const bird = Math.round(-38 - hop)
  plot(-1, bird, 3, 2, '#ff8a3a')
  plot(1, bird, 1, 1, '#1b2236')
}
