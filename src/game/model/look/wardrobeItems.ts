import { announce } from '#game/model/announce.ts'
import { CATALOG, type CatalogItem } from '#game/model/catalog/catalog.ts'
import { customCreations } from '#game/model/catalog/customCreations.ts'
import { itemCategory } from '#game/model/catalog/itemIds.ts'
import { type SkinDef, skinCatalog } from '#game/model/catalog/skins.ts'
import { equipColor, equipItem, equipTrail, readWardrobe } from '#game/model/progress/wardrobe.ts'
import { activeRelics, equipSkin, readGemWallet, setRelicStored } from '#game/model/wallet/gemWallet.ts'
import { type RelicDef, relicTable } from '#game/model/wallet/relics.ts'
import { wornLook } from './wornLook.ts'

/** The categories of the wardrobe, in the order of its tabs. */
const wardrobeCategories = ['skins', 'colors', 'accessories', 'trails', 'relics'] as const
export type WardrobeCategory = (typeof wardrobeCategories)[number]

/** The slot in which the pieces of each category are worn. Relics don't need one. */
const slotOfCategory = { skins: 'skin', colors: 'color', accessories: 'acc', trails: 'trail' } as const

/** Returns the pieces that the player owns in a category, in catalog order. */
export function ownedWardrobeItems(
  category: WardrobeCategory,
): readonly (SkinDef | CatalogItem | RelicDef)[] {
  if (category === 'skins') {
    const { skins } = readGemWallet()
    return skinCatalog.filter(({ id }) => skins.includes(id))
  }
  if (category === 'relics') {
    const { relics } = readGemWallet()
    return relicTable.filter(({ id }) => relics.includes(id))
  }
  const owned = new Set(readWardrobe().owned)
  return [...CATALOG, ...customCreations].filter(({ id }) => owned.has(id) && itemCategory(id) === category)
}

/**
 * Returns the ids worn in a category: one piece, or all relics in use. If there are none, returns a list with only
 * null.
 */
export function wornItems(category: WardrobeCategory): readonly (string | null)[] {
  if (category === 'relics') {
    const active = activeRelics()
    return active.length > 0 ? active : [null]
  }
  return [wornLook()[slotOfCategory[category]]]
}

export function isWornItem(category: WardrobeCategory, id: string | null): boolean {
  return wornItems(category).includes(id)
}

/**
 * Puts on an owned piece, or takes off the current one if `id` is null. For relics, toggles between in use and put
 * away. Returns false if the player doesn't own the piece.
 */
export function equipWardrobeItem(category: WardrobeCategory, id: string | null): boolean {
  if (id !== null && !ownedWardrobeItems(category).some((item) => item.id === id)) return false
  if (category === 'relics') {
    if (id === null) for (const relic of activeRelics()) setRelicStored(relic, true)
    else setRelicStored(id, isWornItem(category, id))
  } else {
    if (isWornItem(category, id)) return true
    equip[category](id)
  }
  announce('zorbo-visuals-changed')
  return true
}

const equip = { skins: equipSkin, colors: equipColor, accessories: equipItem, trails: equipTrail }

export function isWearingPieces(): boolean {
  return Object.values(wornLook()).some(Boolean)
}

/** Takes off everything except relics. Returns whether anything was worn. */
export function storeAllPieces(): boolean {
  if (!isWearingPieces()) return false
  const { skin, color, acc, trail } = wornLook()
  if (skin) equipSkin(null)
  if (color) equipColor(null)
  if (acc) equipItem(null)
  if (trail) equipTrail(null)
  announce('zorbo-visuals-changed')
  return true
}
