/*
 * Draws a set of planks, fleece and horns: a chest of boards with a buckle, a shaggy cloak with
 * spiked shoulder plates, dark horns with gold bands, and a chain with a pendant between them.
 * Each cloak is painted from the bottom layer up, so the plates hide its upper edge. Paired shapes
 * are described for the right side and mirrored. The cloak and the lights beside the horns move,
 * while the chest, the horns and the chain stay still.
 */
import { fillCircle, fillRectColor } from '#game/art/paint/artPrimitives.ts'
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
import { mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { bothSides, coloursOfSet } from '#game/art/sets/setKit.ts'
import { positiveMod } from '#game/model/numbers.ts'

const { lc, d, a, b } = coloursOfSet('capricorn')
const fleece = '#e8e2d4'
const steel = '#c8ccd4'
const gold = '#d8b04a'
const violet = '#b89aff'

export const capricorn: SetArt = {
  front(ctx) {
    // A board of 2.2 and a gap of 0.8 add up to the step of 3, so the five boards cover -15 to 0
    // without holes.
    for (let y = -15; y <= -3; y += 3) {
      fillRectColor(ctx, -9, y, 18, 2.2, lc)
      fillRectColor(ctx, -9, y + 2.2, 18, 0.8, d)
    }
    fillRectColor(ctx, -0.5, -16, 1, 16, d)
    fillRectColor(ctx, -2.2, -6.5, 4.4, 3, a)
    fillRectColor(ctx, -1, -5.6, 2, 1.2, d)
    for (const side of [-1, 1]) {
      for (const [x, y, radius] of [
        [7, -15, 2.4],
        [9.5, -12.5, 1.6],
      ] as const) {
        fillCircle(ctx, side * x, y, radius, b)
        // The offset isn't multiplied by `side`, so the light falls from the upper left on both
        // shoulders.
        fillCircle(ctx, side * x - 0.6, y - 0.6, 0.45 * radius, steel)
      }
    }
  },

  pixFront(plot) {
    for (let y = -11; y <= -3; y += 2) {
      plot(-5, y, 10, 1, lc)
      plot(-5, y + 1, 10, 1, d)
    }
    plot(0, -12, 1, 11, d)
    plot(-1, -5, 3, 2, a)
    for (const x of [-6, 4]) {
      plot(x, -12, 2, 2, b)
      plot(x, -12, 1, 1, steel)
    }
  },

  sil(ctx, time, facing) {
    bothSides(
      ctx,
      () => {
        // Each tuft is a tip and the notch beside it, going inwards from x = 15.4. The last notch
        // is at x = 1, just before the middle. Tips with an odd number hang half a unit lower,
        // which makes the edge uneven.
        const tufts = Array.from({ length: 6 }, (_, tuft) => {
          const x = 15.4 - 2.6 * tuft
          return [
            [x, 0.5 + 0.5 * Math.sin(4 * time + tuft) + 0.5 * (tuft % 2)],
            [x - 1.4, -3],
          ]
        })
        // Leaves the path open: closing it would draw a line down the middle, where both sides meet.
        strokeFill(curve(ctx, [0, -18], [[11, -18, 16, -6], ...tufts.flat(), [0, -3]], false), fleece)
        // The spikes stand at y = -16, inside the plate that is painted next, so their bases are
        // hidden.
        for (const x of [8, 11]) strokeFill(polygon(ctx, [x, -16, x + 1.4, -22, x + 2, -16]), steel)
        fillStroke(polygon(ctx, [6, -18, 14, -17, 13, -12, 7, -13]), b)
        fillCircle(ctx, 10, -15, 1.1, a)
      },
      facing,
    )
  },

  pixSil(plot, time, facing, shade) {
    const { P, both } = mirrorPlot(plot, facing)
    const frame = Math.floor(6 * time)
    both((side) => {
      for (let y = -12; y <= -2; y++) {
        const width = 3 + Math.round((y + 12) / 2)
        P(side, 6, y, width, 1, shade(fleece, y === -12 ? 0.5 : y % 2 ? 0 : -0.08))
        // Darkens the last cell of the row just plotted: a width of 3 fills 6 to 8, and 5 + 3 is
        // 8.
        P(side, 5 + width, y, 1, 1, shade(fleece, -0.25))
      }
      for (let tuft = 0; tuft < 6; tuft++) {
        // A third of the tufts are long at a time, and which ones changes with each frame. The
        // others have one or two cells.
        const length = positiveMod(tuft + frame, 3) === 0 ? 3 : 1 + (tuft % 2)
        P(side, 6 + 1.5 * tuft, -1, 1, length, shade(fleece, tuft % 2 ? -0.15 : 0))
      }
      P(side, 4, -14, 6, 3, b)
      P(side, 4, -14, 6, 1, shade(b, 0.35))
      P(side, 4, -12, 6, 1, shade(b, -0.35))
      P(side, 6, -13, 1, 1, a)
      // Each pair is a spike's column and its height in cells. The cells get darker towards the
      // top, and a single white one forms the point.
      for (const [x, rows] of [
        [5, 4],
        [8, 3],
      ] as const) {
        for (let row = 0; row < rows; row++) P(side, x, -15 - row, 2, 1, shade(b, 0.45 - 0.1 * row))
        P(side, x, -15 - rows, 1, 1, '#ffffff')
      }
    })
  },

  item(ctx, _time, pixel, plot) {
    if (pixel) {
      const { P, both } = mirrorPlot(plot, 1)
      both((side) => {
        // `hornCells` is declared below, which works because this runs after the module has
        // loaded. Each block covers two by two cells and overlaps its neighbours, so the curl has
        // no gaps.
        hornCells.forEach(([x, y], cell) => {
          P(side, x, y, 2, 2, cell % 4 === 3 ? gold : cell < 5 ? '#3a3640' : '#24222a')
        })
        P(side, 4, -31, 1, 1, '#7a7488')
      })
      return
    }
    bothSides(ctx, () => {
      // The points follow the outer edge from the root to the tip at (15, -34), then return along
      // the inner edge. Closing the path draws the root.
      const horn = [
        [3, -37, 5, -41, 10, -41.5],
        [15, -42, 18, -38, 15, -34],
        [14, -38.5, 9, -39, 8, -31],
      ]
      fillStroke(curve(ctx, [4, -31], horn), '#2a2830')
      line(polygon(ctx, [6.4, -40.2, 8.9, -37], false), gold, 1.1)
      line(polygon(ctx, [10.5, -41.2, 11.4, -37.8], false), gold, 1.1)
      fill(ellipse(ctx, 8, -40, 1.6, 0.6, -0.5), 'rgba(255,255,255,.35)')
    })
  },

  extras({ ctx, time, pixel, cell, glowAt }) {
    const twinkles = [-1, 1].map((side) => ({ side, wave: Math.sin(4 * time + side) }))
    if (pixel) {
      for (let x = -6; x <= 6; x++) {
        // The parabola lets the chain sag: it is at -38 at both ends, and at -38 + 3 = -35 in the
        // middle, where the pendant hangs.
        cell(x, -38 + Math.round((36 - x * x) / 14), x % 2 ? gold : '#fff0a0')
      }
      cell(-1, -35, '#2a2830', 2, 2)
      cell(-1, -35, violet)
      for (const { side, wave } of twinkles) cell(side > 0 ? 13 : -14, -38, wave > 0 ? '#ffffff' : violet)
      return
    }
    ctx.setLineDash([1.2, 0.8])
    line(curve(ctx, [-8, -40], [[0, -32, 8, -40]], false), gold, 0.8)
    // Makes lines solid again, as the pendant's outline below would otherwise be dashed.
    ctx.setLineDash([])
    fill(polygon(ctx, [0, -37.5, 1.6, -35, 0, -32.5, -1.6, -35]), '#2a2830')
    // Strokes the path that the fill has just used, so nothing may start a new path between the
    // two lines.
    line(ctx, gold, 0.8)
    for (const { side, wave } of twinkles) glowAt(15 * side, -36, 3 + wave, 'rgba(184,154,255,.9)')
  },

  trail(ctx, x, y, size, serial) {
    // The angle depends on the serial number alone, so a shard keeps its tilt for life while
    // neighbouring ones differ by 0.9 radians.
    withTransform(ctx, x, y, 0.9 * serial, () => {
      const kite = [0, -2 * size, 0.8 * size, 0, 0, size, -0.8 * size, 0]
      fill(polygon(ctx, kite), serial % 2 ? violet : '#e8e0ff')
      fillRectColor(ctx, -0.15 * size, -1.6 * size, 0.3 * size, size, 'rgba(255,255,255,.8)')
    })
  },
}

/** The curl of the right horn in pixel art, from its tip to its root. */
const hornCells = [
  [12, -33],
  [13, -35],
  [12, -37],
  [10, -38],
  [8, -39],
  [6, -38],
  [5, -36],
  [4, -35],
  [4, -33],
  [4, -31],
] as const
