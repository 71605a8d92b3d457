import { expect, test } from 'vitest'
import { pixelEmboss } from './pixelEmboss.ts'

/** Embosses a column of cells, each given as grey and alpha, and returns their pixels. */
function emboss(column: readonly [grey: number, alpha: number][]): number[][] {
  const canvas = document.createElement('canvas')
  canvas.width = 1
  canvas.height = column.length
  const ctx = canvas.getContext('2d', { willReadFrequently: true })!
  const pixels = column.flatMap(([grey, alpha]) => [grey, grey, grey, alpha])
  ctx.putImageData(new ImageData(new Uint8ClampedArray(pixels), 1), 0, 0)
  pixelEmboss(ctx, 1, column.length)
  const { data } = ctx.getImageData(0, 0, 1, column.length)
  return column.map((_, row) => [...data.subarray(4 * row, 4 * row + 4)])
}

test('gives soft cells hard edges, lit from above', () => {
  const light = 100 + 155 * 1.4 * 0.35
  expect(emboss([[100, 255]])).toEqual([[176, 176, 176, 255]])
  expect(light).toBeCloseTo(175.95)
  expect(emboss([[100, 127]])).toEqual([[0, 0, 0, 0]])
  // The lower cell is a left, right and bottom edge at the same time. Left edges take precedence, so it gets brighter.
  expect(
    emboss([
      [100, 255],
      [100, 255],
    ])[1],
  ).toEqual([139, 139, 139, 255])
})
