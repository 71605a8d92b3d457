export function clamp(value: number, low: number, high: number): number {
  return Math.min(high, Math.max(low, value))
}

/** Draws an index: the greater its weight, the likelier. Calls `random` once. */
export function drawIndex(weights: readonly number[], random: () => number): number {
  let rest = random() * weights.reduce((sum, weight) => sum + weight, 0)
  const drawn = weights.findIndex((weight) => {
    rest -= weight
    return rest < 0
  })
  // Rounding may leave a crumb after the last one.
  return drawn < 0 ? weights.length - 1 : drawn
}

/** The remainder from 0 up to the divisor, also of a negative number. */
export function positiveMod(value: number, divisor: number): number {
  return ((value % divisor) + divisor) % divisor
}
