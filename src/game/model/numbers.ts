export function clamp(value: number, low: number, high: number): number {
  return Math.min(high, Math.max(low, value))
}

/** Draws an index with a probability proportional to its weight. Calls `random` once. */
export function drawIndex(weights: readonly number[], random: () => number): number {
  let rest = random() * weights.reduce((sum, weight) => sum + weight, 0)
  const drawn = weights.findIndex((weight) => {
    rest -= weight
    return rest < 0
  })
  // Rounding may leave a tiny remainder after the last weight.
  return drawn < 0 ? weights.length - 1 : drawn
}

/** Returns a remainder that is never negative, even for negative values. */
export function positiveMod(value: number, divisor: number): number {
  return ((value % divisor) + divisor) % divisor
}
