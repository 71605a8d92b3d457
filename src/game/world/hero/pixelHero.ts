import { drawOutfitCape } from '#game/art/outfits/outfitCape.ts'
import { drawOutfitHatCached } from '#game/art/outfits/outfitHat.ts'
import { drawOutfitPixel } from '#game/art/outfits/pixelOutfit.ts'
import { outfitHidesEars } from '#game/art/outfits/recipes.ts'
import { fillRectColor } from '#game/art/paint/artPrimitives.ts'
import { contextOfSize } from '#game/art/paint/sharedCanvas.ts'
import { drawTurned } from '#game/art/turntable/drawTurned.ts'
import { isHatAccessory } from '#game/model/catalog/hatAccessories.ts'
import { currentSkin } from '#game/model/catalog/skins.ts'
import { positiveMod } from '#game/model/numbers.ts'
import { facingAngle } from '#game/model/sets/facing.ts'
import { spriteHeight, spriteWidth } from '#game/model/sprites/pixelSprite.ts'
import { drawAccessoryLayer, drawAccessoryPixelCached } from './accessoryLayer.ts'
import type { AccessoryLayer } from './drawAccessory.ts'
import { spriteLeft, spriteTop } from './heroLetters.ts'
import { type HeroPose, hasSpeedLines } from './heroPose.ts'
import { drawHeroSprite } from './heroSprite.ts'
import { drawPirateOutfit } from './pirate.ts'
import { composeVectorHero } from './vectorHero.ts'

/** The size of the canvas on which the hero is assembled, one pixel per cell. His feet are at (`stageX`, `stageY`). */
const stageWidth = 96
const stageHeight = 112
const stageX = 48
const stageY = 84

/** The side length of a cell in the hero's pixel art, in world units. */
const cellSize = 1.32

/** The colour of the dark rim that keeps the hero visible against a white sky. */
const rimColour = '#16303a'

/**
 * Draws the hero as pixel art with a dark rim. His feet are at (x, y). He is first assembled from whole cells, then
 * scaled to the canvas.
 */
export function composePixelHero(ctx: CanvasRenderingContext2D, x: number, y: number, pose: HeroPose): void {
  const transform = ctx.getTransform()
  if (typeof document === 'undefined' || transform.a <= 0) {
    composeVectorHero(ctx, x, y, pose)
    return
  }
  const scale = Math.max(0.5, cellSize * transform.a)
  const left = Math.round(transform.e + x * transform.a)
  const top = Math.round(transform.f + y * transform.a)
  if (pose.perfect || hasSpeedLines(pose.vy)) {
    const stage = clearedStage()
    if (!stage) return
    if (pose.perfect) paintPerfectFlash(stage, pose.time)
    if (hasSpeedLines(pose.vy)) paintSpeedLines(stage)
    drawStage(ctx, stage.canvas, left, top, scale, pose)
  }
  const stage = clearedStage()
  if (!stage) return
  paintHero(stage, pose)
  const side = Math.ceil(reach.side * scale)
  const up = Math.ceil(reach.up * scale)
  const height = up + Math.ceil(reach.down * scale)
  figure = clearedCanvas(figure, 2 * side, height)
  rimmed = clearedCanvas(rimmed, 2 * side, height)
  if (!figure || !rimmed) return
  drawStage(figure, stage.canvas, side, up, scale, pose)
  paintRim(rimmed, figure.canvas, Math.max(1, Math.floor(scale)))
  ctx.save()
  ctx.setTransform(1, 0, 0, 1, 0, 0)
  ctx.drawImage(rimmed.canvas, left - side, top - up)
  ctx.restore()
}

/** Canvases that show the hero at his final size: `figure` without the rim, `rimmed` with it. */
let figure: CanvasRenderingContext2D | null = null
let rimmed: CanvasRenderingContext2D | null = null
/** How far the hero's picture can reach from his feet to each side, up and down, even when he is stretched. */
const reach = { side: 62, up: 94, down: 32 }

function clearedCanvas(ctx: CanvasRenderingContext2D | null, width: number, height: number) {
  const cleared = contextOfSize(ctx, width, height)
  cleared?.clearRect(0, 0, width, height)
  return cleared
}

function paintRim(ctx: CanvasRenderingContext2D, picture: HTMLCanvasElement, width: number): void {
  for (const [right, down] of [
    [-width, 0],
    [width, 0],
    [0, -width],
    [0, width],
  ] as const) {
    ctx.drawImage(picture, right, down)
  }
  ctx.globalCompositeOperation = 'source-in'
  fillRectColor(ctx, 0, 0, picture.width, picture.height, rimColour)
  ctx.globalCompositeOperation = 'source-over'
  ctx.drawImage(picture, 0, 0)
}

/** Draws the hero's picture on a canvas, with his feet at (`left`, `top`). */
function drawStage(
  ctx: CanvasRenderingContext2D,
  stage: HTMLCanvasElement,
  left: number,
  top: number,
  scale: number,
  { vy, squash, time, dead }: HeroPose,
): void {
  const width = scale * (Math.round((1 + 0.26 * squash) * 34) / 34)
  const height = scale * (Math.round((1 - 0.34 * squash + (vy < -250 ? 0.1 : 0)) * 40) / 40)
  ctx.save()
  ctx.setTransform(1, 0, 0, 1, left, top)
  if (dead) ctx.rotate(0.4 * Math.sin(20 * time))
  // Round the scale to tenths. The hero's eyes are ten cells apart, so their distance is then a whole number of pixels,
  // and both eyes lose the same columns when he gets narrower.
  ctx.scale(width < 1 ? Math.max(0.6, Math.round(10 * width) / 10) : width, height)
  ctx.imageSmoothingEnabled = false
  ctx.drawImage(stage, -stageX, -stageY + (height < 1 ? faceShift(height) : 0))
  ctx.restore()
}

/** The rows of the hero's mouth and eyes, the most important ones first. */
const faceRows = [-17, -24, -15, -18]

/**
 * Returns how many cells to move the hero's picture down so that the most important rows of his face stay visible.
 * Scaling the picture down drops some rows.
 */
function faceShift(height: number): number {
  let best = 0
  let bestKept = -1
  for (let step = 0; step < 16; step++) {
    const shift = (step + 0.5) / (16 * height)
    const kept = faceRows.reduce((sum, row, at) => sum + (isRowVisible(row, shift, height) ? 8 >> at : 0), 0)
    if (kept > bestKept) [bestKept, best] = [kept, shift]
  }
  return best
}

/** Returns whether a row of cells is still visible after scaling: whether it contains the middle of a row of pixels. */
function isRowVisible(row: number, shift: number, height: number): boolean {
  return Math.ceil((row + shift) * height - 0.5) + 0.5 < (row + 1 + shift) * height
}

let stage: CanvasRenderingContext2D | null = null
let scratch: CanvasRenderingContext2D | null = null

function clearedStage(): CanvasRenderingContext2D | null {
  stage ??= newContext(stageWidth, stageHeight, stageX, stageY)
  stage?.clearRect(-stageX, -stageY, stageWidth, stageHeight)
  return stage
}

function newContext(width: number, height: number, x: number, y: number): CanvasRenderingContext2D | null {
  const canvas = document.createElement('canvas')
  canvas.width = width
  canvas.height = height
  const ctx = canvas.getContext('2d', { willReadFrequently: true })
  ctx?.translate(x, y)
  if (ctx) ctx.imageSmoothingEnabled = false
  return ctx
}

function paintHero(ctx: CanvasRenderingContext2D, pose: HeroPose) {
  const { vy, time, dead, accessory } = pose
  const outfit = currentSkin()?.outfit
  const cos = Math.cos(facingAngle)
  const wearAccessory = (layer: AccessoryLayer, isSecondPass = false) =>
    drawAccessoryLayer(
      ctx,
      accessory,
      layer,
      true,
      () =>
        drawAccessoryPixelCached(ctx, accessory!, layer, time, vy, stageWidth, stageHeight, stageX, stageY),
      isSecondPass,
      time,
    )
  const drawOutfit = (target: CanvasRenderingContext2D, part: string) => {
    if (outfit === 'pirate') drawPirateOutfit(target, time, vy, part)
    else if (outfit) drawOutfitPixel(target, outfit, part, time, vy)
  }

  wearAccessory('back')
  if (!hidesEars(outfit, accessory)) {
    for (const [part, anchor] of [
      ['earL', -5.5],
      ['earR', 7],
    ] as const) {
      ctx.save()
      ctx.translate(anchor + Math.round(anchor * cos - anchor), 0)
      ctx.scale((cos < 0 ? -1 : 1) * Math.max(0.45, Math.abs(cos)), 1)
      ctx.translate(-anchor, 0)
      drawHeroSprite(ctx, cos < 0 ? `${part}B` : part, vy, time, dead)
      ctx.restore()
    }
  }
  if (outfit) drawOutfitCape(ctx, outfit, time, true, false)
  const spinStep = Math.round(positiveMod(facingAngle, 2 * Math.PI) / (Math.PI / 8)) % 16
  drawHeroSprite(ctx, 'base', vy, time, dead, spinStep, poseCodeOf(pose))
  drawOutfit(ctx, 'coat')
  for (const [side, part] of [
    [1, 'front'],
    [-1, 'back'],
  ] as const) {
    paintSide(ctx, side, (target) => {
      drawHeroSprite(target, part, vy, time, dead)
      drawOutfit(target, part)
    })
  }
  if (outfit) {
    drawOutfitCape(ctx, outfit, time, true, true)
    if (!isHatAccessory(accessory)) drawHat(ctx, outfit, time, vy)
  }
  wearAccessory('back', true)
  wearAccessory('front')
}

function poseCodeOf({ vy, squash }: HeroPose): number {
  if (squash > 0.35) return 1
  if (vy === 0) return 0
  if (vy < -250) return -1
  return vy > 120 ? 3 : 2
}

function hidesEars(outfit: string | undefined, accessory: string | null): boolean {
  if (!outfit) return false
  return outfit === 'pirate' ? !isHatAccessory(accessory) : outfitHidesEars(outfit, accessory)
}

function drawHat(ctx: CanvasRenderingContext2D, outfit: string, time: number, vy: number) {
  if (outfit !== 'pirate') {
    drawOutfitHatCached(ctx, outfit, time, vy, true)
    return
  }
  drawTurned(ctx, 'piratehat', facingAngle, facingAngle ? 0 : time, true, (target, at) =>
    drawPirateOutfit(target, at, vy, 'hat'),
  )
}

/**
 * Paints the details on the hero's front (1) or back (-1). They are painted as seen straight on, then moved and
 * narrowed to match the angle he is facing, and clipped to his shape.
 */
function paintSide(
  ctx: CanvasRenderingContext2D,
  side: 1 | -1,
  paint: (target: CanvasRenderingContext2D) => void,
) {
  const width = side * Math.cos(facingAngle)
  if (width <= 0.4) return
  if (!facingAngle) {
    paint(ctx)
    return
  }
  scratch ??= newContext(spriteWidth, spriteHeight, -spriteLeft, -spriteTop)
  if (!scratch) return
  scratch.clearRect(spriteLeft, spriteTop, spriteWidth, spriteHeight)
  paint(scratch)
  ctx.save()
  ctx.translate(Math.round(10 * side * Math.sin(facingAngle)), 0)
  ctx.scale(Math.round(8 * width) / 8, 1)
  ctx.globalCompositeOperation = 'source-atop'
  ctx.drawImage(scratch.canvas, spriteLeft, spriteTop)
  ctx.restore()
}

function paintPerfectFlash(ctx: CanvasRenderingContext2D, time: number) {
  for (let spark = 0; spark < 6; spark++) {
    const phase = (1.6 * time + spark / 6) % 1
    const x = Math.round((spark % 2 ? 1 : -1) * (14 + ((5 * spark) % 7)))
    const y = Math.round(2 - 38 * phase)
    const core = spark % 3 ? '#ffd75a' : '#ffffff'
    const arm = phase < 0.6 ? 2 : 1
    paintPlus(ctx, x, y, arm, '#f5892e')
    paintPlus(ctx, x, y, arm - 1, core)
  }
  fillRectColor(ctx, -9, 1, 18, 1, '#ffd75a')
  fillRectColor(ctx, -5, 1, 10, 1, '#fff7d1')
}

function paintPlus(ctx: CanvasRenderingContext2D, x: number, y: number, arm: number, colour: string) {
  fillRectColor(ctx, x - arm, y, 2 * arm + 1, 1, colour)
  fillRectColor(ctx, x, y - arm, 1, 2 * arm + 1, colour)
}

/** Paints speed lines below the hero, which break up into dots. */
function paintSpeedLines(ctx: CanvasRenderingContext2D) {
  for (const [x, y, colour] of [
    [-10, 5, '#2bb3c6'],
    [8, 5, '#2bb3c6'],
    [-1, 7, '#ff9a3c'],
  ] as const) {
    fillRectColor(ctx, x, y, 2, 5, colour)
    fillRectColor(ctx, x, y + 7, 2, 2, colour)
    fillRectColor(ctx, x, y + 11, 2, 1, colour)
  }
}
