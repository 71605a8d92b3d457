import { CURRENCY_FIELDS } from '#admin/kit/currencies.ts'
import { type CostRecord, type Currency, currencies } from '#game/model/cost.ts'
import type { LiveConfig } from '#game/model/live/state.ts'
import { changedCost } from '#game/model/shop/changedPrices.ts'
import type { CatalogEntry } from './catalogEntries.ts'

/** Operators' changes to an item. */
export type ItemOverride = NonNullable<NonNullable<LiveConfig['items']>[string]>

type Priced = Pick<CatalogEntry, 'base' | 'priceWith'>

export function formatPrice(price: CostRecord): string {
  const amounts = CURRENCY_FIELDS.filter(([currency]) => (price[currency] ?? 0) > 0)
  return amounts.map(([currency, label]) => `${price[currency]} ${label}`).join(' + ') || 'Grátis'
}

/**
 * Returns the amounts that the price fields show. A changed price replaces the original one in all currencies. If no
 * currency is left, the fields show zeros, although the game charges the original price.
 */
export function amountsInFields(item: ItemOverride, { priceWith }: Priced): CostRecord {
  return item.cost ? (changedCost(item) ?? {}) : priceWith(item)
}

/** Changes one amount of a price. Undefined restores the original amount, and 0 removes the currency. */
export function withAmount(
  item: ItemOverride,
  entry: Priced,
  currency: Currency,
  amount: number | undefined,
): ItemOverride {
  const amounts = { ...amountsInFields(item, entry), [currency]: amount ?? entry.base[currency] ?? 0 }
  const isOriginal = currencies.every((each) => (amounts[each] ?? 0) === (entry.base[each] ?? 0))
  return withCost(item, isOriginal ? undefined : (changedCost({ cost: amounts }) ?? amounts))
}

/** Replaces the price of an item. Without `cost`, the original price applies again. */
export function withCost({ off }: ItemOverride, cost: CostRecord | undefined): ItemOverride {
  return { ...(off !== undefined && { off }), ...(cost && { cost }) }
}

/**
 * Converts the original price to another currency, one unit per `carrots` carrots. Returns undefined if the original
 * price includes no carrots.
 */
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
