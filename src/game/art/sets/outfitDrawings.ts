import { type PixelPlot, SET_OUTLINE_COLOR } from '#game/art/paint/artPrimitives.ts'
import type { SetArt, Shade } from './setArt.ts'

/**
 * Returns the functions that draw the outfits of either the holiday or the zodiac sets: front and silhouette, in both
 * styles. Each takes an outfit's id, and draws nothing if the outfit isn't in any of these sets.
 */
export function outfitDrawings(
  setOf: (outfitId: string) => { id: string } | null | undefined,
  setArt: ReadonlyMap<string, SetArt>,
  silhouetteInkWidth: number,
) {
  const artOf = (outfitId: string) => {
    const set = setOf(outfitId)
    return set && setArt.get(set.id)
  }

  function withInk(ctx: CanvasRenderingContext2D, width: number, paint: () => void) {
    ctx.save()
    ctx.lineWidth = width
    ctx.strokeStyle = SET_OUTLINE_COLOR
    ctx.lineJoin = 'round'
    paint()
    ctx.restore()
  }

  return {
    front(ctx: CanvasRenderingContext2D, outfitId: string, time: number): void {
      withInk(ctx, 0.8, () => artOf(outfitId)?.front(ctx, time))
    },
    pixFront(plot: PixelPlot, outfitId: string, time: number): void {
      artOf(outfitId)?.pixFront(plot, time)
    },
    sil(ctx: CanvasRenderingContext2D, outfitId: string, time: number, facing: number): void {
      withInk(ctx, silhouetteInkWidth, () => artOf(outfitId)?.sil(ctx, time, facing))
    },
    pixSil(plot: PixelPlot, outfitId: string, time: number, facing: number, shade: Shade): void {
      artOf(outfitId)?.pixSil(plot, time, facing, shade)
    },
  }
}
