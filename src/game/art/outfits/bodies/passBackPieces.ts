import type { PixelPlot } from '#game/art/paint/artPrimitives.ts'
import { OUTFIT_INK_COLOR } from '#game/art/paint/passArt.ts'
import { curve, ellipse, fill, fillStroke, line, polygon, withTransform } from '#game/art/paint/paths.ts'

/**
 * Draws the tail or wings of a season-pass outfit. `facing` is the cosine of the hero's turn: as he turns, pairs of
 * wings get narrower and closer together.
 */
export function drawPassBackPiece(
  ctx: CanvasRenderingContext2D,
  id: string,
  time: number,
  facing: number,
): void {
  const piece = vectorPieces.get(id)
  if (!piece) return
  ctx.save()
  ctx.strokeStyle = OUTFIT_INK_COLOR
  ctx.lineWidth = 1.8
  ctx.lineJoin = 'round'
  piece(ctx, time, facing)
  ctx.restore()
}

export function drawPassBackPiecePixel(plot: PixelPlot, id: string, time: number, facing: number): void {
  // `Math.round` may return -0. Adding 0 turns it into 0.
  pixelPieces.get(id)?.(plot, Math.round(Math.sin(5 * time)) + 0, facing)
}

const vectorPieces: ReadonlyMap<
  string,
  (ctx: CanvasRenderingContext2D, time: number, facing: number) => void
> = new Map([
  ['pass_ocean', drawMermaidTail],
  ['pass_fairy', drawFairyWings],
  ['pass_dino', drawDinoTail],
  ['pass_rainforest', drawMacawWings],
])

/** `lift` is how many cells the wings are raised: -1, 0 or 1. */
const pixelPieces: ReadonlyMap<string, (plot: PixelPlot, lift: number, facing: number) => void> = new Map([
  ['pass_ocean', plotMermaidTail],
  ['pass_fairy', plotFairyWings],
  ['pass_dino', plotDinoTail],
  ['pass_rainforest', plotMacawWings],
])

/** Paints a right wing or fin, and its mirror image on the left. */
function drawPair(
  ctx: CanvasRenderingContext2D,
  time: number,
  facing: number,
  rootX: number,
  rootY: number,
  tilt: number,
  paint: () => void,
) {
  for (const side of [-1, 1]) {
    withTransform(ctx, side * rootX * facing, rootY, 0, () => {
      ctx.scale(side * Math.max(0.35, Math.abs(facing)), 1)
      ctx.rotate(tilt + 0.12 * Math.sin(4.2 * time))
      paint()
    })
  }
}

function drawMermaidTail(ctx: CanvasRenderingContext2D, time: number, facing: number) {
  const tail = [
    [20, -8, 23, 3, 29, 5],
    [20, 9, 12, 5, 6, 0],
  ]
  fillStroke(curve(ctx, [5, -8], tail), seaBlue)
  const fin = [
    [12, -10, 18, -4],
    [12, 1, 17, 7],
    [7, 7, 0, 2],
  ]
  drawPair(ctx, time, facing, 7, -9, 0.18, () => {
    fillStroke(curve(ctx, [0, 0], fin), finGreen)
    for (let rib = 0; rib < 3; rib++) line(polygon(ctx, [2, 0, 13 + rib, -4 + 4 * rib], false), foam, 0.8)
  })
}

function drawFairyWings(ctx: CanvasRenderingContext2D, time: number, facing: number) {
  const upper = [
    [4, -17, 18, -25, 23, -16],
    [25, -7, 13, -1, 4, 4],
  ]
  const lower = [
    [13, 1, 24, 4, 20, 13],
    [12, 17, 5, 9, 0, 4],
  ]
  drawPair(ctx, time, facing, 6, -13, 0, () => {
    fillStroke(curve(ctx, [0, 1], upper), 'rgba(213,178,255,.82)')
    fillStroke(curve(ctx, [2, 3], lower), 'rgba(255,183,228,.78)')
    line(curve(ctx, [2, 2], [[12, -8, 21, -15]], false), '#fff0a8', 0.8)
    line(curve(ctx, [3, 4], [[12, 7, 19, 12]], false), '#fff0a8', 0.8)
  })
}

function drawDinoTail(ctx: CanvasRenderingContext2D) {
  const tail = [
    [17, -13, 22, -5, 31, -9],
    [26, 2, 15, 5, 5, 0],
  ]
  fillStroke(curve(ctx, [6, -11], tail), dinoGreen)
  for (let spike = 0; spike < 4; spike++) {
    const x = 10 + 5 * spike
    // Limits the height of the last spike, which would otherwise float above the tail.
    const y = Math.max(-10, -10 + 2 * Math.sin(1.3 * spike))
    // Draws the outline first: on top of the fill, an outline this wide would cover most of the green.
    polygon(ctx, [x - 2, y, x, y - 6 + spike, x + 3, y + 1]).stroke()
    fill(ctx, spikeGreen)
  }
  for (let scale = 0; scale < 3; scale++) {
    line(ellipse(ctx, 13 + 5 * scale, -4 + scale, 2, 2, 0, 0, Math.PI), '#8dbd55', 1)
  }
}

function drawMacawWings(ctx: CanvasRenderingContext2D, time: number, facing: number) {
  drawPair(ctx, time, facing, 7, -8, 0.12, () => {
    for (const row of macawFeathers) {
      for (let at = row.count - 1; at >= 0; at--) {
        const share = at / (row.count - 1)
        withTransform(ctx, 2 + row.reach * share, -3 + 7 * share, -0.9 + 0.65 * share, () => {
          drawFeather(ctx, row.maxLength - row.taper * share, row.colour, row.stripe(at))
        })
      }
    }
  })
  const golden = [
    [10, 9, 6, 20],
    [1, 18],
    [5, 7, 0, 0],
  ]
  fillStroke(curve(ctx, [3, -3], golden), macawGold)
  const red = [
    [2, 10, -3, 18],
    [-7, 16],
    [-2, 7, -5, 0],
  ]
  fillStroke(curve(ctx, [-1, -2], red), macawRed)
}

/** The layers of wing feathers, from the long flight feathers to the short ones that cover their roots. */
const macawFeathers = [
  {
    count: 8,
    reach: 13,
    maxLength: 21,
    taper: 7,
    colour: '#1768b0',
    stripe: (at: number) => (at % 3 ? '#258cce' : '#30b4df'),
  },
  {
    count: 6,
    reach: 10,
    maxLength: 12,
    taper: 3,
    colour: '#d8a82e',
    stripe: (at: number) => (at ? '#f6d259' : '#42ad81'),
  },
  { count: 6, reach: 10, maxLength: 7, taper: 0, colour: '#bd3945', stripe: () => '#f06458' },
] as const

function drawFeather(ctx: CanvasRenderingContext2D, length: number, colour: string, stripe: string) {
  const vane = [
    [-4, 3, -2, length - 2, 0, length],
    [3, length - 4, 4, 0, 2, -3],
  ]
  fill(curve(ctx, [-2, -3], vane), colour)
  const light = [
    [-1, 3, 0, length - 4, 0, length - 2],
    [3, length - 5, 3, 0, 1, -2],
  ]
  fill(curve(ctx, [0, -2], light), stripe)
}

function plotMermaidTail(plot: PixelPlot, lift: number, facing: number) {
  for (let at = 0; at < 18; at++) {
    const y = -8 + Math.round(5 * Math.sin(0.28 * at)) + Math.round(0.25 * at)
    plot(6 + at, y, 3, 3, at > 13 ? finGreen : seaBlue)
  }
  for (const side of [-1, 1]) {
    for (let ray = 0; ray < 9; ray++) {
      const x = Math.round(side * (7 + ray) * facing) - (side < 0 ? 2 : 0)
      plot(x, -12 + Math.round(0.8 * ray) + lift, 3, 2, ray % 3 ? finGreen : foam)
    }
  }
}

function plotFairyWings(plot: PixelPlot, lift: number, facing: number) {
  const width = Math.sign(facing) * Math.max(0.35, Math.abs(facing))
  for (const side of [-1, 1]) {
    for (const [row, first, last, colour] of fairyWingRuns) {
      const from = Math.round(side * (6 + first) * width)
      const to = Math.round(side * (6 + last) * width)
      plot(Math.min(from, to), -14 + row + lift, Math.abs(to - from) + 1, 1, colour)
    }
  }
}

/** The colours of a fairy's wing: rim, upper half, lower half, pattern, veins and glints. */
const fairyWingColours = ['#c595e8', '#e9d4ff', '#ffd2ed', '#fff0fa', '#fff3d8', '#ffffff'] as const

/**
 * The right wing as horizontal runs of cells: row, first and last cell, and colour. Later runs are drawn over earlier
 * ones. Without overlaps, more than twice as many rectangles would be needed.
 */
const fairyWingRuns = Array.from({ length: 38 }, (_, at) => at - 24).flatMap((row) => {
  const layers = Array.from({ length: 24 }, (_, out) => fairyWingLayer(out, row))
  return fairyWingColours.flatMap((colour, layer) => {
    const runs: [row: number, first: number, last: number, colour: string][] = []
    let run: (typeof runs)[number] | undefined
    for (const [out, cell] of layers.entries()) {
      if (cell < layer) run = undefined
      if (cell !== layer) continue
      if (!run) {
        run = [row, out, out, colour]
        runs.push(run)
      }
      run[2] = out
    }
    return runs
  })
})

/**
 * Returns the index of a cell's colour, or -1 outside the wing. The wing is two ovals, joined to the back by a wedge.
 */
function fairyWingLayer(out: number, row: number): number {
  const upper = ((out - 13) / 10) ** 2 + ((row + 13 + 0.65 * (out - 13)) / 10) ** 2
  const lower = ((out - 10) / 9) ** 2 + ((row - 5 + 0.25 * (out - 10)) / 6) ** 2
  const isRoot = out < 6 && -out <= row && row <= 3
  if (upper >= 1 && lower >= 1 && !isRoot) return -1
  if ((out === 16 && row === -17) || (out === 12 && row === 5)) return 5
  if (Math.abs(row + 1.15 * out - 2) < 0.8 || Math.abs(row - 0.35 * out) < 0.6) return 4
  if (upper < 1 ? upper > 0.78 : lower > 0.72) return 0
  if ((out + row) % 3 === 0) return 3
  return upper < 1 ? 1 : 2
}

function plotDinoTail(plot: PixelPlot) {
  for (let at = 0; at < 22; at++) {
    const y = -8 + Math.round(4 * Math.sin(0.22 * at))
    plot(6 + at, y, 3, Math.max(2, 6 - Math.round(at / 5)), dinoGreen)
    if (at % 5 === 0) plot(6 + at, y - 3, 2, 3, spikeGreen)
  }
}

function plotMacawWings(plot: PixelPlot, lift: number, facing: number) {
  for (const side of [-1, 1]) {
    ;['#1768b0', '#218bd0', macawGold, macawRed, '#36a66a'].forEach((colour, row) => {
      for (let at = 0; at < 7 - row; at++) {
        const x = Math.round(side * (7 + 2 * row + at) * facing) - (side < 0 ? 2 : 0)
        plot(x, -17 + 4 * row + at + lift, 3, 3, colour)
      }
    })
  }
  for (let at = 0; at < 6; at++) {
    plot(3, -2 + 2 * at, 3, 2, macawGold)
    plot(-4, -2 + 2 * at, 3, 2, macawRed)
  }
}

const seaBlue = '#167f9d'
const finGreen = '#68e0d2'
const foam = '#d5fff1'
const dinoGreen = '#397a48'
const spikeGreen = '#b9dd62'
const macawGold = '#f3c847'
const macawRed = '#e95a46'
