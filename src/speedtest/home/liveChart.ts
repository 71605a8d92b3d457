const chartScaleSteps = [10, 25, 50, 100, 200, 300, 500, 1000, 2000, 5000]
const chartWidth = 320
const baseline = 120
const plotHeight = 112

/** Returns the round number at the top of the chart, somewhat above the highest point. */
export function chartTop(points: readonly number[]): number {
  const peak = Math.max(1, ...points)
  return chartScaleSteps.find((step) => step >= peak * 1.1) ?? Math.ceil((peak * 1.2) / 1000) * 1000
}

const yOf = (value: number, top: number) => baseline - (Math.min(value, top) / top) * plotHeight

export function chartBars(points: readonly number[], top: number) {
  const slot = chartWidth / Math.max(20, points.length)
  return points.map((value, index) => {
    const y = yOf(value, top)
    return { x: index * slot, y, width: slot - 3, height: baseline - y }
  })
}

/** Returns the line through the points and the area below it, or null if there are fewer than two points. */
export function chartArea(points: readonly number[], top: number) {
  if (points.length < 2) return null
  const slots = Math.max(16, points.length)
  const places = points.map((value, index) => ({
    x: ((index / (slots - 1)) * chartWidth).toFixed(1),
    y: yOf(value, top).toFixed(1),
  }))
  const line = places.map(({ x, y }, index) => `${index ? 'L' : 'M'}${x},${y}`).join(' ')
  const newest = places.at(-1)!
  return { line, area: `${line} L${newest.x},${baseline} L0,${baseline} Z`, newest }
}

/** Returns how much of the gauge a value fills. Logarithmic, so that slow connections are visible too. */
export function gaugeFraction(value: number | null, max: number): number {
  if (value === null) return 0
  return Math.min(1, Math.max(0, Math.log10(1 + value) / Math.log10(1 + max)))
}
