import type { PixelPlot } from '#game/art/paint/artPrimitives.ts'
import type { ItemExtras } from './itemExtras.ts'
import type { Placement } from './placement.ts'

/** Fills whole cells at the rounded place; a single one unless told otherwise. */
export type Cell = (x: number, y: number, colour: string, w?: number, h?: number) => void

/** A colour made darker (amount below 0) or lighter. */
export type Shade = (colour: string, amount: number) => string

/**
 * How a set looks. The drawings stand in the hero's frame: one unit a cell, the origin between his feet, his head's
 * middle at (0, -21). Times are in seconds.
 */
export interface SetArt {
  /** The outfit's chest and belly. */
  front(ctx: CanvasRenderingContext2D, time: number): void
  pixFront(plot: PixelPlot, time: number): void
  /** What stands out behind the body: a cape, wings, a shell. `facing`, -1 to 1, narrows and mirrors its sides. */
  sil(ctx: CanvasRenderingContext2D, time: number, facing: number): void
  pixSil(plot: PixelPlot, time: number, facing: number, shade: Shade): void
  /** What the outfit shows on its back. Holiday outfits without one have a star there. */
  emblem?(ctx: CanvasRenderingContext2D, time: number): void
  pixEmblem?(plot: PixelPlot): void
  /** Where the accessory is drawn, unless its slot tells it: behind the body on the back, before it elsewhere. */
  itemLayer?: 'back' | 'front' | 'both'
  /** Moves, turns or scales the accessory as a whole. What floats around it stays. */
  itemPlacement?: Placement
  /** The accessory. In pixel style it is drawn through the plot only. Few look different on each layer. */
  item(
    ctx: CanvasRenderingContext2D,
    time: number,
    pixel: boolean,
    plot: PixelPlot,
    layer: 'back' | 'front',
  ): void
  /** What floats around the accessory. */
  extras?(frame: ItemExtras): void
  /** One particle of the trail at (x, y); its age runs from 0 to 1, its serial number chooses its variant. */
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
