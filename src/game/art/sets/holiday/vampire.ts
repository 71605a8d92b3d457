/*
 * Paints a vampire costume: a velvet waistcoat with a ruffled front, a cape with a high collar,
 * and a bat-shaped mask with glowing eyes. In both styles the collar and shoulders stay fixed
 * while the hem of the cape sways, so parts that meet at the hem must share the same sway. item
 * builds the mask from two mirrored halves and then adds eyes and fangs over it. trail releases
 * small bats that flutter upwards as they age.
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
import { coloursOfSet } from '#game/art/sets/setKit.ts'

const { c, a, b } = coloursOfSet('vampire')
const velvet = '#5a0a1a'
const gold = '#ffd23a'

export const vampire: SetArt = {
  front(ctx) {
    fillRectColor(ctx, -7, -16, 14, 15, velvet)
    for (const y of [-15, -12, -9, -6, -3]) fillRectColor(ctx, -7, y, 14, 0.6, '#3a0612')
    for (let tier = 0; tier < 5; tier++) {
      const top = -16 + 2.6 * tier
      const half = 3.4 - 0.3 * tier
      // Seven points make the frilled edge, with the odd ones hanging 0.8 lower. The first tier
      // ends at -13.6 and -12.8, and the second begins at -13.4, so the next tier covers the tips
      // of the frill above it.
      const edge = Array.from({ length: 7 }, (_, j) => [-half + (j * half) / 3, top + 2.4 + 0.8 * (j % 2)])
      fill(polygon(ctx, [-half, top, ...edge.flat(), half, top]), tier % 2 ? '#ffffff' : b)
      // This strokes the outline just filled, whose path is still current.
      line(ctx, '#a8a0b8', 0.3)
    }
    fill(polygon(ctx, [0, -18.4, 1.6, -16.8, 0, -15.2, -1.6, -16.8]), a)
    line(ctx, gold, 0.5)
  },

  pixFront(plot) {
    plot(-5, -12, 10, 11, velvet)
    for (let tier = 0; tier < 4; tier++) {
      // Tiers 0 and 1 are 4 cells wide, and tiers 2 and 3 are 2 wide.
      const inset = Math.floor(tier / 2)
      plot(-2 + inset, -12 + 2 * tier, 4 - 2 * inset, 2, tier % 2 ? '#ffffff' : b)
    }
    plot(-1, -13, 2, 2, a)
  },

  sil(ctx, time, facing) {
    const { sc } = facingFactors(facing)
    const sway = Math.sin(2 * time)
    ctx.lineWidth = 1.3
    // Six arches of width 6 form the hem from -18 to 18. Each starts where the previous one ended,
    // and the side edges use the same 18 and sway, so the outline stays joined as it moves.
    const scallops = Array.from({ length: 6 }, (_, k) => {
      const x = -18 + 6 * k
      return [(x + 3) * sc + sway, 3, (x + 6) * sc + sway, 8]
    })
    // The outline runs from the left of the neck up the collar, down the left side, along the hem
    // and back up the right. The order matters, since each entry continues from the end of the one
    // before.
    const cape = [
      [-15 * sc, -30],
      [-11 * sc, -18],
      [-20 * sc, -4, -18 * sc + sway, 8],
      ...scallops,
      [20 * sc, -4, 11 * sc, -18],
      [15 * sc, -30],
      [7 * sc, -17],
    ]
    fillStroke(curve(ctx, [-7 * sc, -17], cape), c)
    // Here x is a factor for mirroring and turning, not a position: each of the three corners is
    // multiplied by it, which keeps the red lining inside the collar on both sides.
    for (const x of [-sc, sc]) fill(polygon(ctx, [6 * x, -17, 13 * x, -27, 10 * x, -18]), a)
    line(curve(ctx, [-6 * sc, -15], [[0, -12, 6 * sc, -15]], false), gold, 0.6)
    for (const x of [-6 * sc, 6 * sc]) fillCircle(ctx, x, -15, 1.2, gold)
  },

  pixSil(plot, time, facing, shade) {
    const { row, pt } = mirrorPlot(plot, facing)
    const sway = Math.round(Math.sin(2 * time))
    for (let y = -24; y <= -13; y++) {
      // The collar closes in towards the neck: lean is 0 at y = -24 and 1.5 at y = -13, added on
      // the left and taken off on the right.
      const lean = 0.3 * Math.round(0.4 * (y + 25))
      pt(-11 + lean, y, c, 2, 1)
      pt(10 - lean, y, c, 2, 1)
      // The lining starts a few rows below the collar's tip and recolours the inner of its two
      // cells.
      if (y > -21) {
        pt(-10 + lean, y, a)
        pt(10 - lean, y, a)
      }
    }
    for (let y = -13; y <= 6; y++) {
      // The cape widens from 9 at the shoulders to 18 at y = 6. Sway applies from y = -1 down, and
      // the points of the hem below repeat it to stay attached.
      row(y, 9 + Math.round(0.45 * (y + 13)), y % 2 ? c : shade(c, 0.12), y > -2 ? sway : 0)
    }
    for (let k = 0; k < 6; k++) {
      pt(-15 + 6 * k + sway, 7, c, 3, 1)
      pt(-14 + 6 * k + sway, 8, c)
    }
  },

  item(ctx, time, pixel, plot) {
    const pulse = 0.5 + 0.5 * Math.sin(3 * time)
    if (pixel) {
      // Columns 1 to 13 are mirrored to -2 to -14, which leaves -1 and 0 open for the bridge. The
      // top edge arches up to 2 cells, and columns 9 and 12 stop 2 cells short, which makes the
      // notches of the wing.
      for (let k = 1; k <= 13; k++) {
        const top = -27 - Math.round(2 * Math.sin((Math.PI * k) / 13))
        const bottom = k > 7 && k % 3 === 0 ? -20 : -18
        plot(k, top, 1, bottom - top, c)
        plot(-1 - k, top, 1, bottom - top, c)
      }
      // The mask's bridge over the nose, which joins its two halves.
      plot(-1, -25, 2, 4, c)
      for (const x of [-7, 3]) {
        plot(x, -24, 4, 4, pulse > 0.5 ? '#ff2a4a' : a)
        plot(x + 1, -23, 2, 2, '#ff8a9a')
        plot(x, -24, 1, 1, '#ffffff')
      }
      plot(-2, -15, 1, 2, '#ffffff')
      plot(1, -15, 1, 2, '#ffffff')
      return
    }
    ctx.lineWidth = 0.9
    const flap = 0.6 * Math.sin(6 * time)
    // Lists one half of the mask from the middle outwards and back. Entries with two numbers are
    // straight lines and those with four are curves, which is what the endX test below tells
    // apart. flap lifts the wing's upper edge as it lowers the tip.
    const half = (side: number) => [
      [2 * side, -29.5],
      [9 * side, -31 - flap, 16 * side, -30 + flap],
      [14 * side, -26, 15 * side, -22],
      [12 * side, -23.5, 10.5 * side, -20.5],
      [7 * side, -22, 5 * side, -20.2],
      [2 * side, -22, 0, -21.4],
    ]
    // Moves the mask down by 4 without turning it. The eyes and fangs are drawn outside this call,
    // so their heights are already the final ones.
    withTransform(ctx, 0, 4, 0, () => {
      ctx.beginPath()
      // Both halves go into one path, each starting and ending at (0, -27), so that they are
      // outlined and filled as a single shape.
      for (const side of [1, -1]) {
        ctx.moveTo(0, -27)
        for (const [x, y, endX, endY] of half(side)) {
          if (endX === undefined) ctx.lineTo(x!, y!)
          else ctx.quadraticCurveTo(x!, y!, endX, endY!)
        }
        ctx.lineTo(0, -27)
      }
      // Draws the outline first, so that the fill hides the line where the two halves meet.
      ctx.stroke()
      fill(ctx, c)
    })
    for (const x of [-5, 5]) {
      // The glow is painted before the eye, which then covers its centre and leaves a halo. The
      // radius swells from 3.6 to 5.6 as it brightens.
      fillGlow(ctx, x, -22, 3.6 + 2 * pulse, `rgba(255,30,60,${0.4 + 0.4 * pulse})`)
      fillStroke(ellipse(ctx, x, -22, 3, 3.4), a)
      fill(ellipse(ctx, x, -21.6, 1.6, 2), '#ff8a9a')
      fillCircle(ctx, x + 1, -23.4, 0.8, '#ffffff')
    }
    for (const side of [-1, 1]) {
      strokeFill(polygon(ctx, [0.9 * side, -15.2, 2.5 * side, -15.2, 1.7 * side, -12.2]), '#ffffff')
    }
  },

  trail(ctx, x, y, size, serial, time, age) {
    // Raises and lowers just the control point of the wing's upper edge, between 0.25 and 2.15
    // times size above the middle; the wing tips stay put.
    const beat = 0.95 * Math.sin(42 * time + serial)
    withTransform(ctx, x + 4 * Math.sin(6 * age + serial), y - 8 * age, 0, () => {
      const wing = (side: number) => [
        [side * size, -size * (1.2 + beat), 2.2 * side * size, -0.6 * size],
        [1.6 * side * size, 0.2 * size],
        [0.9 * side * size, -0.1 * size],
        [0, 0.5 * size],
      ]
      // Both wings start and finish on the centre line, so together they also form the body. Every
      // fourth bat is velvet red.
      for (const side of [1, -1])
        fill(curve(ctx, [0, -0.4 * size], wing(side)), serial % 4 ? '#2a1a30' : velvet)
      // The eyes come after the wings to stay visible. Their spacing follows size, but the dots
      // themselves are always 0.6 wide.
      fillRectColor(ctx, -0.4 * size, -0.3 * size, 0.6, 0.6, '#ff2a4a')
      fillRectColor(ctx, 0.2 * size, -0.3 * size, 0.6, 0.6, '#ff2a4a')
    })
  },
}
