export interface SparklinePoint {
  t: number
  v: number
}

const width = 300
const height = 70
const margin = 3

/** Returns the paths of the line and the area below it, and the largest value. Null with fewer than two points. */
export function sparklinePath(data: readonly (number | SparklinePoint)[]) {
  const points = data
    .map((entry, index) => (typeof entry === 'number' ? { t: index, v: entry } : entry))
    .filter(({ v }) => Number.isFinite(v))
  const first = points[0]
  const last = points.at(-1)
  if (!first || !last || points.length < 2) return null

  const largest = points.reduce((max, { v }) => Math.max(max, v), Number.NEGATIVE_INFINITY)
  const scale = largest || 1
  const span = last.t - first.t || 1
  const line = points
    .map(({ t, v }, index) => {
      const x = ((t - first.t) / span) * width
      const y = height - (v / scale) * (height - 2 * margin) - margin
      return `${index ? 'L' : 'M'}${oneDecimal(x)},${oneDecimal(y)}`
    })
    .join(' ')
  return { line, area: `${line} L${width},${height} L0,${height} Z`, largest }
}

/** Formats a number with one decimal place and a decimal point. Exact halves are rounded up. */
export function oneDecimal(value: number): string {
  return (Math.round(value * 10) / 10).toFixed(1)
}
