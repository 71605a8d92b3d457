/*
 * Draws a golden egg costume: a jewelled lattice on the front, shell shards around the body, and a
 * chick that bobs in a broken shell on the head. The head piece is laid out at its plain size,
 * then enlarged by `enlarged` for canvas paths or by `enlargedPlot` for cells, so both styles and
 * the halo in `extras` grow around the same point. `item` works out the chick's height once and
 * hands it to `paintShell` or `paintCells`.
 */
import { fillCircle, type PixelPlot } from '#game/art/paint/artPrimitives.ts'
import { curve, ellipse, fill, fillStroke, line, polygon, withTransform } from '#game/art/paint/paths.ts'
import { facingFactors, mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { coloursOfSet, placedPlot } from '#game/art/sets/setKit.ts'

const { lc, a, b } = coloursOfSet('goldenegg')
const down = '#ffe070'
const beak = '#ff8a1a'
const blue = '#4a8ae8'

/** The shell and its halo are enlarged by `SCALE` around (0, `BASE`), the top of the hero's head. */
const SCALE = 1.3
const BASE = -32

/**
 * Moves the origin to `BASE`, scales, then moves it back, so points at `BASE` stay where they are.
 * A point at (10, -40) lands on (13, -42.4). Strokes made inside `paint` get thicker by the same
 * factor.
 */
function enlarged(ctx: CanvasRenderingContext2D, paint: () => void) {
  withTransform(ctx, 0, BASE, 0, () => {
    ctx.scale(SCALE, SCALE)
    ctx.translate(0, -BASE)
    paint()
  })
}

/**
 * Applies the same mapping as `enlarged`, but to plotted positions. The two must change together,
 * or the pixel and smooth shells drift apart.
 */
const enlargedPlot = (plot: PixelPlot) =>
  placedPlot(plot, (x, y) => [SCALE * x, BASE + SCALE * (y - BASE)] as const)

export const goldenegg: SetArt = {
  front(ctx, time) {
    // Each step moves both diagonals down by 2. At `k` = 0 they cross at (0, -12).
    for (let k = -20; k <= 20; k += 4) {
      line(polygon(ctx, [-10, -7 + 0.5 * k, 10, -17 + 0.5 * k], false), a, 0.7)
      line(polygon(ctx, [-10, -17 + 0.5 * k, 10, -7 + 0.5 * k], false), a, 0.7)
    }
    for (const [x, y] of [
      [-5, -13],
      [5, -13],
      [0, -8],
      [-5, -3],
      [5, -3],
    ] as const) {
      // The position serves as the phase. Three of the five gems have `x + y` = -8 and so twinkle
      // together.
      const twinkle = 0.5 + 0.5 * Math.sin(4 * time + x + y)
      fillCircle(ctx, x, y, 1.1, b)
      fillCircle(ctx, x - 0.3, y - 0.3, 0.4, `rgba(255,255,255,${0.4 + 0.6 * twinkle})`)
    }
  },

  pixFront(plot, time) {
    for (let step = 0; step < 12; step++) {
      // The remainder restarts the slope after six cells, giving a zigzag. The next line runs the
      // same slope from the right, and the two cross into lozenges.
      plot(-6 + step, -12 + (step % 6), 1, 1, a)
      plot(5 - step, -12 + (step % 6), 1, 1, a)
      plot(-6 + step, -6 + (step % 6), 1, 1, a)
    }
    const frame = Math.floor(4 * time)
    for (const [x, y] of [
      [-3, -9],
      [3, -9],
      [0, -6],
      [-3, -3],
      [3, -3],
    ] as const) {
      // The four outer gems have odd `x` and the middle one has 0, so the middle is white when the
      // others are coloured, and the reverse.
      plot(x, y, 1, 1, (frame + x) % 2 ? '#ffffff' : b)
    }
  },

  sil(ctx, time, facing) {
    const halo = ctx.createRadialGradient(0, -14, 2, 0, -14, 20)
    halo.addColorStop(0, 'rgba(255,240,160,.6)')
    halo.addColorStop(1, 'rgba(255,240,160,0)')
    // The ellipse has the gradient's outer radius, where the colour is fully transparent, so no
    // rim shows.
    fill(ellipse(ctx, 0, -14, 20), halo)
    const { sc } = facingFactors(facing)
    for (let shard = 0; shard < 7; shard++) {
      const angle = Math.PI * (1 + 0.166 * shard) + 0.04 * Math.sin(time + shard)
      const distance = 16 + Math.sin(2 * time + shard)
      const [x, y] = [distance * Math.cos(angle) * sc, -10 + distance * Math.sin(angle)]
      // The quarter turn points the jagged edge outwards. The shard at the top has an angle near
      // 1.5π, which becomes about 2π, so it stands upright.
      withTransform(ctx, x, y, angle + Math.PI / 2, () => {
        const edge = [-3.4, 0, -2, -2.6, -0.6, -1, 0.8, -3, 2.2, -1.2, 3.4, 0, 2.6, 2, -2.6, 2]
        fillStroke(polygon(ctx, edge), shard % 2 ? a : lc)
      })
    }
  },

  pixSil(plot, time, facing, shade) {
    const { pt } = mirrorPlot(plot, facing)
    for (let shard = 0; shard < 7; shard++) {
      const angle = Math.PI * (1 + 0.166 * shard)
      const distance = 14 + Math.round(Math.sin(2 * time + shard))
      const [x, y] = [distance * Math.cos(angle), -10 + distance * Math.sin(angle)]
      const colour = shard % 2 ? a : lc
      pt(x - 1, y - 1, colour, 3, 3)
      pt(x, y - 2, shade(colour, 0.35))
      pt(x + 1, y + 1, '#fff8c0')
    }
  },

  item(ctx, time, pixel, plot) {
    // The negative half of the sine is cut to 0, so the chick rests in the shell for half of each
    // cycle of about 4.2 seconds.
    const rise = 2.4 * Math.max(0, Math.sin(1.5 * time))
    if (pixel) paintCells(enlargedPlot(plot), Math.round(rise))
    else enlarged(ctx, () => paintShell(ctx, rise))
  },

  extras({ ctx, time, pixel, cell, glowAt }) {
    // Reorders the arguments, since `cell` takes the colour before the width and height.
    const plot = enlargedPlot((x, y, w, h, colour) => cell(x, y, colour, w, h))
    enlarged(ctx, () => glowAt(0, -40, 12, 'rgba(255,230,120,.55)'))
    for (let ray = 0; ray < 6; ray++) {
      const angle = (ray * Math.PI) / 3 + time
      const [dx, dy] = [Math.cos(angle), Math.sin(angle)]
      if (pixel) plot(9 * dx, -40 + 4 * dy, 1, 1, '#fff8c0')
      else {
        enlarged(ctx, () => {
          polygon(ctx, [5 * dx, -40 + 2.5 * dy, 11 * dx, -40 + 5.5 * dy], false)
          line(ctx, 'rgba(255,240,160,.7)', 0.7)
        })
      }
    }
  },

  trail(ctx, x, y, size, serial, time, age) {
    if (serial % 3 === 0) {
      const middle = y - 4 * age
      // The absolute value keeps the wing's radius from going negative, which canvas ellipses
      // reject. The centre shifts by the same amount, so the wings open and close beside the body.
      const wing = size * Math.abs(Math.sin(10 * time + serial))
      // The serial is a multiple of 3 here, so the division gives a whole index: serial 6 gives 2,
      // the `down` colour.
      const colour = ['#ff9ad8', '#8ac8ff', down][(serial / 3) % 3]!
      for (const side of [-1, 1]) {
        fill(ellipse(ctx, x + side * wing, middle, wing, 1.2 * size, 0.5 * side), colour)
      }
      fillCircle(ctx, x, middle, 0.25 * size, '#3a2a1a')
      return
    }
    // The sprout is fully grown at an age of one third, and stays rooted where it appeared.
    const grown = size * Math.min(1, 3 * age)
    line(polygon(ctx, [x, y, x, y - 2 * grown], false), '#5ac86a', 0.7)
    fill(ellipse(ctx, x - 0.6 * grown, y - 1.6 * grown, 0.6 * grown, 0.3 * grown, -0.5), '#8ae890')
    fill(ellipse(ctx, x + 0.6 * grown, y - 1.8 * grown, 0.6 * grown, 0.3 * grown, 0.5), '#8ae890')
  },
}

function paintShell(ctx: CanvasRenderingContext2D, rise: number) {
  // The chick comes first so that the shell hides its lower part. At a `rise` of 0 the head spans
  // y from -38.6 to -33.4 and still peeks over the rim, whose points reach -36.5.
  fillCircle(ctx, 1, -36 - rise, 2.6, down)
  fillCircle(ctx, 0.2, -36.6 - rise, 0.45, '#1b2236')
  fill(polygon(ctx, [3.4, -36.2 - rise, 4.8, -35.6 - rise, 3.4, -35 - rise]), beak)
  const rim = Array.from({ length: 9 }, (_, tooth) => [-6 + 1.6 * tooth, tooth % 2 ? -36.5 : -34.4])
  const shell = [[-7.5, -34, -6, -35], ...rim, [7.5, -34, 7, -30.5]]
  fillStroke(curve(ctx, [-7, -30.5], shell), a)
  for (const [x, colour] of [
    [-3, b],
    [0.6, blue],
    [4, b],
  ] as const) {
    fillCircle(ctx, x, -32.4, 0.8, colour)
  }
}

/**
 * Expects a rounded `rise`, which is 0, 1 or 2. As in `paintShell`, the head has to be plotted
 * before the shell.
 */
function paintCells(plot: PixelPlot, rise: number) {
  plot(-1, -37 - rise, 4, 4, down)
  plot(0, -36 - rise, 1, 1, '#1b2236')
  plot(3, -35 - rise, 1, 1, beak)
  plot(-6, -34, 13, 4, a)
  for (let x = -6; x <= 6; x += 2) plot(x, -35, 1, 1, a)
  plot(-6, -31, 13, 1, '#c8901a')
  plot(-3, -33, 1, 1, b)
  plot(3, -33, 1, 1, blue)
}
