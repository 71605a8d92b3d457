import type { Tier } from '#game/model/catalog/prices.ts'
import { type CosmeticSet, type CosmeticSetRow, createCosmeticSet, createPieceLookup } from './cosmeticSet.ts'
import { holidaySets, laterHolidaySets } from './holidaySets.data.ts'
import { laterPerkWording } from './perks.ts'

interface Holiday {
  /** The id of the event during which the set is sold. */
  season: string
  tier: Exclude<Tier, 'basic'>
}

export interface HolidaySetDef extends CosmeticSet, Holiday {}
export interface HolidaySetRow extends CosmeticSetRow, Holiday {}

/** All holiday sets. Lists of sets, items and outfits keep this order. */
export const HOLIDAY_SETS: readonly HolidaySetDef[] = [
  ...holidaySets.map((row) => createCosmeticSet(row)),
  ...laterHolidaySets.map((row) => createCosmeticSet(row, laterPerkWording)),
]

export const holidaySetById = createPieceLookup(HOLIDAY_SETS, '')
export const holidayOutfitById = createPieceLookup(HOLIDAY_SETS, 'hr_')
export const holidayByItemId = createPieceLookup(HOLIDAY_SETS, 'h_')
export const holidayTrailById = createPieceLookup(HOLIDAY_SETS, 'trail_h_')

export function isHolidayHeadItem(id: string | null | undefined): boolean {
  return holidayByItemId(id)?.slot === 'head'
}
