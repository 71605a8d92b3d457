import { seededNoise } from '#game/art/paint/seededNoise.ts'
import { clamp } from '#game/model/rawData.ts'
import type { Pen } from './pen.ts'
import type { Reach } from './picture.ts'

/**
 * Paints a cloud of light or dust: dense where the function gives 1, nothing where it gives 0. The shades run from thin
 * to dense. Smooth drawings blend them; pixel art mixes them dot by dot. It takes milliseconds: keep it as a picture.
 */
export function paintHaze(
  pen: Pen,
  [left, top, right, bottom]: Reach,
  shades: readonly string[],
  density: (x: number, y: number) => number,
): void {
  const canvas = document.createElement('canvas')
  // A smooth cloud needs few points: the canvas blends between them.
  const fineness = pen.pixel ? pen.scale : 0.5
  canvas.width = Math.ceil((left + right) * fineness)
  canvas.height = Math.ceil((top + bottom) * fineness)
  const ctx = canvas.getContext('2d')
  if (!ctx) return
  const image = ctx.createImageData(canvas.width, canvas.height)
  const paint = pen.pixel ? paintDots : paintBlend
  const colours = shades.map((shade) => Number.parseInt(shade.slice(1), 16))
  for (let row = 0; row < canvas.height; row += 1) {
    for (let column = 0; column < canvas.width; column += 1) {
      const x = (column + 0.5) / fineness - left
      const y = (row + 0.5) / fineness - top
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

const paintBlend: Paint = (image, column, row, value, colours) => {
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

/** The order in which the dots of a square of four by four are filled. */
export const dotOrder = [0, 8, 2, 10, 12, 4, 14, 6, 3, 11, 1, 9, 15, 7, 13, 5]

const paintDots: Paint = (image, column, row, value, colours) => {
  const threshold = (dotOrder[(row % 4) * 4 + (column % 4)]! + 0.5) / 16
  const shade = Math.floor(value * colours.length + threshold)
  if (shade === 0) return
  const colour = colours[Math.min(shade, colours.length) - 1]!
  image.data.set([colour >> 16, (colour >> 8) & 255, colour & 255, 255], 4 * (row * image.width + column))
}

const lattice = Float32Array.from({ length: 4096 }, (_, at) => seededNoise(at, 17))

/** Smooth noise from 0 to 1 with details at several sizes, the largest about a unit wide. */
export function cloudNoise(x: number, y: number, seed: number): number {
  let sum = 0
  let weight = 0.5
  for (let octave = 0; octave < 4; octave += 1) {
    const scale = 2 ** octave
    sum += weight * smoothNoise(x * scale, y * scale, seed + 7 * octave)
    weight /= 2
  }
  return sum / (1 - 2 * weight)
}

function smoothNoise(x: number, y: number, seed: number): number {
  const column = Math.floor(x)
  const row = Math.floor(y)
  const right = ease(x - column)
  const down = ease(y - row)
  const corner = (dx: number, dy: number) =>
    lattice[((row + dy + seed * 13) & 63) * 64 + ((column + dx) & 63)]!
  const upper = corner(0, 0) * (1 - right) + corner(1, 0) * right
  const lower = corner(0, 1) * (1 - right) + corner(1, 1) * right
  return upper * (1 - down) + lower * down
}

function ease(share: number): number {
  return share * share * (3 - 2 * share)
}
