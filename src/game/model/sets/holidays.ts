/*
 * Builds the holiday sets from two data tables and indexes them by set id, outfit, accessory and
 * trail. Rows of both tables go through the same factory, but those of the second get their bonus
 * lines from the later wording. The indexes are filled once, from the finished list, when the
 * module loads.
 */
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
  ...holidaySets.map((row) => createCosmeticSet('h', row)),
  ...laterHolidaySets.map((row) => createCosmeticSet('h', row, laterPerkWording)),
]

const setsById = new Map(HOLIDAY_SETS.map((set) => [set.id, set]))

export function holidaySetById(id: string): HolidaySetDef | undefined {
  return setsById.get(id)
}

export const holidayOutfitById = createPieceLookup(HOLIDAY_SETS, 'skin')
export const holidayByItemId = createPieceLookup(HOLIDAY_SETS, 'acc')
export const holidayTrailById = createPieceLookup(HOLIDAY_SETS, 'trail')

/**
 * An unknown id or null finds no set, so the result is false.
 */
export function isHolidayHeadItem(id: string | null | undefined): boolean {
  return holidayByItemId(id)?.slot === 'head'
}
