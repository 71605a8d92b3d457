/**
 * Draws an accessory in hero coordinates. `rise` runs from 0 to 1 as the hero shoots up; `vy` is his speed, negative
 * upwards. In pixel art, painters either fill whole cells or draw smooth shapes, whose outline is then transparent and
 * whose anti-aliasing is removed afterwards.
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
