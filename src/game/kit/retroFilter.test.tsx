/*
 * Runs the retro filter on a canvas one pixel high and compares the bytes that come back. The hook
 * is shared module state, so it is removed after each test; otherwise it would answer the calls of
 * later ones.
 */
import { afterEach, expect, test } from 'vitest'
import { setRetroFilterHook } from '#game/art/paint/quantizer.ts'
import { applyRetroFilter } from './retroFilter.ts'

afterEach(() => setRetroFilterHook(null))

function filter(pixels: readonly (readonly number[])[], vivid = false): number[][] {
  const canvas = document.createElement('canvas')
  canvas.width = pixels.length
  canvas.height = 1
  const context = canvas.getContext('2d', { willReadFrequently: true })!
  context.putImageData(new ImageData(Uint8ClampedArray.from(pixels.flat()), pixels.length, 1), 0, 0)
  applyRetroFilter(context, pixels.length, 1, vivid)
  const { data } = context.getImageData(0, 0, pixels.length, 1)
  return pixels.map((_, index) => [...data.slice(index * 4, index * 4 + 4)])
}

// The values sit on both sides of a colour step: 7 drops to 0 while 8 stays, and 127 and 128 part
// to 123 and 131. Black follows a transparent pixel, which is skipped, so it must not reuse the
// result for white.
test('converts every pixel to the retro colours, and keeps its alpha', () => {
  const pixels = [
    [0, 7, 8, 255],
    [127, 128, 200, 255],
    [255, 255, 255, 128],
    [90, 10, 10, 0],
    [0, 0, 0, 255],
  ]
  expect(filter(pixels)).toEqual([
    [0, 0, 8, 255],
    [123, 131, 205, 255],
    [255, 255, 255, 128],
    [0, 0, 0, 0],
    [0, 0, 0, 255],
  ])
  expect(filter([[255, 128, 0, 255]], true)).toEqual([[255, 128, 0, 255]])
  expect(filter([[165, 85, 45, 255]], true)).toEqual([[179, 77, 25, 255]])
})

test('leaves the pixels alone if the hook has converted them', () => {
  const seen: unknown[] = []
  // `push` returns the new length, so the hook reports success only on its first call. The second
  // call falls through to the normal conversion, which turns 200 into 205.
  setRetroFilterHook((_, width, height, vivid) => seen.push([width, height, vivid]) === 1)
  const pixel = [200, 200, 200, 255]
  expect(filter([pixel], true)).toEqual([pixel])
  expect(filter([pixel])).toEqual([[205, 205, 205, 255]])
  expect(seen).toEqual([
    [1, 1, true],
    [1, 1, false],
  ])
})
