/*
 * Draws the botanist set, with smooth paths in front and sil and block versions in pixFront and
 * pixSil; item handles both styles and returns early for pixels. The smooth methods read the
 * stroke colour already on the context for some dark details, so the caller's setting shows in the
 * result. Poses depend on the arguments alone, with no state between calls. Colour lists are
 * indexed by loop counters, so their lengths and the loop bounds belong together.
 */
import { fillCircle, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import {
  curve,
  ellipse,
  fill,
  fillStroke,
  line,
  polygon,
  strokeFill,
  withTransform,
} from '#game/art/paint/paths.ts'
import { facingFactors, mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { bothSides, coloursOfSet, drawFlower } from '#game/art/sets/setKit.ts'
import { positiveMod } from '#game/model/numbers.ts'

const { c, lc, d, a } = coloursOfSet('botanist')
const wood = '#8a6034'
const blooms = ['#ff5a8a', '#ffd23a', '#8a5aff'] as const
const tulips = ['#ff3a5a', '#ffd23a', '#ff8ac8', '#c84aff', '#ff6a1a'] as const

export const botanist: SetArt = {
  front(ctx) {
    fillRectColor(ctx, -10, -14, 20, 13, '#c8b890')
    for (const [packet, x] of [-7.5, -3.5, 3].entries()) {
      fill(polygon(ctx, [x, -9, x + 3.4, -9, x + 3.4, -4.8, x, -4.8]), '#f4ecd8')
      ctx.lineWidth = 0.4
      // Strokes the packet outline that the fill above left as the current path, so it has to come
      // before the circle is drawn.
      ctx.stroke()
      fillCircle(ctx, x + 1.7, -7.4, 1.1, blooms[packet]!)
    }
    // Starts at y -5, just above the packets' lower edge at -4.8, so the packets look tucked in
    // behind it.
    fill(polygon(ctx, [-10, -5, 10, -5, 10, -1, -10, -1]), d)
    ctx.setLineDash([0.6, 0.6])
    line(ctx, '#e8e4d0', 0.4)
    // The dash pattern persists on the context, and later strokes would come out dashed without
    // this reset.
    ctx.setLineDash([])
    fill(polygon(ctx, [7, -14, 9.4, -14, 8.2, -10]), '#a8acb8')
    fillRectColor(ctx, 7.8, -17, 0.8, 3, a)
  },

  pixFront(plot) {
    plot(-6, -10, 12, 8, '#c8b890')
    for (const [packet, x] of [-5, -2, 2].entries()) {
      plot(x, -7, 2, 3, '#f4ecd8')
      plot(x, -6, 1, 1, blooms[packet]!)
    }
    plot(-6, -3, 12, 2, d)
    plot(5, -12, 1, 3, a)
    plot(4, -9, 3, 1, '#a8acb8')
  },

  sil(ctx, time, facing) {
    const { sc } = facingFactors(facing)
    ctx.lineWidth = 1
    bothSides(
      ctx,
      () => {
        for (let k = 0; k < 4; k++) {
          // The posts get shorter towards the outside: the first reaches y -26 and the fourth y
          // -17.
          line(polygon(ctx, [6 + 3 * k, -6, 8 + 3 * k, -26 + 3 * k], false), wood, 1.2)
        }
        for (let k = 0; k < 4; k++) {
          // The crosspieces fan out. The lowest runs from y -9 to -11, the highest from -22.5 to
          // -20.
          line(polygon(ctx, [6, -9 - 4.5 * k, 17, -11 - 3 * k], false), wood, 1.2)
        }
        // Gives the point on the vine for a position from 0 at the bottom to 1 at the top. The
        // stem, leaves and flowers share it, which keeps them attached if the shape changes;
        // position 0 gives (8, -6).
        const vineAt = (along: number) => [8 + 3 * Math.sin(12 * along) + 6 * along, -6 - 20 * along] as const
        const vine = Array.from({ length: 21 }, (_, step) => vineAt(0.05 * step))
        line(polygon(ctx, vine.flat(), false), c, 1)
        for (let leaf = 0; leaf < 6; leaf++) {
          const [x, y] = vineAt(leaf / 6 + 0.08)
          fill(ellipse(ctx, x + 1.6, y, 1.6, 0.8, 0.5), lc)
          line(ctx, c, 0.4)
          // Odd leaves stop here, so leaf / 2 below is a whole number: 0, 1 or 2, matching the
          // three bloom colours.
          if (leaf % 2) continue
          const petals = { colour: blooms[leaf / 2]!, radius: 1, distance: 1.4, turn: 0.4 * time }
          drawFlower(ctx, x, y, petals, { colour: '#fff4b0', radius: 0.6 })
        }
      },
      facing,
    )
    for (let bee = 0; bee < 2; bee++) {
      // An offset of 3.1 is close to half a turn, so the two bees stay on opposite sides. Doubling
      // the phase for y turns the path into a figure of eight.
      const phase = 2 * time + 3.1 * bee
      const [x, y] = [18 * sc * Math.cos(phase), -20 + 4 * Math.sin(2 * phase)]
      fill(ellipse(ctx, x, y - 1.6, 1.2, 0.7, 0.4 * Math.sin(30 * time)), 'rgba(255,255,255,.8)')
      fill(ellipse(ctx, x, y, 1.6, 1.1), '#ffd23a')
      // The stripe uses whatever stroke colour the context holds at this point.
      fillRectColor(ctx, x - 0.4, y - 1.1, 0.5, 2.2, String(ctx.strokeStyle))
    }
  },

  pixSil(plot, time, facing) {
    const { P, pt, both } = mirrorPlot(plot, facing)
    both((side) => {
      for (let k = 0; k < 3; k++) {
        for (let y = -22 + 3 * k; y <= -5; y++) {
          // Posts lean outwards as they rise: the first stands at x 5 on row -5 and at x 7 on row
          // -22.
          P(side, 5 + 3 * k + 2 + Math.round(-0.1 * (y + 22)), y, 1, 1, wood)
        }
      }
      for (const y of [-8, -12, -16, -20]) P(side, 5, y, 10, 1, wood)
      for (let k = 0; k < 7; k++) {
        const along = k / 7
        const x = 6 + Math.round(2 * Math.sin(12 * along) + 5 * along)
        const y = -5 - Math.round(17 * along)
        P(side, x, y, 1, 2, c)
        if (k % 2) P(side, x + 1, y, 2, 1, lc)
        else P(side, x + 1, y - 1, 2, 2, blooms[(k / 2) % 3]!)
      }
    })
    const [x, y] = [15 * Math.cos(2 * time), -18 + Math.round(3 * Math.sin(4 * time))]
    pt(x, y, '#ffd23a', 2, 1)
    pt(x, y - 1, Math.floor(6 * time) % 2 ? '#ffffff' : '#c8e8ff')
  },

  item(ctx, time, pixel, plot) {
    if (pixel) {
      plot(-8, -33, 16, 2, a)
      plot(-7, -31, 14, 1, '#8a4a1a')
      plot(-6, -40, 12, 7, a)
      plot(-6, -40, 12, 1, '#e89a5a')
      plot(-6, -41, 12, 1, '#5a3a1a')
      tulips.forEach((colour, k) => {
        const x = -6 + 3 * k
        // Stem heights alternate between 6 and 10 cells, so neighbouring heads don't collide.
        const height = 6 + 4 * (k % 2)
        plot(x + 1, -41 - height, 1, height, '#3a9a3a')
        plot(x, -43 - height, 3, 3, colour)
        plot(x + 1, -44 - height, 1, 1, colour)
      })
      // Steps through eight positions from x -4 to 3, then jumps back; positiveMod keeps the
      // offset from 0 to 7.
      plot(-4 + positiveMod(Math.floor(2 * time), 8), -37, 2, 1, '#ff2a2a')
      return
    }
    ctx.lineWidth = 0.9
    fillStroke(polygon(ctx, [-7, -42, 7, -42, 5.6, -33, -5.6, -33]), a)
    fillStroke(polygon(ctx, [-7.6, -44, 7.6, -44, 7.6, -41.4, -7.6, -41.4]), '#e89a5a')
    fillStroke(ellipse(ctx, 0, -32.4, 11, 2), '#c8743a')
    tulips.forEach((colour, k) => {
      // The factor k - 2 keeps the middle tulip upright and makes the two sides lean in opposite
      // directions, the outermost by up to 0.2.
      withTransform(ctx, -5 + 2.5 * k, -44, 0.1 * Math.sin(2 * time) * (k - 2), () =>
        drawTulip(ctx, 9 + 5 * (k % 2), colour),
      )
    })
    // Crawls from x -5 to 5 and restarts. With its radius of 1.1 it stays within the pot's sloping
    // sides at this height.
    const x = -5 + 10 * ((0.15 * time) % 1)
    strokeFill(ellipse(ctx, x, -38, 1.1), '#ff2a2a')
    const ink = String(ctx.strokeStyle)
    fillCircle(ctx, x - 0.3, -38.3, 0.3, ink)
    fillCircle(ctx, x + 0.4, -37.7, 0.3, ink)
  },

  trail(ctx, x, y, size, serial, _time, age) {
    withTransform(ctx, x + 3 * Math.sin(5 * age + serial), y + 7 * age, serial + 4 * age, () => {
      for (let petal = 0; petal < 8; petal++) {
        // The rotation accumulates: eight turns of 0.785, about 45 degrees each, complete the
        // circle of petals.
        ctx.rotate(0.785)
        fill(ellipse(ctx, 0, -0.9 * size, 0.35 * size, 0.7 * size), '#ffffff')
      }
      fillCircle(ctx, 0, 0, 0.5 * size, '#ffd23a')
    })
  },
}

/**
 * Draws upwards from the local origin, so the caller must first move the origin to the stem's
 * base; height is the stem length without the cup.
 */
function drawTulip(ctx: CanvasRenderingContext2D, height: number, colour: string) {
  line(polygon(ctx, [0, 0, 0, -height], false), '#3a9a3a', 0.9)
  fill(ellipse(ctx, 1.6, -0.4 * height, 2, 0.8, -0.6), '#4ab84a')
  const cup = [
    [-2, -height - 3],
    [-1, -height - 2],
    [0, -height - 3.6],
    [1, -height - 2],
    [2, -height - 3],
    [2, -height],
    [0, -height + 1.4, -2, -height],
  ]
  // Remembered and put back at the end, so the thinner cup outline doesn't alter the caller's
  // stroke width.
  const { lineWidth } = ctx
  ctx.lineWidth = 0.5
  fillStroke(curve(ctx, [-2, -height], cup), colour)
  ctx.lineWidth = lineWidth
}
