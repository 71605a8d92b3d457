import type { Pen } from '#game/art/paint/pen.ts'
import type { Reach } from '#game/art/paint/picture.ts'
import { contextOfSize } from '#game/art/paint/sharedCanvas.ts'
import { clamp } from '#game/model/numbers.ts'

/**
 * Paints a cloud of light or dust: dense where `density` returns 1, empty where it returns 0. `shades` are ordered from
 * thin to dense; they are dithered in pixel art and blended otherwise. This takes several milliseconds, so cache the
 * result as a picture.
 */
export function paintHaze(
  pen: Pen,
  [left, top, right, bottom]: Reach,
  shades: readonly string[],
  density: (x: number, y: number) => number,
): void {
  // A smooth cloud can have a low resolution, because the canvas interpolates when it enlarges the image.
  const fineness = pen.pixel ? pen.scale : 0.5
  const ctx = contextOfSize(null, Math.ceil((left + right) * fineness), Math.ceil((top + bottom) * fineness))
  if (!ctx) return
  const { canvas } = ctx
  const image = ctx.createImageData(canvas.width, canvas.height)
  const paint = pen.pixel ? paintDitheredPixel : paintBlendedPixel
  const colours = shades.map((shade) => Number.parseInt(shade.slice(1), 16))
  for (let row = 0; row < canvas.height; row += 1) {
    const y = (row + 0.5) / fineness - top
    // Skips rows outside the view. The margin is needed because smooth clouds blend neighbouring rows.
    if (!pen.shows(y - 2 / fineness, y + 2 / fineness)) continue
    for (let column = 0; column < canvas.width; column += 1) {
      const x = (column + 0.5) / fineness - left
      const value = clamp(density(x, y), 0, 1)
      if (value > 0) paint(image, column, row, value, colours)
    }
  }
  ctx.putImageData(image, 0, 0)
  pen.ctx.imageSmoothingEnabled = !pen.pixel
  pen.ctx.drawImage(
    canvas,
    pen.snapX(-left),
    pen.snapY(-top),
    canvas.width / fineness,
    canvas.height / fineness,
  )
}

type Paint = (
  image: ImageData,
  column: number,
  row: number,
  value: number,
  colours: readonly number[],
) => void

const paintBlendedPixel: Paint = (image, column, row, value, colours) => {
  const place = value * (colours.length - 1)
  const lower = Math.min(colours.length - 2, Math.floor(place))
  const share = place - lower
  const [from, to] = [colours[lower]!, colours[lower + 1]!]
  const at = 4 * (row * image.width + column)
  for (let channel = 0; channel < 3; channel += 1) {
    const shift = 16 - 8 * channel
    image.data[at + channel] = ((from >> shift) & 255) * (1 - share) + ((to >> shift) & 255) * share
  }
  image.data[at + 3] = 255 * Math.min(1, 1.6 * value)
}

/** The dithering matrix: the order in which the pixels of a 4 × 4 square are filled. */
export const ditherOrder = [0, 8, 2, 10, 12, 4, 14, 6, 3, 11, 1, 9, 15, 7, 13, 5]

const paintDitheredPixel: Paint = (image, column, row, value, colours) => {
  const threshold = (ditherOrder[(row % 4) * 4 + (column % 4)]! + 0.5) / 16
  const shade = Math.floor(value * colours.length + threshold)
  if (shade === 0) return
  const colour = colours[Math.min(shade, colours.length) - 1]!
  image.data.set([colour >> 16, (colour >> 8) & 255, colour & 255, 255], 4 * (row * image.width + column))
}

/**
 * Returns a faster version of a slow function: values are computed only every `step` units, and interpolated in
 * between.
 */
export function sampled(
  [left, top, right, bottom]: Reach,
  step: number,
  value: (x: number, y: number) => number,
): (x: number, y: number) => number {
  const columns = Math.ceil((left + right) / step) + 2
  const rows = Math.ceil((top + bottom) / step) + 2
  const values = new Float32Array(columns * rows).fill(Number.NaN)
  const valueAt = (column: number, row: number) => {
    const at = row * columns + column
    if (Number.isNaN(values[at])) values[at] = value(column * step - left, row * step - top)
    return values[at]!
  }
  return (x, y) => {
    const [column, row] = [
      clamp((x + left) / step, 0, columns - 1.001),
      clamp((y + top) / step, 0, rows - 1.001),
    ]
    const [firstColumn, firstRow] = [Math.floor(column), Math.floor(row)]
    const [across, down] = [column - firstColumn, row - firstRow]
    const between = (from: number, to: number, share: number) => from + (to - from) * share
    return between(
      between(valueAt(firstColumn, firstRow), valueAt(firstColumn + 1, firstRow), across),
      between(valueAt(firstColumn, firstRow + 1), valueAt(firstColumn + 1, firstRow + 1), across),
      down,
    )
  }
}

/** The noise repeats every `period` units, and is stored with `pointsPerUnit` points per unit. */
const period = 16
const pointsPerUnit = 16
const side = period * pointsPerUnit

let cachedNoise: Float32Array | null = null

/** Returns smooth noise from 0 to 1, with details of several sizes. The largest are about a unit wide. */
export function cloudNoise(x: number, y: number, seed: number): number {
  cachedNoise ??= createNoise()
  const column = x * pointsPerUnit + 37 * seed
  const row = y * pointsPerUnit + 91 * seed
  const left = Math.floor(column)
  const top = Math.floor(row)
  const right = column - left
  const down = row - top
  const [x0, x1] = [left & (side - 1), (left + 1) & (side - 1)]
  const [y0, y1] = [(top & (side - 1)) * side, ((top + 1) & (side - 1)) * side]
  const upper = cachedNoise[y0 + x0]! * (1 - right) + cachedNoise[y0 + x1]! * right
  const lower = cachedNoise[y1 + x0]! * (1 - right) + cachedNoise[y1 + x1]! * right
  return upper * (1 - down) + lower * down
}

function createNoise(): Float32Array {
  const noise = new Float32Array(side * side)
  const octaves = 4
  for (let octave = 0; octave < octaves; octave += 1) {
    addNoise(noise, period * 2 ** octave, octave, 0.5 ** (octave + 1) / (1 - 0.5 ** octaves))
  }
  return noise
}

/** Adds one octave of value noise: a grid of random values, smoothly interpolated. */
function addNoise(noise: Float32Array, cells: number, seed: number, weight: number): void {
  const dots = new Float32Array(cells * cells)
  for (let at = 0; at < dots.length; at += 1) dots[at] = weight * hashNoise(at, seed)
  const points = side / cells
  const easings = Array.from({ length: points }, (_, point) => ease(point / points))
  for (let row = 0; row < cells; row += 1) {
    const nextRow = (row + 1) % cells
    for (let column = 0; column < cells; column += 1) {
      const nextColumn = (column + 1) % cells
      const upperLeft = dots[row * cells + column]!
      const upperRight = dots[row * cells + nextColumn]!
      const lowerLeft = dots[nextRow * cells + column]!
      const lowerRight = dots[nextRow * cells + nextColumn]!
      for (let y = 0; y < points; y += 1) {
        const left = upperLeft + (lowerLeft - upperLeft) * easings[y]!
        const right = upperRight + (lowerRight - upperRight) * easings[y]!
        const start = (row * points + y) * side + column * points
        for (let x = 0; x < points; x += 1) noise[start + x]! += left + (right - left) * easings[x]!
      }
    }
  }
}

/** Returns a pseudo-random number from 0 to 1. Computing it from sines would take ten times as long. */
function hashNoise(at: number, octave: number): number {
  let mixed = Math.imul(at + 1, 0x9e3779b1) ^ Math.imul(octave + 1, 0x85ebca6b)
  mixed = Math.imul(mixed ^ (mixed >>> 15), 0x2c1b3c6d)
  return ((mixed ^ (mixed >>> 13)) >>> 0) / 2 ** 32
}

function ease(share: number): number {
  return share * share * (3 - 2 * share)
}
