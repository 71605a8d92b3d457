/**
 * Draws in the hero's frame. `rise` runs from 0 to 1 as he shoots up; `vy` is his speed, negative upwards. In pixel
 * style an accessory either paints whole cells of its own, or draws the same as ever: the outline is invisible
 * then, and what is soft is made into cells afterwards.
 */
export type AccessoryPainter = (
  ctx: CanvasRenderingContext2D,
  time: number,
  rise: number,
  pixel: boolean,
  vy: number,
) => void

/** An accessory's drawing behind the hero, and the one before him. */
export interface AccessoryArt {
  back?: AccessoryPainter
  front?: AccessoryPainter
}
