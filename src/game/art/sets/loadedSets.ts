import type * as holidays from './holidays.ts'
import type * as signs from './signs.ts'

type SetDrawers = typeof holidays & typeof signs

/**
 * What draws the pieces of the sets; null until they have come. The sixty sets are large: `allSets.ts` brings them, and
 * whoever draws players' looks imports it. Avatars do so only when they wear a set.
 */
export let loadedSets: SetDrawers | null = null

export function areSetsLoaded(): boolean {
  return loadedSets !== null
}

export function addSets(drawers: SetDrawers): void {
  loadedSets = drawers
}
