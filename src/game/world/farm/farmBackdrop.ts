import { Pen } from '#game/art/paint/pen.ts'
import { lastPaintedAt } from '#game/art/paint/picture.ts'
import { canvasOfSize } from '#game/art/paint/sharedCanvas.ts'
import { heroLine } from '#game/model/altitude.ts'
import { type FarmOverrides, farmScenePalette } from '#game/model/farm/palette.ts'
import { decorSeasons } from '#game/model/farm/seasons.ts'
import { drawFarmDecor } from './farmDecor.ts'
import { baseline, type FarmScene, type FarmView, sceneOf, sceneOfFrame } from './farmScene.ts'
import { drawGround } from './ground.ts'
import { drawLand, foreseeClimb } from './land.ts'
import { drawCrown, drawHedge } from './plants.ts'
import { letNextMove } from './turns.ts'

/** Draws the farm at the foot of the climb, with the ground at `groundY`. The given colours hold at any hour. */
export function drawFarmBackdrop(
  ctx: CanvasRenderingContext2D,
  groundY: number,
  height: number,
  time: number,
  width: number,
  night: boolean,
  pixel: boolean,
  scrollX = 0,
  palette?: FarmOverrides,
): void {
  const colours = farmScenePalette(night, palette)
  const view = { groundY, height, width, left: scrollX, colours }
  const pen = new Pen(ctx, pixel, time)
  if (ctx.globalAlpha === 1) {
    paintFarm(pen, view)
    return
  }
  // Its parts lie over each other: only the whole can fade. What is above it stays as it is.
  const { scale, left, top } = pen
  const { canvas } = ctx
  const first = Math.max(0, fadingStep * Math.floor((top + scale * topOf(view)) / fadingStep))
  if (first >= canvas.height) return
  fading = canvasOfSize(fading, canvas.width, canvas.height - first)
  if (!fading) return
  fading.setTransform(1, 0, 0, 1, 0, 0)
  fading.clearRect(0, 0, canvas.width, canvas.height)
  fading.setTransform(scale, 0, 0, scale, left, top - first)
  paintFarm(new Pen(fading, pixel, time), view)
  ctx.setTransform(1, 0, 0, 1, 0, 0)
  ctx.drawImage(fading.canvas, 0, first)
  ctx.setTransform(scale, 0, 0, scale, left, top)
}

let fading: CanvasRenderingContext2D | null = null
/** Its canvas gets smaller by so many pixels at a time. */
const fadingStep = 64

/** Nothing of the farm reaches higher: neither the mountains nor the big tree nor the confetti. */
function topOf(view: FarmView): number {
  const tops = [baseline(view, 0.065, 120) - 100, baseline(view, 0.12, 70) - 135]
  return Math.min(...tops, baseline(view, 0.48, 0) - 350, baseline(view, 0.7, 2) - 480)
}

function paintFarm(pen: Pen, view: FarmView): void {
  const scene = sceneOfFrame(pen, view)
  letNextMove()
  if (scene.isClose && scene.isStill) paintAhead(pen, view, scene)
  paintScene(pen, scene)
}

/**
 * While the lobby's camera rests on the farm, each frame may paint one of the pictures that the flight and the climb will
 * need: nobody has to wait for them, however soon he begins.
 */
function paintAhead(pen: Pen, view: FarmView, scene: FarmScene): void {
  // As the lobby opens, the farm lies far below it.
  if (view.groundY > 2 * view.height) foreseeFarm(pen, view, scene.look)
  else foreseeClimb(pen, scene)
}

/** The look of the farm that has all its pictures. */
let foreseen = ''

/** Draws all of the farm as the climb will show it, unseen. */
function foreseeFarm({ ctx, pixel }: Pen, view: FarmView, look: string): void {
  const wanted = `${look}|${view.height}|${ctx.canvas.width}|${pixel}|${decorSeasons}`
  if (wanted === foreseen) return
  const before = lastPaintedAt()
  const scale = ctx.canvas.width / view.width
  ctx.save()
  ctx.globalAlpha = 0
  ctx.setTransform(scale, 0, 0, scale, 0, 0)
  const pen = new Pen(ctx, pixel)
  paintScene(pen, sceneOf(pen, { ...view, groundY: heroLine * view.height }, true))
  ctx.restore()
  if (lastPaintedAt() === before) foreseen = wanted
}

function paintScene(pen: Pen, scene: FarmScene): void {
  drawLand(pen, scene)
  drawCrown(pen, scene)
  const { ctx, pixel, time } = pen
  const decor = { ctx, pixel, t: time, x0: scene.left, width: scene.width, seasons: decorSeasons }
  drawFarmDecor({ ...decor, b: baseline(scene, 0.7, 2), pass: 'back' })
  drawHedge(pen, scene)
  drawGround(pen, scene)
  drawFarmDecor({ ...decor, b: scene.groundY, pass: 'front' })
}
