import type { Pen } from '#game/art/paint/pen.ts'
import { drawPicture, hasPicture } from '#game/art/paint/picture.ts'
import { cameraAnchorY } from '#game/model/altitude.ts'
import type { FarmPalette } from '#game/model/farm/palette.ts'
import type { Motion } from './motion.ts'

/**
 * The camera's phases: close to the hero in the lobby, moving away from him during the flight, and at a fixed zoom
 * during the climb.
 */
export type Phase = 'lobby' | 'flight' | 'climb'

/** A view of the farm, in world units. */
export interface FarmView {
  phase: Phase
  groundY: number
  height: number
  /** The view's left edge. The farm is drawn 20 units beyond the view on both sides. */
  left: number
  width: number
  colours: Readonly<FarmPalette>
}

export interface FarmScene extends FarmView {
  /** The part of the cache keys that identifies the view's position and colours. */
  look: string
  /**
   * `from` and `to` are the left and right ends of the area that the canvas shows. In the lobby, the camera is too
   * close to show the whole view.
   */
  from: number
  to: number
  /**
   * Whether parts may be drawn from cached pictures. False while the scene itself is being painted into a picture, and
   * for the lobby's landscape.
   */
  usesCopies: boolean
  motion: Motion
}

/**
 * A number for each set of colours, used in cache keys. The map's size is limited, because operators may try many
 * colours in a row.
 */
const palettes = new Map<string, number>()
const maxPalettes = 20
let lastPaletteId = 0

function getPaletteId(colours: Readonly<FarmPalette>): number {
  const palette = Object.values(colours).join()
  const known = palettes.get(palette)
  if (known) return known
  if (palettes.size >= maxPalettes) palettes.clear()
  lastPaletteId += 1
  palettes.set(palette, lastPaletteId)
  return lastPaletteId
}

/** Returns the view with its visible area and the data for cached pictures. */
export function sceneOf(pen: Pen, view: FarmView, motion: Motion): FarmScene {
  // Rounds the visible area to steps of 20 units, so that it stays the same while the view shakes.
  const from = 20 * Math.floor(-pen.left / pen.scale / 20 - 1)
  const to = 20 * Math.ceil((pen.ctx.canvas.width - pen.left) / pen.scale / 20 + 1)
  return {
    ...view,
    look: [view.left, view.width, getPaletteId(view.colours)].join('|'),
    from: Math.max(view.left - 20, from),
    to: Math.min(view.left + view.width + 20, to),
    usesCopies: true,
    motion,
  }
}

/**
 * Returns the y coordinate of the ground under a part of the farm. As the ground sinks out of view, distant parts
 * (`depth` near 0) hardly move, and close ones sink with it.
 */
export function baseline(
  { height, groundY }: Pick<FarmScene, 'height' | 'groundY'>,
  depth: number,
  lift: number,
): number {
  const rest = cameraAnchorY * height
  return rest + (groundY - rest) * depth - lift
}

/**
 * Draws a static part of the farm that extends along a horizontal line. It is painted once, then drawn from the cached
 * picture. `paint` gets a pen for which the line is at y = 0, and the span to fill.
 */
export function drawCachedStrip(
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
  // During the flight, don't cache new pictures: every frame has a different scale, so they couldn't be reused.
  if (!scene.usesCopies || (scene.phase === 'flight' && !hasPicture(pen, key))) {
    pen.frame(0, y, 1, (localPen) => paint(localPen, scene.from, scene.to))
    return
  }
  const { from, to } = wholeSpan(scene)
  drawPicture(pen, key, 0, y, [-from, up, to, down], (localPen) => paint(localPen, from, to))
}

export function wholeSpan({ left, width }: FarmScene): { from: number; to: number } {
  return { from: left - 20, to: left + width + 20 }
}
