/*
 * Describes a sheet of twelve columns: for each style, pixel first, three times from the front and
 * then three from the back. Pixel coats are drawn by naming their parts, while the vector drawing
 * calls back with a `paint` function, which runs only if it belongs to the column's side.
 */
import { drawOutfitPixel } from '#game/art/outfits/pixelOutfit.ts'
import { OUTFIT_RECIPES } from '#game/art/outfits/recipes.ts'
import { drawOutfitBody } from '#game/art/outfits/vectorOutfit.ts'
import { ellipse } from '#game/art/paint/paths.ts'
import type { DescribeSheet, SheetColumn } from './sheet.ts'

/**
 * The outfits' coats without the hero, whose head would hide much of them: front and back, at three animation times.
 */
const describe: DescribeSheet = (rows) => ({
  rows: rows.length > 0 ? rows : [...OUTFIT_RECIPES.keys()],
  columns: [true, false].flatMap((pixel) =>
    [true, false].flatMap((isFront) => [0.1, 0.7, 1.45].map((time) => coat(pixel, isFront, time))),
  ),
})
export default describe

function coat(pixel: boolean, isFront: boolean, time: number): SheetColumn {
  const side = isFront ? 'front' : 'back'
  return {
    title: `${pixel ? 'pixel' : 'vector'} ${side}`,
    width: 28,
    height: 24,
    origin: [14, 20],
    scale: 4,
    background: '#8a8a94',
    draw(ctx, id) {
      // The part `coat` is drawn for both sides, and the side's own part goes over it.
      if (pixel) for (const part of ['coat', side]) drawOutfitPixel(ctx, id, part, time, 0)
      else drawOutfitBody(ctx, id, paintSide, time)

      function paintSide(
        y: number,
        rx: number,
        ry: number,
        _slide: number,
        front: boolean,
        paint: () => void,
      ) {
        if (front !== isFront) return
        ctx.save()
        // Keeps the paint within the given ellipse, centred on x = 0. Without `restore`, this clip
        // would also cut whatever is painted next.
        ellipse(ctx, 0, y, rx, ry).clip()
        paint()
        ctx.restore()
      }
    },
  }
}
