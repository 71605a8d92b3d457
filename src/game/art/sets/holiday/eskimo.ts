/*
 * Paints a fur-trimmed hooded coat and a pair of slit goggles, as smooth paths or as coarse cells.
 * The hood is built from the outside in: fur first, then the dark lining over it, so that only a
 * ring of fur remains visible. The clothes' front is static, while the fur, the glint on the
 * goggles and the trail move with `time` or `age`.
 */
import { fillCircle, fillGlow, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import { curve, ellipse, fill, fillStroke, line, polygon } from '#game/art/paint/paths.ts'
import { facingFactors, mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { coloursOfSet } from '#game/art/sets/setKit.ts'
import { positiveMod } from '#game/model/numbers.ts'

const { c, lc, a, b } = coloursOfSet('eskimo')
const white = '#ffffff'
const fur = '#ece4d8'
const lining = '#6a3410'
const bone = '#f4ecd8'
const leather = '#7a3a12'

export const eskimo: SetArt = {
  front(ctx) {
    fill(ellipse(ctx, 0, -1, 11, 2.4), a)
    for (let k = 0; k < 14; k++) {
      const x = -10 + 1.6 * k
      // The sine of x only makes the edge uneven; it does not depend on time, so the trim stays
      // still.
      fillCircle(ctx, x, -0.6 + 0.4 * Math.sin(x), 0.9, white)
    }
    fillRectColor(ctx, -10, -8, 20, 3, '#c8302a')
    for (let x = -9; x <= 9; x += 3) {
      // Each diamond is 3 wide, the same as the step, so neighbours touch at their corners.
      fill(polygon(ctx, [x, -6.5, x + 1.5, -8, x + 3, -6.5, x + 1.5, -5]), b)
      fillRectColor(ctx, x + 1.2, -6.8, 0.6, 0.6, white)
    }
    for (const y of [-14, -11]) fillStroke(ellipse(ctx, 0, y, 2.4, 0.7), bone)
  },

  pixFront(plot) {
    plot(-7, -2, 14, 2, a)
    for (let x = -7; x <= 5; x += 2) plot(x, -1, 1, 1, white)
    plot(-6, -6, 12, 2, '#c8302a')
    for (const x of [-5, -2, 1, 4]) {
      plot(x, -6, 1, 1, b)
      plot(x + 1, -5, 1, 1, b)
    }
    plot(-2, -11, 4, 1, bone)
    plot(-2, -9, 4, 1, bone)
  },

  sil(ctx, time, facing) {
    const { sc, fl } = facingFactors(facing)
    ctx.lineWidth = 1.2
    fillStroke(ellipse(ctx, 0, -26, 15 * sc, 15), c)
    for (let k = 0; k < 28; k++) {
      // The 28 steps of 0.224 add up to 6.27, just under a full turn, which closes the ring. The
      // small sine makes the tufts quiver separately.
      const angle = 0.224 * k + 0.03 * Math.sin(2 * time + k)
      // Cycles through 14, 15.4 and 16.8, which gives the fur a ragged edge.
      const radius = 14 + 1.4 * (k % 3)
      const [x, y] = [radius * sc * Math.cos(angle), -26 + radius * Math.sin(angle)]
      fill(ellipse(ctx, x, y, 2.8, 1.6, angle), k % 2 ? white : fur)
    }
    // Has to follow the tufts, because it covers their inner ends and forms the opening of the
    // hood.
    fill(ellipse(ctx, 0, -26, 10 * sc, 11), lining)
    // The side given by `fl` is drawn last and so lies on top wherever the two overlap.
    for (const side of [-fl, fl]) {
      fillStroke(ellipse(ctx, 11 * side * sc, -9, 5 * sc, 7, 0.2 * side), lc)
      fill(ellipse(ctx, 12 * side * sc, -2.4, 4.4 * sc, 1.8), white)
    }
  },

  pixSil(plot, time, facing, shade) {
    const { P, row, both } = mirrorPlot(plot, facing)
    const frame = Math.floor(2 * time)
    for (let y = -38; y <= -12; y++) {
      // Gives the half width of an ellipse centred on y = -25. The middle row is 12 wide each way
      // with an opening of 8, which leaves 4 cells of fur on either side.
      const half = Math.round(12 * Math.sqrt(Math.max(0, 1 - ((y + 25) / 13) ** 2)))
      if (half > 0) row(y, half, positiveMod(y + frame, 3) ? white : fur)
      // The opening is only 10 rows high each way. Rows further out, such as y = -36, get 0 here
      // and stay entirely fur.
      const opening = Math.round(8 * Math.sqrt(Math.max(0, 1 - ((y + 25) / 10) ** 2)))
      if (opening > 0) row(y, opening, lining)
    }
    both((side) => {
      for (let y = -12; y <= -3; y++) P(side, 6, y, 4, 1, y % 2 ? lc : shade(lc, -0.12))
      P(side, 6, -2, 5, 1, white)
    })
  },

  itemPlacement: { dy: 3.4, pdy: 3 },

  item(ctx, time, pixel, plot) {
    // Sweeps from -9 to 9 and starts again on the left whenever `time` grows by 2.
    const glint = -9 + 18 * ((0.5 * time) % 1)
    if (pixel) {
      plot(-14, -26, 3, 2, leather)
      plot(11, -26, 3, 2, leather)
      plot(-11, -27, 22, 5, bone)
      plot(-11, -27, 22, 1, white)
      plot(-9, -25, 7, 1, '#1a1a2a')
      plot(2, -25, 7, 1, '#1a1a2a')
      plot(-1, -24, 2, 2, '#c8b898')
      for (const x of [-10, -6, 5, 9]) plot(x, -23, 1, 1, b)
      plot(Math.round(glint), -25, 1, 1, white)
      return
    }
    ctx.lineWidth = 0.8
    fillRectColor(ctx, -15, -26.5, 4, 2, leather)
    fillRectColor(ctx, 11, -26.5, 4, 2, leather)
    const band = [
      [0, -30, 12, -27],
      [13, -23, 9, -21.5],
      [0, -24, -9, -21.5],
      [-13, -23, -12, -27],
    ]
    // The band goes down before the slits, the stitching and the glint, which all lie on it.
    fillStroke(curve(ctx, [-12, -27], band), bone)
    for (const x of [-5.4, 5.4]) fill(ellipse(ctx, x, -25.4, 3.6, 0.6), '#1a1a2a')
    for (let k = 0; k < 6; k++) {
      const x = -9 + 3.6 * k
      line(polygon(ctx, [x, -23, x + 1, -22.4, x + 2, -23], false), b, 0.5)
    }
    fillGlow(ctx, glint, -25.4, 3, 'rgba(255,255,255,.5)')
    fillCircle(ctx, glint, -25.4, 0.7, 'rgba(255,255,255,.9)')
  },

  trail(ctx, x, y, size, serial, time, age) {
    // The absolute value turns the sine into a row of hops, so the snowball bounces up to 4 units
    // while it sinks.
    const middle = y + 6 * age - 4 * Math.abs(Math.sin(6 * age + serial))
    if (age > 0.8) {
      // Late in its life the ball is replaced by four crumbs about a quarter turn apart. `time`
      // enters the cosine only, so they shift sideways but not vertically.
      for (let k = 0; k < 4; k++) {
        const flakeX = x + 2 * size * Math.cos(1.57 * k + time)
        fillRectColor(ctx, flakeX, y + 6 * age + size * Math.sin(1.57 * k), 0.8, 0.8, white)
      }
      return
    }
    const shine = [x - 0.4 * size, middle - 0.4 * size, 0.1] as const
    // The bright centre lies up and to the left of the middle. The outer radius of 1.3 * size
    // exceeds the ball's 1.2, so the shading reaches past its edge.
    const snow = ctx.createRadialGradient(...shine, x, middle, 1.3 * size)
    snow.addColorStop(0, white)
    snow.addColorStop(1, '#c0d8e8')
    fill(ellipse(ctx, x, middle, 1.2 * size), snow)
  },
}
