/*
 * Describes a sheet with the vector and the pixel version of each symbol side by side against each
 * sky.
 */
import { plotOn } from '#game/art/paint/paths.ts'
import { zodiacGlyph, zodiacPixGlyph } from '#game/art/paint/zodiacEmblem.ts'
import { ZODIAC_SETS } from '#game/model/sets/zodiac.ts'
import type { DescribeSheet, SheetColumn } from './sheet.ts'

/** The zodiac signs' symbols on the backs of their outfits, in both styles. */
const describe: DescribeSheet = (rows) => {
  const cell = { width: 20, height: 20, origin: [10, 16], scale: 4 } as const
  const columns = (['day', 'night', 'space'] as const).flatMap((background): SheetColumn[] => [
    { ...cell, background, draw: (ctx, row) => zodiacGlyph(ctx, row, 0) },
    { ...cell, background, draw: (ctx, row) => zodiacPixGlyph(plotOn(ctx), row) },
  ])
  // Rows go to the glyph functions as they are, so chosen rows take the same `zr_` form as the
  // default ones.
  return { rows: rows.length > 0 ? rows : ZODIAC_SETS.map(({ id }) => `zr_${id}`), columns }
}
export default describe
