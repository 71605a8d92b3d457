/**
 * Draws in the hero's frame. `rise` runs from 0 to 1 as he shoots up; `vy` is his speed, negative upwards. In pixel
 * art, an accessory either paints whole cells itself, or draws as usual: its outline is then invisible, and its soft
 * edges are turned into cells afterwards.
 */
export type AccessoryPainter = (
  ctx: CanvasRenderingContext2D,
  time: number,
  rise: number,
  pixel: boolean,
  vy: number,
) => void

/** An accessory's drawings behind the hero and in front of him. */
export interface AccessoryArt {
  back?: AccessoryPainter
  front?: AccessoryPainter
}
