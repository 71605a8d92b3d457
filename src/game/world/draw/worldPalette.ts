/** The colours shared by enemies, pickups and cosmic events. */
export const WORLD_PALETTE = {
  primary: '#1d8a9e',
  accent: '#f08a3c',
  carrot: '#f27a1a',
  leaf: '#3aa66b',
  double: '#9b6cf0',
  boost: '#f08a3c',
  ink: '#16303a',
  white: '#fff',
} as const

export type WorldPalette = Record<keyof typeof WORLD_PALETTE, string>
