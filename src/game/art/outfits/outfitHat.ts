import { drawTurned } from '#game/art/turntable/drawTurned.ts'
import { facingAngle } from '#game/model/sets/facing.ts'
import { hatArt } from './hatArt.ts'
import { drawOutfitPixel } from './pixelOutfit.ts'
import { OUTFIT_RECIPES } from './recipes.ts'
import { setOutfitInk } from './vectorOutfit.ts'

/** Draws the outfit's hat as seen at the hero's current angle, in either style. */
export function drawOutfitHatCached(
  ctx: CanvasRenderingContext2D,
  outfitId: string,
  time: number,
  vy: number,
  pixel: boolean,
): void {
  const hat = OUTFIT_RECIPES.get(outfitId)?.hat ?? 'none'
  if (hat === 'none') return
  const draw = (target: CanvasRenderingContext2D, at: number, isFalling: boolean, frontVisible = true) => {
    const speed = isFalling ? 1 : 0
    if (pixel) drawOutfitPixel(target, outfitId, 'hat', at, speed)
    else drawOutfitHat(target, outfitId, at, speed, frontVisible)
  }
  if (hat === 'bubble') {
    // A glass bubble looks the same from all sides, so it doesn't need `drawTurned`.
    draw(ctx, time, vy > 0, Math.cos(facingAngle) > 0)
    return
  }
  // Hats don't sway while the hero turns, so that every spin can reuse the cached pictures.
  const [hatTime, isFalling, way] = facingAngle ? [0, false, 'turned'] : [time, vy > 0, 'front']
  drawTurned(
    ctx,
    `hat:${outfitId}:${isFalling}:${way}`,
    facingAngle,
    hatTime,
    pixel,
    (target, at) => draw(target, at, isFalling),
    hatArt.get(hat)?.outlineWidth,
  )
}

export function drawOutfitHat(
  ctx: CanvasRenderingContext2D,
  outfitId: string,
  time: number,
  vy: number,
  frontVisible: boolean,
): void {
  const recipe = OUTFIT_RECIPES.get(outfitId)
  if (!recipe) return
  const sway = 1.2 * Math.sin(4 * time) + (vy > 0 ? -1.5 : 1.5)
  ctx.save()
  setOutfitInk(ctx)
  ctx.lineCap = 'round'
  hatArt.get(recipe.hat)?.vector(ctx, recipe, time, sway, frontVisible, outfitId)
  ctx.restore()
}
