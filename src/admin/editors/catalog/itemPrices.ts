import { CURRENCY_FIELDS } from '#admin/kit/currencies.ts'
import { type CostRecord, type Currency, currencies } from '#game/model/cost.ts'
import type { LiveConfig } from '#game/model/live/state.ts'
import { changedCost } from '#game/model/shop/changedPrices.ts'
import type { CatalogEntry } from './catalogEntries.ts'

/** What operators changed of an item. */
export type ItemOverride = NonNullable<NonNullable<LiveConfig['items']>[string]>

type Priced = Pick<CatalogEntry, 'base' | 'priceWith'>

export function priceLine(price: CostRecord): string {
  const amounts = CURRENCY_FIELDS.filter(([currency]) => (price[currency] ?? 0) > 0)
  return amounts.map(([currency, label]) => `${price[currency]} ${label}`).join(' + ') || 'Grátis'
}

/**
 * The amount in every field of a price. What is set is the whole price, so a currency that it lacks is not due; only
 * where nothing would be due the original price still counts.
 */
export function fieldAmounts(item: ItemOverride, { base, priceWith }: Priced): CostRecord {
  if (!item.cost || changedCost(item)) return priceWith(item)
  return { ...base, ...item.cost }
}

/** An emptied field has its original amount again, and 0 takes its currency out of the price. */
export function withAmount(
  item: ItemOverride,
  ware: Priced,
  currency: Currency,
  amount: number | undefined,
): ItemOverride {
  const amounts = { ...fieldAmounts(item, ware), [currency]: amount ?? ware.base[currency] ?? 0 }
  const isOriginal = currencies.every((each) => (amounts[each] ?? 0) === (ware.base[each] ?? 0))
  return withCost(item, isOriginal ? undefined : (changedCost({ cost: amounts }) ?? amounts))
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
