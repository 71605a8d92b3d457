/*
 * Paints a formal suit, a large clock dial behind a cape, a top hat that counts down the seconds
 * and a trail of golden coupons. The dial is drawn before the cape, so the cape covers its lower
 * part. The hat's number is worked out once and then shown either as text or through a small
 * bitmap font, depending on the pixel flag. All movement follows from the time or age passed in,
 * without stored state.
 */
import { fillCircle, fillRectColor } from '#game/art/paint/artPrimitives.ts'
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
import { bothSides, cellSwayAt, coloursOfSet, DIGIT_FONT_3X5, swayAt } from '#game/art/sets/setKit.ts'

const { c, lc, d, a, b } = coloursOfSet('midnight')
const dial = '#e8e0c0'
const digits = '#ff3a3a'

/** Returns the number on the hat: the seconds left in the current minute. */
const secondsLeft = (time: number) => String(59 - (Math.floor(time) % 60)).padStart(2, '0')

export const midnight: SetArt = {
  front(ctx, time) {
    for (let x = -9; x <= 9; x += 2) line(polygon(ctx, [x, -16, x, 0], false), 'rgba(232,192,64,.35)', 0.4)
    fillRectColor(ctx, -2.6, -17, 5.2, 11, b)
    // Describes the right half only. The lapels come after the shirt panel because they overlap
    // its edges.
    bothSides(ctx, () => {
      fill(polygon(ctx, [2.6, -17, 6, -15, 2.6, -6]), a)
      fill(polygon(ctx, [0, -15, 3, -16.6, 3, -13.4]), c)
      // Maps the sine to an opacity between 0.6 and 1, so the glint pulses but never disappears.
      const glint = 0.6 + 0.4 * (0.5 + 0.5 * Math.sin(5 * time))
      fillCircle(ctx, 9, -2, 0.9, `rgba(220,240,255,${glint})`)
    })
    fillCircle(ctx, 0, -11, 0.5, c)
    fillCircle(ctx, 0, -8.5, 0.5, c)
  },

  pixFront(plot, time) {
    for (let x = -6; x <= 4; x += 2) plot(x, -11, 1, 10, lc)
    plot(-1, -12, 3, 8, b)
    plot(-3, -12, 2, 6, a)
    plot(2, -12, 2, 6, a)
    plot(-2, -11, 2, 1, c)
    plot(1, -11, 2, 1, c)
    plot(0, -8, 1, 1, c)
    plot(0, -6, 1, 1, c)
    // Exactly one of the two studs is white at a time, and they change places four times a second.
    const isLeftBright = Math.floor(4 * time) % 2 === 1
    plot(-6, -2, 1, 1, isLeftBright ? '#ffffff' : '#c8e0ff')
    plot(5, -2, 1, 1, isLeftBright ? '#c8e0ff' : '#ffffff')
  },

  sil(ctx, time, facing) {
    const { sc } = facingFactors(facing)
    fillStroke(ellipse(ctx, 0, -22, 16.5 * sc + 1), dial)
    // Draws a line outwards from the dial's centre at (0, -22) between two distances. Angle 0
    // points right and minus a quarter turn points up. Only x is scaled for the facing, so the
    // hands narrow together with the dial.
    const hand = (angle: number, from: number, to: number, width: number) => {
      const [x, y] = [sc * Math.cos(angle), Math.sin(angle)]
      line(polygon(ctx, [from * x, -22 + from * y, to * x, -22 + to * y], false), d, width)
    }
    for (let hour = 0; hour < 12; hour++) hand((hour * Math.PI) / 6, 13.5, 15.5, 0.8)
    hand(-Math.PI / 2, 0, 12, 1.2)
    // Moves one radian per second, so a full turn takes about 6.3 seconds and does not match the
    // countdown on the hat.
    hand(time - Math.PI / 2, 0, 15, 1.2)

    const sway = swayAt(time)
    // The sway affects only the two hem corners. The collar points at y = -24 stay in place on
    // either side of the neck.
    const cape = [
      [-14 * sc, -24],
      [-12 * sc, -14],
      [-17 * sc, -2, -14 * sc + sway, 5],
      [14 * sc + sway, 5],
      [17 * sc, -2, 12 * sc, -14],
      [14 * sc, -24],
      [6 * sc, -18],
    ]
    fillStroke(curve(ctx, [-6 * sc, -18], cape), c)
    for (const x of [-11, 11]) fillCircle(ctx, x * sc, -23, 0.9, a)
  },

  pixSil(plot, time, facing, shade) {
    const { row, pixelRay } = mirrorPlot(plot, facing)
    for (let y = -38; y <= -6; y++) {
      // Gives the half-width of a circle row: 16 at the centre and 4 at y = -38. Dividing by 16.5
      // instead of 16 keeps the first and last rows from shrinking to nothing.
      const halfWidth = Math.round(16 * Math.sqrt(1 - ((y + 22) / 16.5) ** 2))
      // This row is one cell wider on either side than the dial row painted over it, which leaves
      // a rim.
      row(y, halfWidth + 1, lc)
      row(y, halfWidth, dial)
    }
    for (let hour = 0; hour < 12; hour++) pixelRay(0, -22, (hour * Math.PI) / 6, 13, 16, () => d)
    plot(0, -34, 1, 12, d)
    pixelRay(0, -22, time - Math.PI / 2, 1, 15, () => d)
    for (let y = -18; y <= 3; y++) {
      // The collar widens upwards, from 11 at y = -15 to 14 at y = -18. Below it the cape widens
      // slowly from 10 to 13, and only the rows below y = -3 sway.
      if (y < -14) row(y, 10 + (-14 - y), shade(c, 0.15))
      else row(y, 10 + Math.round(0.15 * (y + 14)), c, y > -3 ? cellSwayAt(time) : 0)
    }
  },

  item(ctx, time, pixel, plot) {
    // At time 65.4 this is 54. The text has two characters even below ten, which both the digit
    // positions and the printed clock rely on.
    const seconds = secondsLeft(time)
    if (pixel) {
      plot(-11, -31, 22, 2, a)
      plot(-7, -43, 14, 12, a)
      plot(-7, -43, 2, 12, '#fff0a0')
      plot(-7, -36, 14, 4, c)
      // Splits the text into digits, so "07" becomes 0 and 7. The second digit starts 5 cells to
      // the right of the first.
      Array.from(seconds, Number).forEach((digit, index) => {
        // The band has room for only four of a digit's five rows.
        DIGIT_FONT_3X5[digit]!.slice(0, 4).forEach((bits, row) => {
          for (let column = 0; column < 3; column++) {
            // The highest of the three bits is the left column. A row of binary 101 lights columns
            // 0 and 2.
            if (bits & (4 >> column)) plot(-4 + 5 * index + column, -36 + row, 1, 1, digits)
          }
        })
      })
      return
    }
    fillStroke(ellipse(ctx, 0, -30.5, 12, 2.2), a)
    fillStroke(polygon(ctx, [-7, -44, 7, -44, 7, -30.5, -7, -30.5]), a)
    fillRectColor(ctx, -5.8, -43, 1.6, 11, 'rgba(255,255,255,.4)')
    fillRectColor(ctx, -7, -37, 14, 4, c)
    // A monospace font keeps the centred text from shifting sideways as the digits change.
    ctx.font = 'bold 3.6px monospace'
    ctx.textAlign = 'center'
    ctx.fillStyle = digits
    ctx.fillText(`00:${seconds}`, 0, -33.8)
  },

  extras({ ctx, orbitAround, dotAt }) {
    orbitAround(6, 15, 5, 0.5, -38, (x, y, index, isInFront) => {
      atOpacity(ctx, isInFront ? 1 : 0.4, () => dotAt(x, y, 0.8, index % 2 ? '#ffd23a' : '#c8c8ff'))
    })
  },

  trail(ctx, x, y, fullSize, serial, _time, age) {
    // Half the usual size: larger coupons would merge into one golden cloud.
    const size = fullSize / 2
    withTransform(ctx, x, y + 6 * age, 0.5 * serial + 2 * age, () => {
      fillRectColor(ctx, -1.5 * size, -0.8 * size, 3 * size, 1.6 * size, a)
      // Places three holes half a size apart across the coupon's height. Subtracting 0.15 centres
      // each 0.3 square on its position.
      for (const hole of [-1, 0, 1]) fillRectColor(ctx, 0.6 * size, 0.5 * size * hole - 0.15, 0.3, 0.3, c)
      fillRectColor(ctx, -1.2 * size, -0.3 * size, 1.4 * size, 0.25 * size, '#fff4c0')
    })
  },
}
