/*
 * Paints a scorpion costume: a chest with glowing veins, a plated shell with claws, a tail that
 * arches over the head, dripping venom and a trail of smoke. One function computes the tail's
 * joints from time alone. The item is painted in two layers, the tail in the back layer and the
 * sting in the other, and both recompute the same joints, so they meet as long as they get the
 * same time. The plates' list serves both styles of the shell and also sets the order of their
 * pulse.
 */
import { fillCircle, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import {
  atOpacity,
  curve,
  ellipse,
  fill,
  fillStroke,
  inkedLine,
  line,
  polygon,
  strokeFill,
  withTransform,
} from '#game/art/paint/paths.ts'
import { facingFactors, mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { bothSides, coloursOfSet, flamePath } from '#game/art/sets/setKit.ts'

const { lc, a, b } = coloursOfSet('scorpio')
const shell = '#1e0a12'
/** The plates of the shell on the back, from the shoulders down. */
const plates = [
  { y: -10, half: 14 },
  { y: -5, half: 15.4 },
  { y: 0, half: 14 },
] as const

/** The outline of a claw that opens upwards, starting at the left of its joint. */
const pincer = [
  [-5, -5, -2, -10],
  [-1.4, -6, 0, -4],
  [2.4, -5.4, 3.6, -9],
  [5.4, -3, 2.4, 0],
  [0, 2, -2.4, 0],
] as const
const venom = '#ff2a4a'

/** Returns the segments of the tail, from the back up and over the head to the sting. */
function tailAt(time: number) {
  // Runs from (-9, -4) at the back to about (4, -42) at the sting, while the sine bulges the
  // middle to the left. The swing grows with the distance along the tail, so the root stays still
  // and the tip moves by up to 1.5. The radius shrinks from 2.8 to 1.6.
  return Array.from({ length: 8 }, (_, segment) => {
    const along = segment / 7
    return {
      x: -9 - 11 * Math.sin(Math.PI * along) + 13 * along + 1.5 * along * Math.sin(2.5 * time),
      y: -4 - 38 * Math.sin((Math.PI * along) / 2),
      radius: 2.8 - 1.2 * along,
    }
  })
}

export const scorpio: SetArt = {
  front(ctx, time) {
    bothSides(ctx, () => {
      fillStroke(polygon(ctx, [4, -16, 12, -17, 8, -12]), lc)
      fill(polygon(ctx, [11, -17, 13.5, -19, 10, -16]), a)
      atOpacity(ctx, 0.75 + 0.25 * Math.sin(3 * time), () =>
        line(polygon(ctx, [0, -14, 3, -11, 1, -8, 4, -5, 2.4, -3, 4, -1], false), a, 0.6),
      )
    })
    for (const y of [-11, -7, -3]) fillRectColor(ctx, -1, y, 2, 1.2, b)
  },

  pixFront(plot, time) {
    const { P, both } = mirrorPlot(plot, 1)
    const vein = Math.sin(3 * time) > 0 ? a : '#7a1424'
    both((side) => {
      P(side, 4, -13, 4, 2, lc)
      P(side, 7, -14, 2, 1, a)
      for (const [x, y, h] of [
        [1, -11, 1],
        [2, -9, 2],
        [1, -7, 1],
        [2, -5, 2],
      ] as const) {
        // Uses the plain plot with a signed x, so the veins lie evenly around column 0, where the
        // gems follow.
        plot(side * x, y, 1, h, vein)
      }
    })
    for (const y of [-10, -6, -3]) plot(0, y, 1, 1, b)
  },

  sil(ctx, time, facing) {
    const { sc } = facingFactors(facing)
    bothSides(
      ctx,
      (side) => {
        ctx.lineWidth = 1
        inkedLine(polygon(ctx, [10, -7, 17, -4, 20, -9], false), lc, 2)
        // Puts the origin at the joint, so the claw turns around the end of its arm. The side in
        // the sine keeps the two claws from moving in step.
        withTransform(ctx, 20, -10, 0.25 + 0.1 * Math.sin(3 * time + side), () => {
          strokeFill(curve(ctx, [-2.4, 0], pincer), lc)
          fillCircle(ctx, 0, -1, 1, a)
        })
      },
      facing,
    )
    for (const [plate, { y, half }] of plates.entries()) {
      strokeFill(ellipse(ctx, 0, y, half * sc, 6), shell)
      // Subtracting the plate's index delays the pulse, so the glow travels from the shoulders
      // down.
      atOpacity(ctx, 0.7 + 0.3 * Math.sin(3 * time - plate), () =>
        line(ellipse(ctx, 0, y, (half - 1) * sc, 5, 0, 0, Math.PI), a, 0.9),
      )
    }
  },

  pixSil(plot, time, facing, shade) {
    const { P, row, both } = mirrorPlot(plot, facing)
    const vein = Math.sin(3 * time) > 0 ? a : shade(a, -0.4)
    // Alternates between 0 and 1 and moves only the outer finger, which opens and closes the claw
    // by one cell.
    const open = Math.floor(2 * time) % 2
    both((side) => {
      P(side, 9, -6, 5, 2, lc)
      P(side, 13, -9, 2, 4, lc)
      P(side, 12, -12, 6, 3, lc)
      P(side, 12, -16, 2, 4, lc)
      P(side, 16 + open, -15, 2, 3, lc)
      P(side, 14, -11, 2, 1, a)
    })
    for (const { y, half } of plates) {
      for (let line = -2; line <= 1; line++)
        row(y + line, half - 5 + (line === -2 ? 0 : 1), shade(shell, 0.1))
      row(y + 2, half - 5, vein)
    }
  },

  itemLayer: 'both',

  item(ctx, time, pixel, plot, layer) {
    const tail = tailAt(time)
    if (layer === 'back') {
      if (pixel) paintTailInCells(plot, tail)
      else paintTail(ctx, tail)
      return
    }
    // The list has a fixed length of 8, so the last joint exists. It carries the sting, which is
    // why the tail painters leave it out.
    const { x, y } = tail.at(-1)!
    if (pixel) {
      plot(x - 1, y - 1, 3, 3, venom)
      plot(x + 1, y + 1, 2, 2, venom)
      plot(x - 1, y - 1, 1, 1, '#ffc8d0')
      return
    }
    const barb = [
      [x + 0.5, y - 5.5, x + 4, y - 3],
      [x + 5.6, y, x + 3, y + 4],
      [x + 2.6, y + 1.2, x - 2, y + 1.5],
    ]
    fillStroke(curve(ctx, [x - 2, y - 1], barb), venom)
    fillCircle(ctx, x, y - 0.5, 0.6, 'rgba(255,255,255,.7)')
  },

  extras({ ctx, time, pixel, cell, glowAt }) {
    // Ends with the same swing as the tail's tip, so glow and drops move sideways in time with the
    // sting.
    const x = -6 + 10 * Math.sin(2.6) + 1.5 * Math.sin(2.5 * time)
    glowAt(x, -32, 7 + Math.sin(3 * time), 'rgba(138,58,180,.4)')
    for (let drop = 0; drop < 3; drop++) {
      // Spreads the three drops evenly over the fall. In the smooth style a drop has faded out by
      // the time its phase jumps from 1 back to 0, which hides the jump.
      const phase = (0.9 * time + drop / 3) % 1
      const y = -40 + 14 * phase
      if (pixel) cell(x + 3, y, venom, 1, 2)
      else atOpacity(ctx, 1 - phase, () => fill(flamePath(ctx, x + 3, y + 1.3, 1.8, 2.6), venom))
    }
  },

  trail(ctx, x, y, size, serial, _time, age) {
    const [puffX, puffY] = [x + 2 * Math.sin(4 * age + serial), y - 6 * age]
    // This test comes before the one for odd serials, so serials 0, 3 and 6 are venom drops of
    // constant size and the others are smoke that swells with age.
    if (serial % 3 === 0) fillCircle(ctx, puffX, puffY, 0.4 * size, venom)
    else {
      const smoke = serial % 2 ? 'rgba(106,58,138,.7)' : 'rgba(68,32,94,.7)'
      fillCircle(ctx, puffX, puffY, size * (1 + 1.2 * age), smoke)
    }
  },
}

type Tail = ReturnType<typeof tailAt>

function paintTail(ctx: CanvasRenderingContext2D, tail: Tail) {
  const joints = tail.flatMap(({ x, y }) => [x, y])
  ctx.lineCap = 'round'
  // The line runs through all the joints, including the last, so the tail reaches the sting
  // although no segment is painted there.
  line(polygon(ctx, joints, false), '#8a90a0', 2)
  tail.slice(0, -1).forEach(({ x, y, radius }, segment) => {
    fillStroke(ellipse(ctx, x, y, radius), segment % 2 ? '#c8ccd8' : '#8a90a0')
  })
}

function paintTailInCells(plot: Parameters<SetArt['item']>[3], tail: Tail) {
  // Fills the gaps between joints first, so that no link covers a light segment. Steps 0 and 7
  // would fall on the joints themselves and are left out.
  tail.slice(0, -1).forEach(({ x, y }, segment) => {
    const next = tail[segment + 1]!
    for (let step = 1; step < 7; step++) {
      plot(x - 1 + (step / 7) * (next.x - x), y - 1 + (step / 7) * (next.y - y), 3, 3, '#4a4e5e')
    }
  })
  tail.slice(0, -1).forEach(({ x, y }, segment) => {
    // The light square is one cell smaller and covers the lower right, so a dark rim remains at
    // the top and left of the segment.
    plot(x - 2, y - 2, 4, 4, '#4a4e5e')
    plot(x - 1, y - 1, 3, 3, segment % 2 ? '#b8bccc' : '#8a90a0')
  })
}
