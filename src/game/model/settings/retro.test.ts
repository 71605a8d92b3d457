/*
 * Checks the two calculations behind the retro look against fixed numbers: the colour that
 * `quantizePixel` gives a pixel in plain and in vivid mode, and the spacing and size of the
 * scanlines.
 */
import { expect, test } from 'vitest'
import { quantizePixel } from './quantizer.ts'
import { scanlineGeometry } from './scanlines.ts'

type Rgb = readonly [red: number, green: number, blue: number]

/**
 * Leaves the top byte of the input at zero, so the fourth number returned is the opacity that
 * `quantizePixel` sets itself. `>>>` reads it as 255, where `>>` would give -1.
 */
function quantize([red, green, blue]: Rgb, vivid: boolean): number[] {
  const result = quantizePixel(red | (green << 8) | (blue << 16), vivid)
  return [result & 255, (result >>> 8) & 255, (result >>> 16) & 255, result >>> 24]
}

test.each<[Rgb, plain: Rgb, vivid: Rgb]>([
  [
    [255, 0, 0],
    [255, 0, 0],
    [255, 0, 0],
  ],
  [
    [0, 255, 255],
    [0, 255, 255],
    [0, 255, 255],
  ],
  [
    [0, 0, 0],
    [0, 0, 0],
    [0, 0, 0],
  ],
  [
    [255, 255, 255],
    [255, 255, 255],
    [255, 255, 255],
  ],
  [
    [135, 135, 135],
    [131, 131, 131],
    [131, 131, 131],
  ],
  [
    [165, 85, 45],
    [164, 82, 41],
    [179, 77, 25],
  ],
  [
    [100, 150, 200],
    [98, 148, 205],
    [88, 150, 222],
  ],
])('gives %j its retro colours, opaque', (colour, plain, vivid) => {
  expect([quantize(colour, false), quantize(colour, true)]).toEqual([
    [...plain, 255],
    [...vivid, 255],
  ])
})

// The last screen gets the minimum period: 360 × 3 / 170 rounds to 6, but 2.2 × 3 rounds to 7.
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
] as const)('lays the lines of an old screen over %j', (screen, [period, rows, cssHeight, topOffset]) => {
  const [width, height, ratio, worldScale, top] = screen
  expect(scanlineGeometry(width, height, ratio, worldScale, top)).toEqual({
    period,
    rows,
    cssHeight,
    topOffset,
  })
})
