import type { SetArt } from './setArt.ts'

const loaded = new Map<string, SetArt>()

/**
 * How the set with this id looks. The sixty sets are large: `allSets.ts` brings them, and whoever draws players' looks
 * imports it. Avatars do so only when they wear a set.
 */
export function loadedSet(setId: string): SetArt | undefined {
  return loaded.get(setId)
}

export function areSetsLoaded(): boolean {
  return loaded.size > 0
}

export function addSets(sets: ReadonlyMap<string, SetArt>): void {
  for (const [id, art] of sets) loaded.set(id, art)
}
