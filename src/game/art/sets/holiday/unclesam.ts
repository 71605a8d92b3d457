/*
 * Paints a tailcoat with a striped waistcoat, fringed shoulder pads and a tall top hat with a
 * star. Both styles work in layers: stripes go down first, then the cloth or hatband covers part
 * of them, and the stars come on top. pixSil reads the shape of its coat tails from coatTailRows,
 * while sil hands coatTailPath to fillPatterned together with the stripes. item covers the hat in
 * both styles, and trail drops spinning stars.
 */
import { fillGlow, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import {
  ellipse,
  fillPatterned,
  fillStroke,
  line,
  polygon,
  strokeFill,
  withTransform,
} from '#game/art/paint/paths.ts'
import { mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { bothSides, coatTailPath, coatTailRows, coloursOfSet, drawStar } from '#game/art/sets/setKit.ts'
import { positiveMod } from '#game/model/numbers.ts'

const { c, a } = coloursOfSet('unclesam')
const white = '#ffffff'
const gold = '#ffd23a'

export const unclesam: SetArt = {
  front(ctx) {
    // Six stripes of 2.6 fill the height from -16 to -0.4 and begin with a. The coat fronts are
    // drawn next and overlap the outer parts.
    for (let k = 0; k < 6; k++) fillRectColor(ctx, -5, -16 + 2.6 * k, 10, 2.6, k % 2 ? white : a)
    for (const side of [-1, 1]) {
      fillStroke(polygon(ctx, [5 * side, -17, 10 * side, -16, 6 * side, -2, 4 * side, -2]), c)
      for (const y of [-13, -9, -5]) drawStar(ctx, 6.6 * side, y, 1.1, 0.45, white)
    }
    // Two triangles with a shared point at (0, -16.5) form the bow tie.
    for (const side of [-1, 1]) fillStroke(polygon(ctx, [0, -16.5, 4 * side, -18.5, 4 * side, -14.5]), a)
  },

  pixFront(plot) {
    for (let k = 0; k < 6; k++) plot(-3, -12 + 2 * k, 6, 2, k % 2 ? white : a)
    for (const x of [-6, 4]) {
      plot(x, -12, 2, 11, c)
      plot(x, -10, 1, 1, white)
      plot(x + 1, -6, 1, 1, white)
      plot(x, -3, 1, 1, white)
    }
    plot(-3, -13, 2, 2, a)
    plot(1, -13, 2, 2, a)
    plot(-1, -13, 2, 1, white)
  },

  sil(ctx, time, facing) {
    const sway = Math.sin(3 * time)
    bothSides(
      ctx,
      (side) => {
        // The sign follows the side, so the two tails receive opposite values; the fringe threads
        // below are treated in the same way.
        const wind = sway * side
        ctx.lineWidth = 1.2
        fillPatterned(
          ctx,
          () => coatTailPath(ctx, wind),
          c,
          () => {
            // The stripes begin at y = 2, which leaves the cloth above them in plain c. The pixel
            // version changes from cloth to stripes at the same height.
            for (let k = 0; k < 7; k++) fillRectColor(ctx, 0, 2 + 1.6 * k, 20, 1.6, k % 2 ? white : a)
          },
        )
        for (let k = 0; k < 6; k++) {
          const x = 7.6 + 1.3 * k
          const fringe = [x, -14.6, x + 0.4 * side * Math.sin(5 * time + k), -11]
          line(polygon(ctx, fringe, false), '#c8ccd8', 0.6)
        }
        // The pad is drawn after the fringe, so that the threads seem to come out from under it.
        fillStroke(ellipse(ctx, 11, -16, 4, 1.8), white)
        drawStar(ctx, 11, -16, 1.3, 0.55, gold)
      },
      facing,
    )
  },

  pixSil(plot, time, facing, shade) {
    const { P, both } = mirrorPlot(plot, facing)
    const step = positiveMod(Math.floor(3 * time), 2)
    both((side) => {
      for (const { y, inner, outer } of coatTailRows) {
        const cloth = y % 2 ? c : shade(c, 0.15)
        // Rows below y = 3 step sideways by 0 or 1, so the hem flaps while the upper part holds
        // still. With step 1, row 4 moves one cell and takes a, row 5 moves and is white, and row
        // 1 stays and is cloth.
        P(side, inner + (y > 3 ? step : 0), y, outer - inner, 1, y < 2 ? cloth : y % 2 ? white : a)
      }
      P(side, 5, -14, 6, 2, white)
      P(side, 7, -14, 1, 1, gold)
      // Neighbouring threads are 2 and 3 cells long and exchange lengths whenever step changes,
      // which makes the fringe shiver.
      for (let k = 0; k < 6; k++) P(side, 5 + k, -12, 1, 2 + positiveMod(k + step, 2), '#c8ccd8')
    })
  },

  item(ctx, time, pixel, plot) {
    const shines = Math.sin(4 * time) > 0.3
    if (pixel) {
      plot(-12, -32, 24, 2, c)
      for (let k = 0; k < 8; k++) {
        // The crown tapers upwards: row 0 starts at -6 and is 12 wide, row 7 starts at -5 and is
        // 10 wide.
        plot(-6 + Math.round(0.15 * k), -34 - 2 * k, 12 - Math.round(0.3 * k), 2, k % 2 ? white : a)
      }
      plot(-6, -38, 12, 4, c)
      plot(-4, -37, 1, 1, white)
      plot(0, -36, 1, 1, white)
      plot(3, -37, 1, 1, white)
      // The gold cross drawn next covers the middle of this square, so a shine shows in its four
      // corner cells alone.
      plot(-1, -52, 3, 3, shines ? white : gold)
      plot(0, -53, 1, 5, gold)
      plot(-2, -51, 5, 1, gold)
      return
    }
    ctx.lineWidth = 1
    fillStroke(ellipse(ctx, 0, -31, 13, 2.6), c)
    const crown = [-6.5, -32, -5.5, -50, 5.5, -50, 6.5, -32]
    // The clip trims the straight stripes and the band to the tapering crown. It has to be lifted
    // again before the brim, top and star, or they would be cut off as well.
    ctx.save()
    polygon(ctx, crown).clip()
    for (let k = 0; k < 9; k++) fillRectColor(ctx, -7, -50 + 2 * k, 14, 2, k % 2 ? white : a)
    fillRectColor(ctx, -7, -38, 14, 4.4, c)
    for (const x of [-4, 0, 4]) drawStar(ctx, x, -35.8, 1.3, 0.5, white)
    ctx.restore()
    // The crown is traced again because the stars have replaced the path. It is left open this
    // time, so no line runs along the bottom, where it meets the brim.
    polygon(ctx, crown, false).stroke()
    fillStroke(ellipse(ctx, 0, -50, 5.5, 1.2), c)
    // The glow goes down before the star, to shine from behind it.
    if (shines) fillGlow(ctx, 0, -54, 6, 'rgba(255,230,120,.7)')
    drawStar(ctx, 0, -54, 3, 1.2, gold)
    strokeFill(ctx, gold)
  },

  trail(ctx, x, y, size, serial, time, age) {
    withTransform(ctx, x, y + 5 * age, 2 * time + serial, () =>
      drawStar(ctx, 0, 0, 1.4 * size, 0.6 * size, [a, white, '#3a5ac8'][serial % 3]!),
    )
  },
}
