import type { PixelPlot } from '#game/art/paint/artPrimitives.ts'
import type { OutfitRecipe } from './recipes.ts'

/**
 * Draws with paths, and with the outfit's ink as the stroke style. Changes to the context's state are undone
 * afterwards.
 */
type VectorPainter = (ctx: CanvasRenderingContext2D, recipe: OutfitRecipe, time: number, id: string) => void
/** Draws pixel art in whole cells. */
type PixelPainter = (plot: PixelPlot, recipe: OutfitRecipe, time: number, id: string) => void

/** The drawings of a body style, as smooth shapes and as pixel art. Only the parts that it has are defined. */
export interface BodyArt {
  vector?: {
    /** Hangs behind the hero. Drawn as seen from the front, and turned by the caller. */
    cape?: VectorPainter
    /** Behind the coat. The painter itself takes the hero's turn into account. */
    wings?: VectorPainter
    /** On the coat, on all sides: clipped to its shape, and never turned. */
    trims?: VectorPainter
    /** On chest and back: clipped to the coat's shape, and turned by the caller. */
    front?: VectorPainter
    back?: VectorPainter
  }
  pixel?: {
    cape?: PixelPainter
    wings?: PixelPainter
    /** On the coat, on all sides. */
    coat?: PixelPainter
    front?: PixelPainter
    back?: PixelPainter
  }
}

/** The drawings of a hat as seen from the front. The turntable turns them. */
export interface HatArt {
  /** `sway` moves the tips; `frontVisible` is false when only the hat's back shows. */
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
