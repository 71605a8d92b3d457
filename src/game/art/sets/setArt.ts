import type { PixelPlot } from '#game/art/paint/artPrimitives.ts'
import type { ItemExtras } from './itemExtras.ts'
import type { Placement } from './placement.ts'

/** Fills a rectangle of cells at the rounded position. By default it is a single cell. */
export type Cell = (x: number, y: number, colour: string, w?: number, h?: number) => void

/** Returns the colour, darkened if `amount` is below 0 and lightened if it is above. */
export type Shade = (colour: string, amount: number) => string

/**
 * The drawings of a set. They use hero coordinates: one unit per cell, the origin between the hero's feet, and the
 * middle of his head at (0, -21). Times are in seconds.
 */
export interface SetArt {
  /** The outfit's chest and belly. */
  front(ctx: CanvasRenderingContext2D, time: number): void
  pixFront(plot: PixelPlot, time: number): void
  /**
   * Parts that show behind the body, such as a cape, wings or a shell. `facing` runs from -1 to 1: it narrows the
   * drawing as the hero turns, and mirrors it when he faces away.
   */
  sil(ctx: CanvasRenderingContext2D, time: number, facing: number): void
  pixSil(plot: PixelPlot, time: number, facing: number, shade: Shade): void
  /** The emblem on the outfit's back. Holiday outfits without one have a star. */
  emblem?(ctx: CanvasRenderingContext2D, time: number): void
  pixEmblem?(plot: PixelPlot): void
  /**
   * The layer on which the accessory is drawn. By default, accessories worn on the back are behind the body, and all
   * others in front of it.
   */
  itemLayer?: 'back' | 'front' | 'both'
  /** Moves, turns or scales the whole accessory, but not its `extras`. */
  itemPlacement?: Placement
  /** Draws the accessory. In pixel art, it may only use `plot`. `layer` only matters if `itemLayer` is `both`. */
  item(
    ctx: CanvasRenderingContext2D,
    time: number,
    pixel: boolean,
    plot: PixelPlot,
    layer: 'back' | 'front',
  ): void
  /** Draws small objects that float around the accessory, such as sparkles. */
  extras?(frame: ItemExtras): void
  /** Draws one particle of the trail at (x, y). Its age runs from 0 to 1; its serial number determines its variant. */
  trail(
    ctx: CanvasRenderingContext2D,
    x: number,
    y: number,
    size: number,
    serial: number,
    time: number,
    age: number,
    pixel: boolean,
  ): void
}
