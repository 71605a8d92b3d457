import { type GoalIconKind, ICON_PALETTES, type IconPalette, MEDAL_COLORS } from './goalIcons.data.ts'

/** Returns the colours of an icon's pixels. Medals have the colours of their metal; other icons are gold by default. */
export function iconPalette(kind: GoalIconKind): IconPalette {
  const custom = ICON_PALETTES[kind]
  if (custom) return custom
  const [L, M, D] = metalOf(kind)
  const ribbon = kind === 'medal' ? { R: '#3f8cff', r: '#ffffff' } : { R: '#e23d4b', r: '#ffd23c' }
  return { L, M, D, W: '#ffffff', ...ribbon }
}

export function metalOf(kind: GoalIconKind): (typeof MEDAL_COLORS)[keyof typeof MEDAL_COLORS] {
  return kind === 'silver' || kind === 'bronze' || kind === 'medal' ? MEDAL_COLORS[kind] : MEDAL_COLORS.gold
}
