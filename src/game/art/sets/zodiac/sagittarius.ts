/*
 * Paints an archer's costume: a starry collar with belts and a strap, a cape that carries a
 * constellation, a quiver of three arrows, a drawn bow beside the head and a trail of arrows. The
 * cape falls to one side, so its smooth outline is one shape scaled by the facing instead of two
 * mirrored halves. Constellation points are stored without movement and get the same sway as the
 * cape when they are painted. The arrows' colours come from one list in both styles, and its order
 * also sets their places and twinkling.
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
  roundedBox,
  withTransform,
} from '#game/art/paint/paths.ts'
import { facingFactors, mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { cellSwayAt, coloursOfSet, swayAt } from '#game/art/sets/setKit.ts'

const { d, a, b } = coloursOfSet('sagittarius')
const cape = '#2a2a7a'
const leather = '#c88a3a'
const pink = '#ff8ad0'
const blue = '#8ad8ff'
const arrowColours = [pink, blue, '#ffffff'] as const

export const sagittarius: SetArt = {
  front(ctx) {
    const collar = [
      [0, -22, 11, -16],
      [10, -12],
      [0, -15, -10, -12],
    ]
    fill(curve(ctx, [-11, -16], collar), a)
    for (const [x, y] of [
      [-6, -15.5],
      [3, -16.4],
      [7, -14.6],
    ] as const) {
      fillCircle(ctx, x, y, 0.45, '#ffffff')
    }
    fillRectColor(ctx, -0.5, -12, 1, 12, d)
    for (const y of [-9, -5]) {
      fillRectColor(ctx, -3, y, 6, 1.6, leather)
      fillRectColor(ctx, -1, y + 0.3, 2, 1, d)
    }
    // Comes last, because the strap runs over the belts and the middle seam.
    line(polygon(ctx, [-9, -11, 9, -1], false), b, 0.9)
  },

  pixFront(plot) {
    plot(-7, -12, 14, 2, a)
    plot(-5, -12, 1, 1, '#ffffff')
    plot(3, -12, 1, 1, '#ffffff')
    plot(0, -10, 1, 9, d)
    for (const y of [-8, -5]) {
      plot(-2, y, 4, 1, leather)
      plot(0, y, 1, 1, d)
    }
    // The slope of 0.7 never skips a row between two columns, so the strap has no gaps. It falls
    // from y -9 to y -1.
    for (let step = 0; step < 12; step++) plot(-6 + step, -9 + Math.round(0.7 * step), 1, 1, b)
  },

  sil(ctx, time, facing) {
    const { sc } = facingFactors(facing)
    const sway = swayAt(time)
    const outline = [
      [0, -20, 9 * sc, -17],
      [20 * sc, -10, 22 * sc + 2 * sway, 6],
      [13 * sc + sway, 6, 4 * sc, 1],
      [-3 * sc, 5, -10 * sc, 3],
      [-11 * sc, -8, -9 * sc, -17],
    ]
    fillStroke(curve(ctx, [-9 * sc, -17], outline), cape)
    const stars = constellation.map(([x, y]) => [x * sc + sway, y] as const)
    line(polygon(ctx, stars.flat(), false), 'rgba(200,220,255,.6)', 0.5)
    stars.forEach(([x, y], star) => {
      fillCircle(ctx, x, y, Math.sin(5 * time + star) > 0.6 ? 1.1 : 0.7, '#ffffff')
    })
    fillStroke(ellipse(ctx, 0, -17, 1.6), leather)
  },

  pixSil(plot, time, facing, shade) {
    const { pt } = mirrorPlot(plot, facing)
    const { ws, flip } = facingFactors(facing)
    const frame = Math.floor(6 * time)
    const sway = cellSwayAt(time)
    for (let y = -12; y <= 4; y++) {
      const left = Math.round(-7 * ws)
      const right = Math.round((8 + Math.round(0.55 * (y + 12)) + (y > -6 ? sway : 0)) * ws)
      const colour = shade(cape, y === -12 ? 0.3 : y % 2 ? 0 : -0.12)
      // For the flipped side, the row starts at -right and keeps its width, which mirrors it
      // around 0. With ws 1 and no sway, the top row covers -7 to 8, or -8 to 7 when flipped.
      plot(flip > 0 ? left : -right, y, right - left, 1, colour)
    }
    cellConstellation.forEach(([x, y], star) => {
      const next = cellConstellation[star + 1]
      // Marks the line between two stars with a single cell halfway; between (5, -9) and (8, -6)
      // that is (6.5, -7.5) before the sway. The last star has no successor and gets no such cell.
      if (next) pt((x + next[0]) / 2 + sway, (y + next[1]) / 2, 'rgba(200,220,255,.55)')
      // With five stars, exactly one is tinted in a frame, and the tint steps backwards through
      // the list.
      pt(x + sway, y, (star + frame) % 5 === 0 ? '#c8dcff' : '#ffffff')
    })
    plot(-1, -13, 3, 2, leather)
    plot(-1, -13, 1, 1, '#ffe0a0')
  },

  item(ctx, time, pixel, plot) {
    if (pixel) {
      for (let row = 0; row < 12; row++) {
        plot(-17 + Math.round(row / 3), -14 - row, 3, 1, row % 4 === 3 ? leather : '#8a5a2a')
      }
      arrowColours.forEach((colour, arrow) => {
        const [x, y] = [-12 + 2 * arrow, -30 + arrow]
        const shines = Math.sin(4 * time + 2 * arrow) > 0
        plot(x, y + 1, 1, 4, shines ? colour : '#5a5ab0')
        plot(x - 1, y, 3, 1, shines ? '#ffffff' : colour)
      })
      return
    }
    withTransform(ctx, -13, -20, -0.45, () => {
      arrowColours.forEach((colour, arrow) => {
        const x = 1.4 * (arrow - 1)
        // The shafts start at y -7, inside the quiver, whose box reaches up to -9. Painting the
        // box afterwards hides their lower ends.
        line(polygon(ctx, [x, -7, x, -14], false), '#5a3412', 0.6)
        atOpacity(ctx, 0.8 + 0.2 * Math.sin(4 * time + 3 * x), () =>
          fill(polygon(ctx, [x - 1.1, -14, x, -17, x + 1.1, -14]), colour),
        )
      })
      fillStroke(roundedBox(ctx, -2.4, -9, 4.8, 15, 1.4), '#8a5a2a')
      for (const y of [-6.4, 2.4]) fillRectColor(ctx, -2.4, y, 4.8, 1.2, leather)
    })
  },

  extras({ ctx, time, pixel, cell, glowAt }) {
    if (pixel) {
      for (let part = 0; part < 9; part++) {
        const angle = -1 + 0.25 * part
        cell(14 + 3 * Math.cos(angle), -22 + 8 * Math.sin(angle), part % 3 ? blue : '#ffffff', 1, 2)
      }
      cell(10, -22, pink, 6, 1)
      cell(16, -22, '#ffffff')
      return
    }
    const y = -22 + Math.sin(2 * time)
    // Finds the ends of the bow from the same centre, radius and angle of 1.1 as the arc below, so
    // that the string meets its tips. If one of them changes, the others must follow.
    const [endX, reach] = [12 + 9 * Math.cos(1.1), 9 * Math.sin(1.1)]
    line(polygon(ctx, [endX, y - reach, 9, y, endX, y + reach], false), 'rgba(255,255,255,.8)', 0.4)
    line(ellipse(ctx, 12, y, 9, 9, 0, -1.1, 1.1), blue, 1.2)
    line(polygon(ctx, [9, y, 24, y], false), pink, 0.8)
    glowAt(24, y, 2.6, 'rgba(255,255,255,.95)')
  },

  trail(ctx, x, y, size, serial, _time, age) {
    // The arrow points upwards but sinks as it ages, like something left behind by a climb.
    withTransform(ctx, x, y + 8 * age, 0, () => {
      line(polygon(ctx, [0, 2 * size, 0, -1.2 * size], false), serial % 2 ? pink : blue, 0.8)
      fill(polygon(ctx, [-0.7 * size, -1.2 * size, 0, -2 * size, 0.7 * size, -1.2 * size]), '#ffffff')
    })
  },
}

/**
 * Declared after the object that uses it, which works because it is read only when the cape is
 * painted. Reading it while the module still loads would throw an error.
 */
const constellation = [
  [6, -12],
  [11, -8],
  [16, -9],
  [18, -3],
  [13, 0],
] as const

/**
 * The constellation on the pixel cape. It is closer to the body than in the smooth style, because the cape is narrower.
 */
const cellConstellation = [
  [5, -9],
  [8, -6],
  [10, -7],
  [12, -1],
  [8, 1],
] as const
