/*
 * Turns an outfit's recipe into cells, one part per call, so that the caller can layer the parts
 * itself. Decorations come from the art registered for the body or hat style, while the torso and
 * the line down the back are shared by all body styles. Unknown outfits draw nothing.
 */
import type { PixelPlot } from '#game/art/paint/artPrimitives.ts'
import { shadeColor } from '#game/art/paint/colours.ts'
import { plotOn } from '#game/art/paint/paths.ts'
import { bodyArt } from './bodies.ts'
import { hatArt } from './hatArt.ts'
import { drawOutfitMotif } from './motifs.ts'
import { OUTFIT_RECIPES, type OutfitRecipe } from './recipes.ts'

/** Draws one part of an outfit in whole cells: `coat`, `back` or `front`. Any other name draws the hat. */
export function drawOutfitPixel(
  ctx: CanvasRenderingContext2D,
  outfitId: string,
  part: string,
  time: number,
  vy: number,
): void {
  const recipe = OUTFIT_RECIPES.get(outfitId)
  if (!recipe) return
  const plot = plotOn(ctx)
  const art = bodyArt.get(recipe.body)?.pixel
  if (part === 'coat') {
    art?.wings?.(plot, recipe, time, outfitId)
    // Goes between the wings and the coat's details: it covers the wings' inner ends and would
    // hide the details if it came later.
    paintTorso(plot, recipe)
    art?.coat?.(plot, recipe, time, outfitId)
  } else if (part === 'back') {
    plot(0, -11, 1, 9, recipe.d)
    art?.back?.(plot, recipe, time, outfitId)
  } else if (part === 'front') {
    art?.front?.(plot, recipe, time, outfitId)
    // Moves the motif's origin up to y = -6, the middle of the torso's rows -12 to -1.
    drawOutfitMotif((x, y, w, h, colour) => plot(x, y - 6, w, h, colour), recipe)
  } else {
    // `Math.round` may return -0. Adding 0 turns it into 0.
    const sway = Math.round(Math.sin(4 * time) + (vy > 0 ? -1 : 1)) + 0
    // `sway` runs from -2 to 0 while `vy` is positive, otherwise from 0 to 2.
    hatArt.get(recipe.hat)?.pixel(plot, recipe, time, sway, outfitId)
  }
}

/** Half the torso's width in each row, starting at y = -12. */
const torsoHalves = [4, 6, 7, 8, 8, 9, 9, 8, 8, 7, 6, 4]

function paintTorso(plot: PixelPlot, { body, c, l, d, a }: OutfitRecipe) {
  const rim = shadeColor(d, -0.25)
  torsoHalves.forEach((half, row) => {
    const y = row - 12
    plot(-half, y, 2 * half, 1, c)
    plot(-half, y, 2, 1, l)
    plot(half - 2, y, 1, 1, d)
    plot(half - 1, y, 1, 1, rim)
  })
  // The hem replaces the last torso row, reaching from x = -6 to 5 where that row only spans -4 to
  // 3.
  plot(-6, -1, 12, 1, shadeColor(d, -0.2))
  const cuff = body === 'santa' || body === 'pjs' ? a : d
  for (const x of [-9, 6]) {
    plot(x, -10, 3, 5, c)
    plot(x, -10, 3, 1, l)
    // Recolours the sleeve's lowest row, since the sleeve covers y = -10 to -6.
    plot(x, -6, 3, 1, cuff)
  }
}
