import { fillRectColor, SET_OUTLINE_COLOR } from '#game/art/paint/artPrimitives.ts'
import { ellipse, fillStroke, plotOn } from '#game/art/paint/paths.ts'
import { bodyArt } from './bodies.ts'
import { drawOutfitMotif } from './motifs.ts'
import { OUTFIT_RECIPES, type OutfitRecipe } from './recipes.ts'

/**
 * Runs `paint` if this side of the hero is visible: his front, or his back if `isFront` is false. The drawing is
 * clipped to the ellipse around (0, centreY), and shifted and narrowed to match his turn. `slide` is the largest shift.
 */
export type SidePainter = (
  centreY: number,
  radiusX: number,
  radiusY: number,
  slide: number,
  isFront: boolean,
  paint: () => void,
) => void

/** Draws the outfit's coat over the hero's round body, with its decorations and any wings. */
export function drawOutfitBody(
  ctx: CanvasRenderingContext2D,
  outfitId: string,
  sidePainter: SidePainter,
  time: number,
): void {
  const recipe = OUTFIT_RECIPES.get(outfitId)
  if (!recipe) return
  const art = bodyArt.get(recipe.body)?.vector
  ctx.save()
  setOutfitInk(ctx)
  if (art?.wings) {
    ctx.save()
    art.wings(ctx, recipe, time, outfitId)
    ctx.restore()
  }
  const coat = () => ellipse(ctx, 0, -8, 10.4, 8.8)
  fillStroke(coat(), recipe.c)
  ctx.save()
  coat().clip()
  shadeCoat(ctx)
  art?.trims?.(ctx, recipe, time, outfitId)
  ctx.restore()
  sidePainter(-8, 10.4, 8.8, 9, false, () => paintOutfitBack(ctx, outfitId, recipe, time))
  sidePainter(-8, 10.4, 8.8, 9, true, () => paintOutfitFront(ctx, outfitId, recipe, time))
  ctx.restore()
}

export function setOutfitInk(ctx: CanvasRenderingContext2D) {
  ctx.lineWidth = 2
  ctx.strokeStyle = SET_OUTLINE_COLOR
  ctx.lineJoin = 'round'
}

function shadeCoat(ctx: CanvasRenderingContext2D) {
  const light = ctx.createLinearGradient(-10, -16, 10, 0)
  light.addColorStop(0, 'rgba(255,255,255,.22)')
  light.addColorStop(0.55, 'rgba(255,255,255,0)')
  light.addColorStop(1, 'rgba(10,10,30,.25)')
  ctx.fillStyle = light
  ctx.fillRect(-12, -18, 24, 20)
}

function paintOutfitBack(ctx: CanvasRenderingContext2D, id: string, recipe: OutfitRecipe, time: number) {
  fillRectColor(ctx, -0.6, -14, 1.2, 12, recipe.d)
  bodyArt.get(recipe.body)?.vector?.back?.(ctx, recipe, time, id)
}

function paintOutfitFront(ctx: CanvasRenderingContext2D, id: string, recipe: OutfitRecipe, time: number) {
  bodyArt.get(recipe.body)?.vector?.front?.(ctx, recipe, time, id)
  if (!recipe.motif) return
  ctx.translate(0, -7)
  ctx.scale(1.25, 1.25)
  drawOutfitMotif(plotOn(ctx), recipe)
}
