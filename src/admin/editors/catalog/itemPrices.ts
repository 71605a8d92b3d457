import { CURRENCY_FIELDS } from '#admin/editors/currencies.data.ts'
import type { CostRecord, Currency } from '#game/model/cost.ts'
import type { LiveConfig } from '#game/model/live/state.ts'

/** What operators changed of an item. */
export type ItemOverride = NonNullable<NonNullable<LiveConfig['items']>[string]>

/** What the game charges: amounts below 1 don't count, and without any the item's own price stands. */
export function chargedPrice({ cost, price }: ItemOverride, base: CostRecord): CostRecord {
  const amounts = Object.entries(cost ?? {}).filter(([, amount]) => amount >= 1)
  if (amounts.length > 0) return Object.fromEntries(amounts)
  return price === undefined ? base : { ...base, coins: price }
}

export function priceLine(price: CostRecord): string {
  const amounts = CURRENCY_FIELDS.filter(([currency]) => (price[currency] ?? 0) > 0)
  return amounts.map(([currency, label]) => `${price[currency]} ${label}`).join(' + ') || 'Grátis'
}

/** The price that its fields show and change. */
export function editedPrice({ cost, price }: ItemOverride): CostRecord {
  return cost ?? (price === undefined ? {} : { coins: price })
}

export function withAmount(item: ItemOverride, currency: Currency, amount: number | undefined): ItemOverride {
  const { [currency]: _, ...others } = editedPrice(item)
  return withCost(item, amount === undefined ? others : { ...others, [currency]: amount })
}

/** Without a cost the item has its own price again. */
export function withCost({ off }: ItemOverride, cost: CostRecord | undefined): ItemOverride {
  return { ...(off !== undefined && { off }), ...(cost && { cost }) }
}

/** A price in one currency for so many carrots of the original one. Nothing for what costs no carrots. */
export function convertedPrice(
  { coins = 0 }: CostRecord,
  currency: Currency,
  carrots: number,
  keepsCarrots: boolean,
): CostRecord | undefined {
  if (coins === 0) return undefined
  if (currency === 'coins') return { coins }
  return { ...(keepsCarrots && { coins }), [currency]: Math.max(1, Math.ceil(coins / carrots)) }
}
