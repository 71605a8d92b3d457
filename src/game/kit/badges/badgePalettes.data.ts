/** Light to dark: highlight, light, middle, dark, rim. */
export type BadgePalette = readonly [string, string, string, string, string]

/** The colours of each level's frame. `locked` is for badges that aren't earned yet. */
export const BADGE_FRAME_PALETTES = {
  bronze: ['#ffe1bf', '#e8a066', '#b8692f', '#7d4316', '#3d1e0a'],
  silver: ['#ffffff', '#dfe6f0', '#a9b6c8', '#6f7d92', '#2f3846'],
  gold: ['#fff6c2', '#ffd84a', '#e0a417', '#a8730c', '#4f3205'],
  cosmic: ['#f4e6ff', '#c58bff', '#8a4fe0', '#55259e', '#22093f'],
  plat: ['#ffffff', '#e8fbff', '#9fe7f5', '#5aa9c4', '#1f4a5c'],
  locked: ['#6d6880', '#4d4860', '#383447', '#27232f', '#15121b'],
} as const satisfies Record<string, BadgePalette>

/** The colours of the motifs. */
export const BADGE_ART_PALETTES = {
  sky: ['#e6fbff', '#8fe3ff', '#3fb3e8', '#1f6fa8', '#0c2f4f'],
  fire: ['#fff3b0', '#ffc23d', '#ff7a1f', '#c23a12', '#5a1405'],
  green: ['#e9ffd6', '#9be86a', '#3fb84a', '#1f7a35', '#0b3317'],
  red: ['#ffe0e6', '#ff7a90', '#e02a4f', '#901530', '#3f0614'],
  blue: ['#e6f2ff', '#8ab8ff', '#3f74e8', '#2440a0', '#0c1648'],
  white: ['#ffffff', '#eef6ff', '#bcd2ea', '#7d93b0', '#2b3a50'],
  orange: ['#ffe8c2', '#ffb04a', '#f07a17', '#b24a0c', '#4a1c04'],
  violet: ['#f6e6ff', '#d29bff', '#a050f0', '#6a24b0', '#2a0a4a'],
  pink: ['#ffe6f5', '#ff9bd2', '#f050a8', '#a82470', '#4a0a30'],
  gold: ['#fff6c2', '#ffd84a', '#e0a417', '#a8730c', '#4f3205'],
  ink: ['#f0f0f8', '#c8c8d8', '#8888a0', '#4a4a60', '#1a1a28'],
} as const satisfies Record<string, BadgePalette>

/** The background behind the motif. */
export const BADGE_DISC_PALETTES = {
  earned: ['#3a2a5c', '#2a1d46', '#1f1538', '#170d2b', '#0d0719'],
  locked: ['#25222e', '#1d1a25', '#18151f', '#121019', '#0b0910'],
} as const satisfies Record<string, BadgePalette>
