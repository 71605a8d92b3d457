export interface StatSummary {
  count: number
  mean: number | null
  median: number | null
}

/** Returns the mean and the median of all finite numbers among the values. */
export function summarize(values: readonly unknown[]): StatSummary {
  const numbers = values.filter((value): value is number => Number.isFinite(value)).sort((a, b) => a - b)
  const count = numbers.length
  if (count === 0) return { count, mean: null, median: null }
  const lower = numbers[Math.floor((count - 1) / 2)]!
  const upper = numbers[Math.floor(count / 2)]!
  return { count, mean: numbers.reduce((sum, n) => sum + n, 0) / count, median: (lower + upper) / 2 }
}
