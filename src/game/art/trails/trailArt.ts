/**
 * Paints one particle around the origin. Its age runs from 0 to 1; the serial number tells the particles of a trail
 * apart and determines their variants. The context is already faded: multiply its opacity, never set it.
 */
export type TrailArt = (
  ctx: CanvasRenderingContext2D,
  size: number,
  serial: number,
  time: number,
  age: number,
) => void
