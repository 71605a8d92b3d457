/** The three gems, in the order in which they are listed everywhere. */
export const gemKinds = ['ruby', 'emerald', 'diamond'] as const
export type GemKind = (typeof gemKinds)[number]

/** Everything the game pays and is paid in. Coins are the player's carrots. */
export const currencies = ['coins', ...gemKinds, 'star'] as const
export type Currency = (typeof currencies)[number]

/** So much of each a purse takes. Whatever counts balances keeps to it, or two devices would both take off the rest. */
export const maxBalance: Readonly<Record<Currency, number>> = {
  coins: 10_000_000,
  ruby: 100_000,
  emerald: 100_000,
  diamond: 100_000,
  star: 10_000_000,
}

/** A price or a reward in whole numbers; an absent member counts as 0. */
export type CostRecord = Partial<Record<Currency, number>>

/** What a catalog row costs: its full price when it names one, else its carrots. */
export function itemCost(item: { price: number; cost?: CostRecord }): CostRecord {
  const { cost } = item
  return cost && currencies.some((currency) => (cost[currency] ?? 0) > 0) ? cost : { coins: item.price }
}

/** Both amounts together, with only the members that either of them has. */
export function addCosts(a: CostRecord, b: CostRecord): CostRecord {
  const sum: CostRecord = { ...a }
  for (const currency of currencies) {
    if (b[currency] !== undefined) sum[currency] = (a[currency] ?? 0) + b[currency]
  }
  return sum
}
