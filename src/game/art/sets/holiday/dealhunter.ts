/*
 * Paints hanging price tags, a hood, scanning glasses and drifting banknotes, in smooth or cell
 * style. The pixel methods simplify the shapes of their smooth partners, while item and extras
 * choose the style by a flag. Swinging comes from rotating about the top of a string, or from
 * moving by one cell in the pixel version. The functions keep no state and work from the time,
 * phase or age they are given.
 */
import { fillCircle, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import {
  atOpacity,
  fill,
  fillStroke,
  line,
  polygon,
  roundedBox,
  withTransform,
} from '#game/art/paint/paths.ts'
import { mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { bothSides, coloursOfSet, swayAt } from '#game/art/sets/setKit.ts'
import { positiveMod } from '#game/model/numbers.ts'

const { c, lc, a, b } = coloursOfSet('dealhunter')
const string = '#f4f4f4'
const twine = '#d8d2c2'
const banknote = '#3ac84a'

export const dealhunter: SetArt = {
  front(ctx, time) {
    line(polygon(ctx, [-6, -5, 6, -5, 7, -1, -7, -1]), lc, 0.7)
    bothSides(ctx, () => {
      line(polygon(ctx, [2, -16.5, 2.4, -11], false), string, 0.7)
      fillCircle(ctx, 2.4, -10.6, 0.5, string)
    })
    // The origin is the string's top, so the tag hangs from a fixed point. The angle runs from 0
    // to 0.7, so the tag swings to one side only.
    withTransform(ctx, -5, -13, 0.35 + 0.35 * Math.sin(3 * time), () => {
      line(polygon(ctx, [0, 0, 0, 3], false), b, ctx.lineWidth)
      fillStroke(polygon(ctx, [-2.6, 3, 2.6, 3, 2.6, 8, -2.6, 8]), a)
      ctx.font = 'bold 3px sans-serif'
      ctx.textAlign = 'center'
      ctx.fillStyle = b
      // The last argument limits the text to 4.8 units, so a wide fallback font still fits the
      // tag's width of 5.2.
      ctx.fillText('-70%', 0, 6.6, 4.8)
    })
  },

  pixFront(plot, time) {
    plot(-4, -5, 8, 3, lc)
    plot(-2, -12, 1, 4, string)
    plot(1, -12, 1, 4, string)
    // The tag and its two marks share this offset and must keep doing so, or the marks would slide
    // across the tag.
    const hop = Math.floor(4 * time) % 2
    plot(-6 + hop, -9, 4, 4, a)
    plot(-5 + hop, -8, 2, 1, b)
    plot(-5 + hop, -6, 2, 1, b)
  },

  sil(ctx, time, facing) {
    // Only the lower outer corner contains the sway, so the rest of the hood stays fixed.
    const hood = [7, -16, 14, -14, 16 + swayAt(time), 4, 9, 2, 7, -8]
    bothSides(
      ctx,
      (side) => {
        fillStroke(polygon(ctx, hood), lc)
        ctx.lineWidth = 0.6
        for (const [x, y, lean] of [
          [12, -13, 0.4],
          [15, -6, -0.3],
        ] as const) {
          // Using x as the phase offset keeps the two tags on a side from swinging together.
          withTransform(ctx, x, y, lean + 0.25 * Math.sin(4 * time + x), () => {
            line(polygon(ctx, [0, 0, 0, 2], false), twine, 0.5)
            fillStroke(polygon(ctx, [-2, 2, 2, 2, 2, 6, 0, 7.4, -2, 6]), a)
            // Undoes the mirroring, so that the lines of text start on the left on both sides.
            fillRectColor(ctx, -1.2 * side, 3.4, 2.4 * side, 0.6, '#ffffff')
            // For side -1 the bar starts at 1.2 with width -1.6 and ends at -0.4; mirrored, that
            // reads as -1.2 to 0.4. The shorter width makes it look like the last line of a text.
            fillRectColor(ctx, -1.2 * side, 4.6, 1.6 * side, 0.6, '#ffffff')
          })
        }
      },
      facing,
    )
  },

  pixSil(plot, time, facing, shade) {
    const { P, both } = mirrorPlot(plot, facing)
    const frame = Math.floor(6 * time)
    both((side) => {
      for (let y = -12; y <= 2; y++) {
        // The inner edge stays at 6 while the width grows from 4 cells at the top to 8 at the
        // bottom.
        P(side, 6, y, 4 + Math.round(0.3 * (y + 12)), 1, y % 2 ? lc : shade(lc, -0.1))
      }
      for (const [start, y] of [
        [11, -11],
        [13, -5],
      ] as const) {
        // A tag spends two frames out and two frames in. The starts 11 and 13 differ by half the
        // cycle of four, so one tag is out while the other is in.
        const x = start + (positiveMod(frame + start, 4) > 1 ? 1 : 0)
        P(side, x, y, 1, 1, twine)
        P(side, x - 1, y + 1, 3, 4, a)
        P(side, x, y + 2, 1, 1, '#ffffff')
      }
    })
  },

  item(ctx, time, pixel, plot) {
    // This maps the sine to 0 to 1, so the beam stays within the height of the lenses in both
    // styles.
    const scan = (Math.sin(3 * time) + 1) / 2
    if (pixel) {
      plot(-10, -25, 20, 5, a)
      plot(-10, -25, 20, 1, '#fff08a')
      plot(-8, -24, 6, 3, c)
      plot(2, -24, 6, 3, c)
      plot(-9, -24 + Math.round(2 * scan), 18, 1, b)
      plot(10, -24, 2, 2, lc)
      return
    }
    fillStroke(roundedBox(ctx, -10.5, -26, 21, 6, 2), a)
    fillRectColor(ctx, -8.5, -24.8, 7, 3.6, c)
    fillRectColor(ctx, 1.5, -24.8, 7, 3.6, c)
    // The beam travels from -24.5 to -21.5 and is drawn after the lenses so that it lies over
    // them.
    const y = -24.5 + 3 * scan
    atOpacity(ctx, 0.9, () => line(polygon(ctx, [-9, y, 9, y], false), b, 0.8))
  },

  extras({ ctx, pixel, cell, streamParticles }) {
    streamParticles(4, 8, 10, -26, 18, 0.6, (x, y, _index, phase) => {
      // The notes fade as their phase grows and are invisible when it reaches 1.
      atOpacity(ctx, 1 - phase, () => {
        if (pixel) {
          cell(x, y, banknote, 2, 1)
          return
        }
        fillRectColor(ctx, x - 1.4, y - 0.8, 2.8, 1.6, banknote)
        fillRectColor(ctx, x - 0.3, y - 0.5, 0.6, 1, '#c8ffd0')
      })
    })
  },

  trail(ctx, x, y, fullSize, serial, time, age) {
    // Half the usual size: larger tags would merge into one yellow cloud.
    const size = fullSize / 2
    withTransform(ctx, x, y + 6 * age, 0.5 * Math.sin(3 * time + serial), () => {
      // The tag is a box with a point on the right, and its hole sits where the point begins. All
      // measures scale with size, so the parts stay aligned.
      const [left, shoulder, tip] = [-1.4 * size, 0.8 * size, 1.6 * size]
      fill(polygon(ctx, [left, -size, shoulder, -size, tip, 0, shoulder, size, left, size]), a)
      fillCircle(ctx, 0.8 * size, 0, 0.25 * size, c)
      fillRectColor(ctx, -size, -0.2 * size, 1.2 * size, 0.4 * size, b)
    })
  },
}
