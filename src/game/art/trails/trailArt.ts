/**
 * Paints one particle around the origin. `age` runs from 0 to 1; `serial` is the particle's number in the trail, which
 * determines its variant. The context already has the particle's opacity: multiply it, never replace it.
 */
export type TrailArt = (
  ctx: CanvasRenderingContext2D,
  size: number,
  serial: number,
  time: number,
  age: number,
) => void
