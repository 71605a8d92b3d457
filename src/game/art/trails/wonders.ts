/*
 * Paints one particle per call, mostly from circles, squares and paths built corner by corner.
 * Remainders of `serial` decide whether a particle is the main object or a companion, such as a
 * planet or a star. Shapes that overlap rely on paint order, with later ones covering earlier
 * ones.
 */
import { fillCircle, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import { ellipse, fill, line, polygon } from '#game/art/paint/paths.ts'
import { TRAIL_COLOR_LISTS } from '#game/model/sets/trails.data.ts'
import { colourInTurn } from './colourInTurn.ts'
import type { TrailArt } from './trailArt.ts'

/** Trails of space, magic and machines. */
export const wonders = {
  /** Ringed planets among stars. */
  trail_planets(ctx, size, serial, _time, age) {
    ctx.globalAlpha *= 1 - age
    if (serial % 3) {
      fillSquare(ctx, 0.6 * size, serial % 2 ? '#ffd23a' : '#ffffff')
      return
    }
    // Only multiples of three get here, so the division gives whole numbers: 0, 3 and 6 become 0,
    // 1 and 2. Undivided, they would advance by the length of the list each time.
    fillCircle(ctx, 0, 0, 1.1 * size, colourInTurn(['#ff8a3a', '#7a9aff', '#ff6fb0'], serial / 3))
    line(ellipse(ctx, 0, 0, 2 * size, 0.55 * size, age - 0.4), '#ffffff', 0.7)
  },

  trail_runes(ctx, size, serial, _time, age) {
    ctx.globalAlpha *= 1 - age
    ctx.translate(0, -5 * age)
    ctx.rotate(2 * age + serial)
    // Gives triangles, squares and pentagons in turn.
    const sides = 3 + (serial % 3)
    ctx.beginPath()
    for (let corner = 0; corner < sides; corner++) {
      const angle = (2 * Math.PI * corner) / sides
      ctx.lineTo(1.3 * size * Math.cos(angle), 1.3 * size * Math.sin(angle))
    }
    // Must come before the stave's `moveTo`, since it closes only the current subpath, here the
    // polygon.
    ctx.closePath()
    ctx.moveTo(0, -size)
    ctx.lineTo(0, size)
    line(ctx, serial % 2 ? '#5ff6ff' : '#ffb070', 0.9)
  },

  /** Chips, each wired to a soldering point. */
  trail_circuit(ctx, size, serial, _time, age) {
    ctx.globalAlpha *= 1 - age
    const x = (serial % 2 ? 2 : -2) * size
    line(polygon(ctx, [0, 0, x, 0, x, 1.5 * size], false), '#9aa2b2', 0.9)
    fillCircle(ctx, x, 1.5 * size, 0.45 * size, '#ff2fb0')
    // Painted last to cover the end of the wire at the centre.
    fillSquare(ctx, 0.6 * size, '#e8ecf2')
  },

  /** Black holes, with light that falls into them. */
  trail_void(ctx, _size, serial, time, age) {
    const youth = 1 - age
    // Three of four particles are sparks, and multiples of four are holes.
    if (serial % 4) {
      const angle = 6 * time + 1.9 * serial
      // Falls from 8.5 to 1.5 with age, which pulls the spark inwards. The height is scaled by
      // 0.45 below to flatten the orbit.
      const radius = 7 * youth + 1.5
      const colour = serial % 2 ? '#e0b8ff' : '#8fd8ff'
      fillCircle(ctx, radius * Math.cos(angle), 0.45 * radius * Math.sin(angle), 0.9 + 0.6 * youth, colour)
      return
    }
    const radius = 3 + 4.5 * youth
    const width = 1.8 + 1.2 * youth
    const angle = 4 * time + serial
    // Covers 4.6 of the 6.28 radians in a full turn, so the gap shows the disc spinning.
    line(ellipse(ctx, 0, 0, 2.1 * radius, 0.75 * radius, 0.35, angle, angle + 4.6), '#7c3aed', width)
    line(
      ellipse(ctx, 0, 0, 1.7 * radius, 0.6 * radius, 0.35, angle + 2.2, angle + 5.4),
      '#f472d0',
      0.6 * width,
    )
    line(ellipse(ctx, 0, 0, 1.12 * radius), '#c4b5fd', 1)
    // Comes last and hides the parts of both arcs that cross the hole, because their short radii
    // are smaller than its own.
    fillCircle(ctx, 0, 0, radius, '#07020f')
  },

  trail_galaxy(ctx, size, serial) {
    const colour = colourInTurn(['#6d5dfc', '#c084fc', '#38bdf8', '#ffffff'], serial)
    // Numbers 3, 7, 11 and so on are dots of a fixed 0.8 radius, whatever the size.
    fillCircle(ctx, 0, 0, serial % 4 === 3 ? 0.8 : 0.9 * size, colour)
  },

  /** A comet's tail, which cools from white to red. */
  trail_comet(ctx, size, _serial, _time, age) {
    // The limits belong to the later colour: age 0.3 is already orange and 0.6 red.
    const colour = age < 0.3 ? '#fff3c4' : age < 0.6 ? '#ffb347' : '#e2462f'
    fillCircle(ctx, 0, 0, size * (1.3 - 0.6 * age), colour)
  },

  /** Green characters of an unknown script. */
  trail_matrix(ctx, size, serial, time) {
    const cell = Math.max(1, Math.round(size))
    // Changes every tenth of a unit of time. Adding `serial` staggers the particles, so one in any
    // three consecutive numbers is bright.
    const isBright = Math.floor(10 * time + serial) % 3 === 0
    fillRectColor(ctx, 0, 0, cell, cell, isBright ? '#b9ffcb' : '#22c55e')
    // Leaves a gap of one unit beside the cell: a cell of 2 fills 0 to 2 and this bar starts at 3.
    fillRectColor(ctx, cell + 1, -cell, 1, 2 * cell, '#4ade80')
    fillRectColor(ctx, 0, cell + 1, cell, 1, '#4ade80')
  },

  /** Gears and steam. */
  trail_steampunk(ctx, size, serial, time, age) {
    ctx.rotate(2 * time + serial)
    ctx.beginPath()
    for (let corner = 0; corner < 32; corner++) {
      const angle = (corner * Math.PI) / 16
      // Two outer corners followed by two inner ones, over 32 corners, make eight flat teeth.
      const radius = corner % 4 < 2 ? 1.4 * size : size
      ctx.lineTo(radius * Math.cos(angle), radius * Math.sin(angle))
    }
    fill(ctx, colourInTurn(TRAIL_COLOR_LISTS.amber, serial))
    line(ellipse(ctx, 0, 0, 0.45 * size), '#704522', 0.8)
    // Drawn in the rotated context, so the puff circles with the gear while it moves outwards and
    // swells.
    fillCircle(ctx, size, -size * (1 + 2 * age), size * (0.6 + age), 'rgba(224,236,234,.45)')
  },

  trail_neon(ctx, size, serial) {
    fillRectColor(ctx, -size, -0.8, 2 * size, 1.6, serial % 2 ? '#22d3ee' : '#f472b6')
  },

  trail_lightning(ctx, size, serial) {
    const bolt = [-2 * size, -size, 0, -0.3 * size, -size, 0.4 * size, 2 * size, size]
    line(polygon(ctx, bolt, false), serial % 2 ? '#67e8f9' : '#38bdf8', 1.2)
  },
} satisfies Record<string, TrailArt>

/**
 * Centres the square on the origin: a side of 6 spans -3 to 3.
 */
function fillSquare(ctx: CanvasRenderingContext2D, side: number, colour: string) {
  fillRectColor(ctx, -side / 2, -side / 2, side, side, colour)
}
