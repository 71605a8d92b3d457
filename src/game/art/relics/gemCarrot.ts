/*
 * Draws a gem carrot either from whole cells or from smooth paths. `drawGemCarrot` picks three
 * colours for the material, then hands them to one of two painters, which both draw around (0, 0)
 * and rely on the caller's transform for the position. All movement is computed from `time`, so
 * the same time gives the same drawing. Later shapes cover earlier ones, so the order of the calls
 * matters.
 */
import { fillGlow, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import { atOpacity, ellipse, fill, polygon, withTransform } from '#game/art/paint/paths.ts'
import { fillSparkle, type GemIcon, gemHueColor, ICON_GEM_COLORS } from '#game/art/paint/relicLook.ts'
import { preciousCarrots } from '#game/model/cards/preciousCarrots.ts'

/** Draws a carrot cut from a gem around (x, y): the icon of the precious carrots and of the relics. */
export function drawGemCarrot(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  kind: GemIcon,
  pixel: boolean,
  time = 0,
): void {
  const colours = coloursOf(kind, time)
  const paint = pixel ? paintCells : paintPaths
  // Rounds the position in pixel style so that the cells start at whole units.
  const [left, top] = pixel ? [Math.round(x), Math.round(y)] : [x, y]
  withTransform(ctx, left, top, 0, () => paint(ctx, kind, colours, time))
}

interface GemColours {
  /** Light (`L`), middle (`M`) and dark colour (`D`). */
  L: string
  M: string
  D: string
}

function coloursOf(kind: GemIcon, time: number): GemColours {
  if (kind === 'prism') {
    // The three colours stay a third of the colour circle apart: at time 1, the hues are 90, 210
    // and 330.
    const hue = hueAt(time)
    return { L: gemHueColor(hue, 82), M: gemHueColor(hue + 120, 62), D: gemHueColor(hue + 240, 45) }
  }
  return kind === 'ruby' || kind === 'emerald' || kind === 'diamond'
    ? preciousCarrots[kind]
    : ICON_GEM_COLORS[kind]
}

function hueAt(time: number): number {
  // A full cycle through the hues takes 4 units of `time`.
  return (90 * time) % 360
}

/** The left end and the width of each row. Rows are two cells high. */
const bodyRows = [
  [-6, 12],
  [-5, 10],
  [-5, 10],
  [-4, 8],
  [-4, 8],
  [-3, 6],
  [-2, 4],
  [-1, 2],
] as const

/**
 * Each entry holds x, y, the hue's offset in degrees and the lightness in percent.
 */
const prismSparkles = [
  [-4, -6, 60, 70],
  [2, -4, 180, 65],
  [-2, -2, 300, 68],
  [0, 0, 30, 75],
] as const

function paintCells(ctx: CanvasRenderingContext2D, kind: GemIcon, { L, M, D }: GemColours, time: number) {
  const cell = (x: number, y: number, w: number, h: number, colour: string) =>
    fillRectColor(ctx, x, y, w, h, colour)
  cell(-3, -13, 2, 5, '#2f9a3f')
  cell(1, -13, 2, 5, '#2f9a3f')
  cell(-1, -15, 2, 7, '#55c34f')
  // The dark right end is painted last. In the bottom row, which is only two cells wide, it covers
  // the light left end, so the tip is dark.
  bodyRows.forEach(([x, width], row) => {
    const y = -8 + 2 * row
    cell(x, y, width, 2, M)
    cell(x, y, 2, 2, L)
    cell(x + width - 2, y, 2, 2, D)
  })
  cell(-1, -8, 2, 12, L)
  cell(-4, -7, 1, 1, '#ffffff')
  if (kind === 'prism') {
    for (const [x, y, turn, light] of prismSparkles) cell(x, y, 2, 2, gemHueColor(hueAt(time) + turn, light))
  }
  if (kind === 'heart') {
    forEachSpark(time, (x, y, colour) => cell(Math.round(x), Math.round(y), 1, 1, colour))
  }
  // The glint blinks: it shows only while the sine is above 0.6, a bit less than a third of the
  // time.
  if (Math.sin(5 * time) > 0.6) cell(3, -9, 1, 1, '#ffffff')
}

/** Calls `paint` for each of the three sparks that circle the `heart` carrot. */
function forEachSpark(time: number, paint: (x: number, y: number, colour: string) => void) {
  for (let spark = 0; spark < 3; spark++) {
    // 2.09 radians is about a third of a turn, which spaces the three sparks evenly.
    const angle = 2.5 * time + 2.09 * spark
    paint(9 * Math.cos(angle), 6 * Math.sin(angle) - 2, spark === 1 ? '#ffffff' : '#ffd6fa')
  }
}

/**
 * Triangles as x and y pairs, partly reaching beyond the body's outline.
 */
const prismFacets = [
  [-6, -7, -1, -7, -3, -1],
  [-1, -7, 5, -7, 2, -2],
  [-3, -1, 2, -2, 0, 4],
  [2, -2, 6, -6, 3, 2],
  [-5, -6, -3, -1, -6, -6],
  [0, 4, 3, 2, 0, 9],
] as const

function paintPaths(ctx: CanvasRenderingContext2D, kind: GemIcon, { L, M, D }: GemColours, time: number) {
  // `fillGlow` looks like the canvas's `shadowBlur`, but takes a tenth of the time.
  if (kind === 'prism') fillGlow(ctx, 0, 0, 14, `hsla(${hueAt(time)},95%,70%,.5)`)
  // The glow comes before the leaves and the body, which would otherwise be tinted by it.
  if (kind === 'heart') fillGlow(ctx, 0, 0, 13 + 2 * Math.sin(4 * time), 'rgba(255,108,240,.5)')
  fill(ellipse(ctx, -3, -11, 2, 5, -0.4), '#3aa66b')
  fill(ellipse(ctx, 3, -11, 2, 5, 0.4), '#3aa66b')
  const shine = ctx.createLinearGradient(-6, -8, 6, 8)
  shine.addColorStop(0, L)
  shine.addColorStop(0.5, M)
  shine.addColorStop(1, D)
  fill(polygon(ctx, [-7, -7, 7, -7, 0, 10]), shine)
  if (kind === 'prism') {
    const hue = hueAt(time)
    // The hue advances by 61 degrees per facet, and the lightness repeats 60, 68, 76, so
    // neighbours in the list always differ.
    prismFacets.forEach((corners, facet) => {
      const light = 60 + 8 * (facet % 3)
      fill(polygon(ctx, corners), `hsla(${(hue + 61 * facet) % 360},95%,${light}%,.75)`)
    })
  }
  if (kind === 'heart') {
    forEachSpark(time, (x, y, colour) => {
      ctx.fillStyle = colour
      fillSparkle(ctx, x, y, 0.7)
    })
  }
  fill(polygon(ctx, [-4, -6, 0, -6, -1, 3]), 'rgba(255,255,255,.55)')
  atOpacity(ctx, 0.5 + 0.5 * Math.sin(5 * time), () => fillRectColor(ctx, 3, -6, 1.5, 1.5, '#ffffff'))
}
