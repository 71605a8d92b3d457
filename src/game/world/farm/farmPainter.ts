import { Pen } from '#game/art/paint/pen.ts'
import { lastPaintedAt } from '#game/art/paint/picture.ts'
import { contextOfSize } from '#game/art/paint/sharedCanvas.ts'
import { cameraAnchorY } from '#game/model/altitude.ts'
import { decorSeasons } from '#game/model/farm/seasons.ts'
import { drawFarmDecor } from './farmDecor.ts'
import { baseline, type FarmScene, type FarmView, sceneOf } from './farmScene.ts'
import { drawGround } from './ground.ts'
import { Land } from './land.ts'
import { Motion } from './motion.ts'
import { drawCrown, drawHedge } from './plants.ts'

/** Draws the farm on one canvas, frame by frame. */
export class FarmPainter {
  private readonly land = new Land()
  private readonly motion = new Motion()
  private fading: CanvasRenderingContext2D | null = null
  /** Identifies the view for which all pictures of the climb have already been painted. */
  private prepainted = ''
  /** The scale of the previous frame. */
  private scale = 0

  draw(ctx: CanvasRenderingContext2D, pixel: boolean, time: number, view: FarmView): void {
    const pen = new Pen(ctx, pixel, time)
    if (ctx.globalAlpha === 1) this.paint(pen, view)
    else this.paintFading(pen, view)
  }

  /**
   * Draws the farm semi-transparently. Its parts overlap, so they are first drawn opaque on a separate canvas, which is
   * then drawn with the context's opacity.
   */
  private paintFading({ ctx, pixel, time, scale, left, top }: Pen, view: FarmView): void {
    const { width, height } = ctx.canvas
    const first = Math.max(0, cropStepPx * Math.floor((top + scale * highestY(view)) / cropStepPx))
    if (first >= height) return
    this.fading = contextOfSize(this.fading, width, height - first)
    const { fading } = this
    if (!fading) return
    fading.setTransform(1, 0, 0, 1, 0, 0)
    fading.clearRect(0, 0, width, height)
    fading.setTransform(scale, 0, 0, scale, left, top - first)
    this.paint(new Pen(fading, pixel, time), view)
    ctx.setTransform(1, 0, 0, 1, 0, 0)
    ctx.drawImage(fading.canvas, 0, first)
    ctx.setTransform(scale, 0, 0, scale, left, top)
  }

  private paint(pen: Pen, view: FarmView): void {
    // While the view zooms, nothing moves, because these frames take the longest.
    const isZooming = pen.scale !== this.scale
    this.scale = pen.scale
    // The lobby shows the props from close by, and has more time for each frame.
    const maxRepaints = view.phase === 'lobby' ? 4 : 1
    this.motion.nextFrame(isZooming ? 0 : maxRepaints)
    // When the lobby opens, the farm is still far below the view, so there is time to cache its pictures for the climb.
    if (view.phase === 'lobby' && view.groundY > 2 * view.height) this.prepaint(pen, view)
    this.paintScene(pen, sceneOf(pen, view, this.motion))
  }

  /**
   * Caches the farm's pictures for the climb, one per frame, by drawing the whole farm invisibly. The climb can then
   * start at any time without a delay.
   */
  private prepaint({ ctx, pixel }: Pen, view: FarmView): void {
    const { width, height } = view
    const scale = ctx.canvas.width / width
    ctx.save()
    ctx.globalAlpha = 0
    ctx.setTransform(scale, 0, 0, scale, 0, 0)
    const pen = new Pen(ctx, pixel)
    const scene = sceneOf(pen, { ...view, phase: 'climb', groundY: cameraAnchorY * height }, this.motion)
    const wanted = `${scene.look}|${height}|${ctx.canvas.width}|${pixel}|${decorSeasons}`
    if (wanted !== this.prepainted) {
      const before = lastPaintedAt()
      this.paintScene(pen, scene)
      if (lastPaintedAt() === before) this.prepainted = wanted
    }
    ctx.restore()
  }

  private paintScene(pen: Pen, scene: FarmScene): void {
    this.land.draw(pen, scene)
    drawCrown(pen, scene)
    const { ctx, pixel, time } = pen
    const { left: x0, width, motion } = scene
    const decor = { ctx, pixel, t: time, x0, width, seasons: decorSeasons, motion }
    drawFarmDecor({ ...decor, b: baseline(scene, 0.7, 2), pass: 'back' })
    drawHedge(pen, scene)
    drawGround(pen, scene)
    drawFarmDecor({ ...decor, b: scene.groundY, pass: 'front' })
  }
}

/** The canvas for the fading farm is cropped in steps of this many pixels, so that it is seldom resized. */
const cropStepPx = 64

/** Returns the y of the farm's highest point, which may be a mountain, the big tree or the confetti. */
function highestY(view: FarmView): number {
  const tops = [baseline(view, 0.065, 120) - 100, baseline(view, 0.12, 70) - 135]
  return Math.min(...tops, baseline(view, 0.48, 0) - 350, baseline(view, 0.7, 2) - 480)
}
