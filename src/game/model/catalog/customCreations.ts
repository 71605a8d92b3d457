import { type BuilderElement, normalizeElementFur } from '#game/model/custom/elements.ts'
import { FUR_PALETTES } from '#game/model/furs/palettes.ts'
import { asList, asRecord, clampOr, isOneOf } from '#game/model/rawData.ts'
import { isPixelSprite, type PixelSprite } from '#game/model/sprites/pixelSprite.ts'
import { cutText } from '#shell/cutText.ts'
import { trilingual } from '#shell/languages.ts'
import type { CatalogItem } from './catalog.ts'
import { isCustomCreationId, isFurId } from './itemIds.ts'
import { tiers } from './prices.ts'

export const maxCreations = 60
const maxNameLength = 40

/**
 * `customCreations` contains all furs, accessories and outfits made by operators; `customCatalog` only those on sale.
 */
export let customCreations: readonly CatalogItem[] = []
export let customCatalog: readonly CatalogItem[] = []

const itemPixels = new Map<string, PixelSprite>()

/** Returns the picture of an accessory or outfit made by operators. Furs have a palette instead. */
export function customItemPixels(id: string | null | undefined): PixelSprite | null {
  return itemPixels.get(id ?? '') ?? null
}

/**
 * Replaces all creations and their looks. An element's drawing in `sprites` takes precedence over the older one in its
 * `pixel` property. Skips accessories and outfits without a drawing.
 */
export function setCustomCatalog(
  elements: unknown,
  sprites: Readonly<Record<string, PixelSprite>> | null | undefined,
): void {
  for (const id of FUR_PALETTES.keys()) {
    if (id.startsWith('fur_custom_')) FUR_PALETTES.delete(id)
  }
  itemPixels.clear()
  const creations = asList(elements)
    .map((element) => asRecord(element) as Partial<BuilderElement>)
    .filter(isWearable)
    .map((element) => ({ element, item: itemOf(element) }))
  // Keep all drawings: owners can still wear creations that were disabled, withdrawn from sale or deleted.
  for (const [id, sprite] of Object.entries(sprites ?? {})) {
    if (isCustomCreationId(id) && isPixelSprite(sprite)) itemPixels.set(id, sprite)
  }
  for (const { element, item } of creations) registerLook(item.id, element, sprites)
  const hasLook = ({ id }: CatalogItem) => isFurId(id) || itemPixels.has(id)
  const offered = creations.filter(({ element }) => element.enabled && element.forSale)
  customCreations = creations.map(({ item }) => item).filter(hasLook)
  customCatalog = offered
    .slice(0, maxCreations)
    .map(({ item }) => item)
    .filter(hasLook)
}

type Wearable = Partial<BuilderElement> & { id: string }

function isWearable(element: Partial<BuilderElement>): element is Wearable {
  const { id, kind } = element
  return (kind === 'skin' || kind === 'item' || kind === 'fur') && isCustomCreationId(id)
}

function itemOf({ id, kind, name, price, tier }: Wearable): CatalogItem {
  const text = (typeof name === 'string' && cutText(name, maxNameLength)) || 'Criação'
  return {
    id: kind === 'fur' && !isFurId(id) ? `fur_${id}` : id,
    emoji: '',
    price: Math.round(clampOr(price, 0, Number.MAX_SAFE_INTEGER, 500)),
    tier: isOneOf(tiers, tier) ? tier : 'basic',
    name: trilingual(text, text, text),
  }
}

function registerLook(
  itemId: string,
  { id, kind, fur, pixel }: Wearable,
  sprites: Readonly<Record<string, PixelSprite>> | null | undefined,
) {
  if (kind === 'fur') {
    if (fur) FUR_PALETTES.set(itemId, normalizeElementFur(fur))
    return
  }
  const sprite = sprites?.[id] ?? pixel
  if (isPixelSprite(sprite)) itemPixels.set(itemId, sprite)
}
