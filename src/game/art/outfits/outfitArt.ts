import type { PixelPlot } from '#game/art/paint/artPrimitives.ts'
import type { OutfitRecipe } from './recipes.ts'

/** Draws with paths, in the ink that outlines the outfit. It may change the context's state: that is put back. */
type VectorPainter = (ctx: CanvasRenderingContext2D, recipe: OutfitRecipe, time: number, id: string) => void
/** Draws in whole cells. */
type PixelPainter = (plot: PixelPlot, recipe: OutfitRecipe, time: number, id: string) => void

/** How a body style looks, in both graphic styles. What it doesn't have is left out. */
export interface BodyArt {
  vector?: {
    /** What hangs behind him, as seen from the front: the compositor turns it. */
    cape?: VectorPainter
    /** Behind the coat, turned by itself. */
    wings?: VectorPainter
    /** On the coat, on all sides: cut to its shape, never turned. */
    trims?: VectorPainter
    /** On chest and back, cut to the coat's shape and turned by the compositor. */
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

/** How a hat looks from the front. The turntable turns it. */
export interface HatArt {
  /** `sway` moves the tips; `frontVisible` is false when only its back shows. */
  vector(
    ctx: CanvasRenderingContext2D,
    recipe: OutfitRecipe,
    time: number,
    sway: number,
    frontVisible: boolean,
    id: string,
  ): void
  /** `sway` in whole cells, -2 to 2. */
  pixel(plot: PixelPlot, recipe: OutfitRecipe, time: number, sway: number, id: string): void
}
