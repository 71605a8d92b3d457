/*
 * Checks the plain and the vivid retro colours of single pixels, packed with red in the lowest
 * byte.
 */
import { expect, test } from 'vitest'
import { quantizePixel } from './quantizer.ts'

type Rgb = readonly [red: number, green: number, blue: number]

/**
 * The pixel goes in with alpha 0, so the 255 expected below comes from `quantizePixel` itself.
 */
function quantize([red, green, blue]: Rgb, vivid: boolean): number[] {
  const result = quantizePixel(red | (green << 8) | (blue << 16), vivid)
  return [result & 255, (result >>> 8) & 255, (result >>> 16) & 255, result >>> 24]
}

// For example, grey 135 has level 135 >> 3 = 16, and 16 × 8.23 = 131.68 is cut to 131.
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
