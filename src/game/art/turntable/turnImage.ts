import type { Rgb } from '#game/art/furs/patternKit.ts'
import { clamp } from '#game/model/numbers.ts'
import { chamferDistance } from './chamferDistance.ts'
import { type Picture, type Run, TURN_ALPHA } from './picture.ts'
import type { TurnRow } from './rowRings.ts'
import type { InkSplit } from './splitInk.ts'

export interface TurnAnalysis extends InkSplit {
  image: Picture
  rows: readonly (TurnRow | null)[]
}

/** The side length of the canvas on which drawings are turned, in units of hero coordinates. */
export const TURN_UNIT = 96
/** The ellipse of the hero's head, which hides the parts behind it. */
const TURN_HEAD = { y: 51, radiusX: 10.6, radiusY: 10.2 }

/** Returns the pixels of the drawing after a turn about its vertical axis, for the same rows as `analysis.image`. */
export function turnImage(analysis: TurnAnalysis, angle: number, inkWidth: number): Uint8ClampedArray {
  const { image, rows, ink } = analysis
  const output: Output = {
    pixels: new Uint8ClampedArray(image.pixels.length),
    drawn: new Uint8Array(image.size * image.rows),
    keep: new Uint8Array(image.size * image.rows),
  }
  rows.forEach((row, at) => {
    copySoftPixels(image, row, at, output)
    if (row) turnRow(analysis, row, at, angle, output)
  })
  if (ink) drawOutline(output, image.size, ink, inkWidth)
  return output.pixels
}

interface Output {
  pixels: Uint8ClampedArray
  /** Marks pixels that are at least half covered. */
  drawn: Uint8Array
  /** Marks pixels that get no new outline. */
  keep: Uint8Array
}

/** Copies glows and glass, which don't turn. Skips the soft edges of turning parts, which are redrawn. */
function copySoftPixels({ size, pixels }: Picture, row: TurnRow | null, at: number, output: Output) {
  const margin = Math.max(2, Math.round((2 * size) / 96))
  const start = 4 * at * size
  const alpha = (column: number) => pixels[start + 4 * column + 3]!
  const isNearOpaque = (column: number) => {
    for (let other = Math.max(0, column - margin); other <= Math.min(size - 1, column + margin); other++) {
      if (alpha(other) >= TURN_ALPHA) return true
    }
    return false
  }
  for (let column = 0; column < size; column++) {
    if (!alpha(column) || alpha(column) >= TURN_ALPHA || (row && isNearOpaque(column))) continue
    const cell = start + 4 * column
    output.pixels.set(pixels.subarray(cell, cell + 4), cell)
  }
}

function turnRow(analysis: TurnAnalysis, row: TurnRow, at: number, angle: number, output: Output) {
  const { size, top } = analysis.image
  const parts = row.ring ? [...row.pieces, row.ring] : row.pieces
  const first = Math.min(...parts.map(([start]) => start))
  const last = Math.max(...parts.map(([, end]) => end))
  const rowMiddle = (first + last + 1) / 2
  const halfWidth = (last - first + 1) / 2
  const turnedMiddle = size / 2 + (rowMiddle - size / 2) * Math.cos(angle)

  const height = ((top + at + 0.5) * 96) / size
  const headShare = 1 - ((height - TURN_HEAD.y) / TURN_HEAD.radiusY) ** 2
  const headHalf = headShare > 0 ? (TURN_HEAD.radiusX * Math.sqrt(headShare) * size) / 96 : 0
  const isBehindHead = (column: number) => Math.abs(column + 0.5 - size / 2) < headHalf

  const strips = row.pieces.map((piece) => {
    const half = (piece[1] - piece[0] + 1) / 2
    const orbit = Math.max(0.001, halfWidth - half)
    const turn = Math.asin(clamp((piece[0] + half - rowMiddle) / orbit, -1, 1)) + angle
    return { piece, middle: turnedMiddle + orbit * Math.sin(turn), isFront: Math.cos(turn) >= -1e-9 }
  })
  const draw = ({ piece, middle, isFront }: (typeof strips)[number]) =>
    drawStrip(analysis.image, piece, middle, isFront, at, isBehindHead, output)
  for (const strip of strips) if (!strip.isFront) draw(strip)
  if (row.ring) turnRing(analysis, row.ring, row.color, at, angle, isBehindHead, output)
  for (const strip of strips) if (strip.isFront) draw(strip)
}

function drawStrip(
  { size, pixels }: Picture,
  [start, end]: Run,
  middle: number,
  isFront: boolean,
  at: number,
  isBehindHead: (column: number) => boolean,
  output: Output,
) {
  const width = end - start + 1
  const left = Math.round(middle - width / 2)
  const light = isFront ? 1 : 0.8
  // One extra pixel on each side, for the strip's soft edge.
  for (let offset = -1; offset <= width; offset++) {
    const column = left + offset
    if (column < 0 || column >= size || (!isFront && isBehindHead(column))) continue
    const from = 4 * (at * size + clamp(isFront ? start + offset : end - offset, 0, size - 1))
    const alpha = pixels[from + 3]! / 255
    if (!alpha) continue
    const to = at * size + column
    lay(output, to, pixels[from]! * light, pixels[from + 1]! * light, pixels[from + 2]! * light, alpha)
    output.keep[to] = 1
  }
}

/** Turns the ring as a cylinder, with the drawing on its front and a duller copy on its back. */
function turnRing(
  { image: { size }, skin, thin }: TurnAnalysis,
  [start, end]: Run,
  colour: Rgb,
  at: number,
  angle: number,
  isBehindHead: (column: number) => boolean,
  output: Output,
) {
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)]
  const radius = (end - start + 1) / 2
  const ringMiddle = start + radius
  const middle = size / 2 + (ringMiddle - size / 2) * cos
  const rowStart = at * size
  const isPixelArt = size === TURN_UNIT
  /**
   * 1 if neither end of the ring has an outline in the original drawing, otherwise 0. If 1, the turned ring gets none
   * either.
   */
  const bareSides = Math.min(thin[rowStart + start]!, thin[rowStart + end]!)

  let red = 0
  let green = 0
  let blue = 0
  let covered = 0
  let thinShare = 0
  /**
   * Adds the ring's colour at this offset from its middle, beneath the colours already added to the pixel. `facing`
   * runs from -1 (behind) to 1 (in front).
   */
  const add = (offset: number, facing: number, frontLight: number, backLight: number) => {
    const column = clamp(Math.floor(ringMiddle + offset), start, end)
    const from = 4 * (rowStart + column)
    const share = (skin[from + 3]! / 255) * (1 - covered)
    if (!share) return
    // 1 on the ring's front and 0 on its back, with a gradual change in between. In pixel art, the change is abrupt.
    const front = isPixelArt ? Number(facing >= 0) : clamp(0.5 + 2 * facing, 0, 1)
    const light = (backLight + (frontLight - backLight) * front) * share
    const drawingShare = (0.28 + 0.72 * front) * light
    const ringShare = light - drawingShare
    red += skin[from]! * drawingShare + colour[0] * ringShare
    green += skin[from + 1]! * drawingShare + colour[1] * ringShare
    blue += skin[from + 2]! * drawingShare + colour[2] * ringShare
    covered += share
    thinShare += thin[rowStart + column]! * share
  }

  const lastColumn = Math.min(size - 1, Math.ceil(middle + radius - 0.5) - 1)
  for (let column = Math.max(0, Math.ceil(middle - radius - 0.5)); column <= lastColumn; column++) {
    const across = clamp((column + 0.5 - middle) / radius, -1, 1)
    const depth = Math.sqrt(1 - across * across)
    red = green = blue = covered = thinShare = 0
    add(radius * (across * cos - depth * sin), depth * cos + across * sin, 1, 0.88)
    if (covered < 0.98 && !isBehindHead(column)) {
      add(radius * (across * cos + depth * sin), across * sin - depth * cos, 0.8, 0.72)
    }
    if (!covered) continue
    const to = rowStart + column
    lay(output, to, red / covered, green / covered, blue / covered, covered)
    const isAtSide = radius * (1 - Math.abs(across)) < size / 48
    output.keep[to] = isAtSide ? bareSides : Number(thinShare > covered / 2)
  }
}

/** Blends a colour over the existing pixel. */
function lay({ pixels, drawn }: Output, at: number, red: number, green: number, blue: number, alpha: number) {
  const cell = 4 * at
  const below = (pixels[cell + 3]! / 255) * (1 - alpha)
  const total = alpha + below
  pixels[cell] = (red * alpha + pixels[cell]! * below) / total
  pixels[cell + 1] = (green * alpha + pixels[cell + 1]! * below) / total
  pixels[cell + 2] = (blue * alpha + pixels[cell + 2]! * below) / total
  pixels[cell + 3] = 255 * total
  if (total >= 0.5) drawn[at] = 1
}

let distances = new Int32Array(0)

function drawOutline({ pixels, drawn, keep }: Output, size: number, ink: Rgb, inkWidth: number) {
  const outside = drawn.map((isDrawn) => 1 - isDrawn)
  if (distances.length < drawn.length) distances = new Int32Array(drawn.length)
  const toOutside = chamferDistance(outside, size, distances)
  for (let at = 0; at < drawn.length; at++) {
    if (!drawn[at] || keep[at]) continue
    // In pixel art, the outline fills whole cells. In the smooth style, its inner edge is soft.
    const depth = inkWidth - toOutside[at]! / 3
    const share = inkWidth > 1 ? clamp(depth + 0.5, 0, 1) : Number(depth >= 0)
    if (!share) continue
    for (let channel = 0; channel < 3; channel++) {
      const cell = 4 * at + channel
      pixels[cell] = pixels[cell]! * (1 - share) + ink[channel]! * share
    }
  }
}
