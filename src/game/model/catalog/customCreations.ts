import { type BuilderElement, normalizeElementFur } from '#game/model/custom/elements.ts'
import { FUR_PALETTES } from '#game/model/furs/palettes.ts'
import { asList, asRecord, clampOr, isOneOf } from '#game/model/rawData.ts'
import { isPixelSprite, type PixelSprite } from '#game/model/sprites/pixelSprite.ts'
import { trilingual } from '#shell/languages.ts'
import type { CatalogItem } from './catalog.ts'
import { isCustomCreationId, isFurId } from './itemIds.ts'
import { tiers } from './prices.ts'

const maxCreations = 60
const maxNameLength = 40

/** The furs, accessories and outfits that operators made and offer. */
export let customCatalog: readonly CatalogItem[] = []

const itemPixels = new Map<string, PixelSprite>()

/** How a creation looks; furs have a palette instead. */
export function customItemPixels(id: string | null | undefined): PixelSprite | null {
  return itemPixels.get(id ?? '') ?? null
}

/**
 * Replaces all creations and their looks. A sprite found under an element's id is newer than the element's own.
 * Without a look, an accessory or outfit is not offered.
 */
export function setCustomCatalog(
  elements: unknown,
  sprites: Readonly<Record<string, PixelSprite>> | null | undefined,
): void {
  for (const id of FUR_PALETTES.keys()) {
    if (id.startsWith('fur_custom_')) FUR_PALETTES.delete(id)
  }
  itemPixels.clear()
  customCatalog = asList(elements)
    .map((element) => asRecord(element) as Partial<BuilderElement>)
    .filter(isOffered)
    .slice(0, maxCreations)
    .map((element) => {
      const item = itemOf(element)
      keepLook(item.id, element, sprites)
      return item
    })
    .filter(({ id }) => isFurId(id) || itemPixels.has(id))
}

type Offered = Partial<BuilderElement> & { id: string }

function isOffered(element: Partial<BuilderElement>): element is Offered {
  const { id, kind, enabled, forSale } = element
  const wearable = kind === 'skin' || kind === 'item' || kind === 'fur'
  return Boolean(enabled && forSale) && wearable && isCustomCreationId(id)
}

function itemOf({ id, kind, name, price, tier }: Offered): CatalogItem {
  const text = (typeof name === 'string' && name.slice(0, maxNameLength)) || 'Criação'
  return {
    id: kind === 'fur' && !isFurId(id) ? `fur_${id}` : id,
    emoji: '',
    price: Math.round(clampOr(price, 0, Number.MAX_SAFE_INTEGER, 500)),
    tier: isOneOf(tiers, tier) ? tier : 'basic',
    name: trilingual(text, text, text),
  }
}

function keepLook(
  itemId: string,
  { id, kind, fur, pixel }: Offered,
  sprites: Readonly<Record<string, PixelSprite>> | null | undefined,
) {
  if (kind === 'fur') {
    if (fur) FUR_PALETTES.set(itemId, normalizeElementFur(fur))
    return
  }
  const sprite = sprites?.[id] ?? pixel
  if (isPixelSprite(sprite)) itemPixels.set(itemId, sprite)
}
