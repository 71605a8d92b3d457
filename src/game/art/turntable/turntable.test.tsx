/*
 * Checks `drawTurned` by drawing plain rectangles on a 96-pixel canvas and reading the pixels
 * back. `frame` puts the hero's origin at column 48 and row 72, `turn` draws one turned picture
 * there, and `opaqueColumns` converts a pixel row back to hero coordinates. The offsets 48 and 72
 * must therefore agree in all the helpers and in the direct pixel reads.
 */
import { expect, test, vi } from 'vitest'
import { drawTurned } from './drawTurned.ts'

/** Returns the first and the last opaque column of a row, in hero coordinates. */
function opaqueColumns(ctx: CanvasRenderingContext2D, y: number): [first: number, last: number] | null {
  // `getImageData` ignores the canvas's translation, so 72 is added by hand: y = -34 reads pixel
  // row 38.
  const { data } = ctx.getImageData(0, y + 72, 96, 1)
  const columns = Array.from({ length: 96 }, (_, column) => column).filter(
    (column) => data[4 * column + 3]! > 127,
  )
  return columns.length > 0 ? [columns[0]! - 48, columns.at(-1)! - 48] : null
}

function frame(): CanvasRenderingContext2D {
  const canvas = document.createElement('canvas')
  canvas.width = canvas.height = 96
  const ctx = canvas.getContext('2d', { willReadFrequently: true })!
  ctx.translate(48, 72)
  return ctx
}

function turn(key: string, angle: number, draw: (ctx: CanvasRenderingContext2D) => void) {
  const ctx = frame()
  drawTurned(ctx, key, angle, 0, true, draw)
  return ctx
}

/** Draws a cap with a feather that sticks out on the right. */
function cap(ctx: CanvasRenderingContext2D) {
  ctx.fillStyle = '#c02020'
  ctx.fillRect(-12, -40, 24, 12)
  ctx.fillStyle = '#20c020'
  ctx.fillRect(18, -40, 4, 12)
}

test('turns a hat in place, and swings what sticks out to the other side', () => {
  expect(opaqueColumns(turn('cap', 0, cap), -34)).toEqual([-12, 21])
  const behind = opaqueColumns(turn('cap', Math.PI, cap), -34)!
  // A half turn mirrors the feather from columns 18 to 21 to about -22 to -19, while the cap still
  // ends near 11.
  expect(behind[0]).toBeLessThan(-18)
  expect(behind[1]).toBeLessThan(14)
})

test('draws a smooth hat directly until the hero turns, then once for all angles', () => {
  const draw = vi.fn((target: CanvasRenderingContext2D, _time: number) => cap(target))
  const ctx = frame()
  drawTurned(ctx, 'straight', 0, 1.23, false, draw)
  drawTurned(ctx, 'straight', 2 * Math.PI, 1.23, false, draw)
  expect(draw.mock.calls).toEqual([
    [ctx, 1.23],
    [ctx, 1.23],
  ])
  // The two calls above drew directly. These four angles share a single further drawing, which
  // makes three.
  for (const angle of [1, 2, 3, 1]) drawTurned(ctx, 'straight', angle, 1.23, false, draw)
  expect(draw).toHaveBeenCalledTimes(3)
  // 1.125 is 9/8, the last multiple of an eighth before 1.23.
  expect(draw.mock.lastCall![1]).toBe(1.125)
})

test('redraws the outline around the turned shape, without grey streaks beside it', () => {
  const ctx = turn('outlined', Math.PI / 4, (target) => {
    target.fillStyle = '#1b2236'
    target.fillRect(-12, -40, 24, 14)
    target.fillStyle = '#f5c22e'
    target.fillRect(-11, -39, 22, 12)
  })
  const row = ctx.getImageData(0, 72 - 33, 96, 1).data
  const [first, last] = opaqueColumns(ctx, -33)!
  const colourAt = (x: number) => [...row.subarray(4 * (x + 48), 4 * (x + 48) + 3)]
  expect([colourAt(first), colourAt(last)]).toEqual([
    [27, 34, 54],
    [27, 34, 54],
  ])
  // Skips the outline and the column next to it at both ends. The fill's red is 245 and the ink's
  // is 27, so a streak mixed from both would show as a low value.
  for (let x = first + 2; x <= last - 2; x++) expect(colourAt(x)[0]).toBeGreaterThan(200)
})
