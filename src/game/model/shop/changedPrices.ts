import { type CostRecord, currencies } from '#game/model/cost.ts'
import { asRecord } from '#game/model/rawData.ts'

/** A price set by operators. Older panels only stored `price`, in carrots, which counts for catalog items alone. */
export interface PriceChange {
  cost?: CostRecord
  price?: number
}

/** Returns the full new price, or undefined if it names no amount. The built-in price applies in that case. */
export function changedCost(change: PriceChange | undefined): CostRecord | undefined {
  const cost = asRecord(change?.cost)
  const due = currencies.filter((currency) => typeof cost[currency] === 'number' && cost[currency] >= 1)
  return due.length > 0 ? Object.fromEntries(due.map((currency) => [currency, cost[currency]])) : undefined
}

/** Returns the new price in carrots of a catalog item without a full new price. */
export function changedCarrots(change: PriceChange | undefined): number | undefined {
  const price = change?.price
  return typeof price === 'number' && price >= 0 ? price : undefined
}
