import type { Pen } from '#game/art/paint/pen.ts'
import { drawPicture } from '#game/art/paint/picture.ts'
import { heroLine } from '#game/model/altitude.ts'
import type { FarmPalette } from '#game/model/farm/palette.ts'

/** One look at the farm, in world units. */
export interface FarmScene {
  groundY: number
  height: number
  /** The view's left edge and its width. The farm reaches 20 units beyond it on both sides. */
  left: number
  width: number
  colours: Readonly<FarmPalette>
  /** What of that the canvas can show: less than all of it while the lobby looks closely. */
  from: number
  to: number
  /** The view is as large as in the frame before, so what is painted once can be copied. */
  isStill: boolean
}

export type FarmView = Omit<FarmScene, 'from' | 'to' | 'isStill'>

let scaleBefore = 0

/** The scene with what the canvas shows of it. */
export function keepSpan(pen: Pen, view: FarmView): FarmScene {
  const { e } = pen.ctx.getTransform()
  const isStill = pen.scale === scaleBefore
  scaleBefore = pen.scale
  // In steps, so that a shaking view still shows the same span.
  const from = 20 * Math.floor(-e / pen.scale / 20 - 1)
  const to = 20 * Math.ceil((pen.ctx.canvas.width - e) / pen.scale / 20 + 1)
  return {
    ...view,
    from: Math.max(view.left - 20, from),
    to: Math.min(view.left + view.width + 20, to),
    isStill,
  }
}

/**
 * The height at which a part of the farm stands. As the ground sinks out of the view, parts follow it by their depth:
 * far ones (near 0) stay behind.
 */
export function baseline({ height, groundY }: FarmScene, depth: number, lift: number): number {
  const rest = heroLine * height
  return rest + (groundY - rest) * depth - lift
}

/**
 * Draws what never moves along a line of the farm: painted once and copied, or painted afresh while the view grows or
 * shrinks. The painter gets the line's height as 0, and the span that it must fill.
 */
export function drawAlong(
  pen: Pen,
  scene: FarmScene,
  name: string,
  y: number,
  up: number,
  down: number,
  colours: readonly string[],
  paint: (pen: Pen, from: number, to: number) => void,
): void {
  if (!pen.shows(y - up, y + down)) return
  const { from, to } = scene
  if (!scene.isStill) {
    pen.frame(0, y, 1, (own) => paint(own, from, to))
    return
  }
  // What stands where depends on the whole view, also when only a part of it is seen.
  const key = [name, scene.left, scene.width, from, to, ...colours].join('|')
  drawPicture(pen, key, 0, y, [-from, up, to, down], (own) => paint(own, from, to))
}
