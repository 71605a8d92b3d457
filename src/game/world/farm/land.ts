import { Pen } from '#game/art/paint/pen.ts'
import {
  drawCachedPicture,
  dropPicture,
  getCachedPictureIfIdle,
  hasPicture,
} from '#game/art/paint/picture.ts'
import { contextOfSize } from '#game/art/paint/sharedCanvas.ts'
import { cameraAnchorY } from '#game/model/altitude.ts'
import { baseline, type FarmScene, wholeSpan } from './farmScene.ts'
import { drawBushes, drawCrops, drawDistantTrees, drawFence, drawSnow, drawTrunk } from './plants.ts'
import { type DrawPlants, drawRidge, type FarmRidge, pictureOfRidge, ridges } from './ridges.ts'

/**
 * The static scenery behind the hedge, from the far mountains to the bushes. It is made up of pictures: a single one
 * while the camera is in the lobby, one per group of ridges while it moves to the climb, and one per ridge during the
 * climb.
 */
export class Land {
  private resting: CanvasRenderingContext2D | null = null
  /** Identifies the view that is painted on the `resting` canvas. */
  private painted = ''
  /** Identifies the view of the previous frame. */
  private seen = ''

  draw(pen: Pen, scene: FarmScene): void {
    const { phase } = scene
    if (phase === 'climb') this.deleteLobbyPictures(pen)
    else if (phase === 'lobby' && this.drawIfStill(pen, scene)) return
    if (phase !== 'climb' && canUseBelts(pen, scene)) {
      drawBelts(pen, scene, ({ name, depth }) => drawCachedPicture(pen, name, 0, baseline(scene, depth, 0)))
    } else {
      paintLand(pen, phase === 'lobby' ? { ...scene, usesCopies: false } : scene)
    }
  }

  /**
   * Once the camera has stopped moving, draws the land as a single picture and returns true. In the following frames,
   * also paints the pictures for the flight and the climb in advance.
   */
  private drawIfStill(pen: Pen, scene: FarmScene): boolean {
    const { ctx, pixel, time, scale, left, top } = pen
    const { width, height } = ctx.canvas
    const look = [width, height, scale, left, top, pixel, positionKey(scene)].join()
    const isResting = look === this.seen
    this.seen = look
    if (!isResting) return false
    if (look === this.painted) {
      prepaintClimb(pen, scene)
    } else {
      this.resting = contextOfSize(this.resting, width, height)
      if (!this.resting) return false
      this.resting.setTransform(1, 0, 0, 1, 0, 0)
      this.resting.clearRect(0, 0, width, height)
      this.resting.setTransform(scale, 0, 0, scale, left, top)
      paintLand(new Pen(this.resting, pixel, time), { ...scene, usesCopies: false })
      this.painted = look
    }
    ctx.setTransform(1, 0, 0, 1, 0, 0)
    ctx.drawImage(this.resting!.canvas, 0, 0)
    ctx.setTransform(scale, 0, 0, scale, left, top)
    return true
  }

  /** Deletes the lobby's pictures to free memory. The climb uses separate pictures. */
  private deleteLobbyPictures(pen: Pen): void {
    if (!this.resting) return
    this.resting = null
    this.painted = ''
    for (const { name } of belts) dropPicture(pen, name)
  }
}

function positionKey({ groundY, height, look }: FarmScene): string {
  return `${groundY}|${height}|${look}`
}

/** A group of ridges at about the same distance. They can be drawn as one picture while the camera hardly moves. */
interface Belt {
  name: string
  depth: number
  /** How far the belt extends above its baseline. `down` is how far it extends below. */
  up: number
  down: number
  paint(drawTo: (ridge: FarmRidge, drawPlants?: DrawPlants) => void): void
}

const mountainBelt: Belt = {
  ...{ name: 'farm mountains', depth: 0.12, up: 225, down: -35 },
  paint(drawTo) {
    drawTo(ridges.mountFar)
    drawTo(ridges.snowy, drawSnow)
    drawTo(ridges.mountains)
  },
}
const fieldBelt: Belt = {
  ...{ name: 'farm fields', depth: 0.38, up: 105, down: 0 },
  paint(drawTo) {
    drawTo(ridges.hills)
    drawTo(ridges.treeLine, drawDistantTrees)
    drawTo(ridges.fenceField, drawFence)
    drawTo(ridges.cropKnoll, drawCrops)
    drawTo(ridges.mound)
  },
}
const bushBelt: Belt = {
  ...{ name: 'farm bushes', depth: 0.58, up: 35, down: 10 },
  paint(drawTo) {
    drawTo(ridges.bushRidge, drawBushes)
  },
}

const belts = [mountainBelt, fieldBelt, bushBelt]

function drawBelts(pen: Pen, scene: FarmScene, draw: (belt: Belt) => void): void {
  draw(mountainBelt)
  draw(fieldBelt)
  drawTrunk(pen, scene)
  draw(bushBelt)
}

function paintLand(pen: Pen, scene: FarmScene): void {
  drawBelts(pen, scene, (belt) => paintBelt(pen, scene, belt))
}

function paintBelt(pen: Pen, scene: FarmScene, belt: Belt): void {
  const ridgesFromBack = Object.values(ridges)
  belt.paint((ridge, drawPlants) =>
    drawRidge(pen, scene, ridge, ridgesFromBack.slice(ridgesFromBack.indexOf(ridge) + 1), drawPlants),
  )
}

/**
 * A group of ridges is drawn as a single picture only while the ground is within this distance of its resting position.
 * Beyond it, the ridges in a group would have to move at visibly different speeds.
 */
const maxDrift = 14
/**
 * The resolution of the pictures for the camera's flight, as a fraction of the lobby's. It can be lower, because
 * everything gets smaller as the camera moves away from the farm.
 */
const flightSharpness = 0.75
const maxPictureWidth = 4096

const atRest = (scene: FarmScene): FarmScene => ({ ...scene, groundY: cameraAnchorY * scene.height })

/**
 * Paints the landscape's pictures in advance: first one per group of ridges, for the camera's flight away from the
 * farm, then one per ridge, for the climb. Paints at most one picture per frame.
 */
function prepaintClimb({ ctx, pixel, time, scale }: Pen, scene: FarmScene): void {
  const { width } = scene
  const penOf = (a: number) => new Pen(ctx, pixel, time, { a, e: 0, f: 0 })
  const flight = penOf(pixel ? scale : Math.min(flightSharpness * scale, maxPictureWidth / (width + 40)))
  const climb = penOf(ctx.canvas.width / width)
  const whole = { ...atRest(scene), ...wholeSpan(scene), usesCopies: false }
  const look = positionKey(whole)
  for (const belt of belts) {
    const { name, depth, up, down } = belt
    const paint = (localPen: Pen) =>
      localPen.frame(0, -baseline(whole, depth, 0), 1, (moved) => paintBelt(moved, whole, belt))
    if (!getCachedPictureIfIdle(flight, name, [-whole.from, up, whole.to, down], paint, look)) return
  }
  for (const { paint } of belts) paint((ridge, drawPlants) => pictureOfRidge(climb, scene, ridge, drawPlants))
}

function canUseBelts(pen: Pen, scene: FarmScene): boolean {
  const resting = atRest(scene)
  if (Math.abs(scene.groundY - resting.groundY) > maxDrift) return false
  const look = positionKey(resting)
  return belts.every(({ name }) => hasPicture(pen, name, look))
}
