export function clamp(value: number, low: number, high: number): number {
  return Math.min(high, Math.max(low, value))
}

/** Draws a random index, with probabilities proportional to the weights. Calls `random` once. */
export function pickWeightedIndex(weights: readonly number[], random: () => number): number {
  let rest = random() * weights.reduce((sum, weight) => sum + weight, 0)
  const drawn = weights.findIndex((weight) => {
    rest -= weight
    return rest < 0
  })
  // Due to rounding errors, the loop may end without a result. Use the last index.
  return drawn < 0 ? weights.length - 1 : drawn
}

/** Returns the difference between a number and the same number rounded down: 0.2 for 1.2, and 0.8 for −1.2. */
export function fraction(value: number): number {
  return value - Math.floor(value)
}

/** Returns the remainder of a division. Unlike with `%`, it is never negative. */
export function positiveMod(value: number, divisor: number): number {
  return ((value % divisor) + divisor) % divisor
}
