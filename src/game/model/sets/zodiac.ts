import { saoPauloDate } from '#game/model/calendar/brasilia.ts'
import type { LocalizedString } from '#shell/languages.ts'
import {
  type CosmeticSet,
  type CosmeticSetRow,
  createCosmeticSet,
  createPieceLookup,
  setPieceIds,
} from './cosmeticSet.ts'
import { zodiacSets } from './zodiacSets.data.ts'

interface Sign {
  /** The sign's symbol, ♈ to ♓. */
  glyph: string
  name: LocalizedString
}

export interface ZodiacSign extends CosmeticSet, Sign {}
export interface ZodiacSetRow extends CosmeticSetRow, Sign {}

/** One set per month, starting with January. */
export const ZODIAC_SETS: readonly ZodiacSign[] = zodiacSets.map((row) => createCosmeticSet('z', row))

/** Returns the sign of the current month in São Paulo. */
export function zodiacOfMonth(now = new Date()): ZodiacSign {
  return ZODIAC_SETS[Number(saoPauloDate(now).slice(5, 7)) - 1]!
}

/** Returns the set's pieces in the order they are won: fur, trail, accessory, outfit. */
export function zodiacPieceIds(signId: string): string[] {
  const { skin, color, acc, trail } = setPieceIds('z', signId)
  return [color, trail, acc, skin]
}

export const zodiacOutfitById = createPieceLookup(ZODIAC_SETS, 'skin')
export const zodiacByItemId = createPieceLookup(ZODIAC_SETS, 'acc')
export const zodiacTrailById = createPieceLookup(ZODIAC_SETS, 'trail')

export function isZodiacHeadItem(id: string | null | undefined): boolean {
  return zodiacByItemId(id)?.slot === 'head'
}
