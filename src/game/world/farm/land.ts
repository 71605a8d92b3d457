import { Pen } from '#game/art/paint/pen.ts'
import { canvasOfSize } from '#game/art/paint/sharedCanvas.ts'
import type { FarmScene } from './farmScene.ts'
import { drawBushes, drawCrops, drawDistantTrees, drawFence, drawSnow, drawTrunk } from './plants.ts'
import { drawRidge, ridges } from './ridges.ts'

/** Draws what never moves behind the hedge, from the far mountains to the bushes. */
export function drawLand(pen: Pen, scene: FarmScene): void {
  const picture = restingLand(pen, scene)
  if (!picture) {
    paintLand(pen, scene)
    return
  }
  const { ctx } = pen
  ctx.save()
  ctx.setTransform(1, 0, 0, 1, 0, 0)
  ctx.drawImage(picture, 0, 0)
  ctx.restore()
}

let land: CanvasRenderingContext2D | null = null
let painted = ''
let lastSeen = ''

/** While the camera rests, as it does in the lobby, the land is painted once. Null as long as it moves. */
function restingLand({ ctx, pixel, time }: Pen, scene: FarmScene): HTMLCanvasElement | null {
  const { width, height } = ctx.canvas
  const { a, e, f } = ctx.getTransform()
  const { groundY, left, colours } = scene
  const view = [width, height, a, e, f, groundY, scene.height, left, scene.width, pixel]
  const look = [...view, ...Object.values(colours)].join()
  const isResting = look === lastSeen
  lastSeen = look
  if (!isResting) return null
  if (look === painted && land) return land.canvas
  land = canvasOfSize(land, width, height)
  if (!land) return null
  land.setTransform(1, 0, 0, 1, 0, 0)
  land.clearRect(0, 0, width, height)
  land.setTransform(a, 0, 0, a, e, f)
  paintLand(new Pen(land, pixel, time), { ...scene, isStill: false })
  painted = look
  return land.canvas
}

function paintLand(pen: Pen, scene: FarmScene): void {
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
  drawTrunk(pen, scene)
  drawTo(bushRidge)
  drawBushes(pen, scene)
}
