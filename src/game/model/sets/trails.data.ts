/** The trails of the season pass. */
export const PASS_TRAIL_IDS: readonly string[] = [
  'trail_pass_ocean',
  'trail_pass_fairy',
  'trail_pass_dino',
  'trail_pass_rainforest',
]

/** The colours of a trail's particles, used in rotation. */
export const TRAIL_COLOR_LISTS = {
  rainbow: ['#ff4d6d', '#ff9f1c', '#ffe14d', '#4ade80', '#38bdf8', '#a78bfa'],
  pastel: ['#ffb3e6', '#a5f3fc', '#fde68a', '#d8b4fe'],
  music: ['#c4b5fd', '#a7f3d0', '#fca5a5'],
  autumn: ['#eab308', '#dc2626', '#c46d38', '#809642'],
  amber: ['#d97706', '#b45309', '#e8bd65'],
} as const
