/*
 * Checks that the pen's pixel art has hard edges and symmetrical discs, and that its opacity
 * builds on the context's. `penOn` supplies a small canvas with a fractional scale and offset, so
 * sharp edges must come from the pen's own rounding.
 */
import { expect, test } from 'vitest'
import { Pen } from './pen.ts'

/** Creates a pen at the scale of the game's pixel art, with its origin between two pixels. */
function penOn(pixel: boolean) {
  const canvas = document.createElement('canvas')
  Object.assign(canvas, { width: 40, height: 40 })
  const ctx = canvas.getContext('2d', { willReadFrequently: true })!
  ctx.setTransform(0.46, 0, 0, 0.46, 0.3, 0.7)
  const alphas = () => {
    const { data } = ctx.getImageData(0, 0, 40, 40)
    return data.filter((_, at) => at % 4 === 3)
  }
  return { pen: new Pen(ctx, pixel), ctx, alphas }
}

test('fills only whole pixels in pixel art, and at least one', () => {
  const draw: [name: string, draw: (pen: Pen) => void][] = [
    ['box', ({ box }) => box(10.3, 11.1, 17.7, 0.2, '#ff0000')],
    ['blob', ({ blob }) => blob(33.3, 31.7, 12.4, '#ff0000')],
    ['disc', (pen) => pen.disc(40, 40, 22.2, 7, '#ff0000')],
    ['star', (pen) => pen.star(31, 33, 14, '#ff0000')],
    ['twinkle', (pen) => pen.twinkle(20.2, 20.9, 1.5, '#ff0000')],
    ['frame', (pen) => pen.frame(13.3, 17.9, 1.5, ({ box }) => box(1, 1, 3, 3, '#ff0000'))],
  ]
  for (const [name, paint] of draw) {
    const { pen, alphas } = penOn(true)
    paint(pen)
    const found = new Set(alphas())
    // Partly covered pixels would add other values, and an empty drawing would lack 255.
    expect([name, [...found].sort()]).toEqual([name, [0, 255]])
  }
})

test('draws round shapes symmetrically, wherever they are', () => {
  for (const x of [30, 30.4, 31.1]) {
    const { pen, alphas } = penOn(true)
    pen.blob(x, 35, 13, '#ff0000')
    const pixels = alphas()
    const rows = Array.from({ length: 40 }, (_, row) => pixels.slice(40 * row, 40 * row + 40))
    const filled = rows.filter((row) => row.includes(255))
    // First plus last column is twice the row's middle: 8 and 19 give 27, as do 9 and 18.
    const middles = filled.map((row) => row.indexOf(255) + row.lastIndexOf(255))
    expect(new Set(middles).size).toBe(1)
    expect(filled.map(String)).toEqual(filled.map(String).reverse())
  }
})

test('sets the opacity as a fraction of what the context had', () => {
  const { ctx } = penOn(false)
  ctx.globalAlpha = 0.5
  // Needs a new pen, since a pen remembers the opacity from when it was created.
  const pen = new Pen(ctx, false)
  pen.opacity = 0.5
  expect(ctx.globalAlpha).toBeCloseTo(0.25)
  // Shares above 1 are clamped to 1.
  pen.opacity = 7
  expect(ctx.globalAlpha).toBeCloseTo(0.5)
})
