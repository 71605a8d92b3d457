import { Pen } from '#game/art/paint/pen.ts'
import { drawPicture } from '#game/art/paint/picture.ts'
import type { Platform } from '#game/world/sim/types.ts'
import { hasFineDetail, paintMask } from './pixelMask.ts'
import { jumpMarks, platformOpacity, platformShades } from './platformLook.ts'
import { WORLD_PALETTE } from './worldPalette.ts'

/**
 * Draws the solid part of a platform as a slab of metal plates with symbols, and the star that floats above it, if any.
 */
export function drawPlatformPixel(
  ctx: CanvasRenderingContext2D,
  core: Platform,
  y: number,
  time: number,
): void {
  const pen = new Pen(ctx, true, time)
  pen.opacity = platformOpacity(core)
  // Aligns the whole platform to the pixel grid. Otherwise its height and its marks would flicker as it moves.
  pen.frame(core.x, y, 1, (localPen) => {
    const width = Math.round(core.w)
    drawSlab(localPen, core, width)
    if (core.spent === undefined) drawMarks(localPen, core, width)
  })
  pen.opacity = 1
  if (core.alt !== undefined || core.spent !== undefined) drawOutline(pen, core, y)
}

function drawSlab(pen: Pen, core: Platform, width: number): void {
  const { box } = pen
  const [highlight, light, base, shade, deepShade] = platformShades(core)
  if (!hasFineDetail(pen)) {
    drawSmallSlab(pen, core, width)
    return
  }
  box(2, 0, width - 4, 10, base)
  box(1, 1, width - 2, 8, base)
  box(0, 2, width, 6, base)
  box(2, 0, width - 4, 1, highlight)
  box(1, 1, width - 2, 2, light)
  box(0, 2, 1, 4, light)
  box(1, 7, width - 2, 1, shade)
  box(2, 8, width - 4, 1, shade)
  box(2, 9, width - 4, 1, deepShade)
  box(width - 1, 3, 1, 5, shade)
  for (let seam = 16; seam < width - 8; seam += 16) {
    box(seam, 3, 1, 4, shade)
    box(seam + 1, 3, 1, 4, light)
  }
  for (const rivet of [3, width - 5]) {
    box(rivet, 4, 2, 2, deepShade)
    box(rivet, 4, 1, 1, highlight)
  }
}

/** Draws the slab on small canvases, where it is only four to six pixels high. */
function drawSmallSlab({ box, scale }: Pen, core: Platform, width: number): void {
  const [, light, base, shade, deepShade] = platformShades(core)
  const columns = Math.round(width * scale)
  const rows = Math.round(10 * scale)
  const cells = (column: number, row: number, across: number, down: number, colour: string) =>
    box(column / scale, row / scale, across / scale, down / scale, colour)
  cells(1, 0, columns - 2, 1, light)
  cells(0, 1, columns, rows - 2, base)
  cells(0, 1, 1, rows - 3, light)
  cells(0, rows - 2, columns, 1, shade)
  cells(columns - 1, 1, 1, rows - 2, shade)
  cells(1, rows - 1, columns - 2, 1, deepShade)
  for (let seam = 16; seam < width - 8; seam += 16) {
    cells(Math.round(seam * scale), 1, 1, rows - 3, shade)
  }
}

function drawMarks(pen: Pen, core: Platform, width: number): void {
  const { box } = pen
  const middle = Math.floor(width / 2)
  const [, light, , shade] = platformShades(core)
  if (core.kind === 'boost' && !hasFineDetail(pen)) {
    pen.frame(middle, 5, 1, (localPen) => paintMask(localPen, ['  x  ', ' xxx ', 'xx xx'], '#ffffff'))
  } else if (core.kind === 'boost') {
    for (let row = 0; row < 4; row += 1) {
      box(middle - 1 - row, 2 + 2 * row, 2 + 2 * row, 1, '#ffffff')
      box(middle - 1 - row, 3 + 2 * row, 1, 1, shade)
      box(middle + row, 3 + 2 * row, 1, 1, shade)
    }
  }
  for (const mark of jumpMarks(core)) {
    const left = Math.round(middle + mark) - 2
    box(left, 3, 4, 4, '#ffffff')
    if (!hasFineDetail(pen)) continue
    box(left + 1, 2, 2, 6, '#ffffff')
    box(left + 2, 5, 2, 2, light)
    box(left + 1, 3, 1, 1, shade)
  }
  box(6, 4, 2, 2, WORLD_PALETTE.accent)
  if (hasFineDetail(pen)) box(6, 4, 1, 1, '#ffe0c2')
  if (core.star) drawStar(pen, middle, core.y)
}

function drawStar(pen: Pen, middle: number, worldY: number): void {
  const { time } = pen
  pen.opacity = Math.sin(5 * time) > -0.3 ? 1 : 0.75
  const y = -17 + 2.5 * Math.sin(3 * time + 0.05 * worldY)
  drawPicture(pen, 'star', middle, y, [10, 10, 10, 10], hasFineDetail(pen) ? paintFineStar : paintStar)
  pen.opacity = 1
}

function paintFineStar({ box }: Pen): void {
  const gold = '#ffd75a'
  box(-1, -7, 3, 15, gold)
  box(-7, -1, 15, 3, gold)
  box(-4, -4, 9, 9, gold)
  box(-2, -6, 5, 13, gold)
  box(-6, -2, 13, 5, gold)
  box(2, 1, 3, 3, '#e8a21e')
  box(-2, -3, 2, 2, '#fff7d1')
  box(-3, -2, 1, 1, '#ffffff')
}

/** Paints a star with an outline, which keeps it visible against a bright sky. */
function paintStar(pen: Pen): void {
  const cell = 1 / pen.scale
  const rows = ['   x   ', '   x   ', 'xxxxxxx', ' xxxxx ', ' xxxxx ', ' xx xx ', ' x   x ']
  paintMask(pen, rows, '#ffd75a', '#a8660f')
  pen.box(-cell, -cell, 2 * cell, cell, '#fff7d1')
  pen.box(cell, cell, cell, cell, '#e8a21e')
}

/**
 * Draws a white frame around a platform that was added to catch the hero. If the platform is used up, draws two lines
 * instead, which move apart above and below it.
 */
function drawOutline(pen: Pen, { x, w, alt = 1, spent }: Platform, y: number): void {
  const width = Math.round(w)
  if (spent !== undefined) {
    const spread = Math.round(6 * (1 - spent))
    pen.opacity = 0.5 * Math.max(0, spent)
    for (const row of [-spread, 9 + spread]) {
      pen.box(x - spread, y + row, width + 2 * spread, 1, WORLD_PALETTE.accent)
    }
  } else {
    pen.opacity = Math.max(0.2, 0.9 - 0.5 * alt)
    for (const row of [-2, 11]) pen.box(x - 2, y + row, width + 4, 1, '#ffffff')
    for (const column of [-2, width + 1]) pen.box(x + column, y, 1, 10, '#ffffff')
  }
  pen.opacity = 1
}

/** Draws gold dust that rises from a golden platform, in both styles. */
export function drawGoldSparkles(pen: Pen, { x, w }: Platform, y: number): void {
  for (let sparkle = 0; sparkle < 3; sparkle += 1) {
    const column = x + ((40 * pen.time + 31 * sparkle) % w)
    const row = y - ((30 * pen.time + 17 * sparkle) % 18)
    pen.box(column - 1, row - 1, 2, 2, '#fff2a8')
  }
}
