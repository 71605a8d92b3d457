import { fillCircle, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import { atOpacity, curve, ellipse, fill, fillStroke, inFrame, line, polygon } from '#game/art/paint/paths.ts'
import { facingFactors, mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { bothSides, flamePath, placedPlot, setColours } from '#game/art/sets/setKit.ts'

const { lc, a, b } = setColours('scorpio')
const shell = '#1e0a12'
/** Any smaller it would not show behind his head. */
const shellSize = 1.45
const venom = '#ff2a4a'

/** The segments of the tail, from the back up and over the head to the sting. */
function tailAt(time: number) {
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
        plot(side * x, y, 1, h, vein)
      }
    })
    for (const y of [-10, -6, -3]) plot(0, y, 1, 1, b)
  },

  sil(ctx, time, facing) {
    const { sc } = facingFactors(facing)
    const tips = Array.from({ length: 7 }, (_, spike) => [
      (-14 + 4.66 * spike) * sc,
      -27 + 2.2 * Math.abs(spike - 3),
    ])
    const edge = tips.flatMap(([x, y], spike) =>
      spike < 6 ? [x!, y!, x! + 2.33 * sc, Math.max(y!, tips[spike + 1]![1]!) + 4] : [x!, y!],
    )
    inFrame(ctx, 0, -15, 0, () => {
      ctx.scale(shellSize, shellSize)
      ctx.translate(0, 15)
      ctx.lineWidth /= shellSize
      fillStroke(polygon(ctx, [-6 * sc, -15, ...edge, 6 * sc, -15]), shell)
      atOpacity(ctx, 0.6 + 0.4 * Math.sin(3 * time), () => {
        for (const tip of tips) line(polygon(ctx, [0, -15, ...tip], false), a, 0.7)
      })
    })
    bothSides(ctx, () => fillStroke(polygon(ctx, [8, -14, 18, -12, 9, -9]), lc), facing)
  },

  pixSil(plot, time, facing, shade) {
    const { P, both } = mirrorPlot(plot, facing)
    const larger = placedPlot(plot, (x, y) => [shellSize * x, -12 + shellSize * (y + 12)])
    const { row, pt } = mirrorPlot(larger, facing)
    for (let y = -24; y <= -11; y++) {
      const half = 5 + Math.round(0.6 * (-y - 11)) - (y % 2 && y < -20 ? 1 : 0)
      const colour = y < -22 ? shade(shell, 0.25) : shell
      if (y > -21) row(y, half, colour)
      else {
        // The rim is cut into spikes, one around each vein.
        const width = y === -24 ? 1 : y === -21 ? 3 : 2
        for (let ray = -3; ray <= 3; ray++) pt(0.4 * ray * (-12 - y) - (width - 1) / 2, y, colour, width)
      }
    }
    const vein = Math.sin(3 * time) > 0 ? a : shade(a, -0.4)
    for (let ray = -3; ray <= 3; ray++) {
      for (let step = 0; step <= 10; step++) {
        if ((ray + step) % 2 === 0) pt(0.4 * ray * step, -12 - step, vein)
      }
      pt(4.4 * ray, -25 + Math.abs(ray), '#ffd0d8')
    }
    both((side) => {
      for (const [column, height] of [3, 3, 2, 2, 1, 1].entries()) {
        P(side, 6 + column, -12 + Math.round(0.3 * column), 1, height, column < 4 ? lc : a)
      }
    })
  },

  item(ctx, time, pixel, plot, layer) {
    const tail = tailAt(time)
    if (layer === 'back') {
      if (pixel) paintTailInCells(plot, tail)
      else paintTail(ctx, tail)
      return
    }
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
    const x = -6 + 10 * Math.sin(2.6) + 1.5 * Math.sin(2.5 * time)
    glowAt(x, -32, 7 + Math.sin(3 * time), 'rgba(138,58,180,.4)')
    for (let drop = 0; drop < 3; drop++) {
      const phase = (0.9 * time + drop / 3) % 1
      const y = -40 + 14 * phase
      if (pixel) cell(x + 3, y, venom, 1, 2)
      else atOpacity(ctx, 1 - phase, () => fill(flamePath(ctx, x + 3, y + 1.3, 1.8, 2.6), venom))
    }
  },

  trail(ctx, x, y, size, serial, _time, age) {
    const [puffX, puffY] = [x + 2 * Math.sin(4 * age + serial), y - 6 * age]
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
  line(polygon(ctx, joints, false), '#8a90a0', 2)
  tail.slice(0, -1).forEach(({ x, y, radius }, segment) => {
    fillStroke(ellipse(ctx, x, y, radius), segment % 2 ? '#c8ccd8' : '#8a90a0')
  })
}

function paintTailInCells(plot: Parameters<SetArt['item']>[3], tail: Tail) {
  tail.slice(0, -1).forEach(({ x, y }, segment) => {
    const next = tail[segment + 1]!
    for (let step = 1; step < 7; step++) {
      plot(x + (step / 7) * (next.x - x), y + (step / 7) * (next.y - y), 1, 1, '#7a808e')
    }
  })
  tail.slice(0, -1).forEach(({ x, y }, segment) => {
    plot(x - 1, y - 1, 3, 3, segment % 2 ? '#c8ccd8' : '#7a808e')
  })
}
