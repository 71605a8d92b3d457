/*
 * Paints a caped costume with a pleated ruff, a golden eye mask with a ribbon, orbiting sparkles
 * and a trail of falling petals. Smooth shapes and whole cells have separate methods for the front
 * and back, and the mask chooses between them by a flag. Both cape versions widen downwards and
 * let only the lower part sway, with the ruff laid over the top edge. The methods keep no state
 * and derive movement from time or age.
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
import { facingFactors, mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { cellSwayAt, coloursOfSet, swayAt } from '#game/art/sets/setKit.ts'

const { c, lc, d, a, b } = coloursOfSet('masquerade')
const darkGold = '#a8801a'
const lace = '#ece4f4'

export const masquerade: SetArt = {
  front(ctx, time) {
    for (const side of [-1, 1]) fill(polygon(ctx, [3 * side, -17, 6 * side, -16, 2 * side, -7]), a)
    for (const [x, y] of [
      [-7, -7],
      [-5.4, -5],
      [7.5, -8],
    ] as const) {
      fillCircle(ctx, x, y, 1.5, b)
      // The arc stops at 5 radians, short of the full 6.28, which leaves a gap that reads as a
      // curled petal.
      line(ellipse(ctx, x, y, 0.8, 0.8, 0, 0, 5), '#8a0a1e', 0.4)
    }
    // The dashes turn the line into chain links. The pattern stays on the context until it is
    // cleared, so leaving out the reset would break up later outlines too.
    ctx.setLineDash([0.7, 0.4])
    line(curve(ctx, [-3, -5], [[0, -2 + 0.4 * Math.sin(2 * time), 4, -5]], false), a, 0.5)
    ctx.setLineDash([])
    fillCircle(ctx, 4, -4.6, 0.9, a)
  },

  pixFront(plot, time) {
    plot(-3, -12, 2, 5, a)
    plot(2, -12, 2, 5, a)
    plot(-6, -11, 2, 2, b)
    plot(-5, -9, 2, 2, b)
    plot(4, -12, 2, 2, b)
    const frame = Math.floor(4 * time)
    for (let x = -2; x <= 3; x++) {
      // The two middle cells hang one lower to suggest a sagging chain. A negative odd remainder
      // still counts as true, so the alternation also holds for x = -1.
      plot(x, x === 0 || x === 1 ? -3 : -4, 1, 1, (x + frame) % 2 ? a : darkGold)
    }
  },

  sil(ctx, time, facing) {
    const { sc } = facingFactors(facing)
    const sway = swayAt(time)
    // Only the hem points sway, and by the same unscaled amount at both corners, so the cape
    // swings sideways without changing its width.
    const cape = [
      [10 * sc, -16],
      [17 * sc, -2, 14 * sc + sway, 6],
      [-14 * sc + sway, 6],
      [-17 * sc, -2, -10 * sc, -16],
    ]
    fillStroke(curve(ctx, [-10 * sc, -16], cape), c)
    // Repeats the two hem corners of the cape, so any change to them must be made here as well.
    line(polygon(ctx, [14 * sc + sway, 6, -14 * sc + sway, 6], false), a, 1)
    ctx.lineWidth = 0.6
    for (let pleat = 0; pleat < 20; pleat++) {
      // Gives a point on the ruff's edge, where a turn of 1 is one pleat, or 18 degrees. A pleat
      // bulges at turn 0.5 and ends exactly where the next begins. With 20 pleats the circle
      // closes and the two colours alternate all the way round.
      const rim = (turn: number, rx: number, ry: number) => {
        const angle = ((pleat + turn) * Math.PI) / 10
        return [rx * sc * Math.cos(angle), -12.5 + ry * Math.sin(angle)]
      }
      const edge = [...rim(0, 13, 4.5), ...rim(0.5, 14.5, 5), ...rim(1, 13, 4.5)]
      fillStroke(polygon(ctx, [0, -12.5, ...edge]), pleat % 2 ? '#ffffff' : lace)
    }
  },

  pixSil(plot, time, facing, shade) {
    const { row, pt } = mirrorPlot(plot, facing)
    const sway = cellSwayAt(time)
    for (let y = -12; y <= 4; y++) {
      const colour = y === 4 ? a : y % 2 ? c : shade(c, 0.12)
      // The half-width goes from 9 at the shoulders to 14 at the hem, and rows above y = -1 stay
      // still.
      row(y, 9 + Math.round(0.3 * (y + 12)), colour, y > -2 ? sway : 0)
    }
    for (let pleat = 0; pleat < 20; pleat++) {
      const angle = (pleat * Math.PI) / 10
      // The blocks are 3 cells wide, so subtracting 1 centres them on the ellipse: pleat 0 starts
      // at x = 10 and pleat 5 at x = -1.
      pt(11 * Math.cos(angle) - 1, -14 + 3 * Math.sin(angle), pleat % 2 ? '#ffffff' : lace, 3, 2)
    }
    row(-14, 6, '#ffffff')
  },

  item(ctx, time, pixel, plot) {
    const sway = 1.2 * Math.sin(3 * time)
    if (pixel) {
      plot(-11, -27, 22, 2, a)
      plot(-11, -27, 22, 1, '#fff0a0')
      // These side and middle pieces leave two openings, from x = -8 to -2 and from 2 to 8,
      // through which the eyes remain visible.
      plot(-11, -25, 3, 7, a)
      plot(8, -25, 3, 7, a)
      plot(-2, -25, 4, 6, a)
      plot(-10, -18, 7, 1, '#c8a020')
      plot(2, -18, 7, 1, '#c8a020')
      plot(-1, -28, 2, 2, b)
      plot(-13, -29, 2, 2, a)
      plot(11, -29, 2, 2, a)
      plot(-9, -26, 6, 1, d)
      plot(2, -26, 6, 1, d)
      plot(11, -22, 1, 4, lc)
      // The rounded sway is -1, 0 or 1, so the ribbon's lower half shifts by a cell while the
      // upper half stays attached.
      plot(11 + Math.round(sway), -18, 1, 3, lc)
      return
    }
    const mask = [
      [-6, -27.4, 0, -27.6],
      [6, -27.4, 12.5, -28.5],
      [12, -18, 5, -17.4],
      [0, -19.6, -5, -17.4],
      [-12, -18, -12.5, -28.5],
    ]
    // The outline is only traced here, so that the eye openings can join the same path before it
    // is painted.
    curve(ctx, [-12.5, -28.5], mask)
    for (const x of [-5, 5]) {
      // Moves to the point where the ellipse starts. Without this, a line would connect the eye to
      // the previous part of the path.
      ctx.moveTo(x + 3.4, -22)
      ctx.ellipse(x, -22, 3.4, 3.9, 0, 0, 2 * Math.PI)
    }
    ctx.fillStyle = a
    // With the even-odd rule, areas enclosed twice stay empty, which turns the two ellipses into
    // holes.
    ctx.fill('evenodd')
    ctx.stroke()
    for (const side of [-1, 1]) {
      line(ellipse(ctx, 5 * side, -22, 3.6, 4.1), d, 0.8)
      line(ellipse(ctx, 10 * side, -21, 1.3, 1.3, 0, 0, 5), darkGold, 0.4)
      line(ellipse(ctx, 9.5 * side, -26.4, 0.9, 0.9, 0, 1, 6), darkGold, 0.4)
    }
    fillCircle(ctx, 0, -27, 1.2, b)
    line(curve(ctx, [12, -24], [[14.5 + sway, -20, 12.5 + sway, -15]], false), lc, 1)
  },

  extras({ ctx, orbitAround, sparkleAt }) {
    orbitAround(6, 11, 3, 0.7, -29, (x, y, index, isInFront) => {
      const colour = index % 2 ? '#ffd23a' : '#e8c8ff'
      atOpacity(ctx, isInFront ? 1 : 0.4, () => sparkleAt(x, y, 1.3, colour))
    })
  },

  trail(ctx, x, y, size, serial, _time, age) {
    // The serial shifts both the turn and the sideways swing, so petals of the same age do not
    // move in unison.
    const turn = 4 * age + serial
    withTransform(ctx, x + 4 * Math.sin(5 * age + serial), y + 8 * age, turn, () => {
      // Scaling once lets the petal below be written in units of its size.
      ctx.scale(size, size)
      const petal = [
        [1.4, -1, 1.2, 1, 0, 1.1],
        [-0.4, 0.2, -0.6, -0.8, 0, -1.3],
      ]
      fill(curve(ctx, [0, -1.3], petal), serial % 4 === 0 ? c : '#e8203a')
      fill(ellipse(ctx, 0.3, -0.3, 0.3, 0.6, 0.3), 'rgba(255,255,255,.25)')
    })
  },
}
