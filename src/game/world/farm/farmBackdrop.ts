import { type FarmOverrides, farmScenePalette } from '#game/model/farm/palette.ts'
import { decorSeasons } from '#game/model/farm/seasons.ts'
import { Pen } from '#game/world/draw/pen.ts'
import { canvasOfSize } from '#game/world/draw/sharedCanvas.ts'
import { drawFarmDecor } from './farmDecor.ts'
import { baseline, type FarmScene, keepSpan } from './farmScene.ts'
import { drawGround } from './ground.ts'
import {
  drawBigTree,
  drawBushes,
  drawCrops,
  drawDistantTrees,
  drawFence,
  drawHedge,
  drawSnow,
} from './plants.ts'
import { drawRidge, ridges } from './ridges.ts'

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
  // Its parts lie over each other: only the whole can fade.
  const { a, d, e, f } = ctx.getTransform()
  fading = canvasOfSize(fading, ctx.canvas.width, ctx.canvas.height)
  if (!fading) return
  fading.setTransform(1, 0, 0, 1, 0, 0)
  fading.clearRect(0, 0, ctx.canvas.width, ctx.canvas.height)
  fading.setTransform(a, 0, 0, d, e, f)
  paintFarm(new Pen(fading, pixel, time), view)
  ctx.setTransform(1, 0, 0, 1, 0, 0)
  ctx.drawImage(fading.canvas, 0, 0)
  ctx.setTransform(a, 0, 0, d, e, f)
}

let fading: CanvasRenderingContext2D | null = null

function paintFarm(pen: Pen, view: Omit<FarmScene, 'from' | 'to' | 'isStill'>): void {
  const scene = keepSpan(pen, view)
  const { mountFar, snowy, mountains, hills, treeLine, fenceField, cropKnoll, mound, bushRidge } = ridges
  const back = [mountFar, snowy, mountains, hills, treeLine, fenceField, cropKnoll, mound, bushRidge]
  const drawTo = (ridge: (typeof back)[number]) =>
    drawRidge(pen, scene, ridge, back.slice(back.indexOf(ridge) + 1))

  drawTo(mountFar)
  drawTo(snowy)
  drawSnow(pen, scene)
  drawTo(mountains)
  drawTo(hills)
  drawTo(treeLine)
  drawDistantTrees(pen, scene)
  drawTo(fenceField)
  drawFence(pen, scene)
  drawTo(cropKnoll)
  drawCrops(pen, scene)
  drawTo(mound)
  drawBigTree(pen, scene)
  drawTo(bushRidge)
  drawBushes(pen, scene)
  const { ctx, pixel, time } = pen
  const decor = { ctx, pixel, t: time, x0: view.left, width: view.width, seasons: decorSeasons }
  drawFarmDecor({ ...decor, b: baseline(scene, 0.7, 2), pass: 'back' })
  drawHedge(pen, scene)
  drawGround(pen, scene)
  drawFarmDecor({ ...decor, b: view.groundY, pass: 'front' })
}
