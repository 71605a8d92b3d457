import { isCustomCreationId } from '#game/model/catalog/itemIds.ts'
import { asList, asRecord, isRecord } from '#game/model/rawData.ts'
import type { PixelSprite } from '#game/model/sprites/pixelSprite.ts'
import type { BuilderElement } from './elements.ts'

interface Creations {
  elements?: readonly BuilderElement[]
  sprites?: Readonly<Record<string, PixelSprite>>
}

/**
 * Returns the creations to publish. Published pieces may already have owners, so deleted ones are kept, but can no
 * longer be sold or edited. If only a piece's drawing was deleted, the piece keeps the published drawing.
 */
export function keepOwnedCreations(published: Creations, next: Creations): Creations {
  const [before, after] = [elementsOf(published), elementsOf(next).filter(({ isGone }) => !isGone)]
  const sold = new Map(before.filter(mayBeOwned).map((element) => [element.id, element]))
  const present = new Set(after.map(({ id }) => id))
  const lookOf = ({ sprites }: Creations, { id, pixel }: BuilderElement) =>
    (asRecord(sprites)[id] as PixelSprite | undefined) ?? pixel

  const carried = after.map((element) => {
    const owned = sold.get(element.id)
    if (!owned) return element
    const look = lookOf(next, element) ? undefined : lookOf(published, owned)
    return { ...element, wasSold: true, ...(look && { pixel: look }) }
  })
  const gone = [...sold.values()]
    .filter(({ id }) => !present.has(id))
    .map((element) => {
      const look = lookOf(published, element)
      return {
        ...element,
        enabled: false,
        forSale: false,
        wasSold: true,
        isGone: true,
        ...(look && { pixel: look }),
      }
    })

  // Also keep drawings without an element: earlier versions deleted the elements of sold pieces, but owners still need
  // the drawings.
  const known = new Set(before.map(({ id }) => id))
  const pictures = (sprites: unknown, isKept: (id: string) => boolean) =>
    Object.entries(asRecord(sprites)).filter(([id]) => isKept(id)) as [string, PixelSprite][]
  return {
    elements: [...carried, ...gone],
    sprites: Object.fromEntries([
      ...pictures(published.sprites, (id) => isCustomCreationId(id) && !known.has(id)),
      ...pictures(next.sprites, (id) => present.has(id) || !known.has(id)),
    ]),
  }
}

function elementsOf({ elements }: Creations): BuilderElement[] {
  return asList(elements).filter(isRecord) as unknown as BuilderElement[]
}

function mayBeOwned({ kind, enabled, forSale, wasSold }: BuilderElement): boolean {
  return ['skin', 'item', 'fur'].includes(kind) && Boolean(wasSold || (enabled && forSale))
}
