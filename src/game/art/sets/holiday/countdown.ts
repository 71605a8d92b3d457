/*
 * Paints a set whose parts twinkle, spin and blink, as canvas paths or as coarse cells. The paired
 * methods repeat the same design at different detail: front with pixFront, sil with pixSil, and
 * two branches inside item and extras. Time drives the animation directly and no state is stored,
 * so frames can be drawn in any order. Colours come from the set's palette, apart from a few fixed
 * ones such as the foils.
 */
import { fillCircle, fillRectColor, SET_OUTLINE_COLOR } from '#game/art/paint/artPrimitives.ts'
import { atOpacity, ellipse, fillStroke, line, polygon, withTransform } from '#game/art/paint/paths.ts'
import { facingFactors, mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { coloursOfSet, DIGIT_FONT_3X5, newYearDigits } from '#game/art/sets/setKit.ts'

const { c, lc, d, a, b } = coloursOfSet('countdown')
const foils = ['#ff4ab8', '#3ad8ff', '#eceef4', '#ffd23a'] as const

export const countdown: SetArt = {
  front(ctx, time) {
    for (let row = 0; row < 6; row++) {
      for (let column = -4; column <= 4; column++) {
        // The column and row offsets turn one sine into a slanting wave of light. At time 0 and
        // column 0, row 0 gives 0 and stays dark, while row 1 gives about 0.78 and turns white.
        const light = Math.sin(6 * time - 0.7 * column + 0.9 * row)
        const colour = light > 0.6 ? '#ffffff' : light > 0 ? lc : row % 2 ? c : d
        fillCircle(ctx, 2.2 * column + 1.1 * (row % 2), -15.5 + 2.6 * row, 1, colour)
      }
    }
    fillRectColor(ctx, -6, -17.5, 12, 2, a)
    fillRectColor(ctx, -0.5, -15.5, 1, 15, b)
  },

  pixFront(plot, time) {
    plot(-4, -13, 8, 2, a)
    plot(0, -11, 1, 10, b)
    const frame = Math.floor(4 * time)
    for (let row = 0; row < 5; row++) {
      for (let column = -3; column <= 2; column++) {
        // Adding column and row makes the bright cells lie on diagonals, four columns apart. As
        // frame grows by one, the pattern moves one column to the left.
        const shines = (column + row + frame) % 4 === 0
        plot(2 * column + (row % 2), -11 + 2 * row, 1, 1, shines ? '#ffffff' : row % 2 ? lc : c)
      }
    }
  },

  sil(ctx, time, facing) {
    withTransform(ctx, 0, -10, 0, () => {
      // The scale must come before the rotation: the wheel then turns first and is squeezed
      // sideways afterwards. Swapped, the squeezed direction would spin along with the wheel.
      ctx.scale(facingFactors(facing).sc, 1)
      ctx.rotate(0.6 * time)
      // The 24 points are 15 degrees apart and alternate between radius 18 and 15, which gives
      // twelve teeth.
      const rim = Array.from({ length: 24 }, (_, point) => {
        const [angle, radius] = [(point * Math.PI) / 12, point % 2 ? 15 : 18]
        return [radius * Math.cos(angle), radius * Math.sin(angle)]
      })
      fillStroke(polygon(ctx, rim.flat()), a)
      fillCircle(ctx, 0, 0, 11, d)
      for (let spoke = 0; spoke < 6; spoke++) {
        const [dx, dy] = [Math.cos((spoke * Math.PI) / 3), Math.sin((spoke * Math.PI) / 3)]
        line(polygon(ctx, [4 * dx, 4 * dy, 10 * dx, 10 * dy], false), b, 0.7)
      }
    })
  },

  pixSil(plot, time, facing, shade) {
    const { row, pixelRay } = mirrorPlot(plot, facing)
    const turn = 0.6 * time
    for (let tooth = 0; tooth < 24; tooth++) {
      const radius = tooth % 2 ? 13 : 15
      // The outer part of a ray is shaded: a tooth of radius 15 changes colour beyond distance 13.
      const colourOf = (distance: number) => (distance > radius - 2 ? shade(a, 0.3) : a)
      pixelRay(0, -10, turn + (tooth * Math.PI) / 12, 10, radius, colourOf, 2, 2)
    }
    // The width follows the circle x² + y² = 81: y 0 gives 9 and y 8 gives 4. The disc is painted
    // after the teeth and before the spokes, which must stay visible on it.
    for (let y = -8; y <= 8; y++) row(-10 + y, Math.round(Math.sqrt(81 - y * y)), d)
    for (let spoke = 0; spoke < 6; spoke++) pixelRay(0, -10, turn + (spoke * Math.PI) / 3, 3, 8, () => b)
  },

  item(ctx, time, pixel, plot) {
    const blink = Math.floor(2 * time) % 2
    // The blink swaps the two colours twice per unit of time. The place is later tested only for
    // zero or not, so the layout has room for two digits.
    const digits = Array.from(newYearDigits(), (digit, index) => ({
      digit,
      place: index,
      colour: (index + blink) % 2 ? a : b,
    }))
    if (pixel) {
      for (const { digit, place, colour } of digits) {
        const left = place ? 2 : -9
        // Draws a dark background, because the year would be hard to see on the hero's light face.
        plot(left - 1, -29, 8, 12, SET_OUTLINE_COLOR)
        DIGIT_FONT_3X5[Number(digit)]!.forEach((cells, row) => {
          for (let column = 0; column < 3; column++) {
            // The mask runs 4, 2, 1, so the highest bit is the left column. A row value of 5 fills
            // the left and right columns and leaves the middle empty.
            if (cells & (4 >> column)) plot(left + 2 * column, -28 + 2 * row, 2, 2, colour)
          }
        })
      }
      // The dash reaches one cell into both dark boxes, so it has to be plotted after them.
      plot(-3, -24, 5, 1, lc)
      return
    }
    ctx.font = 'bold 12px sans-serif'
    ctx.textAlign = 'center'
    ctx.lineWidth = 1.6
    for (const { digit, place, colour } of digits) {
      const x = place ? 5.5 : -5.5
      // The outline goes first; the fill then covers its inner half and keeps the digit sharp.
      ctx.strokeText(digit, x, -18)
      ctx.fillStyle = colour
      ctx.fillText(digit, x, -18)
    }
    fillRectColor(ctx, -1.6, -23.5, 3.2, 1, lc)
  },

  extras({ ctx, time, pixel, cell }) {
    for (let ring = 0; ring < 3; ring++) {
      // The three rings are a third of a cycle apart. Opacity falls to zero as the phase nears 1,
      // which hides the jump back to the start.
      const phase = (0.5 * time + ring / 3) % 1
      atOpacity(ctx, 1 - phase, () => {
        if (pixel) cell(-1, -28 - 10 * phase, '#ffd23a', 3, 1)
        else line(ellipse(ctx, 0, -22, 6 + 10 * phase), '#ffd23a', 0.7)
      })
    }
  },

  trail(ctx, x, y, size, serial, time, age) {
    const flip = Math.cos(8 * time + 2 * serial)
    withTransform(ctx, x + 3 * Math.sin(6 * age + serial), y + 8 * age, 0, () => {
      // The added 0.1 keeps the foil from vanishing when it is seen edge on. The shine below needs
      // a flip above 0.6, so it shows on one face only.
      ctx.scale(size * (Math.abs(flip) + 0.1), size)
      fillRectColor(ctx, -0.9, -0.9, 1.8, 1.8, foils[serial % 4]!)
      if (flip > 0.6) fillRectColor(ctx, -0.9, -0.9, 1.8, 0.5, 'rgba(255,255,255,.8)')
    })
  },
}
