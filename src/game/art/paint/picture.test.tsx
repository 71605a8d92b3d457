/*
 * Checks when `drawPicture` paints and when it reuses its cache, with `performance.now()` mocked
 * to set the time of each frame. The cache and the time of the last painting outlive each test, so
 * every test uses new keys and a later clock: at an earlier time, the last painting would still
 * count as just done.
 */
import { expect, test, vi } from 'vitest'
import { Pen } from './pen.ts'
import { drawPicture } from './picture.ts'

function penAt(scale: number, pixel = false) {
  const canvas = document.createElement('canvas')
  Object.assign(canvas, { width: 60, height: 60 })
  const ctx = canvas.getContext('2d', { willReadFrequently: true })!
  ctx.scale(scale, scale)
  return new Pen(ctx, pixel)
}

/**
 * `getImageData` ignores the context's scale, so callers must pass canvas pixels, not units.
 */
const isFilled = ({ ctx }: Pen, column: number, row: number) =>
  ctx.getImageData(column, row, 1, 1).data[3] === 255

test('repaints a picture only when a new scale has settled', () => {
  const paint = vi.fn(({ box }: Pen) => box(-5, -5, 10, 10, '#ff0000'))
  const clock = vi.spyOn(performance, 'now')
  let now = 1000
  const drawAt = (scale: number, y = 12) => {
    now += 16
    clock.mockReturnValue(now)
    const pen = penAt(scale)
    drawPicture(pen, 'square', 12, y, [5, 5, 5, 5], paint)
    // The square spans 7 to 17 units, so 12 is its middle and 19 lies outside it at every scale.
    return [
      isFilled(pen, 12 * scale, 12 * scale),
      isFilled(pen, 19 * scale, 12 * scale),
      paint.mock.calls.length,
    ]
  }
  expect([drawAt(2), drawAt(2)]).toEqual([
    [true, false, 1],
    [true, false, 1],
  ])
  // The change from 2.2 to 2.4 restarts the wait. The next frame is 16 ms later, beyond the 5 ms
  // that count as one frame, so it repaints.
  expect([drawAt(2.2), drawAt(2.4), drawAt(2.4), drawAt(2.4)]).toEqual([
    [true, false, 1],
    [true, false, 1],
    [true, false, 2],
    [true, false, 2],
  ])
  expect(drawAt(3, 90)).toEqual([false, false, 2])
  clock.mockRestore()
})

test('repaints new versions immediately, but only one picture per frame at a new scale', () => {
  const clock = vi.spyOn(performance, 'now')
  const painted: string[] = []
  const keys = ['one', 'two', 'three', 'four']
  const frame = (at: number, version: number, scale: number) => {
    clock.mockReturnValue(at)
    painted.length = 0
    for (const key of keys) {
      const paint = () => painted.push(key)
      drawPicture(penAt(scale), key, 12, 12, [5, 5, 5, 5], paint, version)
    }
    // Returns a copy because the next frame empties `painted`.
    return [...painted]
  }
  expect(frame(5000, 1, 1)).toEqual(keys)
  expect([5016, 5032].map((at) => frame(at, 2, 1))).toEqual([keys, []])
  // The first frame at a new scale repaints nothing, because the scale may still be changing.
  const settled = [5080, 5096, 5112, 5128, 5144, 5160].map((at) => frame(at, 2, 1.2))
  expect(settled).toEqual([[], ['one'], ['two'], ['three'], ['four'], []])
  clock.mockRestore()
})

test('limits the memory for pictures, but keeps those in view', () => {
  const clock = vi.spyOn(performance, 'now')
  const paintsOf = (keys: readonly string[], secondsBetween: number) => {
    const paint = vi.fn()
    for (const key of keys) {
      clock.mockReturnValue(performance.now() + 1000 * secondsBetween)
      // Each picture has 2002 × 2002 = 4,008,004 pixels, so five exceed the limit of 20,000,000.
      drawPicture(penAt(1), key, 0, 0, [1000, 1000, 1000, 1000], paint)
    }
    return paint.mock.calls.length
  }
  clock.mockReturnValue(1e6)
  // The cache has room for four pictures of this size, so the fifth one replaces the least recently used one.
  expect(paintsOf(['a', 'b', 'c', 'd', 'a', 'e', 'a', 'b'], 1)).toBe(6)
  clock.mockReturnValue(2e6)
  // Within one frame, the sixth and the seventh picture are painted but not cached.
  const frame = ['f', 'g', 'h', 'i', 'j', 'k', 'l']
  // `j` exceeds the limit, but nothing in view is evicted, so `f` to `j` stay and only `k` and `l`
  // are painted again.
  expect([paintsOf(frame, 0), paintsOf(frame, 0)]).toEqual([7, 2])
  clock.mockRestore()
})
