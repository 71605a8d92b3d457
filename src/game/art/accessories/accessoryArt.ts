/**
 * Draws an accessory in hero coordinates. `rise` runs from 0 to 1 as the hero shoots up; `vy` is his speed, negative
 * upwards. In pixel art, a painter either fills whole cells, or draws as usual with an invisible outline: soft edges
 * are made hard afterwards.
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
