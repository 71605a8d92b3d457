import { CATALOG, type CatalogItem } from '#game/model/catalog/catalog.ts'
import { isFurId, isTrailId } from '#game/model/catalog/itemIds.ts'
import { type SkinDef, skinCatalog } from '#game/model/catalog/skins.ts'
import { relicTable } from '#game/model/wallet/relics.ts'

/** How much of the collection is owned, by the name of the achievement counter. */
interface CollectionCounts {
  /** Accessories. */
  items: number
  /** Outfits, for three achievement families. */
  skins: number
  allSkins: number
  shopSkins: number
  colors: number
  relicsOwned: number
  /** All of these and the trails. */
  shopsComplete: number
}

const baseItems = CATALOG.filter(isPermanent).map(({ id }) => id)
const baseFurs = baseItems.filter(isFurId)
const baseTrails = baseItems.filter(isTrailId)
/** What the shop sells all year to wear on the head, the face or the back. */
export const baseAccessories = baseItems.filter((id) => !isFurId(id) && !isTrailId(id))
const baseSkins = skinCatalog.filter(isPermanent).map(({ id }) => id)
const relicIds = relicTable.map(({ id }) => id)

/** Counts what belongs to no event and is no prize, everything once. */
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

function isPermanent({ daily, season }: CatalogItem | SkinDef): boolean {
  return !daily && !season
}

function countOwned(ids: readonly string[], owned: readonly string[]): number {
  return ids.filter((id) => owned.includes(id)).length
}
