import type { Pen } from '#game/art/paint/pen.ts'
import { drawPicture, hasPicture } from '#game/art/paint/picture.ts'
import { heroLine } from '#game/model/altitude.ts'
import type { FarmPalette } from '#game/model/farm/palette.ts'
import type { Motion } from './motion.ts'

/** The lobby's camera looks closely at the hero, flies from there into the climb, and then has one size. */
export type Phase = 'lobby' | 'flight' | 'climb'

/** One look at the farm, in world units. */
export interface FarmView {
  phase: Phase
  groundY: number
  height: number
  /** The view's left edge and its width. The farm reaches 20 units beyond it on both sides. */
  left: number
  width: number
  colours: Readonly<FarmPalette>
}

export interface FarmScene extends FarmView {
  /** Names the view's place and its colours, for whoever keeps a picture of them. */
  look: string
  /** What of that the canvas can show: less than all of it while the lobby looks closely. */
  from: number
  to: number
  /** What is painted once may be copied from then on. Not where the scene becomes a picture itself. */
  copies: boolean
  motion: Motion
}

/** A number for each set of colours. Operators may try many in a row. */
const palettes = new Map<string, number>()
const maxPalettes = 20
let lastPalette = 0

function numberOfPalette(colours: Readonly<FarmPalette>): number {
  const palette = Object.values(colours).join()
  const known = palettes.get(palette)
  if (known) return known
  if (palettes.size >= maxPalettes) palettes.clear()
  lastPalette += 1
  palettes.set(palette, lastPalette)
  return lastPalette
}

/** The scene with what the canvas shows of it. */
export function sceneOf(pen: Pen, view: FarmView, motion: Motion): FarmScene {
  // In steps, so that a shaking view still shows the same span.
  const from = 20 * Math.floor(-pen.left / pen.scale / 20 - 1)
  const to = 20 * Math.ceil((pen.ctx.canvas.width - pen.left) / pen.scale / 20 + 1)
  return {
    ...view,
    look: [view.left, view.width, numberOfPalette(view.colours)].join('|'),
    from: Math.max(view.left - 20, from),
    to: Math.min(view.left + view.width + 20, to),
    copies: true,
    motion,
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
  // On the flight every frame has a scale of its own, which is not worth a picture.
  if (!scene.copies || (scene.phase === 'flight' && !hasPicture(pen, key))) {
    pen.frame(0, y, 1, (own) => paint(own, scene.from, scene.to))
    return
  }
  const { from, to } = wholeSpan(scene)
  drawPicture(pen, key, 0, y, [-from, up, to, down], (own) => paint(own, from, to))
}

export function wholeSpan({ left, width }: FarmScene): { from: number; to: number } {
  return { from: left - 20, to: left + width + 20 }
}
