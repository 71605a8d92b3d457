/*
 * Draws a set of shell and sea: round plates on the chest, a ribbed shell behind the body, a pair
 * of claws, and bubbles below a crescent moon. The shell is built around a hinge near the hips:
 * its scallops, ribs and gliding highlight all use angles from pi to two pi, which is the half
 * above the hinge. One sine wave opens and closes both claws, in whole cells for pixel art. The
 * trail has two stages, a growing bubble and then its burst.
 */
import { fillCircle, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import { atOpacity, curve, ellipse, fillStroke, line, polygon, withTransform } from '#game/art/paint/paths.ts'
import { facingFactors, mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { bothSides, coloursOfSet } from '#game/art/sets/setKit.ts'
import { positiveMod } from '#game/model/numbers.ts'

const { lc, d, a, b } = coloursOfSet('cancer')
const pearl = '#c8e8ff'
const blue = '#8ad0ff'
const pink = '#ffc8d8'
const moon = '#e8f4ff'

export const cancer: SetArt = {
  front(ctx, time) {
    ctx.strokeStyle = d
    // The order matters: the big middle plate overlaps the upper two, and the small ones lie on
    // top.
    for (const [x, y, radius] of [
      [-4, -12, 3.6],
      [4, -12, 3.6],
      [0, -6, 4.2],
      [-6.5, -4, 2.6],
      [6.5, -4, 2.6],
    ] as const) {
      fillStroke(ellipse(ctx, x, y, radius), lc)
      // Adding x shifts the wave, so the plates change colour at different moments.
      const sheen = Math.sin(2 * time + x) > 0 ? 'rgba(255,138,138,.35)' : 'rgba(138,208,255,.35)'
      fillCircle(ctx, x - 0.3 * radius, y - 0.3 * radius, 0.5 * radius, sheen)
    }
  },

  pixFront(plot, time) {
    for (const [x, y, radius] of [
      [-3, -10, 2],
      [3, -10, 2],
      [0, -5, 3],
      [-5, -3, 1],
      [5, -3, 1],
    ] as const) {
      // The extra cell keeps the plate centred on (x, y): a radius of 2 gives 5 cells, two on
      // either side of the middle.
      const side = 2 * radius + 1
      plot(x - radius, y - radius, side, side, lc)
      plot(x - radius, y + radius, side, 1, d)
      // The middle plate is the one with an even x, so its highlight has the opposite colour to
      // the other four.
      plot(x - radius, y - radius, 1, 1, positiveMod(Math.floor(2 * time) + x, 2) ? b : a)
    }
  },

  sil(ctx, time, facing) {
    const { sc } = facingFactors(facing)
    // Converts an angle and a distance from the hinge at (0, -6) into a point, narrowed for the
    // hero's turn and slightly flattened.
    const at = (angle: number, radius: number) =>
      [sc * radius * Math.cos(angle), -6 + 0.9 * radius * Math.sin(angle)] as const
    // The shell's scalloped edge runs between 17 and 19 units from the hinge. The control points are further out,
    // because a curve only gets halfway to them.
    const scallops = Array.from({ length: 5 }, (_, rib) => [
      ...at(Math.PI * (1 + (2 * rib + 1) / 10), 21.8),
      ...at(Math.PI * (1 + (2 * rib + 2) / 10), 17),
    ])
    fillStroke(curve(ctx, [-17 * sc, -6], scallops), lc)
    for (let rib = 0; rib < 5; rib++) {
      // The ribs end where the scallops peak. Between two ends at radius 17, the chord's middle is
      // at 16.2, and halfway from there to 21.8 is 19.
      line(polygon(ctx, [0, -6, ...at(Math.PI * (1 + (2 * rib + 1) / 10), 19)], false), d, 0.7)
    }
    const glide = Math.PI * (1 + ((0.6 * time) % 1))
    fillCircle(ctx, 13 * sc * Math.cos(glide), -6 + 11 * Math.sin(glide), 1.6, 'rgba(255,255,255,.8)')
  },

  pixSil(plot, time, facing, shade) {
    const { row, pt } = mirrorPlot(plot, facing)
    for (let y = -19; y <= -5; y++) {
      // This is half an ellipse: the half-width is 0 at y = -19, 11 at -12 and 13 at -5. One row
      // higher, the root would be of a negative number and give NaN.
      const half = Math.round(13 * Math.sqrt(1 - ((y + 5) / 14) ** 2))
      row(y, half, shade(lc, y < -17 ? 0.35 : y % 2 ? 0 : -0.08))
    }
    for (let rib = 0; rib < 5; rib++) {
      const angle = Math.PI * (1 + (2 * rib + 1) / 10)
      for (let distance = 3; distance <= 11; distance += 2) {
        pt(distance * Math.cos(angle), -5 + distance * Math.sin(angle), d)
      }
    }
    for (let cell = 0; cell < 11; cell++) {
      const angle = Math.PI * (1 + cell / 10)
      pt(13 * Math.cos(angle), -5 + 13 * Math.sin(angle), cell % 2 ? shade(lc, -0.35) : '#ffffff', 2)
    }
    // The highlight takes 12 steps of a sixth of a second, so it crosses the shell in two seconds
    // and then starts again.
    const glide = Math.PI * (1 + (Math.floor(6 * time) % 12) / 12)
    pt(10 * Math.cos(glide), -5 + 10 * Math.sin(glide), '#ffffff', 2, 2)
  },

  itemLayer: 'front',

  item(ctx, time, pixel, plot) {
    const snap = Math.sin(3 * time)
    if (pixel) {
      const open = Math.round(snap)
      const { P, both } = mirrorPlot(plot, 1)
      both((side) => {
        P(side, 11, -9, 3, 2, '#b0a8c8')
        P(side, 13, -11, 3, 2, '#b0a8c8')
        P(side, 15, -14, 6, 4, '#f08aa8')
        P(side, 16, -14, 4, 2, pink)
        // The top rises by `open` and the height grows by as much, so the lower end stays at -13,
        // on the claw. The tips move along with the fingers.
        P(side, 14, -18 - open, 2, 5 + open, '#f08aa8')
        P(side, 15, -20 - open, 2, 2, '#f08aa8')
        P(side, 20, -17 - open, 2, 4 + open, '#f08aa8')
        P(side, 19, -19 - open, 2, 2, '#f08aa8')
      })
      return
    }
    bothSides(ctx, () => {
      line(polygon(ctx, [9, -6, 15, -12], false), '#b0a8c8', 1.4)
      for (const blade of [1, -1]) {
        // Each blade is 0.1 to 0.6 radians away from the claw's axis, so they never cross, even
        // when the claw is closed.
        withTransform(ctx, 16, -13, -0.3 + blade * (0.35 + 0.25 * snap), () => {
          const edges = [
            [2.9 * blade, -5, 0, -8],
            [0.2 * blade, -4.6, -0.9 * blade, -1],
          ]
          fillStroke(curve(ctx, [1.6 * blade, -1], edges), blade > 0 ? blue : pink)
        })
      }
      // Painted last to cover the roots of both blades.
      fillStroke(ellipse(ctx, 16, -13, 3, 2.4), 'rgba(200,232,255,.9)')
    })
  },

  extras({ ctx, time, pixel, cell, glowAt }) {
    const y = -40 + 1.2 * Math.sin(2 * time)
    const bubbles = pixel ? 5 : 6
    for (let bubble = 0; bubble < bubbles; bubble++) {
      const phase = (0.7 * time + bubble / bubbles) % 1
      const sway = 1.5 * Math.sin(9 * phase)
      // The left column is -13 because a cell extends to the right: this mirrors the cell from 12
      // to 13.
      if (pixel) cell((bubble % 2 ? 12 : -13) + sway, -20 - 16 * phase, pearl)
      else {
        const ring = ellipse(ctx, (bubble % 2 ? 12 : -12) + sway, -22 - 16 * phase, 0.8 + 0.8 * phase)
        line(ring, 'rgba(200,232,255,.9)', 0.6)
      }
    }
    if (pixel) {
      cell(0, y - 2, moon, 2, 5)
      cell(1, y - 3, moon, 2, 2)
      cell(2, y - 4, moon, 3, 1)
      cell(1, y + 2, moon, 2, 2)
      cell(2, y + 4, moon, 3, 1)
      return
    }
    glowAt(0, y, 7, 'rgba(200,232,255,.5)')
    ctx.save()
    ctx.beginPath()
    ctx.rect(-5, y - 5, 10, 10)
    ctx.arc(1.8, y - 1, 3.2, 0, 2 * Math.PI)
    // With the even-odd rule, a point inside both the rectangle and the circle is left out, so the
    // circle bites a piece from the moon. The rectangle has to contain both discs. Only `restore`
    // can lift the clip again.
    ctx.clip('evenodd')
    fillCircle(ctx, 0, y, 3.6, moon)
    ctx.restore()
  },

  trail(ctx, x, y, size, serial, time, age) {
    // The bubble bursts at this age. It has risen 8 * 0.75 = 6 units by then, which is why the
    // droplets surround y - 6.
    if (age > 0.75) {
      for (let drop = 0; drop < 4; drop++) {
        const angle = serial + 1.57 * drop
        const [dropX, dropY] = [x + 2.5 * size * Math.cos(angle), y - 6 + 2.5 * size * Math.sin(angle)]
        fillRectColor(ctx, dropX, dropY, 1, 1, '#ffffff')
      }
      return
    }
    const [middle, radius] = [y - 8 * age, size * (1 + age)]
    // Neighbouring bubbles differ by 50 degrees of hue, and each changes colour by 80 degrees per
    // second.
    const hue = (50 * serial + 80 * time) % 360
    line(ellipse(ctx, x, middle, radius), `hsl(${hue},70%,80%)`, 0.8)
    atOpacity(ctx, 0.7, () => fillRectColor(ctx, x - 0.6 * radius, middle - 0.6 * radius, 1, 1, '#ffffff'))
  },
}
