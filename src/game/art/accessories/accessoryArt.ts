/**
 * Draws an accessory in hero coordinates. `rise` is the hero's upward speed, scaled to the range from 0 to 1; `vy` is
 * his speed, negative upwards. In pixel art, outlines are transparent, and anti-aliasing is removed afterwards.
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
