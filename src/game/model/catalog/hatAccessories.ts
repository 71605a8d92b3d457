/*
 * Recognises accessories worn as hats, either from a fixed list of ids or by asking the zodiac,
 * holiday and season pass pieces, whose hats needn't be listed here.
 */
import { isPassCrownItem } from '#game/model/pass/passPieces.ts'
import { isHolidayHeadItem } from '#game/model/sets/holidays.ts'
import { isZodiacHeadItem } from '#game/model/sets/zodiac.ts'

const hats = new Set([
  'cap',
  'tophat',
  'straw',
  'visor',
  'astro',
  'viking',
  'crown',
  's_pumpkinhat',
  's_santahat',
  's_junina',
  'cyber',
])

/** Returns whether the accessory replaces the outfit's hat. */
export function isHatAccessory(id: string | null | undefined): boolean {
  return hats.has(id ?? '') || isZodiacHeadItem(id) || isHolidayHeadItem(id) || isPassCrownItem(id)
}
