import { CATALOG, type CatalogItem } from '#game/model/catalog/catalog.ts'
import { type ItemCategory, itemCategory } from '#game/model/catalog/itemIds.ts'
import { type SkinDef, skinCatalog } from '#game/model/catalog/skins.ts'
import { relicTable } from '#game/model/wallet/relics.ts'

/** How many pieces the player owns, for each achievement counter. */
interface CollectionCounts {
  /** Accessories. */
  items: number
  /** Outfits. `allSkins` and `shopSkins` always have the same value as `skins`, but count towards other badges. */
  skins: number
  allSkins: number
  shopSkins: number
  colors: number
  relicsOwned: number
  /** The number of owned accessories, outfits, furs, relics and trails together. */
  shopsComplete: number
}

const baseItems = CATALOG.filter(isPermanent).map(({ id }) => id)
const baseFurs = baseItemsIn('colors')
const baseTrails = baseItemsIn('trails')
/** Accessories that are neither seasonal nor won as prizes. */
export const baseAccessories = baseItemsIn('accessories')
const baseSkins = skinCatalog.filter(isPermanent).map(({ id }) => id)
const relicIds = relicTable.map(({ id }) => id)

/** Counts owned pieces, ignoring duplicates, seasonal pieces and prizes. */
export function collectionCounts(
  items: readonly string[],
  skins: readonly string[],
  relics: readonly string[],
): CollectionCounts {
  const accessoryCount = countOwned(baseAccessories, items)
  const skinCount = countOwned(baseSkins, skins)
  const colors = countOwned(baseFurs, items)
  const relicsOwned = countOwned(relicIds, relics)
  return {
    items: accessoryCount,
    skins: skinCount,
    allSkins: skinCount,
    shopSkins: skinCount,
    colors,
    relicsOwned,
    shopsComplete: accessoryCount + skinCount + colors + countOwned(baseTrails, items) + relicsOwned,
  }
}

export const collectionTotals = collectionCounts(baseItems, baseSkins, relicIds)

function baseItemsIn(category: ItemCategory): string[] {
  return baseItems.filter((id) => itemCategory(id) === category)
}

function isPermanent({ daily, season }: CatalogItem | SkinDef): boolean {
  return !daily && !season
}

function countOwned(ids: readonly string[], owned: readonly string[]): number {
  return ids.filter((id) => owned.includes(id)).length
}
