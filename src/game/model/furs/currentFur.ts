import type { FurPalette } from './furPalette.ts'
import { FUR_PALETTES } from './palettes.ts'

/** The fur in which every hero on the page is drawn. */
let id: string | null = null
let base: FurPalette | null = null

/** Changes the hero's fur. A fur without a palette counts as none, which shows his natural coat. */
export function setCurrentFur(next: string | null | undefined): void {
  base = FUR_PALETTES.get(next ?? '') ?? null
  id = base && next ? next : null
}

export function currentFurId(): string | null {
  return id
}

/**
 * Returns the palette that the fur had when it was put on. The fur art derives the current shades of patterned furs
 * from it.
 */
export function currentFurBase(): FurPalette | null {
  return base
}
