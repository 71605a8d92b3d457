import { canvasSide, heroLeft, heroTop, loadEditorFrames } from '#admin/studio/pixels/editorFrames.ts'
import { maxCreations } from '#game/model/catalog/customCreations.ts'
import { type BuilderElement, maxElements } from '#game/model/custom/elements.ts'
import type { BuilderContent } from '#game/model/live/state.ts'
import { encodeSprite, type PixelSprite, spriteHeight, spriteWidth } from '#game/model/sprites/pixelSprite.ts'

/** What the studio drew for the element, else what it brought along. */
export function artOf({ sprites }: BuilderContent, { id, pixel }: BuilderElement): PixelSprite | undefined {
  return sprites?.[id] ?? pixel
}

/** The first picture of a drawing, cut to the hero's frame, as animations take it. */
export function animationFrame(art: PixelSprite): PixelSprite {
  const { front } = loadEditorFrames(art).frames[0]!
  const cells = Array.from({ length: spriteWidth * spriteHeight }, (_, index) => {
    const column = heroLeft + (index % spriteWidth)
    const row = heroTop + Math.floor(index / spriteWidth)
    return front[row * canvasSide + column]!
  })
  return encodeSprite(cells)
}

/** Elements that the game does not read any more: it takes only the first of them. */
export function elementsBeyondLimits(elements: readonly BuilderElement[]): ReadonlySet<string> {
  const live = elements.filter(({ enabled, kind }) => enabled && (kind === 'enemy' || kind === 'collectible'))
  const sold = elements.filter(
    ({ enabled, forSale, kind }) => enabled && forSale && ['skin', 'item', 'fur'].includes(kind),
  )
  return new Set([...live.slice(maxElements), ...sold.slice(maxCreations)].map(({ id }) => id))
}
