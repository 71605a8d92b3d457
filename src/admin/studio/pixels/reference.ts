/*
 * Turns the game's built-in art into a layer of editor cells. `referenceLayer` draws the target on
 * a canvas of the hero's size, and `cellsOf` reads the pixels back as colours, shifted to the
 * hero's place on the larger editor canvas. The drawing functions depend on the game's shared skin
 * and fur, so `drawReferenceHero` swaps these while it draws and then puts them back.
 */
import '#game/art/sets/allSets.ts'
import { drawOutfitPixel } from '#game/art/outfits/pixelOutfit.ts'
import { outfitHidesEars } from '#game/art/outfits/recipes.ts'
import { relicIcons } from '#game/art/paint/relicLook.ts'
import { drawGemCarrot } from '#game/art/relics/gemCarrot.ts'
import { currentSkin, setCurrentSkin } from '#game/model/catalog/skins.ts'
import { currentFurId, setCurrentFur } from '#game/model/furs/currentFur.ts'
import { withoutSpriteOverrides } from '#game/model/sprites/overrides.ts'
import { spriteHeight, spriteWidth } from '#game/model/sprites/pixelSprite.ts'
import { drawAccessory } from '#game/world/hero/drawAccessory.ts'
import { drawHeroSprite } from '#game/world/hero/heroSprite.ts'
import { drawPirateOutfit } from '#game/world/hero/pirate.ts'
import { canvasSide, emptyLayer, heroLeft, heroTop, type Layer } from './editorFrames.ts'
import { isElementTarget } from './targets.ts'

const maxTransparentAlpha = 10

/** Returns the game's built-in art for a target, to show as a guide. */
export function referenceLayer(target: string): Layer {
  if (isElementTarget(target)) return emptyLayer
  const canvas = document.createElement('canvas')
  canvas.width = spriteWidth
  canvas.height = spriteHeight
  const ctx = canvas.getContext('2d', { willReadFrequently: true })
  if (!ctx) return emptyLayer
  try {
    drawReferenceHero(ctx, target)
  } catch {
    // Ignored: a partly drawn guide is still useful.
  }
  return cellsOf(ctx, spriteWidth, spriteHeight, maxTransparentAlpha, heroLeft, heroTop)
}

/** Returns the colours of a canvas, cell by cell. Pixels with an alpha value of up to `alpha` count as transparent. */
export function cellsOf(
  ctx: CanvasRenderingContext2D,
  width: number,
  height: number,
  alpha: number,
  left = 0,
  top = 0,
): Layer {
  const { data } = ctx.getImageData(0, 0, width, height)
  const cells = [...emptyLayer]
  for (let pixel = 0; pixel < width * height; pixel += 1) {
    const [red, green, blue, shown] = data.subarray(4 * pixel, 4 * pixel + 4)
    // Leaves the cell empty. Above the limit, a pixel becomes fully opaque, because the colour is
    // stored without its alpha value.
    if (shown! <= alpha) continue
    const hex = [red, green, blue].map((value) => value!.toString(16).padStart(2, '0'))
    // Requires `left + width` to fit within `canvasSide`, or a row would run on into the next one.
    // With width 34, left 15 and top 10, pixel 35 is column 1 of row 1 and goes to 11 * 64 + 16 =
    // 720.
    cells[(Math.floor(pixel / width) + top) * canvasSide + (pixel % width) + left] = `#${hex.join('')}`
  }
  return cells
}

/** Draws the game's built-in art, ignoring operators' drawings. */
export function drawReferenceHero(ctx: CanvasRenderingContext2D, target: string): void {
  const [skin, fur] = [currentSkin()?.id ?? null, currentFurId()]
  const [kind, id] = target.includes(':') ? (target.split(':') as [string, string]) : ['skin', target]
  ctx.save()
  try {
    setCurrentFur(null)
    setCurrentSkin(kind === 'skin' && id !== 'default' ? id : null)
    ctx.translate(17, 47)
    withoutSpriteOverrides(() => {
      if (kind === 'item') {
        for (const layer of ['back', 'front'] as const) drawAccessory(ctx, id, layer, 0, 0, true)
      } else if (kind === 'relic') {
        const icon = relicIcons.get(id)
        if (icon) drawGemCarrot(ctx, 0, -22, icon, true, 0)
      } else drawHero(ctx)
    })
  } finally {
    // Also runs when drawing throws. `referenceLayer` swallows that error, so the game would
    // otherwise keep the wrong skin and fur unnoticed.
    ctx.restore()
    setCurrentSkin(skin)
    setCurrentFur(fur)
  }
}

function drawHero(ctx: CanvasRenderingContext2D): void {
  const outfit = currentSkin()?.outfit
  const drawPart = (part: string) => drawHeroSprite(ctx, part, 0, 0, false)
  // The pirate outfit keeps the ears, whatever `outfitHidesEars` would say.
  if (!outfit || (outfit !== 'pirate' && !outfitHidesEars(outfit, null))) drawPart('ears')
  drawPart('base')
  // The order matters, as later parts cover earlier ones: the hero's front goes over the coat, but
  // under the outfit's own front and hat.
  for (const part of ['coat', 'front', 'hat'] as const) {
    if (part === 'front') drawPart('front')
    if (outfit === 'pirate') drawPirateOutfit(ctx, 0, 0, part)
    else if (outfit) drawOutfitPixel(ctx, outfit, part, 0, 0)
  }
}
