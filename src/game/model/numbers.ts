export function clamp(value: number, low: number, high: number): number {
  return Math.min(high, Math.max(low, value))
}

/** The remainder from 0 up to the divisor, also of a negative number. */
export function positiveMod(value: number, divisor: number): number {
  return ((value % divisor) + divisor) % divisor
}
