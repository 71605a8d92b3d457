/*
 * Paints a starry mantle with a feather collar, a sash and a jewelled crown, in a smooth and a
 * coarse style. Shapes are layered from back to front, so moving a call changes what is hidden.
 * Several outlines depend on the path and line width left in `ctx` by the call before. Cloth is
 * fixed at the shoulders and swings at the hem, and the stars on it are shifted to match.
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
import { bothSides, coloursOfSet, drawStar } from '#game/art/sets/setKit.ts'
import { positiveMod } from '#game/model/numbers.ts'

const { c, a } = coloursOfSet('emperor')
const white = '#ffffff'
const [red, green, blue] = ['#c8202a', '#2a9a4a', '#2a6ad8'] as const
const toucan = ['#ffe070', '#ffc020', '#ff8a1a'] as const

/** The positions of the stars on the mantle. */
const stars = [
  [-16, -10],
  [-9, -5],
  [-2, 0],
  [5, 5],
  [12, -10],
  [-13, -5],
  [-6, 0],
  [1, 5],
  [8, -10],
  [15, -5],
] as const
const pixelStars = [
  [-14, -9],
  [-7, -4],
  [0, 1],
  [7, 6],
  [-14, -6],
  [-7, -1],
  [0, 4],
  [7, -8],
  [-14, -3],
  [-7, 2],
] as const

export const emperor: SetArt = {
  front(ctx, time) {
    bothSides(ctx, () => {
      for (let k = 0; k < 8; k++) {
        // The eight braids are 2 apart, and only one half of the chest is described here;
        // `bothSides` supplies the other.
        const y = -16 + 2 * k
        line(curve(ctx, [2, y], [[4.5, y - 1.2, 6, y + 0.4]], false), a, 0.6)
      }
    })
    ctx.lineWidth = 0.5
    fillStroke(polygon(ctx, [-10, -15, -7, -16.5, 10, -1, 7, 0]), white)
    // Lies inside the white shape, whose uncovered margins become the sash's borders.
    fill(polygon(ctx, [-9, -15, -7.6, -15.8, 9, -1.2, 7.6, -0.6]), c)
    drawStar(ctx, -4, -6, 3.2, 1.4, a)
    // Outlines the star whose path `drawStar` left in `ctx`, so no other path may be started in
    // between.
    ctx.stroke()
    atOpacity(ctx, 0.6 + 0.4 * Math.sin(3 * time), () => drawStar(ctx, -4, -6, 1.4, 0.6, white))
    for (const [x, ribbon] of [
      [4, red],
      [6.4, blue],
    ] as const) {
      fillRectColor(ctx, x - 0.9, -14, 1.8, 2.4, ribbon)
      fillCircle(ctx, x, -10.8, 1, a)
    }
  },

  pixFront(plot, time) {
    for (let k = 0; k < 6; k++) {
      plot(-4, -12 + 2 * k, 2, 1, a)
      plot(2, -12 + 2 * k, 2, 1, a)
    }
    for (let k = 0; k < 11; k++) {
      plot(-6 + k, -12 + k, 2, 1, white)
      // Overwrites the right one of the two white cells, leaving a white edge on the left of the
      // diagonal.
      plot(-5 + k, -12 + k, 1, 1, c)
    }
    plot(-4, -6, 3, 1, a)
    plot(-3, -7, 1, 3, a)
    if (Math.sin(3 * time) > 0) plot(-3, -6, 1, 1, white)
    plot(3, -11, 1, 2, red)
    plot(5, -11, 1, 2, blue)
    plot(3, -9, 1, 1, a)
    plot(5, -9, 1, 1, a)
  },

  sil(ctx, time, facing) {
    const { sc } = facingFactors(facing)
    const sway = Math.sin(2 * time)
    ctx.lineWidth = 1.3
    // The ends of the hem are named because the mantle and the gold trim have to use the same
    // points to stay aligned.
    const [left, right] = [-20 * sc + sway, 20 * sc + sway]
    const mantle = [
      [10 * sc, -17],
      [19 * sc, -8, 22 * sc + sway, 4, right, 12],
      [left, 12],
      [-22 * sc + sway, 4, -19 * sc, -8, -10 * sc, -17],
    ]
    fillStroke(curve(ctx, [-10 * sc, -17], mantle), c)
    line(polygon(ctx, [right, 12, left, 12], false), a, 1.4)
    const zigzag = Array.from({ length: 21 }, (_, k) => {
      const x = (-19 + 1.9 * k) * sc + sway
      // Each tooth ends 1.9 to the side, exactly where the next begins, so the flattened list
      // makes one continuous line.
      return [x, 10.6, x + 0.9 * sc, 9.4, x + 1.9 * sc, 10.6]
    })
    line(polygon(ctx, zigzag.flat(), false), a, 0.6)
    for (const [k, [x, y]] of stars.entries()) {
      // The shift grows with the distance below the shoulders: none at y = -10, about 0.68 of the
      // sway at y = 5, and all of it at the hem, y = 12.
      drawStar(ctx, x * sc + (sway * (y + 10)) / 22, y, Math.sin(3 * time + k) > 0.7 ? 1.6 : 1.2, 0.5, a)
    }
    ctx.lineWidth = 0.4
    for (const [row, colour] of toucan.entries()) {
      for (let r = 0; r < 13; r++) {
        const angle = Math.PI * (0.02 + 0.08 * r)
        const radius = 9 + 3 * row
        const [x, y] = [radius * sc * Math.cos(angle), -17 + 0.55 * radius * Math.sin(angle)]
        // Turning by a quarter circle less than `angle` points the feather's own downward
        // direction away from the neck, so the rows fan outwards.
        withTransform(ctx, x, y, angle - Math.PI / 2, () => {
          const feather = [[0, 4.4 + 0.3 * Math.sin(3 * time + r), 1.6, -1]]
          fillStroke(curve(ctx, [-1.6, -1], feather), colour)
        })
      }
    }
    for (let j = 0; j < 13; j++) {
      // These angles lie in the upper half circle, so this last ring of feathers stands up behind
      // the neck instead of hanging down.
      const angle = Math.PI * (1.02 + 0.075 * j)
      withTransform(ctx, 10 * sc * Math.cos(angle), -17 + 3 * Math.sin(angle), angle + Math.PI / 2, () =>
        fillStroke(curve(ctx, [-1.6, 0], [[0, -5, 1.6, 0]]), toucan[j % 2]!),
      )
    }
  },

  pixSil(plot, time, facing, shade) {
    const { row, pt } = mirrorPlot(plot, facing)
    const sway = Math.round(Math.sin(2 * time))
    const frame = Math.floor(3 * time)
    for (let y = -13; y <= 9; y++) {
      const colour = y === 9 ? a : y % 2 ? c : shade(c, 0.1)
      // The half width grows from 9 to 19. Rows down to y = 0 stay still, and those below move
      // together by a whole cell.
      row(y, 9 + Math.round(0.45 * (y + 13)), colour, y > 0 ? sway : 0)
    }
    // Every fourth star in the list is white and the rest are gold; the white ones change with
    // each frame.
    for (const [k, [x, y]] of pixelStars.entries()) pt(x, y, positiveMod(k + frame, 4) ? a : white)
    for (const [n, colour] of toucan.entries()) {
      const radius = 8 + 2.5 * n
      for (let m = 0; m < 14; m++) {
        const angle = (Math.PI * m) / 13
        pt(-radius * Math.cos(angle), -14 + 0.5 * radius * Math.sin(angle), colour, 2, 2)
      }
    }
  },

  item(ctx, time, pixel, plot) {
    // The remainder runs from 0 up to 1, so the glint sweeps from -9 to 9 and then jumps back to
    // the left.
    const glint = -9 + 18 * ((0.7 * time) % 1)
    if (pixel) {
      // The limit at 0 is needed because the loop also asks for the column beyond the edge: x = 10
      // would give the root of -19, which is NaN.
      const archAt = (x: number) => Math.round(0.9 * Math.sqrt(Math.max(0, 81 - x * x)))
      for (let x = -9; x <= 9; x++) {
        // Extends each column of the arch down to the top of its outer neighbour, to avoid gaps where the arch is
        // steep.
        const height = archAt(x) - archAt(Math.abs(x) + 1)
        // At x = 8 the arch is 4 high and its neighbour 0, so the column gets 4 cells. Where
        // neighbours are equally high the difference is 0, and the minimum keeps one cell.
        plot(x, -34 - archAt(x), 1, Math.max(1, height), a)
      }
      plot(0, -44, 1, 10, a)
      plot(-4, -40, 1, 6, a)
      plot(4, -40, 1, 6, a)
      plot(-10, -33, 20, 3, a)
      plot(-10, -33, 20, 1, '#fff0a0')
      for (const [x, jewel] of [
        [-7, red],
        [-2, green],
        [3, blue],
        [7, blue],
      ] as const) {
        plot(x, -32, 1, 1, jewel)
      }
      plot(-2, -48, 4, 4, blue)
      plot(-1, -47, 1, 1, white)
      plot(0, -52, 1, 4, a)
      plot(-1, -51, 3, 1, a)
      plot(Math.round(glint), -32, 1, 1, white)
      return
    }
    ctx.lineWidth = 0.9
    fillGlow(ctx, 0, -40, 16, 'rgba(255,210,60,.35)')
    fill(curve(ctx, [-9, -33], [[0, -46, 9, -33]]), red)
    // Scaling by `place` gives two outer and two inner arches, which all meet at (0, -46) under
    // the orb.
    for (const place of [-1, -0.45, 0.45, 1]) {
      line(curve(ctx, [9.5 * place, -34.5], [[7 * place, -45, 0, -46]], false), a, 1.6)
      fillCircle(ctx, 7.4 * place, -42 + 1.6 * Math.abs(place), 0.7, white)
    }
    const band = [
      [-10.5, -34],
      [0, -36, 10.5, -34],
      [10, -30],
      [0, -28.5, -10, -30],
    ]
    fillStroke(curve(ctx, [-10, -30], band), a)
    for (const [k, jewel] of [red, green, blue, green, red].entries()) {
      const x = -7 + 3.5 * k
      fillCircle(ctx, x, -32, 1.1, jewel)
      fillCircle(ctx, x - 0.4, -32.4, 0.35, white)
    }
    fillStroke(ellipse(ctx, 0, -48.5, 2.6), blue)
    line(ellipse(ctx, 0, -48.5, 2.6, 0.9, 0.4 * Math.sin(time)), a, 0.6)
    fillRectColor(ctx, -0.6, -55, 1.2, 4.4, a)
    fillRectColor(ctx, -2, -53.6, 4, 1.2, a)
    // Together with the upright bar below, this makes a cross of light that slides along the band.
    fillRectColor(ctx, glint - 1.4, -32.3, 2.8, 0.5, 'rgba(255,255,255,.9)')
    fillRectColor(ctx, glint - 0.25, -33.6, 0.5, 3, 'rgba(255,255,255,.9)')
  },

  trail(ctx, x, y, size, serial, time, age) {
    // Two of three particles are spinning stars that rise. The third kind is a red berry between
    // two leaves, which sinks instead.
    if (serial % 3) {
      withTransform(ctx, x, y - 4 * age, time + serial, () =>
        drawStar(ctx, 0, 0, 1.2 * size, 0.5 * size, serial % 2 ? '#ffc020' : white),
      )
      return
    }
    withTransform(ctx, x, y + 5 * age, 3 * age + serial, () => {
      for (const side of [-1, 1]) {
        fill(ellipse(ctx, 0.8 * side * size, 0, 0.9 * size, 0.4 * size, 0.5 * side), '#2e9a52')
      }
      fillCircle(ctx, 0, -0.4 * size, 0.45 * size, red)
    })
  },
}
