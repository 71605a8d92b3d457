import { canvasSide, heroLeft, heroTop, loadEditorFrames } from '#admin/studio/pixels/editorFrames.ts'
import { maxCreations } from '#game/model/catalog/customCreations.ts'
import { type BuilderElement, maxElements } from '#game/model/custom/elements.ts'
import type { BuilderContent } from '#game/model/live/state.ts'
import { encodeSprite, type PixelSprite, spriteHeight, spriteWidth } from '#game/model/sprites/pixelSprite.ts'

/** Returns the element's drawing from the pixel editor, or the one stored in the element if there is none. */
export function artOf({ sprites }: BuilderContent, { id, pixel }: BuilderElement): PixelSprite | undefined {
  return sprites?.[id] ?? pixel
}

/** Returns a drawing's first frame for use in an animation, cropped to the area in which the hero is drawn. */
export function animationFrame(art: PixelSprite): PixelSprite {
  const { front } = loadEditorFrames(art).frames[0]!
  const cells = Array.from({ length: spriteWidth * spriteHeight }, (_, index) => {
    const column = heroLeft + (index % spriteWidth)
    const row = heroTop + Math.floor(index / spriteWidth)
    return front[row * canvasSide + column]!
  })
  return encodeSprite(cells)
}

/** Returns the ids of elements that the game ignores because there are too many. */
export function elementsBeyondLimits(elements: readonly BuilderElement[]): ReadonlySet<string> {
  const live = elements.filter(({ enabled, kind }) => enabled && (kind === 'enemy' || kind === 'collectible'))
  const sold = elements.filter(
    ({ enabled, forSale, kind }) => enabled && forSale && ['skin', 'item', 'fur'].includes(kind),
  )
  return new Set([...live.slice(maxElements), ...sold.slice(maxCreations)].map(({ id }) => id))
}
