import type { FurPalette } from './furPalette.ts'
import { FUR_PALETTES } from './palettes.ts'

/** The one fur that every drawing of the hero on the page wears. */
let id: string | null = null
let base: FurPalette | null = null

/** A fur without a palette counts as none: the hero then shows its own coat. */
export function setCurrentFur(next: string | null | undefined): void {
  base = FUR_PALETTES.get(next ?? '') ?? null
  id = base && next ? next : null
}

export function currentFurId(): string | null {
  return id
}

/**
 * The palette that the fur had when it was put on. A patterned fur still needs the shades of the moment, which
 * the fur art works out.
 */
export function currentFurBase(): FurPalette | null {
  return base
}
