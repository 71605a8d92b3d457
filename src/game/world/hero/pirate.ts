/*
 * Paints the pirate outfit in two independent versions, pixel cells and smooth shapes. The pixel
 * version goes through `drawPirateOutfit`, which picks a painter by name, while the smooth one has
 * a separate function each for coat, eye patch and hat. Coordinates are relative to the hero's
 * feet with negative y upwards, so the caller moves the canvas there first and decides the order
 * of the layers. Only the feather depends on time and speed; the rest is fixed.
 */
import type { SidePainter } from '#game/art/outfits/vectorOutfit.ts'
import { fillCircle, fillRectColor, fillStarPath } from '#game/art/paint/artPrimitives.ts'
import { curve, ellipse, fill, fillStroke, line, plotOn, polygon } from '#game/art/paint/paths.ts'

/** The pirate outfit. It is the only one drawn as part of the hero, because it covers an eye. */

const PIRATE_PALETTE = {
  coat: '#26386e',
  coatD: '#18234a',
  hat: '#2a2140',
  hatL: '#4a3d6e',
  gold: '#f2c14e',
  belt: '#5a3416',
  plume: '#e8384a',
  plumeL: '#ff8a96',
} as const

/**
 * The pixel version's own colours. Several differ slightly from `PIRATE_PALETTE`, so a new colour
 * for the outfit has to be set in both.
 */
const cells = {
  coat: '#24366e',
  coatLight: '#3b52a0',
  coatShadow: '#151f45',
  gold: '#f2b53a',
  hat: '#1c1820',
  hatEdge: '#141018',
  belt: '#5a3416',
} as const

/** Draws one part of the outfit as pixel art: `coat`, `back`, `front`, or the hat for any other name. */
export function drawPirateOutfit(
  ctx: CanvasRenderingContext2D,
  time: number,
  vy: number,
  part: string,
): void {
  // A name that isn't listed gives undefined and falls through to the hat, the only part that
  // needs `time` and `vy`.
  const paint = { coat: paintCoat, back: paintBack, front: paintFront }[part]
  if (paint) paint(plotOn(ctx))
  else paintHat(plotOn(ctx), time, vy)
}

type Plot = ReturnType<typeof plotOn>

function paintCoat(plot: Plot) {
  const { coat, coatLight, coatShadow, gold, belt } = cells
  for (let y = -12; y <= -1; y++) {
    // Half the width of an oval at this row, centred at -6.5 like the hero's body in `paintBody`.
    // Row -12 gives 3.4, rounded to 3, so it is 6 cells wide; row -6 gives 7, so 14 cells.
    const half = Math.round(7.4 * Math.sqrt(Math.max(0, 1 - ((y + 6.5) / 6.2) ** 2)))
    if (half < 2) continue
    plot(-half, y, 2 * half, 1, coat)
    // The left edge is lighter and the right one darker, matching the light from the upper left on
    // the fur.
    plot(-half, y, 1, 1, coatLight)
    plot(half - 1, y, 1, 1, coatShadow)
  }
  for (const x of [-9, 6]) {
    plot(x, -10, 3, 5, coat)
    plot(x, -6, 3, 1, gold)
  }
  plot(-7, -2, 14, 1, gold)
  // Painted after the coat and sleeves, and before the red cells that hang over it, since later
  // cells replace earlier ones.
  plot(-7, -5, 14, 2, belt)
  plot(4, -5, 3, 2, '#d0283a')
  plot(5, -3, 2, 3, '#d0283a')
  plot(6, -3, 1, 2, '#a01828')
}

function paintBack(plot: Plot) {
  plot(0, -4, 1, 3, cells.coatShadow)
  plot(-6, -11, 12, 1, cells.gold)
}

function paintFront(plot: Plot) {
  const { gold, hatEdge } = cells
  // For these negative rows, `y % 2` is -1 or -0, so odd rows are white and even ones blue.
  for (let y = -11; y <= -6; y++) plot(-2, y, 4, 1, y % 2 ? '#ffffff' : '#3b6fd0')
  plot(-3, -11, 1, 6, gold)
  plot(2, -11, 1, 6, gold)
  plot(-2, -5, 4, 2, gold)
  plot(-1, -5, 2, 1, '#b9781c')
  // The strap falls from (-12, -30) to (1, -25), right beside the patch that starts at x = 2. The
  // next loop continues it at x = 8, on the patch's other side.
  for (let cell = 0; cell <= 13; cell++) plot(-12 + cell, -30 + Math.round(0.35 * cell), 1, 1, hatEdge)
  for (let cell = 0; cell <= 4; cell++) plot(8 + cell, -24 + Math.round(0.5 * cell), 1, 1, hatEdge)
  // Covers the same six columns as the eye on the right in `paintFace`. The narrower rows above
  // and below round off the corners.
  plot(2, -25, 6, 6, hatEdge)
  plot(3, -26, 4, 1, hatEdge)
  plot(3, -19, 4, 1, hatEdge)
  plot(4, -24, 2, 4, '#5fe0ff')
  plot(3, -23, 4, 2, '#5fe0ff')
  plot(4, -23, 1, 1, '#ffffff')
}

function paintHat(plot: Plot, time: number, vy: number) {
  const { gold, hat, hatEdge } = cells
  // Between -2 and 0 while the hero falls, otherwise between 0 and 2. As y grows downwards, the
  // feather lifts in a fall. Rounding keeps it on whole cells.
  const bob = Math.round(Math.sin(4 * time) + (vy > 0 ? -1 : 1))
  plot(-16, -40 + bob, 3, 4, '#ff8a2a')
  plot(-14, -43 + bob, 3, 4, '#ff8a2a')
  plot(-12, -45 + bob, 3, 3, '#ffb050')
  plot(-15, -39 + bob, 1, 2, '#c95a14')
  plot(-10, -46 + bob, 2, 2, '#ffd08a')
  plot(-16, -33, 32, 3, hatEdge)
  // Leaves one row and both end cells of the darker edge visible as an outline.
  plot(-15, -32, 30, 2, hat)
  plot(-15, -31, 30, 1, gold)
  plot(-12, -36, 24, 3, hatEdge)
  plot(-11, -36, 22, 3, hat)
  plot(-9, -39, 18, 3, hat)
  plot(-7, -41, 14, 2, hat)
  plot(-7, -42, 14, 1, hatEdge)
  plot(-7, -41, 14, 1, gold)
  plot(-12, -36, 1, 3, gold)
  plot(11, -36, 1, 3, gold)
  plot(-8, -38, 4, 1, '#3a3340')
  plot(-1, -38, 2, 4, '#ff8a2a')
  plot(0, -38, 1, 3, '#c95a14')
  plot(-2, -40, 1, 2, '#55c34f')
  plot(1, -40, 1, 2, '#55c34f')
  plot(-1, -39, 2, 1, '#7fdc6a')
}

export function drawPirateCoat(ctx: CanvasRenderingContext2D, sidePainter: SidePainter): void {
  const { coat, coatD, belt, gold } = PIRATE_PALETTE
  fillStroke(ellipse(ctx, 0, -8, 10.4, 8.8), coat)
  ctx.save()
  // Clips to the current path, which is still the coat's oval, so no other path may be started in
  // between. The belt would otherwise stick out at the sides.
  ctx.clip()
  fillRectColor(ctx, -11, -6.2, 22, 2.8, belt)
  ctx.restore()
  // The first three numbers repeat the oval's centre and radii from above and have to change
  // together with them.
  sidePainter(-8, 10.4, 8.8, 9, false, () => fillRectColor(ctx, -0.6, -3.4, 1.2, 3.4, coatD))
  sidePainter(-8, 10.4, 8.8, 9, true, () => {
    fill(polygon(ctx, [-3.5, -15.5, 3.5, -15.5, 0, -6]), '#ffffff')
    // The belt is painted again so that it covers the tip of the white shirt, which reaches down
    // to -6.
    fillRectColor(ctx, -10, -6.2, 20, 2.8, belt)
    fillRectColor(ctx, -2.2, -6.8, 4.4, 4, gold)
    fillRectColor(ctx, -1, -5.6, 2, 1.6, belt)
    for (const side of [-1, 1]) {
      fillCircle(ctx, 5 * side, -11, 0.9, gold)
      fillCircle(ctx, 5.6 * side, -8.5, 0.9, gold)
    }
  })
}

export function drawPirateEyePatch(ctx: CanvasRenderingContext2D, ink: string): void {
  // The strap comes first so that the patch covers its middle.
  line(polygon(ctx, [-14, -27.5, 14, -20], false), ink, 1.3)
  fill(ellipse(ctx, 5, -22, 3.8, 3.4), ink)
  // `fillStarPath` receives no colour, so the fill style has to be set beforehand.
  ctx.fillStyle = '#5fd8ff'
  fillStarPath(ctx, 5, -22, 1.7, 0.7)
}

export function drawPirateHat(ctx: CanvasRenderingContext2D, ink: string, time: number, vy: number): void {
  const { hat, hatL, gold, plume, plumeL } = PIRATE_PALETTE
  // Ranges from -3.5 to -0.5 in a fall and from 0.5 to 3.5 otherwise. It moves the feather
  // sideways: at time 0 in a fall it is -2, which puts the tip at x = 16.2 instead of 17.
  const sway = 1.5 * Math.sin(4 * time) + (vy > 0 ? -2 : 2)
  // Shared by the feather's outline and its highlight, so that both sway together.
  const tip = [17 + 0.4 * sway, -49] as const
  ctx.save()
  ctx.strokeStyle = ink
  ctx.lineJoin = 'round'
  ctx.lineWidth = 1.6
  const feather = [
    [8, -46, ...tip],
    [19 + 0.4 * sway, -38, 5, -37.5],
  ]
  // Painted before the hat, which then hides the feather's root.
  fillStroke(curve(ctx, [7, -36], feather), plume)
  line(curve(ctx, [7, -37.5], [[11, -44, tip[0] - 1, tip[1] + 1.5]], false), plumeL, 1)
  ctx.lineWidth = 2
  const tricorne = [
    [0, -20, 15, -29],
    [10, -37],
    [0, -49, -10, -37],
  ]
  fillStroke(curve(ctx, [-15, -29], tricorne), hat)
  fill(ellipse(ctx, -5, -36.5, 3.5, 1.4, -0.3), hatL)
  // Follows the brim's lower curve slightly further in, so the trim stays inside the outline.
  line(curve(ctx, [-13.5, -29.6], [[0, -21.6, 13.5, -29.6]], false), gold, 1.5)
  fill(polygon(ctx, [-1.8, -35.5, 1.8, -35.5, 0, -30.5]), '#ff9a3c')
  fillRectColor(ctx, -1, -37.3, 2, 1.8, '#55c34f')
  ctx.restore()
}
