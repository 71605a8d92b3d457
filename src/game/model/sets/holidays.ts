import type { Tier } from '#game/model/catalog/prices.ts'
import { type CosmeticSet, type CosmeticSetRow, cosmeticSet } from './cosmeticSet.ts'
import { holidaySets, laterHolidaySets } from './holidaySets.data.ts'
import { laterPerkWording } from './perks.ts'

interface Holiday {
  /** The event of the calendar during which the set is sold. */
  season: string
  tier: Exclude<Tier, 'basic'>
}

export interface HolidaySetDef extends CosmeticSet, Holiday {}
export interface HolidaySetRow extends CosmeticSetRow, Holiday {}

/** Every list of sets, catalog items and outfits keeps this order. */
export const HOLIDAY_SETS: readonly HolidaySetDef[] = [
  ...holidaySets.map((row) => cosmeticSet(row)),
  ...laterHolidaySets.map((row) => cosmeticSet(row, laterPerkWording)),
]

const byId = new Map(HOLIDAY_SETS.map((set) => [set.id, set]))
const byOutfit = new Map(HOLIDAY_SETS.map((set) => [`hr_${set.id}`, set]))
const byItem = new Map(HOLIDAY_SETS.map((set) => [`h_${set.id}`, set]))
const byTrail = new Map(HOLIDAY_SETS.map((set) => [`trail_h_${set.id}`, set]))

export function holidaySetById(id: string): HolidaySetDef | undefined {
  return byId.get(id)
}

export function holidayOutfitById(id: string | null | undefined): HolidaySetDef | undefined {
  return byOutfit.get(id ?? '')
}

export function holidayByItemId(id: string | null | undefined): HolidaySetDef | undefined {
  return byItem.get(id ?? '')
}

export function holidayTrailById(id: string | null | undefined): HolidaySetDef | undefined {
  return byTrail.get(id ?? '')
}

export function isHolidayHeadItem(id: string | null | undefined): boolean {
  return holidayByItemId(id)?.slot === 'head'
}
