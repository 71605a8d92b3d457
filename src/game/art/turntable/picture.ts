/** The pixels of a square drawing as RGBA, without most of the empty rows above and below it. */
export interface Picture {
  /** The width and height of the whole drawing, in pixels. */
  size: number
  /** The number of rows left out above the first stored one. */
  top: number
  rows: number
  pixels: Uint8ClampedArray
}

/** Pixels with at least this alpha count as opaque. */
export const TURN_ALPHA = 128

/** A range of columns in a row, both ends included. */
export type Run = readonly [start: number, end: number]

export function readPicture(ctx: CanvasRenderingContext2D, size: number): Picture {
  const { data } = ctx.getImageData(0, 0, size, size)
  const words = new Uint32Array(data.buffer)
  let first = 0
  let last = words.length - 1
  while (first <= last && !words[first]) first++
  while (last > first && !words[last]) last--
  if (first > last) return { size, top: 0, rows: 0, pixels: data.subarray(0, 0) }
  // Includes an empty row above and below, because outlines are detected by the empty pixels next to them.
  const top = Math.max(0, Math.floor(first / size) - 1)
  const end = Math.min(size, Math.floor(last / size) + 2)
  return { size, top, rows: end - top, pixels: data.subarray(4 * top * size, 4 * end * size) }
}
