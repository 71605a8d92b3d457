import { type CostRecord, currencies } from '#game/model/cost.ts'
import { asRecord } from '#game/model/rawData.ts'

/** What operators set for a ware. Documents of older panels name carrots alone, and only those of catalog items count. */
export interface PriceChange {
  cost?: CostRecord
  price?: number
}

/** The whole new price: what is due of it, or nothing when nothing is. Then the ware's own price stands. */
export function changedCost(change: PriceChange | undefined): CostRecord | undefined {
  const cost = asRecord(change?.cost)
  const due = currencies.filter((currency) => typeof cost[currency] === 'number' && cost[currency] >= 1)
  return due.length > 0 ? Object.fromEntries(due.map((currency) => [currency, cost[currency]])) : undefined
}

/** The new carrots of a catalog item that has no whole new price. */
export function changedCarrots(change: PriceChange | undefined): number | undefined {
  const price = change?.price
  return typeof price === 'number' && price >= 0 ? price : undefined
}
