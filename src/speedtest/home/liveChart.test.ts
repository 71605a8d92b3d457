import { expect, test } from 'vitest'
import { chartArea, chartBars, chartTop, gaugeFraction } from './liveChart.ts'

test.each([
  [[], 10],
  [[5], 10],
  [[9.2], 25],
  [[100], 200],
  [[455], 1000],
  [[4546], 6000],
  [[9000], 11000],
])('a chart of %o reaches up to %d', (points, top) => {
  expect(chartTop(points)).toBe(top)
})

test('the chart is full with twenty bars, or with an area of sixteen points', () => {
  const bars = chartBars(Array(20).fill(10), 10)
  expect(bars.at(-1)).toEqual({ x: 304, y: 8, width: 13, height: 112 })
  expect(chartArea([1], 10)).toBeNull()
  expect(chartArea(Array(16).fill(10), 10)?.newest).toEqual({ x: '320.0', y: '8.0' })
  expect(chartArea([0, 5, 99], 10)?.line).toBe('M0.0,120.0 L21.3,64.0 L42.7,8.0')
})

test.each([
  [null, 1000, 0],
  [1, 1000, 0.1],
  [100, 1000, 0.668],
  [2000, 1000, 1],
  [20, 300, 0.533],
])('a value of %s on a gauge up to %d fills %d of it', (value, max, fraction) => {
  expect(gaugeFraction(value, max)).toBeCloseTo(fraction, 3)
})
