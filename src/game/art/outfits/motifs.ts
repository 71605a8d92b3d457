import type { PixelPlot } from '#game/art/paint/artPrimitives.ts'
import type { Motif, OutfitRecipe } from './recipes.ts'

/** The small pictures that some outfits have on the chest, around (0, 0). Both graphic styles draw them in cells. */
const motifs: Partial<Record<Motif, (plot: PixelPlot, recipe: OutfitRecipe) => void>> = {
  stripes(plot, { a, b }) {
    for (const y of [-3, 2]) {
      plot(-6, y, 12, 1, a)
      for (const x of [-5, -1, 3]) plot(x, y, 2, 1, b)
    }
  },
}

export function drawOutfitMotif(plot: PixelPlot, recipe: OutfitRecipe): void {
  if (recipe.motif) motifs[recipe.motif]?.(plot, recipe)
}
