/*
 * Paints a glittering showman's costume with a swaying cape, light beams and a party blower, as
 * smooth paths or coarse cells. The blower's state is a pure function of `time`: one value says
 * how far it is unrolled, and the length, the curl, the raised tip and the confetti all follow
 * from it. The smooth tube is built as a list of points first, because its outline, its stripes
 * and the confetti's origin need the same line. The note drawn for the trail is exported and
 * depends only on its arguments.
 */
import { fillCircle, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import { curve, ellipse, fill, fillStroke, line, polygon, withTransform } from '#game/art/paint/paths.ts'
import { facingFactors, mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { coloursOfSet } from '#game/art/sets/setKit.ts'
import { positiveMod } from '#game/model/numbers.ts'

const { c, lc, a, b } = coloursOfSet('emcee')
const lapel = '#120a2e'
const stripe = '#ff4ab8'
const confetti = ['#5ad8ff', '#7ae04a', '#ffd23a', stripe] as const

/** Returns how far the party blower is unrolled, from 0 to 1, and its length. */
function blowerAt(time: number) {
  // Maps the sine from -1..1 to 0..1. The length thus runs from 4 to 24, and a half unrolled
  // blower is 14 long.
  const out = (1 + Math.sin(2 * time)) / 2
  return { out, length: 4 + 20 * out }
}

export const emcee: SetArt = {
  front(ctx, time) {
    for (let row = 0; row < 8; row++) {
      for (let i = -4; i <= 4; i++) {
        // Subtracting `i` and `row` from the phase makes the shimmer travel across the sequins as
        // a diagonal wave.
        const shimmer = (1 + Math.sin(4 * time - 0.6 * i - 0.4 * row)) / 2
        const colour = shimmer > 0.85 ? '#ffffff' : shimmer > 0.5 ? lc : c
        fillCircle(ctx, 2.2 * i + 1.1 * (row % 2), -16 + 2 * row, 0.85, colour)
      }
    }
    for (const side of [-1, 1]) {
      fillStroke(polygon(ctx, [1.6 * side, -17, 5.4 * side, -16, 2.4 * side, -4]), lapel)
    }
    fill(polygon(ctx, [-1.6, -17, 1.6, -17, 0, -6]), '#ffffff')
    // The two triangles meet at (0, -6), where the circle drawn next covers the joint as a knot.
    for (const side of [-1, 1]) fillStroke(polygon(ctx, [0, -6, 3.4 * side, -7.6, 3.4 * side, -4.4]), b)
    fillCircle(ctx, 0, -6, 0.8, a)
  },

  pixFront(plot, time) {
    for (let y = -12; y <= -2; y++) {
      for (let x = -6; x <= 5; x++) {
        // Plots only cells where x + y is odd, so the sequins form a chequered pattern with
        // whatever lies beneath showing between them.
        if (positiveMod(x + y, 2) === 0) continue
        const shimmer = Math.sin(4 * time - 0.6 * x - 0.4 * y)
        // This sine is not mapped to 0..1 as in `front`, but the limits match: 0.7 becomes (1 +
        // 0.7) / 2 = 0.85, and 0 becomes 0.5.
        plot(x, y, 1, 1, shimmer > 0.7 ? '#ffffff' : shimmer > 0 ? lc : c)
      }
    }
    plot(-1, -12, 2, 7, '#ffffff')
    plot(-3, -12, 2, 1, lapel)
    plot(1, -12, 2, 1, lapel)
    plot(-3, -13, 2, 2, b)
    plot(1, -13, 2, 2, b)
    plot(-1, -13, 2, 1, a)
  },

  sil(ctx, time, facing) {
    const { sc } = facingFactors(facing)
    const sway = Math.sin(2.5 * time)
    for (const [beam, side] of [-1, 1].entries()) {
      // Starts from straight up, leans 0.3 outwards and swings by up to 0.5. The beams are drawn
      // before the cape, which therefore covers their lower parts.
      const angle = -Math.PI / 2 + 0.5 * Math.sin(0.9 * time + 2 * beam) + 0.3 * side
      withTransform(ctx, 14 * side * sc, 10, angle, () => {
        const light = ctx.createLinearGradient(0, 0, 50, 0)
        light.addColorStop(0, 'rgba(255,240,180,.55)')
        light.addColorStop(1, 'rgba(255,240,180,0)')
        fill(polygon(ctx, [0, -1.6, 50, -9, 50, 9, 0, 1.6]), light)
      })
    }
    ctx.lineWidth = 1.1
    // Only the points at the hem include `sway`, so the cape swings from fixed shoulders.
    const cape = [
      [9 * sc, -17],
      [16 * sc, -4, 14 * sc + sway, 6],
      [-14 * sc + sway, 6],
      [-16 * sc, -4, -9 * sc, -17],
    ]
    fillStroke(curve(ctx, [-9 * sc, -17], cape), a)
    for (let row = 0; row < 6; row++) {
      for (let i = -5; i <= 5; i++) {
        if (Math.abs(2.2 * i) > 13 - 0.2 * row) continue
        const twinkle = (1 + Math.sin(5 * time - 0.7 * i + row)) / 2
        // Lower rows take a larger share of the sway, from none in row 0 to five sixths in row 5,
        // so that the sequins move with the cloth.
        const x = 2.2 * i * sc + (row % 2) * sc + (sway * row) / 6
        const colour = twinkle > 0.8 ? '#ffffff' : twinkle > 0.4 ? '#fff0a0' : '#c8901a'
        fillCircle(ctx, x, -14 + 3.4 * row, 0.8, colour)
      }
    }
    for (let j = 0; j < 15; j++) {
      const x = (-14 + 2 * j) * sc + sway
      line(polygon(ctx, [x, 6, x + 0.6 * Math.sin(6 * time + j), 10], false), a, 0.6)
    }
  },

  pixSil(plot, time, facing, shade) {
    const { row, pt } = mirrorPlot(plot, facing)
    const frame = Math.floor(6 * time)
    const sway = Math.round(Math.sin(2.5 * time))
    for (const [beam, side] of [-1, 1].entries()) {
      const drift = Math.round(4 * Math.sin(0.9 * time + 2 * beam))
      for (let k = 0; k < 22; k++) {
        const x = side * (12 - 0.3 * k) + (drift * k) / 22
        // Steps of 2 match the cell height of 2. The translucent pieces meet without overlapping,
        // which would show up as brighter bands.
        pt(x, 6 - 2 * k, 'rgba(255,240,180,.18)', 1 + Math.round(k / 4), 2)
      }
    }
    for (let y = -13; y <= 4; y++) {
      // As `frame` grows, the matching rows move up by one, so white bands four rows apart climb
      // the cape.
      const isGlint = positiveMod(y + frame, 4) === 0
      const colour = isGlint ? '#ffffff' : y % 2 ? a : shade(a, -0.2)
      // The half width grows from 8 at the shoulders to 13 at the hem, and only rows below y = -2
      // sway.
      row(y, 8 + Math.round(0.3 * (y + 13)), colour, y > -2 ? sway : 0)
    }
    for (let k = -6; k <= 6; k++) pt(2 * k + sway, 5, a, 1, positiveMod(frame + k, 2) ? 3 : 2)
  },

  itemPlacement: { dy: 4.5 },

  item(ctx, time, pixel, plot) {
    const { out, length } = blowerAt(time)
    if (pixel) {
      const runs = Math.round(length)
      plot(-2, -21, 4, 3, b)
      plot(-1, -20, 2, 1, '#ffffff')
      for (let k = 0; k < runs; k++) {
        // Until the blower is 0.7 unrolled, its last four cells rise in steps to suggest the curl.
        // With 10 cells, k = 6 to 9 are lifted by 1, 2, 3 and 4.
        const lift = out < 0.7 ? Math.max(0, k - runs + 5) : 0
        plot(2 + k, -20 - lift, 1, 2, Math.floor(k / 2) % 2 ? a : stripe)
      }
      plot(2 + runs, out < 0.7 ? -25 : -21, 2, 2, '#ffffff')
      if (out <= 0.8) return
      for (const [k, colour] of confetti.entries()) plot(4 + runs + 2 * (k % 2), -24 + 2 * k, 1, 1, colour)
      return
    }
    ctx.lineWidth = 0.8
    const tube = blowerLine(out, length)
    ctx.lineCap = 'round'
    // Strokes the whole tube in the current outline colour first. The stripes on top are 1.8 wide
    // instead of 2.6, which leaves 0.4 of outline on either side.
    line(polygon(ctx, tube.flat(), false), String(ctx.strokeStyle), 2.6)
    // Strokes the tube piece by piece, since one path can have only one colour; the colour changes
    // every three points.
    for (let j = 1; j < tube.length; j++) {
      line(polygon(ctx, [...tube[j - 1]!, ...tube[j]!], false), Math.floor(j / 3) % 2 ? a : stripe, 1.8)
    }
    ctx.lineCap = 'butt'
    fillStroke(polygon(ctx, [-2.4, -21.4, 2.4, -20.6, 2.4, -18.4, -2.4, -18.4]), b)
    fillRectColor(ctx, -2.4, -20.4, 4.8, 0.8, a)
    if (out <= 0.6) return
    const [x, y] = tube.at(-1)!
    for (let k = 0; k < 7; k++) {
      const angle = -1.2 + 0.4 * k
      // Starts at 0 when `out` passes 0.6, so the confetti emerges from the tip, and reaches 8.8
      // when fully unrolled. It follows `out`, so it draws back in as the blower rolls up.
      const flown = 22 * (out - 0.6)
      withTransform(ctx, x + flown * Math.cos(angle), y + flown * Math.sin(angle), k + 4 * time, () =>
        fillRectColor(ctx, -0.8, -0.4, 1.6, 0.8, confetti[k % 4]!),
      )
    }
  },

  trail(ctx, x, y, size, serial, _time, age) {
    const colour = [a, stripe, '#ffffff'][serial % 3]!
    const sway = 3 * Math.sin(5 * age + serial)
    musicNote(ctx, x + sway, y - 10 * age, 0.9 * size, colour, serial % 2 === 0)
  },
}

/** Returns the centre line of the party blower's tube: straight at first, and rolled up at the end. */
function blowerLine(out: number, length: number): [x: number, y: number][] {
  const points: [number, number][] = []
  for (let along = 0; along <= 0.75 * length; along += 0.6) {
    points.push([2.4 + along, -19.6 - 0.6 * Math.sin(0.2 * along)])
  }
  // The loop above runs at least once, as `along` starts at 0, so there is a last point for the
  // curl to start from.
  const [x, y] = points.at(-1)!
  const widest = 3 * (1 - out) + 1.2
  for (let turn = 0; turn < 3 * Math.PI * (1 - out) + 0.4; turn += 0.2) {
    // The radius shrinks as the curl turns. The turn stays below 3π + 0.4, short of the 4π at
    // which the radius would reach zero.
    const radius = widest * (1 - turn / (4 * Math.PI))
    // Rolls the tube downwards. Rolled upwards, it would cover the hero's eye.
    points.push([x + radius * Math.sin(turn), y + (1 - Math.cos(turn)) * radius])
  }
  return points
}

/**
 * Draws a musical note with a flag or, if `beamed`, two notes joined by a beam. The head of the single or left note is
 * at (x, y).
 */
export function musicNote(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  size: number,
  colour: string,
  beamed: boolean,
): void {
  const head = (headX: number, headY: number) =>
    fill(ellipse(ctx, headX, headY, 0.7 * size, 0.5 * size, -0.4), colour)
  const stem = [x + 0.6 * size, y - 2.2 * size]
  // With a beam, the line crosses to a second stem and goes down it; without one, it ends in a
  // single curved flag.
  const end = beamed
    ? [
        [x + 2.2 * size, y - 2.6 * size],
        [x + 2.2 * size, y - 0.4 * size],
      ]
    : [[x + 1.6 * size, y - 1.6 * size, x + 1.4 * size, y - 0.8 * size]]
  head(x, y)
  line(curve(ctx, [x + 0.6 * size, y], [stem, ...end], false), colour, 0.3 * size)
  // Sits 0.6 * size left of the second stem, just as the first head does with its own stem.
  if (beamed) head(x + 1.6 * size, y - 0.4 * size)
}
