import type { PixelPlot } from '#game/art/paint/artPrimitives.ts'
import type { OutfitRecipe } from './recipes.ts'

/**
 * Draws smooth shapes. The stroke style is already set to the outline colour, and the context's state is restored
 * afterwards.
 */
type VectorPainter = (ctx: CanvasRenderingContext2D, recipe: OutfitRecipe, time: number, id: string) => void
/** Draws pixel art in whole cells. */
type PixelPainter = (plot: PixelPlot, recipe: OutfitRecipe, time: number, id: string) => void

/**
 * The drawings of a body style, as smooth shapes and as pixel art. Parts that the body style doesn't have are
 * undefined.
 */
export interface BodyArt {
  vector?: {
    /** Hangs behind the hero. Painted as seen from the front: the caller turns the drawing. */
    cape?: VectorPainter
    /** Drawn behind the coat. The painter must take into account which way the hero is facing. */
    wings?: VectorPainter
    /** Details that look the same from all sides. The caller clips them to the coat's shape, and doesn't turn them. */
    trims?: VectorPainter
    /**
     * `front` is on the chest, `back` on the back. The caller clips both to the coat's shape and turns them with the
     * hero.
     */
    front?: VectorPainter
    back?: VectorPainter
  }
  pixel?: {
    cape?: PixelPainter
    wings?: PixelPainter
    /** Details of the coat that look the same from all sides. */
    coat?: PixelPainter
    front?: PixelPainter
    back?: PixelPainter
  }
}

/** The drawings of a hat as seen from the front. `drawTurned` turns them with the hero. */
export interface HatArt {
  /**
   * The visible width of the outlines in `vector`, if it isn't 2. `strokeFill` leaves only half of the line's width.
   * `drawTurned` needs it to tell outlines from the hat's colours.
   */
  outlineWidth?: number
  /** `sway` moves the hat's tips. `frontVisible` is false when the hero faces away. */
  vector(
    ctx: CanvasRenderingContext2D,
    recipe: OutfitRecipe,
    time: number,
    sway: number,
    frontVisible: boolean,
    id: string,
  ): void
  /** `sway` is in whole cells, from -2 to 2. */
  pixel(plot: PixelPlot, recipe: OutfitRecipe, time: number, sway: number, id: string): void
}
