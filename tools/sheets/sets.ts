import { setCurrentSkin } from '#game/model/catalog/skins.ts'
import { setCurrentFur } from '#game/model/furs/currentFur.ts'
import { setPieceIds } from '#game/model/sets/cosmeticSet.ts'
import { HOLIDAY_SETS } from '#game/model/sets/holidays.ts'
import { ZODIAC_SETS } from '#game/model/sets/zodiac.ts'
import { avatar } from './avatars.ts'
import { drawAlone, styleOf, wornFromAllSides, wornInFlight } from './hero.ts'
import type { DescribeSheet, SheetColumn } from './sheet.ts'

/**
 * Whole sets, one per row: each piece alone, the set worn and seen from five sides, in flight with its trail and fur,
 * and as a small avatar, all in both styles. `rows` may contain the ids of sets, and `zodiac` or `holiday` for all sets
 * of that kind.
 */
const describe: DescribeSheet = (rows) => ({
  rows: (rows.length > 0 ? rows : ['zodiac', 'holiday']).flatMap((row) => kinds.get(row) ?? row),
  columns: [true, false].flatMap((pixel): SheetColumn[] => [
    ...(['outfit', 'accessory', 'trail'] as const).map(
      (piece): SheetColumn => ({
        width: 72,
        height: 88,
        origin: [36, 72],
        scale: 2,
        title: `${styleOf(pixel)} ${piece}`,
        background: '#8a8a94',
        draw: (ctx, set) => drawAlone(ctx, piecesOf(set)[piece], pixel),
      }),
    ),
    ...wornFromAllSides(pixel, putOn),
    ...wornInFlight(pixel, (set) => {
      setCurrentFur(piecesOf(set).fur)
      return { ...putOn(set), trail: piecesOf(set).trail }
    }).map((column): SheetColumn => ({ ...column, origin: [36, 58] })),
    ...(['day', 'night', 'space'] as const).map((sky) =>
      avatar(pixel, 40, sky, (set) => {
        const { outfit, fur, accessory, trail } = piecesOf(set)
        return { skin: outfit, fur, accessory, trail, relics: [] }
      }),
    ),
  ]),
})
export default describe

const kinds: ReadonlyMap<string, readonly string[]> = new Map([
  ['zodiac', ZODIAC_SETS.map(({ id }) => id)],
  ['holiday', HOLIDAY_SETS.map(({ id }) => id)],
])

function piecesOf(set: string) {
  const { skin, color, acc, trail } = setPieceIds(kinds.get('zodiac')!.includes(set) ? 'z' : 'h', set)
  return { outfit: skin, fur: color, accessory: acc, trail }
}

function putOn(set: string) {
  const { outfit, accessory } = piecesOf(set)
  setCurrentSkin(outfit)
  return { accessory }
}
