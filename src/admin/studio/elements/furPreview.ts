import type { FurPalette } from '#game/model/furs/furPalette.ts'
import { FUR_PALETTES } from '#game/model/furs/palettes.ts'

/** Registers an unpublished fur so that this page can draw it. Returns the fur's id. */
export function registerFurPreview(elementId: string, { grad, ...palette }: FurPalette): string {
  const id = `fur_${elementId}`
  FUR_PALETTES.set(id, { ...palette, ...(grad && { grad }) })
  return id
}
