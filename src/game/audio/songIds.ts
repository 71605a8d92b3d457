/** The songs. Whoever asks for one does so by its place here, which never changes; new ones come last. */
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

/** A table by the songs' names, read by their numbers. */
export function bySong<T>(table: Record<SongId, T>): readonly T[] {
  return songIds.map((id) => table[id])
}
