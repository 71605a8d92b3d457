import type { FurPalette } from './furPalette.ts'
import { FUR_PALETTES } from './palettes.ts'

/** The id of the fur that the hero wears everywhere on the page. Null for his natural coat. */
let id: string | null = null
let base: FurPalette | null = null

/** Changes the hero's fur. If the fur has no palette, the hero gets his natural coat. */
export function setCurrentFur(next: string | null | undefined): void {
  base = FUR_PALETTES.get(next ?? '') ?? null
  id = base && next ? next : null
}

export function currentFurId(): string | null {
  return id
}

/**
 * Returns the stored palette of the current fur. To draw the hero, use `currentFurPalette` instead, which also computes
 * the colours of patterned furs.
 */
export function currentFurBasePalette(): FurPalette | null {
  return base
}
