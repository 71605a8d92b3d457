/*
 * Draws a mirrored front, a fan of plumes behind the hero and a feathered accessory, each in a
 * smooth and a pixel version, plus a trail. The fan angles are worked out once on load and shared
 * by `sil` and `pixSil`, so both styles keep the same number of plumes and stones. All movement
 * comes from `time`, through sines for swaying and through `Math.floor` for lights that jump from
 * one step to the next.
 */
import { fillCircle, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import { curve, fillStroke, line, polygon, withTransform } from '#game/art/paint/paths.ts'
import { facingFactors, mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { coloursOfSet } from '#game/art/sets/setKit.ts'
import { positiveMod } from '#game/model/numbers.ts'

const { c, lc, a, b } = coloursOfSet('alegoria')
const lit = '#fff8c0'
const pink = '#ff4ab8'
const fanColours = [a, lc, b] as const
const plumeColours = [a, b, '#ff8ae8', lc] as const
const confetti = [a, b, '#ff8ae8'] as const

/** The mirror tiles that are a shade darker, by column and row. */
const darkMirrors: ReadonlySet<string> = new Set(['0 0', '5 0', '4 1'])

/**
 * Canvas y points down, so angles between π and 2π point upwards. These run from 1.08π to 1.92π,
 * evenly to both sides of straight up at 1.5π.
 */
const fanAngles = Array.from({ length: 11 }, (_, plume) => Math.PI * (1.08 + 0.084 * plume))
const rhinestoneAngles = Array.from({ length: 9 }, (_, stone) => Math.PI * (1.1 + 0.1 * stone))

export const alegoria: SetArt = {
  front(ctx, time) {
    for (let column = 0; column < 8; column++) {
      for (let row = 0; row < 6; row++) {
        // Tiles are 2 wide but 2.4 apart, which leaves gaps of 0.4 between them.
        const [x, y] = [-9 + 2.4 * column, -15 + 2.4 * row]
        const shimmer = Math.sin(5 * time + 0.6 * x - 0.4 * y)
        let colour = darkMirrors.has(`${column} ${row}`) ? c : lc
        // The wave overrides the tile's own colour while it is positive, so the darker tiles only
        // stand out in its lower half.
        if (shimmer > 0) colour = shimmer > 0.7 ? '#ffffff' : b
        fillRectColor(ctx, x, y, 2, 2, colour)
      }
    }
    const step = Math.floor(8 * time)
    for (let stud = 0; stud < 11; stud++) {
      // Lights every third stud, and moves the pattern one stud to the left at each step. The
      // bottom row swaps the two colours.
      const isTopLit = (step + stud) % 3 === 0
      fillCircle(ctx, -10 + 2 * stud, -16.5, 0.7, isTopLit ? lit : a)
      fillCircle(ctx, -10 + 2 * stud, -0.5, 0.7, isTopLit ? a : lit)
    }
  },

  pixFront(plot, time) {
    const step = Math.floor(4 * time)
    for (let x = -6; x <= 4; x += 2) {
      for (let y = -11; y <= -3; y += 2) {
        plot(x, y, 1, 1, positiveMod(x + y + step, 5) === 0 ? '#ffffff' : b)
      }
      // `x / 2` starts at -3, and `-3 % 2` is -1 in JavaScript, so a plain remainder would miss
      // lit studs at low steps.
      const isTopLit = positiveMod(x / 2 + step, 2) === 1
      plot(x, -12, 1, 1, isTopLit ? lit : a)
      plot(x, -1, 1, 1, isTopLit ? a : lit)
    }
  },

  sil(ctx, time, facing) {
    const { sc } = facingFactors(facing)
    ctx.lineWidth = 0.6
    fanAngles.forEach((angle, index) => {
      // Length and colour both follow `index % 3`, so plumes of one colour share a base length of
      // 28, 31 or 34.
      const length = 28 + 3 * (index % 3) + Math.sin(2.5 * time + index)
      withTransform(ctx, 0, -12, 0, () => {
        // The scale comes before the rotation, so it narrows the fan as a whole. The plume is
        // drawn along -y, hence the extra quarter turn to make it point along `angle`.
        ctx.scale(sc, 1)
        ctx.rotate(angle + Math.PI / 2)
        const edges = [
          [4, -0.6 * length, 0, -length],
          [-4, -0.6 * length, 0, 0],
        ]
        fillStroke(curve(ctx, [0, 0], edges), fanColours[index % 3]!)
        line(polygon(ctx, [0, -2, 0, 2 - length], false), 'rgba(255,255,255,.6)', 0.6)
      })
    })
    rhinestoneAngles.forEach((angle, index) => {
      // `sc` is applied to the position only, so the stones stay round when the fan narrows.
      const [x, y] = [11 * sc * Math.cos(angle), -12 + 11 * Math.sin(angle)]
      fillCircle(ctx, x, y, 1.2, index % 2 ? '#ffffff' : pink)
    })
  },

  pixSil(plot, time, facing) {
    const { pt, pixelRay } = mirrorPlot(plot, facing)
    fanAngles.forEach((angle, index) => {
      const length = 24 + 3 * (index % 3)
      const colourOf = (step: number) => (step > length - 3 ? '#ffffff' : fanColours[index % 3]!)
      pixelRay(0, -12, angle, 8, length, colourOf, 2, 2)
    })
    const frame = Math.floor(6 * time)
    rhinestoneAngles.forEach((angle, index) => {
      const colour = (index + frame) % 3 ? pink : '#ffffff'
      pt(9 * Math.cos(angle), -12 + 9 * Math.sin(angle), colour)
    })
  },

  item(ctx, time, pixel, plot) {
    ctx.lineCap = 'round'
    for (let plume = 0; plume < 13; plume++) {
      const angle = Math.PI * (1.02 + 0.08 * plume) + 0.04 * Math.sin(2 * time + 0.5 * plume)
      // Gives a point on the plume as x and y, measured from (0, -14). In pixels these are
      // fractions, which the plot from `drawSetItem` rounds.
      const at = (distance: number) => [distance * Math.cos(angle), -14 + distance * Math.sin(angle)] as const
      const colour = plumeColours[plume % 4]!
      if (pixel) {
        for (let distance = 6; distance <= 22; distance += 2) plot(...at(distance), 2, 2, colour)
        plot(...at(24), 2, 2, (Math.floor(6 * time) + plume) % 3 ? '#ffffff' : lit)
        continue
      }
      line(polygon(ctx, [...at(6), ...at(24)], false), colour, 2.2)
      const glitter = 0.5 + 0.5 * Math.sin(6 * time + plume)
      fillCircle(ctx, ...at(24), 1 + 0.5 * glitter, `rgba(255,255,255,${0.6 + 0.4 * glitter})`)
    }
  },

  extras({ glowAt, orbitAround, sparkleAt }) {
    glowAt(0, -22, 18, 'rgba(255,74,184,.3)')
    orbitAround(6, 18, 6, 0.9, -22, (x, y, index) => sparkleAt(x, y, 1.6, index % 2 ? '#ffffff' : '#ffe070'))
  },

  trail(ctx, x, y, size, serial, time, age) {
    const middle = y + 7 * age
    // Odd serials are spinning confetti, even ones a cluster of glints. Odd numbers still reach
    // all three colours: 1, 3 and 5 give 1, 0 and 2.
    if (serial % 2) {
      withTransform(ctx, x, middle, 4 * time + serial, () =>
        fillRectColor(ctx, -0.8 * size, -0.4 * size, 1.6 * size, 0.8 * size, confetti[serial % 3]!),
      )
      return
    }
    for (let glint = 0; glint < 4; glint++) {
      // A glint shows for about 2.5 of the 6.28 radians in its cycle. That is more than the 1.7
      // between neighbours, so at least one of the four is lit at any time.
      if (Math.sin(9 * time + serial + 1.7 * glint) <= 0.3) continue
      const angle = 1.6 * glint + serial
      const [dx, dy] = [1.6 * size * Math.cos(angle), 1.6 * size * Math.sin(angle)]
      fillCircle(ctx, x + dx, middle + dy, 0.25 * size, '#ffffff')
    }
  },
}
