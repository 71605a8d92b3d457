/** The three gems, in display order. */
export const gemKinds = ['ruby', 'emerald', 'diamond'] as const
export type GemKind = (typeof gemKinds)[number]

/** All currencies. `coins` are the player's carrots. */
export const currencies = ['coins', ...gemKinds, 'star'] as const
export type Currency = (typeof currencies)[number]

/**
 * The maximum balance in each currency. Apply it whenever a balance is read or changed. If a larger balance were
 * stored, each device would reduce it and sync the reduction, so the excess would be subtracted more than once.
 */
export const maxBalance: Readonly<Record<Currency, number>> = {
  coins: 10_000_000,
  ruby: 100_000,
  emerald: 100_000,
  diamond: 100_000,
  star: 10_000_000,
}

/** A price or a reward in whole numbers. Missing currencies count as 0. */
export type CostRecord = Partial<Record<Currency, number>>

/** Returns an item's `cost`, or its `price` in carrots if no `cost` is set. */
export function itemCost(item: { price: number; cost?: CostRecord }): CostRecord {
  const { cost } = item
  return cost && currencies.some((currency) => (cost[currency] ?? 0) > 0) ? cost : { coins: item.price }
}

/** Adds two amounts. Currencies missing from both are also missing from the sum. */
export function addCosts(a: CostRecord, b: CostRecord): CostRecord {
  const sum: CostRecord = { ...a }
  for (const currency of currencies) {
    if (b[currency] !== undefined) sum[currency] = (a[currency] ?? 0) + b[currency]
  }
  return sum
}
