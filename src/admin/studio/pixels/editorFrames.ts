import { decodeSprite, encodeSprite, type PixelSprite } from '#game/model/sprites/pixelSprite.ts'

/** The canvas's width and height, in cells. The hero's frame is inside it, at `heroLeft` and `heroTop`. */
export const canvasSide = 64
export const CANVAS_CELLS = canvasSide * canvasSide
export const heroLeft = 15
export const heroTop = 10
export const MAX_FRAMES = 12
const defaultFps = 6
/** The maximum number of colours in a stored layer. */
const maxColours = 62

/** One colour per cell, row by row, or an empty string if the cell is transparent. Layers are immutable. */
export type Layer = readonly string[]

export interface EditorFrame {
  front: Layer
  /** Drawn behind the hero. */
  back: Layer
}

export const emptyLayer: Layer = Array<string>(CANVAS_CELLS).fill('')
export const emptyFrame: EditorFrame = { front: emptyLayer, back: emptyLayer }

export function loadEditorFrames(sprite?: PixelSprite): { frames: readonly EditorFrame[]; fps: number } {
  if (!sprite) return { frames: [emptyFrame], fps: defaultFps }
  const { ox: baseX = 0, oy: baseY = 0 } = sprite
  const frames = [sprite, ...(sprite.frames ?? [])].slice(0, MAX_FRAMES).map((record) => {
    const [ox, oy] = [record.ox ?? baseX, record.oy ?? baseY]
    return {
      front: decodeToCanvas(record, ox, oy),
      back: record.back ? decodeToCanvas(record.back, ox, oy) : emptyLayer,
    }
  })
  return { frames, fps: sprite.fps ?? defaultFps }
}

function decodeToCanvas(record: PixelSprite, ox: number, oy: number): Layer {
  const cells = [...emptyLayer]
  for (const [index, colour] of decodeSprite(record, record.w, record.h).entries()) {
    const column = (index % record.w) + heroLeft - ox
    const row = Math.floor(index / record.w) + heroTop - oy
    if (isOnCanvas(column, row)) cells[row * canvasSide + column] = colour
  }
  return cells
}

export function isOnCanvas(column: number, row: number): boolean {
  return column >= 0 && column < canvasSide && row >= 0 && row < canvasSide
}

/** Returns the drawing in its stored form, or undefined if it is empty. */
export function storeEditorFrames(frames: readonly EditorFrame[], fps: number): PixelSprite | undefined {
  if (frames.every(({ front, back }) => isEmpty(front) && isEmpty(back))) return undefined
  const [first, ...others] = frames.map(({ front, back }) => ({
    ...encodeLayer(front),
    ox: heroLeft,
    oy: heroTop,
    ...(!isEmpty(back) && { back: encodeLayer(back) }),
  }))
  return { ...first!, ...(others.length > 0 && { frames: others, fps }) }
}

/** Caches each layer's stored form: a stroke changes only one layer, so the others needn't be encoded again. */
const encodings = new WeakMap<Layer, PixelSprite>()

function encodeLayer(layer: Layer): PixelSprite {
  const known = encodings.get(layer)
  if (known) return known
  const sprite = encodeSprite(limitColours(layer), canvasSide, canvasSide)
  encodings.set(layer, sprite)
  return sprite
}

function isEmpty(layer: Layer): boolean {
  return layer === emptyLayer || layer.every((colour) => !colour)
}

/** Limits the layer to its first `maxColours` colours, and replaces any others with the most similar of these. */
function limitColours(layer: Layer): Layer {
  const colours = [...new Set(layer)].filter(Boolean)
  if (colours.length <= maxColours) return layer
  const allowed = colours.slice(0, maxColours)
  const replacements = new Map(
    colours.map((colour, at) => [colour, at < maxColours ? colour : nearest(colour, allowed)]),
  )
  return layer.map((colour) => replacements.get(colour) ?? '')
}

function nearest(colour: string, among: readonly string[]): string {
  const distance = (other: string) =>
    [1, 3, 5].reduce((sum, at) => sum + (channel(colour, at) - channel(other, at)) ** 2, 0)
  return among.reduce((best, other) => (distance(other) < distance(best) ? other : best))
}

function channel(colour: string, at: number): number {
  return Number.parseInt(colour.slice(at, at + 2), 16)
}
