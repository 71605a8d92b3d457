import { HOLIDAY_SETS } from '#game/model/sets/holidays.ts'
import { ZODIAC_SETS } from '#game/model/sets/zodiac.ts'
import { createFurPalette, type FurPalette } from './furPalette.ts'
import { furPatterns } from './furPatterns.data.ts'
import { namedFurs } from './furs.data.ts'

/** The palette of every fur, by id. Only operators' furs are added or removed while the game runs. */
export const FUR_PALETTES = new Map<string, FurPalette>()

for (const [id, row] of Object.entries(namedFurs)) FUR_PALETTES.set(id, createFurPalette(row))
for (const { pieces, fur } of [...ZODIAC_SETS, ...HOLIDAY_SETS]) FUR_PALETTES.set(pieces.color, { ...fur })

// The pilgrim fur is redder than the other pieces of its set.
Object.assign(FUR_PALETTES.get('fur_h_pilgrim')!, {
  L: '#e8905a',
  T: '#c8622e',
  D: '#943e14',
  K: '#401404',
  H: '#ffd8b8',
})

for (const [id, pattern] of Object.entries(furPatterns)) {
  // Remove the sparkles and facets: patterned furs have none.
  const { stars, facet, ...palette } = FUR_PALETTES.get(id)!
  FUR_PALETTES.set(id, { ...palette, ...pattern })
}
