import { CATALOG } from '#game/model/catalog/catalog.ts'
import { customCatalog } from '#game/model/catalog/customCreations.ts'
import { itemCategory } from '#game/model/catalog/itemIds.ts'
import { type Tier, tiers } from '#game/model/catalog/prices.ts'
import { type SkinDef, skinCatalog } from '#game/model/catalog/skins.ts'
import { type CostRecord, itemCost } from '#game/model/cost.ts'
import { isSeasonalCollectionLive, isShopTabVisible } from '#game/model/live/state.ts'
import type { WardrobeCategory } from '#game/model/look/wardrobeItems.ts'
import { STARTER_ITEMS, type Wardrobe } from '#game/model/progress/wardrobe.ts'
import { setOfPiece } from '#game/model/sets/equipmentSets.ts'
import { isOffered } from '#game/model/shop/offers.ts'
import type { GemWallet } from '#game/model/wallet/gemWallet.ts'
import { relicTable } from '#game/model/wallet/relics.ts'
import { keysOf } from '#shell/keysOf.ts'
import { type LocalizedString, trilingual } from '#shell/languages.ts'

export const SHOP_TAB_LABELS = {
  skins: trilingual('Roupas', 'Outfits', 'Trajes'),
  colors: trilingual('Cor', 'Color', 'Color'),
  acc: trilingual('Itens', 'Items', 'Ítems'),
  trails: trilingual('Rastros', 'Trails', 'Estelas'),
  relics: trilingual('Relíquias', 'Relics', 'Reliquias'),
}
export type ShopTab = keyof typeof SHOP_TAB_LABELS
export const shopTabs = keysOf(SHOP_TAB_LABELS)

/** The wardrobe's category for the pieces in each tab. */
export const categoryOfTab = {
  skins: 'skins',
  colors: 'colors',
  acc: 'accessories',
  trails: 'trails',
  relics: 'relics',
} as const satisfies Record<ShopTab, WardrobeCategory>

/** The names of the tiers, in the order of the shelves. */
export const SHOP_TIERS: Readonly<Record<Tier, LocalizedString>> = {
  basic: trilingual('Básicos', 'Basics', 'Básicos'),
  style: trilingual('Estilosos', 'Stylish', 'Con estilo'),
  epic: trilingual('Épicos', 'Epic', 'Épicos'),
  legend: trilingual('Lendários', 'Legendary', 'Legendarios'),
}

/** Anything that the shop sells, with its current price. */
export interface Ware {
  id: string
  name: LocalizedString
  tier: Tier
  cost: Readonly<CostRecord>
  daily?: true
  season?: string
  /** What an accessory does. */
  perks?: readonly LocalizedString[]
  /** What a relic does. */
  desc?: LocalizedString
}

/** Returns everything that belongs to a tab, on sale or not, in the catalog's order. */
function waresOf(tab: ShopTab): Ware[] {
  if (tab === 'skins') return skinCatalog.map((skin) => ({ ...skin, tier: tierOfSkin(skin) }))
  if (tab === 'relics') return relicTable.map((relic) => ({ ...relic, tier: 'epic' }))
  return [...CATALOG, ...customCatalog]
    .filter(({ id }) => itemCategory(id) === categoryOfTab[tab])
    .map((item) => ({ ...item, cost: itemCost(item) }))
}

function tierOfSkin({ id, supreme }: SkinDef): Tier {
  return supreme ? 'legend' : (setOfPiece(id)?.tier ?? 'basic')
}

export function findWare(tab: ShopTab, id: string | null): Ware | undefined {
  return id === null ? undefined : waresOf(tab).find((ware) => ware.id === id)
}

/** What the player owns, as last stored. */
export interface Possessions {
  wardrobe: Readonly<Wardrobe>
  wallet: Readonly<GemWallet>
}

export function ownedIds(tab: ShopTab, { wardrobe, wallet }: Possessions): readonly string[] {
  if (tab === 'skins' || tab === 'relics') return wallet[tab]
  return wardrobe.owned
}

/** Returns what the player sees in a tab: everything that they own or could buy today. */
export function listedWares(tab: ShopTab, possessions: Possessions): Ware[] {
  const owned = new Set(ownedIds(tab, possessions))
  return waresOf(tab).filter((ware) => owned.has(ware.id) || isOffered(ware))
}

/**
 * Returns the tabs to show. A tab that operators have closed stays if the player owns a piece in it that isn't a
 * starter item. Furs are always shown.
 */
export function visibleTabs(possessions: Possessions): ShopTab[] {
  return shopTabs.filter((tab) => {
    if (tab === 'colors' || isShopTabVisible(tab)) return true
    const nonStarterIds = ownedIds(tab, possessions).filter((id) => !STARTER_ITEMS.includes(id))
    return waresOf(tab).some(({ id }) => nonStarterIds.includes(id))
  })
}

/** Pieces under one heading: all from one season, or all from one tier and without a season. */
export interface Shelf {
  season?: string
  tier?: Tier
  wares: readonly Ware[]
}

export function shelvesOf(wares: readonly Ware[]): Shelf[] {
  const seasonal = groupBySeason(wares.filter(({ season }) => season))
  const everyday = wares.filter(({ season }) => !season)
  return [
    ...seasonal.map(([season, pieces]) => ({ season: season!, wares: pieces })),
    ...tiers.map((tier) => ({ tier, wares: everyday.filter((ware) => ware.tier === tier) })),
  ].filter((shelf) => shelf.wares.length > 0)
}

/** Groups entries by season: first the current seasons, then past ones, then entries without a season. */
export function groupBySeason<Entry extends { season?: string | null }>(
  entries: readonly Entry[],
): [season: string | null, entries: Entry[]][] {
  const groups = new Map<string | null, Entry[]>()
  for (const entry of entries) {
    const season = entry.season ?? null
    groups.set(season, [...(groups.get(season) ?? []), entry])
  }
  const rank = (season: string | null) => (season === null ? 2 : isSeasonalCollectionLive(season) ? 0 : 1)
  return [...groups].sort(([a], [b]) => rank(a) - rank(b))
}
