import { LEGACY_SEASONAL_PRICES, LEGACY_SHOP_PRICES } from '#game/model/catalog/retired.data.ts'
import { type CostRecord, currencies, gemKinds } from '#game/model/cost.ts'
import { asRecord, numberOf, stringList } from '#game/model/rawData.ts'
import { localStore, transaction } from '#shell/storage.ts'
import { gemsKey, starsKey, wardrobeKey } from './keys.ts'

declare global {
  /** If true, this page doesn't refund withdrawn items. */
  var __ZORBO_SKIP_REFUND__: unknown
}

/** Each list of withdrawn items is refunded only once. Afterwards, the storage key in `marker` holds "1". */
const shopList = { prices: LEGACY_SHOP_PRICES, marker: 'zorboclimb.legacyRefund.v2' }
const seasonalList = { prices: LEGACY_SEASONAL_PRICES, marker: 'zorboclimb.legacyRefund.seasonal.v1' }
type PriceList = typeof shopList

export const refundMarkers: readonly string[] = [shopList.marker, seasonalList.marker]

/** Marks all refunds as paid. Call it when this device adopts progress whose refunds were paid elsewhere. */
export function markRefundsPaid(): void {
  for (const marker of refundMarkers) localStore.write(marker, '1')
}

/**
 * Refunds items that were withdrawn from sale. Call it before changing a balance or a list of items, so that withdrawn
 * items are refunded before they are removed from the list. Returns whether any carrots were refunded.
 */
export function applyLegacyRefund(isItch = false): boolean {
  if (typeof window === 'undefined' || globalThis.__ZORBO_SKIP_REFUND__) return false
  // In the `itch` channel, everybody gets the carrot pyjamas for free, so don't refund them.
  const shopCarrots = refund(shopList, isItch ? ['carrot_pjs'] : [])
  const seasonalCarrots = refund(seasonalList, [])
  return shopCarrots + seasonalCarrots > 0
}

/** Returns the total price of these items, counting each once. */
export function legacyRefundSum(
  ids: readonly string[],
  prices: ReadonlyMap<string, Readonly<CostRecord>>,
  excluded: readonly string[] = [],
): Required<CostRecord> {
  const sum = { coins: 0, ruby: 0, emerald: 0, diamond: 0, star: 0 }
  for (const id of new Set(ids)) {
    const price = excluded.includes(id) ? undefined : prices.get(id)
    for (const currency of currencies) sum[currency] += Math.max(0, Math.floor(price?.[currency] ?? 0))
  }
  return sum
}

/**
 * Returns the withdrawn items in a stored list that haven't been refunded yet. Keep them when saving the list, or they
 * will never be refunded.
 */
export function itemsAwaitingRefund(key: typeof wardrobeKey | typeof gemsKey): string[] {
  const unpaid = [shopList, seasonalList].filter(isUnpaid)
  if (unpaid.length === 0) return []
  const stored = asRecord(localStore.readJson(key))
  return stringList(key === gemsKey ? stored.skins : stored.owned).filter((id) =>
    unpaid.some(({ prices }) => prices.has(id)),
  )
}

function isUnpaid({ marker }: PriceList): boolean {
  return localStore.read(marker) !== '1'
}

/**
 * Refunds all items in the list or none. If this fails, it is retried before the next change to a balance. Returns the
 * carrots refunded.
 */
function refund(list: PriceList, excluded: readonly string[]): number {
  if (!isUnpaid(list)) return 0
  const wardrobe = readRecord(wardrobeKey)
  const wallet = readRecord(gemsKey)
  if (!wardrobe || !wallet) return 0
  const sum = legacyRefundSum(
    [...stringList(wardrobe.owned), ...stringList(wallet.skins)],
    list.prices,
    excluded,
  )
  const isPaid = transaction(() => {
    localStore.write(list.marker, '1')
    if (sum.coins) {
      localStore.writeJson(wardrobeKey, { ...wardrobe, coins: numberOf(wardrobe.coins) + sum.coins })
    }
    if (gemKinds.some((gem) => sum[gem])) {
      const gems = gemKinds.map((gem) => [gem, numberOf(wallet[gem]) + sum[gem]])
      localStore.writeJson(gemsKey, { ...wallet, ...Object.fromEntries(gems) })
    }
    if (sum.star) localStore.writeJson(starsKey, numberOf(localStore.read(starsKey)) + sum.star)
  })
  return isPaid ? sum.coins : 0
}

/**
 * Returns the stored record, or an empty one if there is none. Null if it is unreadable: refunds must then wait, or
 * items listed in it would never be refunded.
 */
function readRecord(key: string): Readonly<Record<string, unknown>> | null {
  if (localStore.read(key) === null) return {}
  const record = localStore.readJson(key)
  return typeof record === 'object' && record ? asRecord(record) : null
}
