import { Pen } from '#game/art/paint/pen.ts'
import { canvasOfSize } from '#game/art/paint/sharedCanvas.ts'
import { type FarmOverrides, farmScenePalette } from '#game/model/farm/palette.ts'
import { decorSeasons } from '#game/model/farm/seasons.ts'
import { drawFarmDecor } from './farmDecor.ts'
import { baseline, type FarmView, keepSpan } from './farmScene.ts'
import { drawGround } from './ground.ts'
import { drawLand } from './land.ts'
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
  if (ctx.globalAlpha === 1) {
    paintFarm(new Pen(ctx, pixel, time), view)
    return
  }
  // Its parts lie over each other: only the whole can fade. What is above it stays as it is.
  const { a, d, e, f } = ctx.getTransform()
  const { canvas } = ctx
  const top = Math.max(0, fadingStep * Math.floor((f + d * topOf(view)) / fadingStep))
  if (top >= canvas.height) return
  fading = canvasOfSize(fading, canvas.width, canvas.height - top)
  if (!fading) return
  fading.setTransform(1, 0, 0, 1, 0, 0)
  fading.clearRect(0, 0, canvas.width, canvas.height)
  fading.setTransform(a, 0, 0, d, e, f - top)
  paintFarm(new Pen(fading, pixel, time), view)
  ctx.setTransform(1, 0, 0, 1, 0, 0)
  ctx.drawImage(fading.canvas, 0, top)
  ctx.setTransform(a, 0, 0, d, e, f)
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
  const scene = keepSpan(pen, view)
  letNextMove()
  drawLand(pen, scene)
  drawCrown(pen, scene)
  const { ctx, pixel, time } = pen
  const decor = { ctx, pixel, t: time, x0: view.left, width: view.width, seasons: decorSeasons }
  drawFarmDecor({ ...decor, b: baseline(scene, 0.7, 2), pass: 'back' })
  drawHedge(pen, scene)
  drawGround(pen, scene)
  drawFarmDecor({ ...decor, b: view.groundY, pass: 'front' })
}
