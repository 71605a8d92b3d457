/*
 * Paints a turkey costume with a spread tail fan, a scaled breast and a horn of plenty at the hip.
 * sil and pixSil take their directions from the same featherAngles, so both styles open the fan
 * equally far. The emblem methods draw a separate, smaller fan of seven feathers. hip is the
 * common origin for the horn in item and for the glow and orbiting kernels in extras, so changing
 * it moves them together.
 */
import { fillCircle, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import { curve, ellipse, fill, fillStroke, line, polygon, withTransform } from '#game/art/paint/paths.ts'
import { facingFactors, mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { coloursOfSet } from '#game/art/sets/setKit.ts'
import { positiveMod } from '#game/model/numbers.ts'

const { c, lc, d, a, b } = coloursOfSet('turkey')
const fanColours = [lc, a, c, b] as const
const scaleColours = [lc, c, a, d] as const
const kernels = ['#7a3aa8', '#e8a020', '#c8402a'] as const
const orange = '#f08a2a'
const grape = '#7a3a9a'
const corn = '#ffd23a'
const cream = '#fff7ea'

/**
 * The angles run from 1.02 to 1.92 times PI. On a canvas y grows downwards, so this range lies
 * above the centre and opens the fan upwards.
 */
const featherAngles = Array.from({ length: 13 }, (_, feather) => Math.PI * (1.02 + 0.075 * feather))

/** The position of the horn of plenty, on the hero's right hip. */
const hip = { x: 14, y: 10 }

export const turkey: SetArt = {
  front(ctx, time) {
    for (let row = 0; row < 4; row++) {
      for (let column = -4; column <= 4; column++) {
        // Odd rows are shifted by about half a column, so that the scales interlock like roof
        // tiles.
        const [x, y] = [2.3 * column + 1.1 * (row % 2), -16 + 3.4 * row]
        const scale = curve(ctx, [x - 1.2, y], [[x, y + 3.6, x + 1.2, y]])
        // row + column can be negative, and a plain remainder would then miss the list. Row 0 with
        // column -3 gives index 1. Equal sums share a colour, which makes diagonal bands.
        fill(scale, scaleColours[positiveMod(row + column, 4)]!)
      }
    }
    const swing = 0.8 * Math.sin(5 * time)
    // Only the lower part moves with swing; the top stays fixed between (-1, -10) and (1, -10), so
    // the wattle dangles from there.
    const wattle = [
      [swing - 1.6, -5, swing, -3.5],
      [swing + 1.6, -5, 1, -10],
    ]
    fillStroke(curve(ctx, [-1, -10], wattle), a)
    fillRectColor(ctx, -10, -2.6, 20, 1.6, b)
  },

  pixFront(plot, time) {
    for (let row = 0; row < 4; row++) {
      for (let column = -3; column <= 3; column++) {
        const colour = scaleColours[positiveMod(row + column, 4)]!
        plot(2 * column + (row % 2) - 1, -12 + 2 * row, 2, 2, colour)
      }
    }
    plot(0, -12, 1, 3 + (Math.floor(4 * time) % 2), a)
    plot(-6, -3, 12, 1, b)
  },

  sil(ctx, time, facing) {
    const { sc } = facingFactors(facing)
    // Turns a distance and an angle around (0, -6) into a point. sc narrows x alone, so the fan
    // folds together sideways as the hero turns and keeps its height.
    const at = (radius: number, angle: number) =>
      [sc * radius * Math.cos(angle), -6 + radius * Math.sin(angle)] as const
    ctx.lineWidth = 0.8
    featherAngles.forEach((angle, index) => {
      const length = 21 + 2 * (index % 2) + 0.6 * Math.sin(2 * time + index)
      // The feather leaves the centre at radius 6, widens to 0.12 radians on either side near its
      // end and returns slightly apart from its start, which gives it a blunt foot.
      const edges = [
        [...at(length, angle - 0.12), ...at(length, angle)],
        [...at(length, angle + 0.12), ...at(6, angle + 0.09)],
      ]
      fillStroke(curve(ctx, at(6, angle - 0.09), edges), index % 2 ? c : lc)
      // A short arc at 70 percent of the length, so this mark runs across the feather rather than
      // along it.
      const shaft = ellipse(ctx, 0, -6, 0.7 * length * sc, 0.7 * length, 0, angle - 0.05, angle + 0.05)
      line(shaft, d, 1.2)
      fillCircle(ctx, ...at(length - 3, angle), 1.3, a)
    })
  },

  pixSil(plot, _time, facing) {
    const { pixelRay } = mirrorPlot(plot, facing)
    featherAngles.forEach((angle, index) => {
      const length = 18 + 2 * (index % 2)
      const colourOf = (step: number) => {
        // The tests go from the tip inwards, and the first match wins. With length 18, steps above
        // 15 are the tip, steps above 13 up to 15 the band, and lower ones the feather's own
        // colour.
        if (step > length - 3) return a
        if (step > length - 5) return d
        return index % 2 ? c : lc
      }
      pixelRay(0, -6, angle, 5, length, colourOf, 2, 2)
    })
  },

  emblem(ctx, time) {
    for (let feather = 0; feather < 7; feather++) {
      const angle = Math.PI * (1.1 + 0.13 * feather) + 0.03 * Math.sin(2 * time)
      const [x, y] = [10 * Math.cos(angle), -8 + 10 * Math.sin(angle)]
      // The long radius of 5 belongs to the ellipse's y axis, so a quarter turn is added to point
      // it outwards along the angle.
      fill(ellipse(ctx, x, y, 2, 5, angle + Math.PI / 2), fanColours[feather % 4]!)
    }
  },

  pixEmblem(plot) {
    for (let feather = 0; feather < 7; feather++) {
      // The distance from the middle feather lowers the others: feather 3 starts at -14 and the
      // outermost at -11, which rounds off the fan.
      plot(-7 + 2 * feather, -14 + Math.abs(feather - 3), 2, 6, fanColours[feather % 4]!)
    }
  },

  itemLayer: 'front',

  item(ctx, time, pixel, plot) {
    const bob = 0.6 * Math.sin(2 * time)
    if (pixel) {
      const cells = (x: number, y: number, w: number, h: number, colour: string) =>
        plot(hip.x + x, hip.y + y, w, h, colour)
      // Draws a dark rim first: without it, the horn would blend into the brown feathers behind it.
      for (const rim of [1, 0]) {
        for (let column = 0; column < 11; column++) {
          // The horn widens from 2 cells at its tip to 9 at its mouth. Taking off half the height
          // centres each column on a line that sinks by 4 rows over the length.
          const height = 2 + Math.floor(0.7 * column)
          const y = -20 + Math.round(0.4 * column) - Math.floor(height / 2)
          // In the rim pass each column is 3 wide and starts one cell further left, so it sticks
          // out by a cell all round once the real horn is drawn over it.
          const [left, width] = [column - 15 - rim, 1 + 2 * rim]
          cells(left, y - rim, width, height + 2 * rim, rim ? '#3a1e0c' : '#f0c880')
          if (!rim) cells(left, y + height - 2, width, 2, '#c08a40')
        }
      }
      cells(-4, -19 + bob, 4, 4, orange)
      cells(-4, -15, 4, 3, '#e0303a')
      cells(0, -17, 3, 3, grape)
      cells(0, -20, 3, 3, '#b070d8')
      cells(-1, -21, 1, 3, corn)
      // The highlight repeats the orange fruit's bob, so that it stays in the fruit's corner.
      cells(-4, -19 + bob, 1, 1, cream)
      return
    }
    // Moves the origin to the hip, so the numbers inside are offsets from it, just as cells adds
    // hip in the pixel branch. The inner transform tilts the horn alone; the fruit is placed
    // upright afterwards, over its mouth.
    withTransform(ctx, hip.x, hip.y, 0, () => {
      withTransform(ctx, -6, -18, -0.4, () => {
        fillStroke(
          curve(
            ctx,
            [-9, -3],
            [
              [-4, -6, 4, -5],
              [4, 4],
              [-4, 3, -9, -3],
            ],
          ),
          '#b8843e',
        )
        for (const x of [-6, -4, -2, 0, 2]) {
          line(polygon(ctx, [x, -4.5, x + 1, 3.5], false), '#7a5420', 0.6)
        }
      })
      fillCircle(ctx, -1, -18 + bob, 2.2, orange)
      fillCircle(ctx, 2, -16 + bob, 1, grape)
      fillCircle(ctx, 3, -18 + bob, 1, grape)
      fillCircle(ctx, 1.5, -14 + bob, 1, grape)
      fill(ellipse(ctx, -3, -14 + bob, 0.9, 2.2, 0.4), corn)
      fillCircle(ctx, -3.4, -17.4, 1.5, cream)
    })
  },

  extras({ orbitAround, dotAt, glowAt }) {
    orbitAround(5, 6, 2, 1.5, hip.y - 18, (x, y, index) => dotAt(x, y, 1.2, kernels[index % 3]!), hip.x)
    glowAt(hip.x, hip.y - 16, 8, 'rgba(232,160,32,.35)')
  },

  trail(ctx, x, y, size, serial, _time, age) {
    // The turn depends on serial and not on time, so each falling kernel keeps its own angle.
    withTransform(ctx, x, y + 9 * age, 0.7 * serial, () => {
      const [half, foot] = [0.6 * size, 0.8 * size]
      const edges = [
        [size, -0.4 * size, half, foot],
        [-half, foot],
        [-size, -0.4 * size, 0, -size],
      ]
      fill(curve(ctx, [0, -size], edges), serial % 4 ? '#ffc830' : '#fff0a0')
    })
  },
}
