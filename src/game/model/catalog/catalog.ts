import type { CostRecord } from '#game/model/cost.ts'
import { DEFAULT_POWERS, type Powers } from '#game/model/powers.ts'
import { HOLIDAY_SETS } from '#game/model/sets/holidays.ts'
import { ZODIAC_SETS } from '#game/model/sets/zodiac.ts'
import { type LocalizedString, trilingual } from '#shell/languages.ts'
import { customCreations } from './customCreations.ts'
import { itemCategory } from './itemIds.ts'
import { type ItemRow, passItems, setItems, starterItems } from './items.data.ts'
import { piecePrice, type Tier } from './prices.ts'
import { RETIRED_ITEM_IDS } from './retired.data.ts'

/** An accessory, a fur or a trail: see `itemCategory`. */
export interface CatalogItem {
  id: string
  emoji: string
  /** The price in carrots. */
  price: number
  /** The full price, which may include gems and stars. It overrides `price`. */
  cost?: Readonly<CostRecord>
  tier: Tier
  name: LocalizedString
  /** Only won as a reward, never sold. */
  daily?: true
  /** The event during which the item is sold. Undefined if it is sold all year. */
  season?: string
  /** The accessory's effects while it is worn. `perks` describes them to the player. */
  powers?: Partial<Powers>
  perks?: readonly LocalizedString[]
}

const pieceKinds = { colors: 'color', accessories: 'item', trails: 'trail' } as const

/**
 * Everything wearable except outfits. Operators' price changes are written into these objects, so a copy would keep the
 * old price.
 */
export const CATALOG: readonly CatalogItem[] = [
  ...passItems.map((row) => prize(...toIdAndName(row), 'legend')),
  ...(['legend', 'epic', 'style', 'basic'] as const).flatMap((tier) =>
    setItems[tier].map((row) => itemForSale(...toIdAndName(row), tier)),
  ),
  ...starterItems.map((row) => free(...toIdAndName(row), 'basic')),
  ...ZODIAC_SETS.flatMap(({ pieces, names }) => [
    prize(pieces.color, names.color, 'epic'),
    prize(pieces.trail, names.trail, 'epic'),
    prize(pieces.acc, names.item, 'epic'),
  ]),
  ...HOLIDAY_SETS.flatMap(({ pieces, names, tier, season }) => [
    { ...itemForSale(pieces.color, names.color, tier), season },
    { ...itemForSale(pieces.trail, names.trail, tier), season },
    { ...itemForSale(pieces.acc, names.item, tier), season },
  ]),
].filter((item) => !RETIRED_ITEM_IDS.has(item.id))

const itemsById = new Map(CATALOG.map((item) => [item.id, item]))

/** Finds an item in the catalog or among operators' creations. */
export function catalogItem(id: string | null | undefined): CatalogItem | null {
  if (!id) return null
  return itemsById.get(id) ?? customCreations.find((item) => item.id === id) ?? null
}

/** Returns the powers of a run with only this accessory, as a new object. */
export function itemPowers(id: string | null | undefined): Powers {
  return { ...DEFAULT_POWERS, ...catalogItem(id)?.powers }
}

function toIdAndName([id, ...name]: ItemRow): [id: string, name: LocalizedString] {
  return [id, trilingual(...name)]
}

function free(id: string, name: LocalizedString, tier: Tier): CatalogItem {
  return { id, emoji: '', price: 0, tier, name }
}

function prize(id: string, name: LocalizedString, tier: Tier): CatalogItem {
  return { ...free(id, name, tier), daily: true }
}

function itemForSale(id: string, name: LocalizedString, tier: Tier): CatalogItem {
  const cost = piecePrice(tier, pieceKinds[itemCategory(id)])
  return { ...free(id, name, tier), price: cost.coins ?? 0, ...(tier !== 'basic' && { cost }) }
}
