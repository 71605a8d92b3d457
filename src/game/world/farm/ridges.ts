import type { Pen, Picture } from '#game/art/paint/pen.ts'
import { drawCachedPicture, getCachedPictureIfIdle, hasPicture } from '#game/art/paint/picture.ts'
import type { FarmColour } from '#game/model/farm/palette.ts'
import { baseline, type FarmScene, wholeSpan } from './farmScene.ts'

/** A line of mountains, hills or earth across the whole view. The area below it is filled. */
interface Ridge {
  depth: number
  lift: number
  /** Returns the ridge's height above its baseline at `x`. `right` is the view's right edge. */
  rise(x: number, right: number): number
  body: FarmColour
  /** The colour of the highlight along the upper edge. */
  line: FarmColour
  /** The darkest colour of the ridge's gradient, reached `reach` units below the baseline. */
  shade: FarmColour
  reach: number
}

const { sin, abs, max } = Math

/** The farm's ridges, from the farthest to the nearest. */
export const ridges = {
  mountFar: {
    ...{ depth: 0.065, lift: 120, reach: 180, body: 'mountFar', line: 'mountFarHi', shade: 'mount' },
    rise: (x) => 50 + 32 * sin(0.008 * x) + 13 * sin(0.023 * x),
  },
  snowy: {
    ...{ depth: 0.12, lift: 70, reach: 140, body: 'mountFar', line: 'mountFarHi', shade: 'mount' },
    rise: (x) => 115 - 0.9 * abs(((0.9 * x + 400) % 180) - 90) + 14 * sin(0.013 * x),
  },
  mountains: {
    ...{ depth: 0.2, lift: 52, reach: 140, body: 'mount', line: 'mountHi', shade: 'mountLo' },
    rise: (x) => 46 + 22 * sin(0.011 * x + 2.1) + 8 * sin(0.031 * x),
  },
  hills: {
    ...{ depth: 0.28, lift: 38, reach: 120, body: 'hill', line: 'hillHi', shade: 'hillLo' },
    rise: (x) => 34 + 16 * sin(0.021 * x + 1.3) + 7 * sin(0.047 * x),
  },
  treeLine: {
    ...{ depth: 0.31, lift: 20, reach: 110, body: 'hillLo', line: 'hill', shade: 'knollLo' },
    rise: (x) => 6 + 9 * sin(0.02 * x),
  },
  fenceField: {
    ...{ depth: 0.37, lift: 18, reach: 100, body: 'hill', line: 'hillHi', shade: 'hillLo' },
    rise: (x) => 14 + 7 * sin(0.017 * x + 0.9),
  },
  cropKnoll: {
    ...{ depth: 0.44, lift: 14, reach: 100, body: 'knoll', line: 'knollHi', shade: 'knollLo' },
    rise: (x) => 20 + 9 * sin(0.03 * x + 0.4),
  },
  /** The low hill under the big tree. */
  mound: {
    ...{ depth: 0.48, lift: -2, reach: 90, body: 'knoll', line: 'knollHi', shade: 'knollLo' },
    rise: (x, right) => max(0, 22 - 0.25 * abs(x - (right - 26))),
  },
  bushRidge: {
    ...{ depth: 0.58, lift: 6, reach: 80, body: 'bushLo', line: 'bush', shade: 'knollLo' },
    rise: (x) => 8 + 4 * sin(0.05 * x),
  },
} as const satisfies Record<string, Ridge>

export type FarmRidge = (typeof ridges)[keyof typeof ridges]

/** Draws the plants on a ridge. */
export type DrawPlants = (pen: Pen, scene: FarmScene) => void

/** Draws a ridge and its plants, except the part that is hidden behind nearer ridges. */
export function drawRidge(
  pen: Pen,
  scene: FarmScene,
  ridge: Ridge,
  inFront: readonly Ridge[],
  drawPlants?: DrawPlants,
): void {
  const y = pen.snapY(baseline(scene, ridge.depth, ridge.lift))
  const outlines = outlinesOf(pen, scene)
  const outline = outlines(ridge)
  let bottom = Math.min(scene.height + 60, scene.groundY, baseline(scene, 0.7, 2))
  for (const other of inFront) {
    bottom = Math.min(bottom, baseline(scene, other.depth, other.lift) - outlines(other).lowest)
  }
  bottom += 3
  if (!pen.shows(y - outline.highest - tallestPlant, bottom)) return
  const key = keyOf(ridge, scene)
  const isPainted =
    scene.usesCopies &&
    (scene.phase === 'flight' ? hasPicture(pen, key) : pictureOfRidge(pen, scene, ridge, drawPlants) !== null)
  if (isPainted) {
    drawCachedPicture(pen, key, 0, y, bottom)
    fillBelow(pen, scene, ridge, y, bottom)
  } else {
    pen.frame(0, y, 1, (localPen) => paintRidge(localPen, scene, ridge, outline, bottom - y))
    drawPlants?.(pen, scene)
  }
}

/** Fills the area below the ridge's picture with a single colour. */
function fillBelow(pen: Pen, { left, width, colours }: FarmScene, ridge: Ridge, y: number, bottom: number) {
  const from = y + pictureDepth(ridge) - 2
  if (from >= bottom) return
  pen.box(left - 20, from, width + 40, bottom - from, colours[pen.pixel ? ridge.body : ridge.shade])
}

const keyOf = ({ depth }: Ridge, { look }: FarmScene) => `ridge ${depth}|${look}`

/** The maximum height of a plant above its ridge. */
const tallestPlant = 45
/** Returns how far a ridge's picture reaches below its baseline. */
const pictureDepth = ({ reach }: Ridge) => reach + 6

/**
 * Returns the cached picture of a ridge and its plants, with its baseline at 0. Null if the picture isn't painted yet
 * and this frame has no time left for it.
 */
export function pictureOfRidge(
  pen: Pen,
  scene: FarmScene,
  ridge: Ridge,
  drawPlants?: DrawPlants,
): Picture | null {
  const outline = outlinesOf(pen, scene)(ridge)
  const whole = { ...scene, ...wholeSpan(scene), usesCopies: false }
  const down = pictureDepth(ridge)
  const reach = [-whole.from, outline.highest + tallestPlant, whole.to, down] as const
  return getCachedPictureIfIdle(pen, keyOf(ridge, scene), reach, (localPen) => {
    localPen.frame(0, 0, 1, (earth) => paintRidge(earth, scene, ridge, outline, down))
    localPen.frame(0, -baseline(scene, ridge.depth, ridge.lift), 1, (plants) => drawPlants?.(plants, whole))
  })
}

/** Paints a ridge with its baseline at 0, filled down to `down`. */
function paintRidge(
  { ctx, pixel, scale }: Pen,
  { colours, left, width }: FarmScene,
  ridge: Ridge,
  outline: RidgeOutline,
  down: number,
): void {
  const edge = pixel ? 1 / scale : 2.5
  ctx.fillStyle = colours[ridge.line]
  outline.fill(ctx)
  ctx.translate(0, edge)
  ctx.fillStyle = pixel ? colours[ridge.body] : shaded(ctx, ridge, outline, colours)
  outline.fill(ctx)
  const floor = 1 - outline.lowest
  if (floor < down) ctx.fillRect(left - 20, floor, width + 40, down - floor)
}

/** Returns the ridge's gradient, which gets darker towards the bottom. */
function shaded(
  ctx: CanvasRenderingContext2D,
  ridge: Ridge,
  outline: RidgeOutline,
  { [ridge.body]: body, [ridge.shade]: shade }: FarmScene['colours'],
): CanvasGradient {
  const { shading } = outline
  if (shading?.body === body && shading.shade === shade) return shading.gradient
  const gradient = ctx.createLinearGradient(0, -10, 0, ridge.reach)
  gradient.addColorStop(0, body)
  gradient.addColorStop(1, shade)
  outline.shading = { body, shade, gradient }
  return gradient
}

interface RidgeOutline {
  /**
   * Fills the area under the outline, down to just below the outline's lowest point. The ridge's baseline is at y = 0.
   */
  fill: (ctx: CanvasRenderingContext2D) => void
  lowest: number
  highest: number
  /** The gradient of the last fill, and its colours. */
  shading?: { body: string; shade: string; gradient: CanvasGradient }
}

/** Cached outlines of the ridges for each view, so that their curves are computed only once. */
const RIDGE_PATH_CACHE = new Map<string, Map<Ridge, RidgeOutline>>()
const maxViews = 10

function outlinesOf(pen: Pen, { left, width }: FarmScene): (ridge: Ridge) => RidgeOutline {
  const offset = pen.pixel ? pen.left : 0
  const view = `${left}|${width}|${pen.pixel ? `${pen.scale}|${offset % 1}` : ''}`
  let known = RIDGE_PATH_CACHE.get(view)
  if (!known) {
    if (RIDGE_PATH_CACHE.size >= maxViews) RIDGE_PATH_CACHE.delete(RIDGE_PATH_CACHE.keys().next().value!)
    known = new Map()
    RIDGE_PATH_CACHE.set(view, known)
  }
  const outlines = known
  return (ridge) => {
    const outline = outlines.get(ridge) ?? traceRidge(pen, offset, left, width, ridge)
    outlines.set(ridge, outline)
    return outline
  }
}

function traceRidge(pen: Pen, offset: number, left: number, width: number, ridge: Ridge): RidgeOutline {
  const step = pen.pixel ? 1 / pen.scale : 6
  // In pixel art, the outline starts on a pixel boundary.
  const first = pen.pixel ? (Math.floor((left - 20) * pen.scale + offset) - offset) / pen.scale : left - 20
  const count = Math.ceil((left + width + 20 - first) / step)
  const rises = Array.from({ length: count + 1 }, (_, at) => {
    const x = first + (at + (pen.pixel ? 0.5 : 0)) * step
    const rise = ridge.rise(x, left + width)
    return pen.pixel ? Math.round(rise * pen.scale) / pen.scale : rise
  })
  const lowest = Math.min(...rises)
  const fill = filling((path) => {
    path.moveTo(first, 2 - lowest)
    rises.forEach((rise, at) => {
      const x = first + at * step
      path.lineTo(x, -rise)
      if (pen.pixel) path.lineTo(x + step, -rise)
    })
    path.lineTo(first + (count + 1) * step, 2 - lowest)
    path.closePath()
  })
  return { fill, lowest, highest: Math.max(...rises) }
}

/**
 * Returns a function that fills the outline. The outline is traced only once, or every time if the browser has no
 * `Path2D`.
 */
function filling(trace: (path: CanvasPath) => void): RidgeOutline['fill'] {
  if (typeof Path2D === 'undefined') {
    return (ctx) => {
      ctx.beginPath()
      trace(ctx)
      ctx.fill()
    }
  }
  const path = new Path2D()
  trace(path)
  return (ctx) => ctx.fill(path)
}
