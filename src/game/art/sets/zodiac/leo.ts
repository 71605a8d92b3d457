/*
 * Paints a lion costume: a collar of tufts with a sun medallion, a mane behind the head, a crown
 * with a sunburst and a trail of small suns. Angles spread around a centre place the tufts, locks
 * and rays, and time shifts their tips, lengths or directions. The smooth style draws its straight
 * rays through one shared helper, whereas the cell style steps through whole frames derived from
 * time. Crown and sunburst are separate methods that meet only through their common height near y
 * -36.
 */
import { fillCircle, fillGlow, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import { ellipse, fill, fillStroke, line, polygon, strokeFill } from '#game/art/paint/paths.ts'
import { facingFactors, mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { coloursOfSet, placedPlot } from '#game/art/sets/setKit.ts'

const { lc, a, b } = coloursOfSet('leo')
const mane = '#ff6a1a'
const pale = '#fff4c8'
const gold = '#ffbe48'

/**
 * Slightly less than half opaque, so that `drawTurned` treats the sunburst as a glow: it stays in place while the crown
 * turns with the hero's head.
 */
const sunburst = 'rgba(255,190,72,.49)'

/** The height of the mane's centre, level with the hero's face. Any lower, and his head would hide the mane. */
const maneY = -17

export const leo: SetArt = {
  front(ctx, time) {
    for (let tuft = 0; tuft < 11; tuft++) {
      const angle = Math.PI * (0.05 + 0.09 * tuft)
      // Hangs the tufts along a shallow arc: the middle one, tuft 5, starts at (0, -12.5), the
      // outer ones near y -14.6.
      const [x, y] = [10 * Math.cos(angle), -15 + 2.5 * Math.sin(angle)]
      const tip = x + 0.6 * Math.sin(6 * time + tuft)
      fill(polygon(ctx, [x - 2, y, x + 2, y, tip, y + 3]), tuft % 2 ? a : lc)
    }
    fillCircle(ctx, 0, -8, 3.4, lc)
    fillCircle(ctx, 0, -8, 2.2, pale)
    for (let ray = 0; ray < 8; ray++) paintRay(ctx, 0, -8, time + (Math.PI / 4) * ray, 3.6, 5, a, 0.7)
    fillRectColor(ctx, -11, -2.4, 22, 1.4, b)
  },

  pixFront(plot, time) {
    const frame = Math.floor(6 * time)
    let strand = 0
    for (let x = -7; x <= 5; x++) {
      if (x === -1) continue
      plot(x, -13, 1, 2 + ((strand + frame) % 3), strand % 2 ? a : lc)
      // Counts painted strands instead of columns, so that colours and lengths still alternate
      // across the gap at x -1: column -2 is strand 5 and column 0 is strand 6.
      strand++
    }
    plot(-2, -10, 5, 5, lc)
    plot(-1, -9, 3, 3, pale)
    const jump = Math.floor(2 * time) % 2
    plot(-4 + jump, -8, 1, 1, a)
    plot(4 - jump, -8, 1, 1, a)
    plot(0, -12 + jump, 1, 1, a)
    plot(-6, -2, 12, 1, b)
  },

  sil(ctx, time, facing) {
    const { sc } = facingFactors(facing)
    for (let lock = 0; lock < 16; lock++) {
      const angle = Math.PI * (0.92 + 0.077 * lock)
      // A lock's two roots lie 0.8 radians apart, but neighbouring locks only about 0.24, so their
      // bases overlap and leave no gaps in the mane.
      const root = (turn: number) => [9 * sc * Math.cos(angle + turn), maneY + 8 * Math.sin(angle + turn)]
      // Even locks reach 16 to 20 from the centre and odd ones 19 to 23, which gives the mane its
      // ragged edge.
      const length = 18 + 2 * Math.sin(7 * time + 1.3 * lock) + (lock % 2 ? 3 : 0)
      const tip = [sc * length * Math.cos(angle), maneY + length * Math.sin(angle)]
      fill(polygon(ctx, [...root(-0.4), ...tip, ...root(0.4)]), lock % 2 ? mane : a)
      if (lock % 3 === 0) fillCircle(ctx, 13 * sc * Math.cos(angle), maneY + 12 * Math.sin(angle), 0.9, pale)
    }
  },

  pixSil(plot, time, facing, shade) {
    // Enlarges the mane, because the hero's head would otherwise hide most of it.
    const larger = placedPlot(plot, (x, y) => [1.35 * x, maneY + 1.35 * (y - maneY)])
    const { pixelRay } = mirrorPlot(larger, facing)
    const frame = Math.floor(6 * time)
    for (let lock = 0; lock < 15; lock++) {
      const angle = Math.PI * (0.94 + 0.08 * lock)
      // Gives lengths from 12 to 16. Because lock and frame are added, the pattern of long and
      // short locks travels around the mane.
      const end = 12 + ((lock + frame) % 3) + (lock % 2 ? 2 : 0)
      const hair = shade(mane, lock % 2 ? 0 : -0.15)
      // Colours a lock from its tip inwards. With end at 12, distance 11 is pale, 9 and 10 have
      // the set's colour, and smaller distances have the hair colour.
      const colourOf = (distance: number) => (distance === end - 1 ? pale : distance >= end - 3 ? a : hair)
      pixelRay(0, maneY, angle, 5, end - 3, colourOf, 3, 3)
      pixelRay(0, maneY, angle, end - 3, end, colourOf, 2, 2)
    }
  },

  item(ctx, time, pixel, plot) {
    if (pixel) {
      for (let spike = -3; spike <= 3; spike++) {
        // The middle spike is 10 cells high and the outer ones 4. Subtracting the height from -32
        // keeps every foot on the upper edge of the band.
        const height = 4 + 2 * (3 - Math.abs(spike))
        plot(3 * spike - 1, -32 - height, 2, height, gold)
        plot(3 * spike - 1, -32 - height, 1, height, '#ffe8a0')
      }
      plot(-10, -32, 20, 3, gold)
      plot(-10, -32, 20, 1, '#ffe8a0')
      plot(-1, -31, 2, 1, '#d8203a')
      plot(-7, -31, 1, 1, '#d8203a')
      plot(6, -31, 1, 1, '#d8203a')
      if (Math.sin(4 * time) > 0.6) plot(0, -43, 1, 1, '#ffffff')
      return
    }
    fillGlow(ctx, 0, -36, 9 + Math.sin(3 * time), 'rgba(255,224,112,.35)')
    for (let spike = -3; spike <= 3; spike++) {
      const [x, height] = [3.2 * spike, 6 + 2.2 * (3 - Math.abs(spike))]
      const corners = [x - 1.6, -31, x + 0.4 * spike, -32 - height, x + 1.6, -31]
      // For negative odd spikes the remainder is -1, which also counts as true, so the colours
      // alternate on both sides of the middle.
      strokeFill(polygon(ctx, corners), spike % 2 ? '#ffe070' : gold)
    }
    fillStroke(ellipse(ctx, 0, -30.5, 11, 2.6), gold)
    for (const x of [-6.4, 0, 6.4]) fillCircle(ctx, x, -30.5, 1.1, '#d8203a')
  },

  extras({ ctx, time, pixel, cell, glowAt, orbitAround }) {
    if (pixel) {
      for (let ray = 0; ray < 12; ray++) {
        const angle = (Math.PI / 6) * ray + 0.13 * Math.floor(4 * time)
        cell(15 * Math.cos(angle), -36 + 9 * Math.sin(angle), ray % 2 ? '#ff8a3a' : '#ffe070')
      }
      if (Math.sin(6 * time) > 0.4) cell(-9, -40, '#ff4a5a')
      return
    }
    for (let ray = 0; ray < 16; ray++) {
      const angle = 0.6 * time + (Math.PI / 8) * ray
      paintRay(ctx, 0, -36, angle, 13, ray % 2 ? 20 : 17, sunburst, 1, 0.6)
    }
    // These sparks belong to the smooth style only; the cell style has already returned, with one
    // blinking cell in their place.
    orbitAround(3, 11, 4, 2.2, -36, (x, y) => glowAt(x, y, 1.8, 'rgba(255,74,90,.9)'))
  },

  trail(ctx, x, y, size, serial, _time, age) {
    fillCircle(ctx, x, y, 0.8 * size, '#ffe070')
    for (let ray = 0; ray < 8; ray++) {
      const angle = 2 * age + (Math.PI / 4) * ray
      // Starts outside the disc, whose radius is 0.8 of size, and grows longer with age: from 1.6
      // times size at age 0 to 2.6 at age 1.
      paintRay(ctx, x, y, angle, size, size * (1.6 + age), serial % 2 ? '#ff8a3a' : gold, 0.8)
    }
  },
}

/**
 * Draws a straight ray between two distances from (x, y). Flatness shrinks only the vertical part,
 * so a ring of rays becomes an ellipse: at 0.6, a ray pointing straight down from 13 to 17 runs
 * from 7.8 to 10.2.
 */
function paintRay(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  angle: number,
  from: number,
  to: number,
  colour: string,
  width: number,
  flatness = 1,
) {
  const [cos, sin] = [Math.cos(angle), flatness * Math.sin(angle)]
  line(polygon(ctx, [x + from * cos, y + from * sin, x + to * cos, y + to * sin], false), colour, width)
}
