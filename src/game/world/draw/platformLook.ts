import type { Platform, PlatformKind } from '#game/world/sim/types.ts'

type Shades = readonly [highlight: string, light: string, base: string, shade: string, deepShade: string]

/** `double1` is a double platform with one jump left. */
export const PIXEL_PLATFORM_PALETTES: Readonly<Record<PlatformKind | 'double1', Shades>> = {
  normal: ['#bff3f7', '#4fc3d2', '#1d8a9e', '#136677', '#0b4552'],
  moving: ['#dbe7ff', '#60a5fa', '#2563eb', '#1d4ed8', '#1e3a8a'],
  gold: ['#fffbe0', '#fff2a8', '#f5c22e', '#c99a12', '#8a6408'],
  sling: ['#d1fae5', '#6ee7b7', '#10b981', '#047857', '#064e3b'],
  warp: ['#fae8ff', '#f0abfc', '#d946ef', '#a21caf', '#701a75'],
  boost: ['#fff1c2', '#ffc061', '#f08a3c', '#c0601f', '#843e12'],
  double: ['#efe2ff', '#c3a3fa', '#9b6cf0', '#6f44c4', '#4a2a8c'],
  orbit: ['#ffffff', '#e2e8f0', '#a8b3c4', '#64748b', '#334155'],
  double1: ['#faf3ff', '#e0cffc', '#c6a8f7', '#9a7bd6', '#6d52a6'],
}

export function platformShades({ kind, left }: Platform): Shades {
  return PIXEL_PLATFORM_PALETTES[kind === 'double' && left === 1 ? 'double1' : kind]
}

export function platformColour(platform: Platform): string {
  return platform.kind === 'orbit' ? '#cbd5e1' : platformShades(platform)[2]
}

/** Returns the platform's solid part. If a card has widened the platform, the hero can land beyond this part. */
export function platformCore(platform: Platform): Platform {
  const { x, w, coreW } = platform
  return coreW < w ? { ...platform, x: x + (w - coreW) / 2, w: coreW } : platform
}

/** Returns how much farther beyond each edge of a moving platform the anomaly card lets the hero land. */
export function anomalyMargin({ kind }: Platform, level: number): number {
  return kind === 'moving' || kind === 'orbit' ? 5 * level : 0
}

/** Returns the platform's opacity, which changes while it fades in or out. */
export function platformOpacity({ alt, spent }: Platform): number {
  if (spent !== undefined) return 0.6 * Math.max(0, spent)
  return alt === undefined ? 1 : Math.min(1, alt)
}

/** Returns the x positions, relative to the platform's middle, of the marks that show its remaining jumps. */
export function jumpMarks({ kind, left = 2 }: Platform): number[] {
  if (kind !== 'double' && kind !== 'orbit') return []
  return Array.from({ length: left }, (_, mark) => 9 * (mark - (left - 1) / 2))
}
