import type { GemIcon } from '#game/art/paint/relicLook.ts'
import type { CatalogArtKind } from '#game/kit/previews/CatalogArt.tsx'
import { eventById } from '#game/model/calendar/events.ts'
import { CATALOG, type CatalogItem, catalogItem } from '#game/model/catalog/catalog.ts'
import { type ItemCategory, itemCategory } from '#game/model/catalog/itemIds.ts'
import { type SkinDef, skinCatalog } from '#game/model/catalog/skins.ts'
import { type CostRecord, itemCost } from '#game/model/cost.ts'
import { baseCatalogValues } from '#game/model/live/baseValues.ts'
import { holidayByItemId } from '#game/model/sets/holidays.ts'
import { zodiacByItemId } from '#game/model/sets/zodiac.ts'
import { changedCarrots, changedCost, type PriceChange } from '#game/model/shop/changedPrices.ts'
import { type RelicDef, relicTable } from '#game/model/wallet/relics.ts'
import {
  AURA_ITEM_IDS,
  BACK_ITEM_IDS,
  type CatalogTab,
  FACE_ITEM_IDS,
  HAT_ITEM_IDS,
  MAGIC_TRAIL_IDS,
  TECH_TRAIL_IDS,
  TIER_LABELS,
  type TierLabel,
} from './classes.data.ts'

/** The properties of a catalog entry that the filters use. */
interface CatalogClass {
  id: string
  category: string
  /** The id of the event whose collection the item belongs to. */
  season?: string
  rarity: string
  /** Whether an outfit includes clothes, as all current ones do. Undefined for other items. */
  clothed?: boolean
  /** Whether the item can't be bought, only won as a daily prize. */
  daily: boolean
}

/** An entry in the shop's catalog, as operators see it. */
export interface CatalogEntry extends CatalogClass {
  name: string
  /** The item's name alone. `name` may also include its event. */
  plainName: string
  /** The original price, before operators' changes. */
  base: CostRecord
  /** Returns the price that the game charges after this change by an operator. */
  priceWith: (change: PriceChange) => CostRecord
  art: { kind: CatalogArtKind } | { icon: GemIcon }
  /** Why the item's price and visibility can't be edited. Undefined if they can. */
  note?: string
  badge: string
}

export function classifySkin(skin: SkinDef): CatalogClass {
  return {
    id: skin.id,
    category: skin.daily ? 'daily' : skin.season ? 'seasonal' : 'clothed',
    season: skin.season,
    rarity: skin.supreme ? 'supreme' : skin.gem,
    clothed: Boolean(skin.outfit),
    daily: Boolean(skin.daily),
  }
}

export function classifyCatalogItem(item: CatalogItem): CatalogClass {
  const { id, season, tier, daily } = item
  const category = itemCategory(id) === 'trails' ? trailCategory(item) : accessoryCategory(id)
  return { id, category, season, rarity: tier, daily: Boolean(daily) }
}

function trailCategory({ id, season }: CatalogItem): string {
  if (season) return 'seasonal'
  if (TECH_TRAIL_IDS.includes(id)) return 'tech'
  return MAGIC_TRAIL_IDS.includes(id) ? 'magic' : 'classic'
}

function accessoryCategory(id: string): string {
  const slot = (zodiacByItemId(id) ?? holidayByItemId(id))?.slot
  if (slot) return slot === 'head' ? 'hat' : slot
  if (HAT_ITEM_IDS.includes(id)) return 'hat'
  if (BACK_ITEM_IDS.includes(id)) return 'back'
  if (FACE_ITEM_IDS.includes(id)) return 'face'
  return AURA_ITEM_IDS.includes(id) ? 'aura' : 'body'
}

/** Returns the tier shown on an outfit's card. */
export function skinTierBadge(id: string): TierLabel {
  if (skinCatalog.find((skin) => skin.id === id)?.supreme) return 'legend'
  return catalogItem(id)?.tier ?? 'basic'
}

const entriesOfTab: Readonly<Record<CatalogTab, () => CatalogEntry[]>> = {
  skins: () => [
    ...skinCatalog.filter(({ season }) => !season).map(skinEntry),
    ...skinCatalog.filter(({ season }) => season).map(skinEntry),
  ],
  colors: () => itemsIn('colors').map(furEntry),
  acc: () => itemsIn('accessories').map((item) => itemEntry(item, 'acc')),
  trails: () => itemsIn('trails').map((item) => itemEntry(item, 'trail')),
  relics: () => relicTable.map(relicEntry),
}

function itemsIn(category: ItemCategory): CatalogItem[] {
  return CATALOG.filter(({ id }) => itemCategory(id) === category)
}

export function catalogEntries(tab: CatalogTab): CatalogEntry[] {
  return entriesOfTab[tab]()
}

function skinEntry(skin: SkinDef): CatalogEntry {
  return {
    ...classifySkin(skin),
    ...nameFields(skin),
    ...priceFields(skin),
    art: { kind: 'skin' },
    badge: TIER_LABELS[skinTierBadge(skin.id)],
    ...(skin.daily && { note: 'Exclusiva do prêmio diário (não vendida)' }),
  }
}

function itemEntry(item: CatalogItem, kind: CatalogArtKind): CatalogEntry {
  return {
    ...classifyCatalogItem(item),
    ...nameFields(item),
    base: { coins: basePrice(item) },
    priceWith: (change) =>
      itemCost({ price: changedCarrots(change) ?? basePrice(item), cost: changedCost(change) }),
    art: { kind },
    badge: TIER_LABELS[item.tier],
    ...(item.daily && { note: 'Exclusivo do prêmio diário (não vendido)' }),
  }
}

function furEntry(item: CatalogItem): CatalogEntry {
  const { note: _, ...entry } = itemEntry(item, 'color')
  return {
    ...entry,
    name: item.name.pt,
    ...(basePrice(item) === 0 && { note: 'Grátis para todos' }),
  }
}

function relicEntry(relic: RelicDef): CatalogEntry {
  const { id, gem, icon, name } = relic
  return {
    ...{ id, category: 'all', rarity: gem, daily: false, name: name.pt, plainName: name.pt },
    ...priceFields(relic),
    art: { icon: icon ?? gem },
    badge: TIER_LABELS[gem],
  }
}

function priceFields(row: { cost: CostRecord }) {
  const base = baseCatalogValues(row).cost ?? row.cost
  return { base, priceWith: (change: PriceChange) => changedCost(change) ?? base }
}

function basePrice(item: CatalogItem): number {
  return baseCatalogValues(item).price ?? item.price
}

function nameFields({ name, season }: { name: { pt: string }; season?: string }) {
  const event = season && eventById(season)?.name.pt
  return { plainName: name.pt, name: event ? `${name.pt} · ${event}` : name.pt }
}
