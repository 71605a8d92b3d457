/*
 * Picks a painter by the recipe's `motif` and lets it stamp rectangles through `plot` in the
 * recipe's own colours. Painters know nothing about the canvas or the hero: the caller's `plot` or
 * context decides where (0, 0) lands and how large a cell is. Order matters within a painter,
 * because later rectangles cover earlier ones.
 */
import type { PixelPlot } from '#game/art/paint/artPrimitives.ts'
import { cells } from './bodies/trimmings.ts'
import type { Motif, OutfitRecipe } from './recipes.ts'

/** The small pictures on the chest of some outfits, drawn around (0, 0). They are pixel art in every graphic style. */
const motifs: Record<Motif, (plot: PixelPlot, recipe: OutfitRecipe) => void> = {
  bones(plot, { a }) {
    plot(0, -5, 1, 10, a)
    for (const y of [-3, 0, 3]) plot(-4, y, 9, 1, a)
  },
  pumpkin(plot, { d, a, b }) {
    for (const x of [-5, -2, 2, 5]) plot(x, -4, 1, 8, d)
    plot(-4, -6, 3, 2, a)
    plot(2, -6, 3, 2, a)
    plot(-3, -1, 1, 1, b)
    plot(3, -1, 1, 1, b)
    plot(-1, 2, 3, 1, b)
  },
  ribbon(plot, { a, b }) {
    plot(-1, -6, 3, 11, a)
    plot(-6, 0, 12, 2, a)
    plot(-4, -5, 3, 2, a)
    plot(2, -5, 3, 2, a)
    plot(0, -5, 1, 1, b)
  },
  corn(plot, { c, l, d, a }) {
    plot(-3, -5, 6, 10, a)
    // Kernels fill columns -2, -1, 1 and 2, so columns -3 and 0 of the cob show between them.
    for (const y of [-4, -1, 2]) for (const x of [-2, 1]) plot(x, y, 2, 2, l)
    plot(-5, 1, 2, 4, c)
    plot(3, 1, 2, 4, d)
  },
  /** A diver's harness with its gauge. */
  dive(plot, { a, b }) {
    plot(-4, -6, 1, 10, a)
    plot(3, -6, 1, 10, a)
    plot(-2, -2, 4, 4, a)
    plot(-1, -1, 2, 2, b)
  },
  sun(plot, { a, b }) {
    plot(-2, -2, 5, 5, a)
    plot(-1, -1, 3, 3, b)
    cells(plot, a, [0, -4, 0, 4, -4, 0, 4, 0])
  },
  gems(plot, { a, b }) {
    for (const x of [-4, 0, 4]) {
      plot(x - 1, -1, 3, 2, a)
      cells(plot, b, [x, -2, x, 1])
    }
  },
  snow(plot, { a }) {
    for (const x of [-4, 4]) paintCross(plot, x, 0, a)
  },
  petals(plot, { a, b }) {
    for (const [x, y] of [
      [-4, -3],
      [4, 2],
    ] as const) {
      paintCross(plot, x, y, b)
      // Must follow the cross, whose two bars both cover this middle cell.
      plot(x, y, 1, 1, a)
    }
    plot(-6, 2, 12, 2, a)
    plot(-2, 2, 4, 2, b)
  },
  leaves(plot, { a, b }) {
    // Runs diagonally from (-3, -4) to (3, 2). Cells are two wide, so neighbouring rows share a
    // column and the line has no gaps.
    for (let step = 0; step < 7; step++) plot(-3 + step, -4 + step, 2, 1, a)
    plot(-5, 3, 10, 1, b)
  },
  stripes(plot, { a, b }) {
    for (const y of [-3, 2]) {
      plot(-6, y, 12, 1, a)
      for (const x of [-5, -1, 3]) plot(x, y, 2, 1, b)
    }
  },
}

export function drawOutfitMotif(plot: PixelPlot, recipe: OutfitRecipe): void {
  // Recipes without a motif draw nothing.
  if (recipe.motif) motifs[recipe.motif](plot, recipe)
}

function paintCross(plot: PixelPlot, x: number, y: number, colour: string) {
  plot(x - 1, y, 3, 1, colour)
  plot(x, y - 1, 1, 3, colour)
}
