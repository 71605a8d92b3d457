/*
 * Paints a costume with a jagged ruff, bells and a striped cap, both as smooth paths and as coarse
 * cells. The two styles repeat the same shapes with separate numbers, so a change to one has to be
 * made by hand in the other. Movement comes from sines of `time`, with the point's index added
 * where neighbouring bells should swing out of step.
 */
import { fillCircle, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import {
  atOpacity,
  curve,
  fill,
  fillStroke,
  line,
  polygon,
  roundedBox,
  strokeFill,
  withTransform,
} from '#game/art/paint/paths.ts'
import { facingFactors, mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { coloursOfSet } from '#game/art/sets/setKit.ts'

const { c, lc, a, b } = coloursOfSet('elf')
const leather = '#1a1a1a'

export const elf: SetArt = {
  front(ctx, time) {
    // Even points lie at y = -3 and odd ones at y = 1. Closing the shape runs straight along y =
    // -3, which leaves four teeth hanging down.
    const zigzag = Array.from({ length: 9 }, (_, point) => [-10 + 2.5 * point, point % 2 ? 1 : -3])
    fill(polygon(ctx, zigzag.flat()), a)
    // Visits the odd points only, so the balls hang at the teeth's tips: x = -7.5, -2.5, 2.5 and
    // 7.5.
    for (let point = 1; point < 9; point += 2) {
      fillCircle(ctx, -10 + 2.5 * point + 0.4 * Math.sin(6 * time + point), -0.6, 0.9, b)
    }
    fillRectColor(ctx, -10, -8, 20, 2.4, leather)
    fillRectColor(ctx, -2.4, -8.6, 4.8, 3.6, b)
    // Covers the middle of the buckle with the belt's colour, leaving a frame about one unit
    // thick.
    fillRectColor(ctx, -1.2, -7.6, 2.4, 1.6, leather)
    const collar = [
      [0, -13, 9, -17],
      [9, -15],
      [0, -11, -9, -15],
    ]
    fill(curve(ctx, [-9, -17], collar), '#ffffff')
  },

  pixFront(plot) {
    plot(-6, -12, 12, 1, '#ffffff')
    plot(-6, -6, 12, 2, leather)
    plot(-1, -6, 3, 2, b)
    for (let point = 0; point < 6; point++) plot(-6 + 2 * point, -3 + (point % 2), 2, 2, a)
    for (const x of [-5, -1, 3]) plot(x, -1, 1, 1, b)
  },

  sil(ctx, time, facing) {
    const { sc } = facingFactors(facing)
    for (let point = 0; point < 12; point++) {
      // Twelve points span eleven steps from π to 2π, so both ends of the upper half circle get a
      // point.
      const angle = Math.PI * (1 + point / 11)
      // Converts polar to canvas coordinates. `sc` affects x alone, so the ruff changes width with
      // the facing but keeps its height.
      const at = (distance: number, turn: number) => [
        distance * Math.cos(angle + turn) * sc,
        -12 + 0.75 * distance * Math.sin(angle + turn),
      ]
      const tip = at(16 + 2 * (point % 2), 0)
      // The base reaches 0.3 radians to either side, more than the 0.286 between points, so
      // neighbours overlap and leave no gaps at the root.
      strokeFill(polygon(ctx, [...at(8, -0.3), ...tip, ...at(8, 0.3)]), point % 2 ? a : c)
      fillCircle(ctx, tip[0]! + 0.8 * Math.sin(6 * time + point), tip[1]! + 1.6, 1.1, b)
    }
  },

  pixSil(plot, time, facing, shade) {
    const { pt, pixelRay } = mirrorPlot(plot, facing)
    const frame = Math.floor(6 * time)
    for (let point = 0; point < 12; point++) {
      const angle = Math.PI * (1 + point / 11)
      const length = 14 + 2 * (point % 2)
      const felt = point % 2 ? a : c
      const colourOf = (distance: number) => (distance > length - 2 ? shade(felt, 0.3) : felt)
      pixelRay(0, -12, angle, 6, length - 3, colourOf, 2, 2)
      // The last three units are drawn by a separate call without the second size, so that the
      // point is thinner at its tip.
      pixelRay(0, -12, angle, length - 3, length, colourOf, 2)
      const [x, y] = [length * Math.cos(angle), length * Math.sin(angle)]
      pt(x + ((frame + point) % 2), -10 + y, b)
    }
  },

  item(ctx, time, pixel, plot) {
    const sway = 1.2 * Math.sin(3 * time)
    if (pixel) {
      plot(-10, -32, 20, 3, a)
      for (let x = -10; x <= 6; x += 4) plot(x, -32, 2, 3, '#ffffff')
      for (let row = 0; row < 8; row++) {
        // Moving the left edge by one while the width shrinks by two keeps the cone centred. Rows
        // are 1.5 apart but 2 high, so they overlap; the width stops at 2 for the last row.
        plot(-7 + row, -34 - 1.5 * row, Math.max(2, 14 - 2 * row), 2, row % 2 ? lc : c)
      }
      plot(1 + Math.round(sway), -46, 3, 2, c)
      plot(4 + Math.round(sway), -45, 2, 2, b)
      return
    }
    // Only points near the tip include `sway`, so the tip flops about while the brim stays still.
    const cap = [
      [-3, -40, 1 + sway, -46],
      [7 + sway, -48, 6 + sway, -44],
      [3 + sway, -45, 3, -42],
      [6, -37, 9, -31],
    ]
    fillStroke(curve(ctx, [-9, -31], cap), c)
    fillStroke(roundedBox(ctx, -10.5, -33, 21, 3.4, 1.4), a)
    for (let x = -9; x <= 7; x += 4) fillRectColor(ctx, x, -32.7, 1.6, 2.8, '#ffffff')
    fillCircle(ctx, 6 + sway, -43.6, 1.5, b)
    // Outlines the bell, whose circle is still the current path after `fillCircle`.
    ctx.stroke()
  },

  extras({ ctx, streamParticles, sparkleAt }) {
    streamParticles(6, -12, 24, -48, 16, 0.35, (x, y, index, phase) => {
      atOpacity(ctx, 1 - phase, () => sparkleAt(x, y, 1.1, index % 2 ? '#ffffff' : '#c8f0ff'))
    })
  },

  trail(ctx, x, y, size, serial, _time, age) {
    withTransform(ctx, x, y + 6 * age, 0.9 * serial, () => {
      ctx.beginPath()
      ctx.moveTo(0, 1.6 * size)
      // `arc` first joins the current point to its own start at (0, -0.6 * size). That straight
      // piece is the cane's stem, and the half circle over the top is its hook.
      ctx.arc(0.7 * size, -0.6 * size, 0.7 * size, Math.PI, 2 * Math.PI)
      ctx.lineCap = 'round'
      line(ctx, '#ffffff', 0.7 * size)
      // Uses flat line ends, because round ones would close the gaps between the stripes.
      ctx.lineCap = 'butt'
      ctx.setLineDash([0.4 * size, 0.4 * size])
      // Strokes the same path again, dashed and at half the width, so the white stays visible as a
      // border and between the stripes.
      line(ctx, a, 0.35 * size)
    })
  },
}
