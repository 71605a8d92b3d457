/*
 * Paints a fish costume: shimmering scales, fins at the back, a pearl headdress with seaweed, two
 * fish circling the head and a trail of small fish. Rows and columns of scales are loops whose
 * indices shift the phase of a wave, so light appears to run across the cloth. The fins share one
 * sway value for web, rays and pearl, which keeps them joined. Fish are drawn nose to the right
 * around their own origin and then placed, flipped or turned.
 */
import { fillCircle } from '#game/art/paint/artPrimitives.ts'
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
import { mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { bothSides, cellSwayAt, coloursOfSet, radialFade, swayAt } from '#game/art/sets/setKit.ts'
import { positiveMod } from '#game/model/numbers.ts'

const { c, lc, d, a, b } = coloursOfSet('pisces')

export const pisces: SetArt = {
  front(ctx, time) {
    for (let row = 0; row < 5; row++) {
      for (let scale = -4; scale <= 4; scale++) {
        // An angle in degrees, which the factor 0.0174 turns roughly into radians. The hue
        // therefore swings between 160 and 240, and neighbouring scales lag by 30 degrees, rows by
        // 50.
        const shimmer = positiveMod(40 * time + 30 * scale + 50 * row, 360)
        const hue = 200 + 40 * Math.sin(0.0174 * shimmer)
        // Odd rows move by half a scale's width, so the scales are staggered like roof tiles.
        const x = 2.4 * scale + (row % 2 ? 1.2 : 0)
        fill(ellipse(ctx, x, -15 + 3 * row, 1.4, 1.4, 0, 0, Math.PI), `hsl(${hue},70%,${60 + 3 * row}%)`)
      }
    }
    const hem = Array.from({ length: 19 }, (_, at) => [
      at - 9,
      -1.2 + 0.8 * Math.sin(1.2 * (at - 9) + 4 * time),
    ])
    line(polygon(ctx, hem.flat(), false), a, 0.9)
    fillCircle(ctx, 0, -16, 1.6, b)
    fillCircle(ctx, -0.5, -16.5, 0.5, '#ffffff')
  },

  pixFront(plot, time) {
    const frame = Math.floor(4 * time)
    for (let row = 0; row < 5; row++) {
      const isOdd = row % 2 === 1
      for (let scale = -3; scale <= 3; scale++) {
        const x = 2 * scale + (isOdd ? 0 : -1)
        // Scales with the same sum of scale and row flash together, as diagonal stripes. In frame
        // 0 these are scale 0 in row 0, scale -1 in row 1 and scales -2 and 3 in row 2.
        const isWhite = positiveMod(frame + scale + row, 5) === 0
        plot(x, -11 + 2 * row, 2, 1, isWhite ? '#ffffff' : isOdd ? lc : c)
        plot(x, -10 + 2 * row, 1, 1, c)
        plot(x + 1, -10 + 2 * row, 1, 1, d)
      }
    }
    // The remainder must not be negative, as -1 would lift a piece above the hem. In frame 0, x -6
    // gives 1 and lands on row -1, while x -4 gives 0 and stays on row -2.
    for (let x = -6; x <= 4; x += 2) plot(x, -2 + positiveMod(frame + x / 2, 2), 2, 1, a)
  },

  sil(ctx, time, facing) {
    const sway = swayAt(time)
    const fin = [
      [19, -15, 22 + sway, -2],
      [18, -1, 14 + sway, 4],
      [11, -1, 7, -4],
    ]
    bothSides(
      ctx,
      () => {
        fillStroke(curve(ctx, [8, -15], fin), 'rgba(138,176,255,.7)')
        for (let ray = 0; ray < 5; ray++) {
          const [x, y] = [
            [17.4, -11.5],
            [19.8, -8],
            [20.8, -3.6],
            [17.6, -0.4],
            [14.6, 2],
          ][ray]!
          // The rays fan out from the body to the fin's edge. Only their outer ends take the sway,
          // so they bend with the web but stay rooted.
          line(polygon(ctx, [9, -12 + 1.8 * ray, x! + sway, y!], false), a, 0.6)
        }
        fillCircle(ctx, 14 + sway, 4, 1.2, b)
      },
      facing,
    )
  },

  pixSil(plot, time, facing, shade) {
    const { P, both } = mirrorPlot(plot, facing)
    const sway = cellSwayAt(time)
    both((side) => {
      for (let y = -11; y <= 3; y++) {
        // The fin grows from 2 cells at the top to 7 at y 0; below that the second term outweighs
        // the growth and narrows it to 5 at y 3.
        const length = Math.round(2 + 0.45 * (y + 11) - 1.2 * Math.max(0, y))
        const start = 6 + Math.max(0, Math.round(0.3 * (y + 4))) + (y > -4 ? sway : 0)
        for (let x = start; x < start + length; x++) {
          const web = positiveMod(x + y, 3) === 0 ? a : x % 2 ? '#8ab0ff' : '#b8d0ff'
          P(side, x, y, 1, 1, x === start + length - 1 ? shade('#8ab0ff', -0.3) : web)
        }
      }
      P(side, 12 + sway, 3, 2, 2, b)
      P(side, 12 + sway, 3, 1, 1, '#ffffff')
    })
  },

  item(ctx, time, pixel, plot) {
    if (pixel) {
      // An item is given no facing, so the mirroring uses a fixed 1.
      const { P, both } = mirrorPlot(plot, 1)
      both((side) => {
        for (let leaf = 0; leaf < 5; leaf++) {
          const x = 9 + Math.round(Math.sin(3 * time + leaf))
          P(side, x, -33 - 2 * leaf, 1, 2, leaf % 2 ? '#3ab0a0' : '#7af0d0')
        }
      })
      for (let pearl = -5; pearl <= 5; pearl++) {
        const y = -31 - Math.round(3 * Math.cos(0.28 * pearl))
        plot(2 * pearl - 1, y, 2, 2, pearl % 2 ? '#ffd0f0' : '#fff0fa')
      }
      plot(-1, -36, 2, 2, '#8af4ff')
      return
    }
    bothSides(ctx, () => {
      const strand = Array.from({ length: 6 }, (_, step) => [
        8 + (step > 0 ? 1.4 * Math.sin(3 * time + step) : 0),
        -30 - 2.2 * step,
      ])
      line(polygon(ctx, strand.flat(), false), '#3ab0a0', 1.4)
    })
    ctx.lineWidth = 0.8
    for (let pearl = -5; pearl <= 5; pearl++) {
      const [x, y] = [2.1 * pearl, -30.5 - 3 * Math.cos(0.28 * pearl)]
      const shine = radialFade(ctx, x, y, 1.25, '#ffffff', pearl % 2 ? '#ffc8ec' : '#c8e8ff')
      fillStroke(ellipse(ctx, x, y, 1.25), shine)
    }
    fillStroke(polygon(ctx, [0, -38.5, 1.6, -36, 0, -33.5, -1.6, -36]), '#8af4ff')
  },

  extras({ ctx, time, pixel, cell, orbitAround }) {
    // On a lower orbit, the fish would swim across the hero's eyes.
    orbitAround(2, 14, 4, 1.4, -32, (x, y, fish, isInFront) => {
      const colour = fish ? '#ff9ad8' : '#7af0d0'
      // The fish face the direction in which they swim: to the left in front of the head, to the right behind it.
      const heading = isInFront ? -1 : 1
      if (pixel) {
        // Rounds once for body, highlight and tail, so that they can't drift apart by a cell. The
        // tail then sits 2 cells before the body or directly after its 4 cells, opposite to the
        // heading.
        const left = Math.round(x) - 2
        cell(left, y, colour, 4, 2)
        cell(left + 1, y, '#ffffff', 2, 1)
        cell(heading > 0 ? left - 2 : left + 4, Math.round(y) + (Math.floor(6 * time) % 2), colour, 2, 1)
        return
      }
      atOpacity(ctx, isInFront ? 1 : 0.55, () =>
        withTransform(ctx, x, y, 0, () => {
          // Flips the fish around its own origin, so the shapes below need to be described only
          // for a fish that swims to the right.
          ctx.scale(heading, 1)
          ctx.lineWidth = 0.6
          const flick = 0.6 * Math.sin(8 * time)
          fillStroke(polygon(ctx, [-2.4, 0, -4.6, -1.6 + flick, -4.6, 1.6]), colour)
          fillStroke(ellipse(ctx, 0, 0, 3, 1.4), colour)
          fillCircle(ctx, 1.7, -0.3, 0.45, '#ffffff')
        }),
      )
    })
  },

  trail(ctx, x, y, size, serial, _time, age) {
    const turn = 6 * age + serial
    const colour = serial % 2 ? 'rgba(122,240,208,.9)' : 'rgba(255,154,216,.9)'
    const [fishX, fishY] = [x + 2 * size * Math.cos(turn), y + 6 * age + size * Math.sin(turn)]
    // A quarter turn beyond the position's angle points along the path, so the nose leads. At turn
    // 0 the fish is at the right of its loop and heads down.
    withTransform(ctx, fishX, fishY, turn + Math.PI / 2, () => {
      fill(ellipse(ctx, 0, 0, 1.3 * size, 0.6 * size), colour)
      fill(polygon(ctx, [-size, 0, -2.2 * size, -0.7 * size, -2.2 * size, 0.7 * size]), colour)
    })
  },
}
