/*
 * Paints armour, a waving cape and a lance with a pennant, as paths or as plotted cells. Both
 * versions of the lance start from the same position and angle: item rotates the canvas to it,
 * while drawPixelLance works out points with sine and cosine. The cape and pennant move with time
 * alone, and no state is stored. Layers are painted from back to front, so the hand ends up over
 * the shaft.
 */
import { fillRectColor } from '#game/art/paint/artPrimitives.ts'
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
import { coloursOfSet } from '#game/art/sets/setKit.ts'

const { a, b } = coloursOfSet('dragon')
const white = '#ffffff'
const steel = '#e8ecf4'
const darkSteel = '#a8b0c0'
const green = '#3ac84a'
const yellow = '#ffd23a'

/** The lance rises from the ground at (7, 9) and leans a little to the right. */
const lance = { x: 7, y: 9, angle: -1.42 }

export const dragon: SetArt = {
  front(ctx, time) {
    const metal = ctx.createLinearGradient(-8, -16, 8, -2)
    metal.addColorStop(0, '#f4f6fa')
    metal.addColorStop(0.5, darkSteel)
    metal.addColorStop(1, steel)
    const cuirass = [
      [0, -18, 8, -16],
      [7, -4],
      [0, -2, -7, -4],
    ]
    fillStroke(curve(ctx, [-8, -16], cuirass), metal)
    // The shine pulses between opacity 0.2 and 0.8. It lies over the metal but under the cross and
    // belt that follow.
    atOpacity(ctx, 0.5 + 0.3 * Math.sin(2 * time), () => fill(ellipse(ctx, -3, -12, 1.4, 3.4, 0.3), white))
    fillRectColor(ctx, -1, -14, 2, 7, a)
    fillRectColor(ctx, -3.5, -11.5, 7, 2, a)
    fillRectColor(ctx, -10, -3, 20, 2.2, b)
    fillRectColor(ctx, -1.6, -3.4, 3.2, 3, b)
  },

  pixFront(plot) {
    plot(-5, -12, 10, 8, '#c8ccd8')
    plot(-5, -12, 10, 1, white)
    plot(-4, -11, 2, 3, white)
    plot(4, -11, 1, 7, '#8a90a0')
    plot(-1, -10, 2, 5, a)
    plot(-2, -9, 4, 2, a)
    plot(-6, -3, 12, 2, b)
    plot(-1, -3, 2, 2, '#fff0a0')
  },

  sil(ctx, time, facing) {
    const { sc, fl } = facingFactors(facing)
    const sway = 1.5 * Math.sin(2.5 * time)
    ctx.lineWidth = 1.2
    // The cape, its lining and the trim all use this corner, so they stay joined while it sways.
    const right = 18 * sc + 2 * sway
    // This curve serves both as the cape's lower edge and as the trim line, which keeps the trim
    // exactly on the edge.
    const hem = [0, 6 + sway, -18 * sc + sway, 10]
    // The sway is missing at the collar, single further down and double at the lower right, so the
    // cloth moves more the further it hangs.
    const cape = [
      [9 * sc, -17],
      [18 * sc + sway, -10, 22 * sc + 2 * sway, 2, right, 10],
      hem,
      [-21 * sc + sway, 2, -17 * sc, -10, -9 * sc, -17],
    ]
    fillStroke(curve(ctx, [-9 * sc, -17], cape), a)
    const lining = [
      [19 * sc + 2 * sway, 0, 19 * sc + 2 * sway, 6, right, 10],
      [14 * sc + sway, 8, 13 * sc + sway, 6],
    ]
    fill(curve(ctx, [14 * sc + sway, -6], lining), white)
    line(curve(ctx, [right, 10], [hem], false), b, 0.8)
    ctx.lineWidth = 0.6
    // The value of fl decides which shoulder is painted last.
    for (const side of [-fl, fl]) {
      for (let n = 0; n < 3; n++) {
        for (let r = 0; r < 3; r++) {
          const x = side * (8 + 2.2 * r + 0.6 * n) * sc
          // The arc from 0 to PI is the lower half of a circle. Neighbours are 2.2 apart but 3.2
          // wide, so they overlap like scales.
          const scale = ellipse(ctx, x, -17 + 2 * n, 1.6, 1.6, 0, 0, Math.PI)
          fillStroke(scale, (n + r) % 2 ? steel : darkSteel)
        }
      }
    }
  },

  pixSil(plot, time, facing, shade) {
    const { P, row, both } = mirrorPlot(plot, facing)
    const sway = Math.round(Math.sin(2.5 * time))
    for (let y = -13; y <= 7; y++) {
      const colour = y === 7 ? b : y % 2 ? a : shade(a, -0.12)
      // The rows widen from 8 at the top to 17 at the hem. The sway starts at y -1, so the
      // shoulders do not shift.
      row(y, 8 + Math.round(0.45 * (y + 13)), colour, y > -2 ? sway : 0)
    }
    both((side) => {
      for (let n = 0; n < 3; n++) {
        for (let k = 0; k < 3; k++) {
          P(side, 6 + 2 * k + n, -14 + 2 * n, 2, 2, (n + k) % 2 ? steel : darkSteel)
        }
      }
    })
  },

  itemLayer: 'front',
  itemPlacement: { px: 8.6, py: -2.8, s: 1.1 },

  item(ctx, time, pixel, plot) {
    if (pixel) {
      drawPixelLance(plot, time)
      return
    }
    ctx.lineWidth = 1
    withTransform(ctx, lance.x, lance.y, lance.angle, () => {
      // Returns the pennant's upper edge as eleven points in the lance's own axes, where x runs
      // along the shaft. The ripple is multiplied by along, so it is zero at the shaft and the
      // cloth stays attached there.
      const flying = (from: number, length: number, wave: number, speed: number) =>
        Array.from({ length: 11 }, (_, step) => {
          const along = step / 10
          const ripple = wave * along * Math.sin(6 * along - speed * time)
          return [from - 3 * along, 0.9 + length * along + ripple]
        }).flat()
      // The edge leaves the shaft at 46 and the outline returns at 36, which closes the pennant to
      // a tip. The yellow one starts at 44 and is half as long, so green shows around it.
      fillStroke(polygon(ctx, [46, 0.9, ...flying(46, 14, 1.6, 7), 36, 0.9]), green)
      fill(polygon(ctx, [44, 0.9, ...flying(44, 7, 1.2, 7), 38, 0.9]), yellow)
      fillStroke(polygon(ctx, [0, -0.9, 48, -0.9, 48, 0.9, 0, 0.9]), '#6a4220')
      fillRectColor(ctx, 14, -1.2, 2, 2.4, b)
      fillRectColor(ctx, 34, -1.2, 2, 2.4, b)
      fillStroke(polygon(ctx, [48, -1.7, 55, 0, 48, 1.7]), steel)
    })
    // The hand is drawn after the rotation has ended, so its position is in upright coordinates.
    // It matches px and py in itemPlacement and lies over the shaft.
    fillStroke(ellipse(ctx, 8.6, -2.8, 2.6, 2.2), white)
    const ink = String(ctx.strokeStyle)
    line(polygon(ctx, [6.4, -3.4, 10.6, -3.6], false), ink, 0.5)
    line(polygon(ctx, [6.5, -2, 10.7, -2.2], false), ink, 0.5)
  },

  trail(ctx, x, y, size, serial, time, age) {
    withTransform(ctx, x, y + 5 * age, 0.7 * serial, () => {
      // Leaving out 0.4 at both ends of the half circle gives a short, curved scale.
      line(ellipse(ctx, 0, 0, 1.2 * size, 1.2 * size, 0, 0.4, Math.PI - 0.4), '#c8ccd8', 0.5 * size)
      // Odd serials stop here, so only half of the pieces get the three circling sparks.
      if (serial % 2) return
      for (let k = 0; k < 3; k++) {
        const angle = 2 * k + 8 * time
        fillRectColor(ctx, 2 * size * Math.cos(angle), 2 * size * Math.sin(angle), 0.8, 0.8, yellow)
      }
    })
  },
}

/**
 * Builds the lance from upright strips of cells, because plot has no rotation. The pennant comes
 * first, then the shaft, bands, tip and hand, so that the later parts cover the earlier ones.
 */
function drawPixelLance(plot: Parameters<SetArt['pixFront']>[0], time: number) {
  const [cos, sin] = [Math.cos(lance.angle), Math.sin(lance.angle)]
  // Separate distances for x and y let a strip take its x from its middle and its y from its top.
  // The const tuple is needed for spreading the result into plot's arguments.
  const at = (along: number, up = along) => [lance.x + cos * along, lance.y + sin * up] as const
  for (let row = 0; row < 7; row++) {
    const [x, y] = at(44 - row)
    // The rows shorten from 10 cells to 4, which tapers the pennant downwards.
    for (let m = 0; m <= 9 - row; m++) {
      const ripple = Math.sin(0.9 * m - 6 * time) > 0.4 ? 1 : 0
      plot(x + 1 + m, y + ripple, 1, 1, row < 3 ? green : yellow)
    }
  }
  // Nine strips of height 5 make the shaft. Their tops are about 4.94 apart, slightly less than
  // the height, so the strips join up.
  for (let e = 0; e <= 40; e += 5) plot(...at(e + 2, e + 4), 1, 5, '#6a4220')
  plot(...at(14), 1, 1, b)
  plot(...at(34), 1, 1, b)
  plot(...at(47, 49), 1, 4, steel)
  plot(7, -4, 3, 3, white)
  plot(7, -4, 3, 1, '#d8dce8')
}
