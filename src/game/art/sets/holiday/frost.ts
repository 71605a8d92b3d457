/*
 * Draws an ice costume: a lozenge-patterned front with a snowflake, a mantle hung with icicles
 * behind a spiked collar, a crystal crown, and a trail of hexagonal flakes. Smooth and pixel
 * versions repeat the same layout with their own sizes, and both crowns read `crystalHeights`.
 * Within a method, later shapes cover earlier ones, so the order of painting is part of the
 * design. Motion is computed afresh from `time`, `age` and `serial`.
 */
import { fillCircle, fillGlow, fillRectColor } from '#game/art/paint/artPrimitives.ts'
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
import { coloursOfSet, verticalFade } from '#game/art/sets/setKit.ts'
import { positiveMod } from '#game/model/numbers.ts'

const { c, lc, d, b } = coloursOfSet('frost')
const white = '#ffffff'
const pale = '#e8fcff'
const ice = '#c8f4ff'
const aurora = '#a88aff'
/**
 * Symmetrical around the fourth entry, which stands at x = 0 when the crown places entry `i` at -9
 * + 3i.
 */
const crystalHeights = [8, 12, 16, 20, 16, 12, 8] as const

export const frost: SetArt = {
  front(ctx, time) {
    for (let j = 0; j < 4; j++) {
      for (let i = -2; i <= 2; i++) {
        const [x, y] = [4 * i + 2 * (j % 2), -15 + 4 * j]
        fill(polygon(ctx, [x, y - 2, x + 2, y, x, y + 2, x - 2, y]), positiveMod(j + i, 2) ? lc : pale)
        // Filling leaves the path in place, so this strokes the lozenge just filled. Starting
        // another path in between would outline the wrong shape.
        line(ctx, d, 0.3)
      }
    }
    withTransform(ctx, 0, -9, 0.3 * time, () => {
      for (let arm = 0; arm < 6; arm++) {
        // The rotation adds up over the loop: six turns of 60 degrees bring the arms full circle.
        ctx.rotate(Math.PI / 3)
        line(polygon(ctx, [0, 0, 4.4, 0], false), white, 0.8)
        line(polygon(ctx, [3.6, -1.2, 2.6, 0, 3.6, 1.2], false), white, 0.8)
      }
      fillCircle(ctx, 0, 0, 1, b)
    })
  },

  pixFront(plot, time) {
    for (let j = 0; j < 5; j++) {
      for (let i = -3; i <= 3; i++) {
        plot(2 * i + (j % 2) - 1, -12 + 2 * j, 2, 2, positiveMod(j + i, 2) ? lc : pale)
      }
    }
    plot(-1, -10, 3, 1, white)
    plot(0, -11, 1, 3, white)
    // Twice a second the two loose cells jump between near and far places, mirrored through the
    // centre at (0, -10).
    const isWide = positiveMod(Math.floor(2 * time), 2) === 0
    plot(isWide ? -2 : -1, isWide ? -12 : -11, 1, 1, white)
    plot(isWide ? 2 : 1, isWide ? -8 : -9, 1, 1, white)
    plot(0, -10, 1, 1, b)
  },

  sil(ctx, time, facing) {
    const { sc } = facingFactors(facing)
    // A thin outline, because a thicker one would cover most of the icicles.
    ctx.lineWidth = 0.6
    for (let k = 0; k < 9; k++) {
      // The angles run from 1.06π to 1.94π, the upper half of the circle, because y grows
      // downwards. For `k` = 4 the angle is 1.5π: the foot is at (0, -20), the tip at (0, -27),
      // and the `across` offset spreads the base from -2 to 2.
      const angle = Math.PI * (1.06 + 0.11 * k)
      const [cos, sin] = [sc * Math.cos(angle), Math.sin(angle)]
      const reach = 15 + 4 * (k % 2)
      const [footX, footY] = [6 * cos, -18 + 2 * sin]
      const [acrossX, acrossY] = [2 * sc * sin, -2 * Math.cos(angle)]
      const tip = [reach * cos, -18 + (reach - 6) * sin]
      const spike = [footX + acrossX, footY + acrossY, ...tip, footX - acrossX, footY - acrossY]
      fillStroke(polygon(ctx, spike), k % 2 ? white : lc)
    }
    const icicles = Array.from({ length: 11 }, (_, n) => {
      // Runs from right to left, because the mantle's outline arrives at its right hem and leaves
      // from the left. The remainder gives base lengths of 4, 7 and 10, to which the sine adds up
      // to 0.5 either way.
      const x = 16 - 3.2 * n
      const length = 4 + 3 * (n % 3) + 0.5 * Math.sin(2 * time + n)
      return [
        [(x - 0.8) * sc, 6],
        [(x - 1.6) * sc, 6 + length],
        [(x - 2.4) * sc, 6],
      ]
    })
    const mantle = [[9 * sc, -17], [17 * sc, -4, 16 * sc, 6], ...icicles.flat(), [-17 * sc, -4, -9 * sc, -17]]
    const depth = verticalFade(ctx, -18, ice, 12, '#5a7ae0')
    // The fade spans y from -18 to 12, so this middle stop lands at y = 0.
    depth.addColorStop(0.6, c)
    fillStroke(curve(ctx, [-9 * sc, -17], mantle), depth)
    const band = Array.from({ length: 11 }, (_, step) => {
      const along = step / 10
      return [(-14 + 28 * along) * sc, -2 + 2 * Math.sin(8 * along + 2 * time)]
    })
    atOpacity(ctx, 0.4 + 0.25 * Math.sin(2 * time), () => line(polygon(ctx, band.flat(), false), aurora, 1.4))
    for (let n = 0; n < 4; n++) {
      // The four flakes are a quarter of a cycle apart. Each one has faded out by the time its
      // phase wraps to 0, which hides the jump back to the hem.
      const phase = (0.6 * time + n / 4) % 1
      atOpacity(ctx, 1 - phase, () => fillRectColor(ctx, (-14 + 9 * n) * sc, 8 + 8 * phase, 0.9, 0.9, white))
    }
  },

  pixSil(plot, time, facing, shade) {
    const { row, pt } = mirrorPlot(plot, facing)
    for (let k = 0; k < 9; k++) {
      const angle = Math.PI * (1.06 + 0.11 * k)
      const length = 8 + 3 * (k % 2)
      // Starting at 5 gives exactly `length` cells, and the last one is the white tip. Subtracting
      // 5 in the y term makes the spikes start level, at row -14.
      for (let r = 5; r <= 4 + length; r++) {
        const colour = k % 2 || r === 4 + length ? white : lc
        pt(r * Math.cos(angle), -14 + (r - 5) * Math.sin(angle), colour, 1, 2)
      }
    }
    for (let y = -13; y <= 4; y++) {
      row(y, 8 + Math.round(0.35 * (y + 13)), y < -6 ? lc : y < 0 ? c : shade(c, -0.25))
    }
    for (let k = -6; k <= 6; k++) {
      // Adding 6 keeps the remainder from going negative: -5 % 3 is -2 in JavaScript, which would
      // give a length of -2 and no icicle.
      const length = 2 + 2 * ((k + 6) % 3)
      for (let m = 0; m < length; m++) pt(2 * k, 5 + m, m === length - 1 ? white : c)
    }
    for (let x = -12; x <= 12; x += 2) pt(x, -2 + Math.round(Math.sin(0.6 * x + 2 * time)), b)
  },

  item(ctx, time, pixel, plot) {
    if (pixel) {
      crystalHeights.forEach((height, i) => {
        const x = -9 + 3 * i
        for (let up = 0; up < height; up++) {
          // The top two rows are one cell wide and the top three are white. A crystal of height 8
          // therefore turns white at `up` = 5 and narrows at 6.
          const isTip = up >= height - 2
          const colour = up >= height - 3 ? white : i % 2 ? lc : c
          plot(isTip ? x + 1 : x, -33 - up, isTip ? 1 : 2, 1, colour)
        }
      })
      plot(-10, -32, 20, 2, lc)
      plot(-1, -38, 2, 3, b)
      for (let m = 0; m < 4; m++) {
        plot(14 * Math.cos(time + 1.57 * m), -42 + 4 * Math.sin(time + 1.57 * m), 1, 1, white)
      }
      return
    }
    ctx.lineWidth = 0.8
    fillGlow(ctx, 0, -42, 18, 'rgba(200,244,255,.4)')
    crystalHeights.forEach((height, i) => {
      const x = -9 + 3 * i
      // Leans the crystals outwards from the upright middle one. The first has `x` = -9, a lean of
      // -1.8 and height 8, so its shoulder is at y = -37.6 and its tip near (-11.5, -40).
      const lean = 0.6 * (i - 3)
      const shoulder = -32 - 0.7 * height
      const sides = [x - 1.8, -31, x - 1 + lean, shoulder, x + 1.4 * lean, -32 - height]
      const crystal = [...sides, x + 1 + lean, shoulder, x + 1.8, -31]
      fillStroke(polygon(ctx, crystal), verticalFade(ctx, -32, c, -32 - height, white))
      const shine = [x - 0.4, -32, x + 1.2 * lean - 0.2, -31 - height]
      line(polygon(ctx, shine, false), 'rgba(255,255,255,.8)', 0.4)
    })
    // Painted after the crystals so that the base covers their feet.
    fillStroke(ellipse(ctx, 0, -31, 11, 2), lc)
    const pulse = 0.5 + 0.5 * Math.sin(3 * time)
    const gem = `hsl(${250 + 40 * pulse}, 90%, ${70 + 10 * pulse}%)`
    fillStroke(polygon(ctx, [0, -40, 2, -37, 0, -34, -2, -37]), gem)
    for (let m = 0; m < 5; m++) {
      const orbit = 0.8 * time + 1.257 * m
      // A positive sine puts the flake on the lower, nearer half of its orbit; on the far half it
      // is dimmed.
      atOpacity(ctx, Math.sin(orbit) > 0 ? 1 : 0.5, () =>
        withTransform(ctx, 15 * Math.cos(orbit), -42 + 5 * Math.sin(orbit), time, () => {
          for (let bar = 0; bar < 3; bar++) {
            const [x, y] = [1.6 * Math.cos(1.047 * bar), 1.6 * Math.sin(1.047 * bar)]
            line(polygon(ctx, [-x, -y, x, y], false), white, 0.5)
          }
        }),
      )
    }
  },

  trail(ctx, x, y, size, serial, time, age) {
    withTransform(ctx, x, y - 4 * age, 0.5 * serial + 0.6 * time, () => {
      const corner = (k: number) => {
        const angle = (k * Math.PI) / 3
        return [1.4 * size * Math.cos(angle), 1.4 * size * Math.sin(angle)]
      }
      const hexagon = polygon(ctx, [0, 1, 2, 3, 4, 5].flatMap(corner))
      atOpacity(ctx, 0.35, () => fill(hexagon, ice))
      // The outline reuses the hexagon path left by the fill, but at full opacity. Every third
      // flake gets the `aurora` colour, and the bars then join opposite corners.
      const edge = serial % 3 ? ice : aurora
      line(ctx, edge, 0.6)
      for (let k = 0; k < 3; k++) line(polygon(ctx, [...corner(k), ...corner(k + 3)], false), edge, 0.6)
    })
  },
}
