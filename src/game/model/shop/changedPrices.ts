import { type CostRecord, currencies } from '#game/model/cost.ts'
import { asRecord } from '#game/model/rawData.ts'

/**
 * A price set by operators. Earlier versions of the panel stored `price`, in carrots, which only applies to catalog
 * items.
 */
export interface PriceChange {
  cost?: CostRecord
  price?: number
}

/** Returns the new price in all currencies. Undefined if none is set, so the built-in price applies. */
export function changedCost(change: PriceChange | undefined): CostRecord | undefined {
  const cost = asRecord(change?.cost)
  const due = currencies.filter((currency) => typeof cost[currency] === 'number' && cost[currency] >= 1)
  return due.length > 0 ? Object.fromEntries(due.map((currency) => [currency, cost[currency]])) : undefined
}

/** Returns a catalog item's new price in carrots, used if `changedCost` returns undefined. */
export function changedCarrots(change: PriceChange | undefined): number | undefined {
  const price = change?.price
  return typeof price === 'number' && price >= 0 ? price : undefined
}
