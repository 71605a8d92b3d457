/** Mixes two colours written as `#rrggbb`. Fraction 0 returns the first one, 1 the second. */
export function mixColor(from: string, to: string, fraction: number): string {
  const a = Number.parseInt(from.slice(1), 16)
  const b = Number.parseInt(to.slice(1), 16)
  const channel = (shift: number) =>
    Math.round(((a >> shift) & 255) * (1 - fraction) + ((b >> shift) & 255) * fraction) << shift
  return formatHexColour(channel(16) | channel(8) | channel(0))
}

/** Mixes colours like `mixColor`, but returns `rgb(r,g,b)`. */
export function mixColours(from: string, to: string, fraction: number): string {
  const mixed = Number.parseInt(mixColor(from, to, fraction).slice(1), 16)
  return `rgb(${mixed >> 16},${(mixed >> 8) & 255},${mixed & 255})`
}

/** Lightens a colour if the amount is positive, up to 1. Darkens it if the amount is negative, down to -1. */
export function shadeColor(colour: string, amount: number): string {
  return amount < 0 ? mixColor(colour, '#10101c', -amount) : mixColor(colour, '#ffffff', amount)
}

export function formatHexColour(rgb: number): string {
  return `#${rgb.toString(16).padStart(6, '0')}`
}
