import type { CatalogItem } from '#game/model/catalog/catalog.ts'
import { itemCategory } from '#game/model/catalog/itemIds.ts'
import { setCurrentSkin, skinCatalog } from '#game/model/catalog/skins.ts'
import { type CostRecord, gemKinds, itemCost } from '#game/model/cost.ts'
import { setCurrentFur } from '#game/model/furs/currentFur.ts'
import { getStars, spendStars } from '#game/model/progress/records.ts'
import { readWardrobe, saveWardrobe, type Wardrobe } from '#game/model/progress/wardrobe.ts'
import { type GemWallet, loadGemWallet, saveGemWallet } from '#game/model/wallet/gemWallet.ts'
import { type OncePayment, recordOncePayment } from '#game/model/wallet/oncePayments.ts'
import { relicTable } from '#game/model/wallet/relics.ts'
import { crmEvent } from '#shell/reporting/crm.ts'
import { transaction } from '#shell/storage.ts'

/**
 * Buys an outfit and puts it on. Like the functions below, returns false and charges nothing if the purchase fails.
 * Doesn't check whether the outfit is on sale: the shop must do that.
 */
export function buySkin(id: string): boolean {
  const skin = skinCatalog.find((row) => row.id === id)
  const wallet = loadGemWallet()
  if (!skin || skin.daily || wallet.skins.includes(id) || !canAfford(skin.cost, wallet)) return false
  const dressed = { ...wallet, skins: [...wallet.skins, id], skin: id }
  if (!spendCost(skin.cost, dressed, { goods: { list: 'skins', id } })) return false
  setCurrentSkin(id)
  reportPurchase(id, 'skins', skin.cost)
  return true
}

export function buyRelic(id: string): boolean {
  const relic = relicTable.find((row) => row.id === id)
  const wallet = loadGemWallet()
  if (!relic || wallet.relics.includes(id) || !canAfford(relic.cost, wallet)) return false
  const newWallet = { ...wallet, relics: [...wallet.relics, id] }
  if (!spendCost(relic.cost, newWallet, { goods: { list: 'relics', id } })) return false
  reportPurchase(id, 'relics', relic.cost)
  return true
}

/** The field of the wardrobe that holds the piece worn from each category. */
const wardrobeSlots = { colors: 'color', accessories: 'equipped', trails: 'trail' } as const

/** Buys an accessory, a fur or a trail and puts it on. */
export function buyWardrobeItem(item: CatalogItem): boolean {
  const { id } = item
  const price = itemCost(item)
  const wallet = loadGemWallet()
  const wardrobe = readWardrobe()
  if (item.daily || wardrobe.owned.includes(id) || !canAfford(price, wallet, wardrobe.coins)) return false
  const category = itemCategory(id)
  const slot = wardrobeSlots[category]
  const dressed = { ...wardrobe, owned: [...wardrobe.owned, id], [slot]: id }
  if (!spendCost(price, wallet, { wardrobe: dressed, goods: { list: 'owned', id } })) return false
  if (slot === 'color') setCurrentFur(id)
  reportPurchase(id, category, price)
  return true
}

export function canAfford(
  cost: CostRecord,
  wallet: GemWallet = loadGemWallet(),
  carrots = readWardrobe().coins,
  stars = getStars(),
): boolean {
  const { coins = 0, star = 0 } = cost
  return coins <= carrots && star <= stars && gemKinds.every((gem) => (cost[gem] ?? 0) <= wallet[gem])
}

/**
 * Charges a price and saves a purchase. Callers must first check that the player can afford the price, and add the
 * purchase to `wallet` or `wardrobe`. If saving fails, returns false and changes nothing.
 */
export function spendCost(
  cost: CostRecord,
  wallet: GemWallet,
  { wardrobe, goods }: { wardrobe?: Wardrobe; goods?: Pick<OncePayment, 'list' | 'id'> } = {},
): boolean {
  const { coins = 0, star = 0 } = cost
  const rest = { ...wallet }
  for (const gem of gemKinds) rest[gem] -= cost[gem] ?? 0
  const payer = wardrobe ?? (coins > 0 ? readWardrobe() : undefined)
  const amounts = Object.fromEntries(Object.entries(cost).map(([currency, amount]) => [currency, -amount]))
  return transaction(() => {
    saveGemWallet(rest)
    if (payer) saveWardrobe({ ...payer, coins: payer.coins - coins })
    spendStars(star)
    if (goods) recordOncePayment({ ...goods, amounts })
  })
}

function reportPurchase(product: string, category: string, cost: CostRecord): void {
  crmEvent('shop_buy', { product, category, ...cost })
}
