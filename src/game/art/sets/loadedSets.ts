import type * as holidays from './holidays.ts'
import type * as signs from './signs.ts'

type SetDrawers = typeof holidays & typeof signs

/**
 * The functions that draw the sets; null until they have loaded. The sixty sets are large, so only `allSets.ts` imports
 * them. Most code that draws sets imports `allSets.ts`; avatars import it dynamically, and only if they wear a set.
 */
export let loadedSets: SetDrawers | null = null

export function areSetsLoaded(): boolean {
  return loadedSets !== null
}

export function setLoadedSets(drawers: SetDrawers): void {
  loadedSets = drawers
}
