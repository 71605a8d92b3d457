import type { GemKind } from '#game/model/cost.ts'
import { positiveMod } from '#game/model/numbers.ts'
import { type RelicDef, relicTable } from '#game/model/wallet/relics.ts'

/** The material of a carrot-shaped icon. */
export type GemIcon = GemKind | NonNullable<RelicDef['icon']> | 'carrot'

/** The icon of each relic. */
export const relicIcons: ReadonlyMap<string, GemIcon> = new Map(
  relicTable.map(({ id, icon, gem }) => [id, icon ?? gem]),
)

/** The ellipse on which a relic circles the hero. */
interface RelicOrbit {
  /** The angular speed in radians per second. Negative values reverse the direction. */
  sp: number
  /** The ellipse's rotation, in radians. */
  tilt: number
  /** `rx` and `ry` are the ellipse's radii, in the units of the hero's drawing. */
  rx: number
  ry: number
  /** The starting angle, in radians. */
  ph: number
}

export const RELIC_ORBITS: ReadonlyMap<string, RelicOrbit> = new Map([
  ['relic_dice', { sp: 1.7, tilt: 0, rx: 24, ry: 7, ph: 0 }],
  ['relic_amulet', { sp: -1.45, tilt: 0.42, rx: 22, ry: 8, ph: 1.3 }],
  ['relic_star', { sp: 2.05, tilt: -0.38, rx: 26, ry: 6, ph: 2.6 }],
  ['relic_hourglass', { sp: -1.85, tilt: -0.75, rx: 20, ry: 9, ph: 3.9 }],
  ['relic_prism', { sp: 1.25, tilt: 0.78, rx: 27, ry: 8, ph: 5.1 }],
  ['relic_heart', { sp: -2.3, tilt: 1.15, rx: 23, ry: 10, ph: 0.6 }],
])

/**
 * The light, middle and dark colours of gem icons. Rubies, emeralds and diamonds use `preciousCarrots`; the prism
 * cycles through all hues.
 */
export const ICON_GEM_COLORS = {
  carrot: { L: '#ffc27a', M: '#ff8a1f', D: '#b8500c' },
  gold: { L: '#fff3b0', M: '#f5c22e', D: '#a8730c' },
  heart: { L: '#ffc2f4', M: '#d63cc8', D: '#5e1288' },
} as const

/** Returns a vivid colour with this hue in degrees and this lightness in percent. */
export function gemHueColor(hue: number, lightness: number): string {
  return `hsl(${positiveMod(hue, 360)}, 95%, ${lightness}%)`
}

/** Fills a four-pointed sparkle whose tips are two radii from its middle. */
export function fillSparkle(ctx: CanvasRenderingContext2D, x: number, y: number, radius: number): void {
  const [point, corner] = [2 * radius, radius / 2]
  ctx.beginPath()
  ctx.moveTo(x, y - point)
  ctx.lineTo(x + corner, y - corner)
  ctx.lineTo(x + point, y)
  ctx.lineTo(x + corner, y + corner)
  ctx.lineTo(x, y + point)
  ctx.lineTo(x - corner, y + corner)
  ctx.lineTo(x - point, y)
  ctx.lineTo(x - corner, y - corner)
  ctx.fill()
}
