/** The songs. Their numbers are their positions in this list, so never reorder it: add new songs at the end. */
export const songIds = [
  'hops',
  'clouds',
  'orbit',
  'cosmos',
  'march',
  'boss',
  'grove',
  'shop',
  'cave',
  'expedition',
  'chamber',
  'theme',
  'confetti',
] as const
type SongId = (typeof songIds)[number]

export function songNumber(id: SongId): number {
  return songIds.indexOf(id)
}

/** Converts a table keyed by song name into a list indexed by song number. */
export function listBySongNumber<T>(table: Record<SongId, T>): readonly T[] {
  return songIds.map((id) => table[id])
}
