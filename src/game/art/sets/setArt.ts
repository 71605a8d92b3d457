import type { PixelPlot } from '#game/art/paint/artPrimitives.ts'
import type { ItemExtras } from './itemExtras.ts'
import type { Placement } from './placement.ts'

/** Fills whole cells at the rounded position, a single one by default. */
export type Cell = (x: number, y: number, colour: string, w?: number, h?: number) => void

/** Returns a colour made darker (`amount` below 0) or lighter. */
export type Shade = (colour: string, amount: number) => string

/**
 * The drawings of a set. They use the hero's frame: one unit per cell, the origin between his feet, and the middle of
 * his head at (0, -21). Times are in seconds.
 */
export interface SetArt {
  /** The outfit's chest and belly. */
  front(ctx: CanvasRenderingContext2D, time: number): void
  pixFront(plot: PixelPlot, time: number): void
  /**
   * What shows behind the body, such as a cape, wings or a shell. `facing` runs from -1 to 1, and narrows and mirrors
   * the sides.
   */
  sil(ctx: CanvasRenderingContext2D, time: number, facing: number): void
  pixSil(plot: PixelPlot, time: number, facing: number, shade: Shade): void
  /** The emblem on the outfit's back. Holiday outfits without one have a star. */
  emblem?(ctx: CanvasRenderingContext2D, time: number): void
  pixEmblem?(plot: PixelPlot): void
  /**
   * The accessory's layer. By default it depends on the slot: behind the body for the back, in front of it for all
   * others.
   */
  itemLayer?: 'back' | 'front' | 'both'
  /** Moves, turns or scales the whole accessory, but not what floats around it. */
  itemPlacement?: Placement
  /**
   * Draws the accessory. In pixel style it may only use `plot`. Only a few accessories look different on each layer.
   */
  item(
    ctx: CanvasRenderingContext2D,
    time: number,
    pixel: boolean,
    plot: PixelPlot,
    layer: 'back' | 'front',
  ): void
  /** Draws what floats around the accessory. */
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
