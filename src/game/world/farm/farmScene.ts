import type { Pen } from '#game/art/paint/pen.ts'
import { drawPicture, hasPicture } from '#game/art/paint/picture.ts'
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
  /** Names the view's place and its colours, for whoever keeps a picture of them. */
  look: string
  /** What of that the canvas can show: less than all of it while the lobby looks closely. */
  from: number
  to: number
  /** The view is enlarged, as the lobby's is. */
  isClose: boolean
  /** The view is as large as in the frame before, so what is painted once can be copied. */
  isStill: boolean
  /** The scene becomes a picture itself: nothing in it needs one of its own. */
  isKept: boolean
}

export type FarmView = Omit<FarmScene, 'look' | 'from' | 'to' | 'isClose' | 'isStill' | 'isKept'>

let scaleBefore = 0
/** A number for each set of colours. Operators may try many in a row. */
const palettes = new Map<string, number>()
const mostPalettes = 20
let lastPalette = 0

function numberOfPalette(colours: Readonly<FarmPalette>): number {
  const palette = Object.values(colours).join()
  const known = palettes.get(palette)
  if (known) return known
  if (palettes.size >= mostPalettes) palettes.clear()
  lastPalette += 1
  palettes.set(palette, lastPalette)
  return lastPalette
}

/** The scene as it is drawn in this frame. */
export function sceneOfFrame(pen: Pen, view: FarmView): FarmScene {
  const isStill = pen.scale === scaleBefore
  scaleBefore = pen.scale
  return sceneOf(pen, view, isStill)
}

/** The scene with what the canvas shows of it. */
export function sceneOf(pen: Pen, view: FarmView, isStill: boolean): FarmScene {
  // In steps, so that a shaking view still shows the same span.
  const from = 20 * Math.floor(-pen.left / pen.scale / 20 - 1)
  const to = 20 * Math.ceil((pen.ctx.canvas.width - pen.left) / pen.scale / 20 + 1)
  return {
    ...view,
    look: [view.left, view.width, numberOfPalette(view.colours)].join('|'),
    from: Math.max(view.left - 20, from),
    to: Math.min(view.left + view.width + 20, to),
    isClose: pen.scale * view.width > 1.2 * pen.ctx.canvas.width,
    isStill,
    isKept: false,
  }
}

/**
 * The height at which a part of the farm stands. As the ground sinks out of the view, parts follow it by their depth:
 * far ones (near 0) stay behind.
 */
export function baseline(
  { height, groundY }: Pick<FarmScene, 'height' | 'groundY'>,
  depth: number,
  lift: number,
): number {
  const rest = heroLine * height
  return rest + (groundY - rest) * depth - lift
}

/**
 * Draws what never moves along a line of the farm: painted once and copied. The painter gets the line's height as 0, and
 * the span that it must fill.
 */
export function drawAlong(
  pen: Pen,
  scene: FarmScene,
  name: string,
  y: number,
  up: number,
  down: number,
  paint: (pen: Pen, from: number, to: number) => void,
): void {
  if (!pen.shows(y - up, y + down)) return
  const key = `${name}|${scene.look}`
  // A scale that lasts for one frame is not worth a picture.
  if (scene.isKept || (!scene.isStill && !hasPicture(pen, key))) {
    pen.frame(0, y, 1, (own) => paint(own, scene.from, scene.to))
    return
  }
  const { from, to } = wholeSpan(scene)
  drawPicture(pen, key, 0, y, [-from, up, to, down], (own) => paint(own, from, to))
}

export function wholeSpan({ left, width }: FarmScene): { from: number; to: number } {
  return { from: left - 20, to: left + width + 20 }
}
