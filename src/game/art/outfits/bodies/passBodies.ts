/*
 * Draws the themed outfits of the season pass through a single `pass` entry. Its layers hand the
 * outfit's `id` on to the functions below, which choose the theme by comparing it; an unknown `id`
 * paints no shapes. Tails and wings come from the back-piece module as the `cape` layer, while
 * chest and back details are painted here, with a canvas and a cell version of each. Colours come
 * from the recipe, apart from a few fixed ones, and `time` drives the small movements.
 */
import type { BodyArt } from '#game/art/outfits/outfitArt.ts'
import type { OutfitRecipe } from '#game/art/outfits/recipes.ts'
import { fillCircle, type PixelPlot } from '#game/art/paint/artPrimitives.ts'
import { OUTFIT_INK_COLOR } from '#game/art/paint/passArt.ts'
import { curve, ellipse, fill, fillStroke, line, polygon } from '#game/art/paint/paths.ts'
import { drawPassBackPiece, drawPassBackPiecePixel } from './passBackPieces.ts'
import { cells } from './trimmings.ts'

/** The outfits of the season pass. Each theme has its own chest and back, and a tail or wings. */
export const passBodies = {
  pass: {
    vector: {
      // A `facing` of 1 is the cosine of no turn, so wings are drawn at full width and spacing.
      cape: (ctx, _recipe, time, id) => drawPassBackPiece(ctx, id, time, 1),
      front: (ctx, recipe, time, id) => drawPassFront(ctx, id, time, recipe),
      back: (ctx, recipe, time, id) => drawPassBackDetail(ctx, id, time, recipe),
    },
    pixel: {
      cape: (plot, _recipe, time, id) => drawPassBackPiecePixel(plot, id, time, 1),
      front: (plot, recipe, time, id) => drawPassFrontPixel(plot, id, time, recipe),
      back: (plot, recipe, time, id) => drawPassBackDetailPixel(plot, id, time, recipe),
    },
  },
} satisfies Record<string, BodyArt>

export function drawPassFront(
  ctx: CanvasRenderingContext2D,
  id: string,
  time: number,
  { a, b, h, l }: OutfitRecipe,
): void {
  // `fillStroke` is given only a fill colour, so the outline relies on these two settings. They
  // are not restored here and stay on the context after the call.
  ctx.strokeStyle = OUTFIT_INK_COLOR
  ctx.lineWidth = 1
  if (id === 'pass_ocean') {
    for (const side of [-1, 1]) {
      const shell = [
        [7 * side, -17, 7 * side, -10],
        [4 * side, -7, side, -10],
      ]
      fillStroke(curve(ctx, [side, -15], shell), a)
    }
    for (let x = -6; x <= 6; x += 3) fillCircle(ctx, x, -2, 1, pearl)
    fillStroke(ellipse(ctx, 0, -8, 2), b)
    fillCircle(ctx, -0.6, -8.7, 0.6, '#ffffff')
  } else if (id === 'pass_fairy') {
    fillStroke(polygon(ctx, [-7, -15, 0, -10, 7, -15, 5, -7, 0, -3, -5, -7]), a)
    for (let ring = 0; ring < 3; ring++) {
      // 2.1 is about a third of a turn, which spreads the three rings evenly. They circle (0, -8)
      // on an oval path, one lap taking about 4.2 units of `time`. The gem is drawn afterwards, so
      // a ring at the top passes behind its tip.
      const angle = 1.5 * time + 2.1 * ring
      line(ellipse(ctx, 5 * Math.cos(angle), -8 + 4 * Math.sin(angle), 0.8), b, 1)
    }
    fill(polygon(ctx, [0, -13, 2, -9, 0, -6, -2, -9]), fairyGem)
  } else if (id === 'pass_dino') {
    fillStroke(ellipse(ctx, 0, -7, 5.5, 7), dinoBelly)
    // The control point is 1.5 lower than the ends, so each line sags by half of that: the one at
    // -11 reaches -10.25.
    for (const y of [-11, -8, -5]) line(curve(ctx, [-4, y], [[0, y + 1.5, 4, y]], false), a, 1)
    fill(polygon(ctx, [-8, -14, -4, -12, -7, -9]), b)
  } else if (id === 'pass_rainforest') {
    ;[a, b, h, l].forEach((colour, row) => {
      // Centres are 3.4 apart and each oval is 4.4 high, so each one overlaps the bottom of the
      // one before. The half-width shrinks from 5 to 3.5.
      fillStroke(ellipse(ctx, 0, -14 + 3.4 * row, 5 - 0.5 * row, 2.2), colour)
    })
    fillCircle(ctx, 0, -7, 1.4 + 0.2 * Math.sin(3 * time), forestGem)
  }
}

export function drawPassFrontPixel(
  plot: PixelPlot,
  id: string,
  time: number,
  { a, b, h, l }: OutfitRecipe,
): void {
  if (id === 'pass_ocean') {
    plot(-7, -14, 5, 4, a)
    plot(3, -14, 5, 4, a)
    plot(-2, -10, 4, 3, b)
    cells(plot, '#ffffff', [-1, -10])
    cells(plot, pearl, [-6, -2, -3, -2, 0, -2, 3, -2, 6, -2])
  } else if (id === 'pass_fairy') {
    plot(-6, -14, 12, 2, a)
    plot(-4, -12, 8, 2, a)
    plot(-2, -10, 4, 7, a)
    plot(-1, -11, 2, 3, fairyGem)
    // The only movement among the cell versions of the chest: two sparks, lit for half of each
    // cycle.
    if (Math.sin(3 * time) > 0) cells(plot, b, [4, -7, -5, -5])
  } else if (id === 'pass_dino') {
    plot(-5, -12, 10, 11, dinoBelly)
    for (const y of [-10, -7, -4]) plot(-4, y, 8, 1, a)
    plot(-8, -14, 3, 3, b)
  } else if (id === 'pass_rainforest') {
    ;[a, b, h, l].forEach((colour, row) => {
      plot(-5 + row, -14 + 3 * row, 10 - 2 * row, 3, colour)
    })
    plot(-1, -8, 2, 2, forestGem)
  }
}

export function drawPassBackDetail(
  ctx: CanvasRenderingContext2D,
  id: string,
  time: number,
  { a, b, h, l }: OutfitRecipe,
): void {
  ctx.strokeStyle = OUTFIT_INK_COLOR
  ctx.lineWidth = 1
  if (id === 'pass_ocean') {
    for (const y of [-13, -9, -5]) {
      for (const x of [-6, -2, 2, 6]) {
        // Angles from 0 to π trace the lower half of the oval, as y grows downwards. Shifting the
        // outer rows by 2, half the spacing, staggers them like scales.
        line(ellipse(ctx, y === -9 ? x : x + 2, y, 2.3, 2.3, 0, 0, Math.PI), a, 1)
      }
    }
  } else if (id === 'pass_fairy') {
    fillStroke(polygon(ctx, [0, -15, 4, -8, 0, -2, -4, -8]), a)
    fillCircle(ctx, 0, -8, 1.5 + 0.25 * Math.sin(3 * time), b)
  } else if (id === 'pass_dino') {
    for (const y of [-13, -9, -5]) fill(polygon(ctx, [-3, y, 0, y - 3, 3, y]), a)
  } else if (id === 'pass_rainforest') {
    ;[a, b, h, l].forEach((colour, row) => {
      fillStroke(ellipse(ctx, 0, -13 + 3.5 * row, 3.5, 2), colour)
    })
  }
}

export function drawPassBackDetailPixel(
  plot: PixelPlot,
  id: string,
  _time: number,
  { a, b, h, l }: OutfitRecipe,
): void {
  if (id === 'pass_ocean') {
    for (const y of [-12, -8, -4]) {
      for (const x of [-5, -1, 3]) {
        plot(x, y, 3, 1, a)
        cells(plot, a, [x, y + 1, x + 2, y + 1])
      }
    }
  } else if (id === 'pass_fairy') {
    plot(-1, -14, 3, 11, a)
    plot(-3, -10, 7, 3, a)
    plot(-1, -9, 2, 2, b)
  } else if (id === 'pass_dino') {
    for (const y of [-13, -9, -5]) {
      // Each spike fills four rows, from y - 2 to y + 1, which equals the step between spikes, so
      // they stack without gaps.
      plot(-2, y, 5, 2, a)
      plot(-1, y - 2, 3, 2, a)
    }
  } else if (id === 'pass_rainforest') {
    ;[a, b, h, l].forEach((colour, row) => {
      plot(-4 + row, -13 + 3 * row, 8 - 2 * row, 3, colour)
    })
  }
}

/**
 * These constants can stand below the functions because they are read only when something is
 * drawn. Reading them while the module loads, above this point, would throw.
 */
const pearl = '#fff4d0'
const fairyGem = '#fff6c8'
const dinoBelly = '#d7e69a'
const forestGem = '#fff0b0'
