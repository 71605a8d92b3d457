/*
 * Compares the full result of `scanlineGeometry` with fixed values for various screens.
 */
import { expect, test } from 'vitest'
import { scanlineGeometry } from './scanlines.ts'

test.each([
  [
    [1020, 600, 1],
    [6, 600, 600, 0],
  ],
  [
    [1020, 600, 0.5],
    [6, 600, 600, 0],
  ],
  [
    [1020, 600, 1, 2],
    [3, 600, 600, 0],
  ],
  [
    [360, 600, 2, 1, 10.25],
    [4, 1201, 600.5, 0.25],
  ],
  [
    [1200, 600, 2],
    [14, 1200, 600, 0],
  ],
  [
    [360, 600, 3],
    [7, 1800, 600, 0],
  ],
] as const)('calculates the scanlines for %j', (screen, [period, rows, cssHeight, topOffset]) => {
  const [width, height, ratio, worldScale, top] = screen
  expect(scanlineGeometry(width, height, ratio, worldScale, top)).toEqual({
    period,
    rows,
    cssHeight,
    topOffset,
  })
})
