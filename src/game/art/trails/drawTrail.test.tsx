import { expect, test } from 'vitest'
import { drawTrail } from './drawTrail.ts'

/** Counts the particles by the colour of the coins that were painted. */
function paintedPixels(points: Parameters<typeof drawTrail>[2], now: number, thin = false): number {
  const canvas = document.createElement('canvas')
  canvas.width = canvas.height = 200
  const ctx = canvas.getContext('2d', { willReadFrequently: true })!
  drawTrail(ctx, 'trail_royalcoins', points, now, 0, thin)
  return new Uint32Array(ctx.getImageData(0, 0, 200, 200).data.buffer).filter(Boolean).length
}

const at = (x: number, t: number, n: number) => ({ x, y: 100, t, n })

test('shows a particle for every place of the last 1.3 seconds', () => {
  const two = paintedPixels([at(40, 9.9, 3), at(150, 10, 6)], 10)
  expect(two).toBeGreaterThan(0)
  expect(paintedPixels([at(40, 10, 3)], 10)).toBe(0)
  expect(paintedPixels([at(40, 8.7, 3), at(150, 10.1, 6)], 10)).toBe(0)
  expect(paintedPixels([at(40, 9.9, 3), at(150, 10, 6)], 10, true)).toBeLessThan(two)
  expect(paintedPixels([at(40, 9.9, 3), at(150, 10, 7)], 10, true)).toBe(0)
})
