import { fillRectColor } from '#game/art/paint/artPrimitives.ts'
import { curve, fillStroke, plotOn } from '#game/art/paint/paths.ts'
import { facingAngle } from '#game/model/sets/facing.ts'
import { bodyArt } from './bodies.ts'
import { cloak, wearsCloak } from './cloak.ts'
import { OUTFIT_RECIPES, type OutfitRecipe } from './recipes.ts'
import { setOutfitInk } from './vectorOutfit.ts'

/**
 * Draws the cloak, wings or set silhouette behind the hero. Call it before drawing his body, and again afterwards with
 * `turnedAway`: depending on which way he faces, only one of the two calls draws anything.
 */
export function drawOutfitCape(
  ctx: CanvasRenderingContext2D,
  outfitId: string,
  time: number,
  pixel: boolean,
  turnedAway: boolean,
): void {
  const recipe = OUTFIT_RECIPES.get(outfitId)
  if (!recipe || Math.cos(facingAngle) < -0.04 !== turnedAway) return
  const art = wearsCloak(outfitId, recipe) ? cloak : bodyArt.get(recipe.body)
  const hasPlainBack = turnedAway && needsPlainBack(outfitId)
  if (pixel) {
    const cape = art?.pixel?.cape
    if (!cape) return
    drawTurnedCells(ctx, turnedAway, (target) => {
      if (hasPlainBack) paintPlainBackPixel(target, recipe)
      cape(plotOn(target), recipe, time, outfitId)
    })
    return
  }
  const cape = art?.vector?.cape
  if (!cape) return
  ctx.save()
  setOutfitInk(ctx)
  ctx.translate(-6 * Math.sin(facingAngle), 0)
  ctx.scale(turnedScaleX(turnedAway), 1)
  if (hasPlainBack) paintPlainBack(ctx, recipe)
  cape(ctx, recipe, time, outfitId)
  ctx.restore()
}

/**
 * Returns the horizontal scale of a cape for the hero's current turn: about two thirds from the side, and negative from
 * behind, which mirrors the cape.
 */
function turnedScaleX(turnedAway: boolean): number {
  const width = Math.sqrt(Math.cos(facingAngle) ** 2 + 0.42 * Math.sin(facingAngle) ** 2)
  return turnedAway ? -width : width
}

/** Returns whether the outfit's silhouette leaves the back uncovered, so that a plain back must be painted first. */
function needsPlainBack(outfitId: string): boolean {
  return outfitId === 'hr_cupid' || outfitId === 'hr_countdown' || outfitId.startsWith('zr_')
}

function paintPlainBack(ctx: CanvasRenderingContext2D, { c, d }: OutfitRecipe) {
  const { strokeStyle, lineWidth } = ctx
  ctx.strokeStyle = d
  ctx.lineWidth = 1
  fillStroke(
    curve(
      ctx,
      [-10, -16],
      [
        [0, -19, 10, -16],
        [12, 2],
        [0, 5, -12, 2],
      ],
    ),
    c,
  )
  ctx.strokeStyle = strokeStyle
  ctx.lineWidth = lineWidth
}

function paintPlainBackPixel(ctx: CanvasRenderingContext2D, { c, l, d }: OutfitRecipe) {
  fillRectColor(ctx, -8, -12, 16, 13, c)
  fillRectColor(ctx, -8, -12, 2, 13, l)
  fillRectColor(ctx, 6, -12, 2, 13, d)
}

/** The side length of the canvases on which pixel art is turned. The hero's feet are at (`frameX`, `frameY`). */
const frameSize = 96
const frameX = 48
const frameY = 72

let unturned: CanvasRenderingContext2D | null = null
let turned: CanvasRenderingContext2D | null = null

/**
 * Paints the cape as seen from the front, then narrows the whole picture: narrowing cells one by one would leave seams.
 */
function drawTurnedCells(
  ctx: CanvasRenderingContext2D,
  turnedAway: boolean,
  paint: (target: CanvasRenderingContext2D) => void,
) {
  if (!facingAngle) {
    paint(ctx)
    return
  }
  unturned ??= newFrame()
  turned ??= newFrame()
  if (!unturned || !turned) return
  unturned.clearRect(-frameX, -frameY, frameSize, frameSize)
  paint(unturned)

  turned.clearRect(-frameX, -frameY, frameSize, frameSize)
  turned.save()
  turned.translate(Math.round(-6 * Math.sin(facingAngle)), 0)
  turned.scale(turnedScaleX(turnedAway), 1)
  turned.drawImage(unturned.canvas, -frameX, -frameY)
  turned.restore()
  if (turnedAway) cutOutHead(turned)
  ctx.drawImage(turned.canvas, -frameX, -frameY)
}

/** Cuts out the head, which is already drawn and must stay visible. */
function cutOutHead(ctx: CanvasRenderingContext2D) {
  for (let y = -31; y < -10; y++) {
    const half = Math.round(12 * Math.sqrt(Math.max(0, 1 - ((y + 21.5) / 10.5) ** 2)))
    ctx.clearRect(-half, y, 2 * half, 1)
  }
}

function newFrame(): CanvasRenderingContext2D | null {
  const canvas = document.createElement('canvas')
  canvas.width = canvas.height = frameSize
  const ctx = canvas.getContext('2d', { willReadFrequently: true })
  ctx?.translate(frameX, frameY)
  if (ctx) ctx.imageSmoothingEnabled = false
  return ctx
}
