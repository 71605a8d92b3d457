/*
 * Checks the queue for still pictures and the loop for animated ones. The queue runs on a fake
 * clock and a list of captured frame callbacks, so the test decides when a frame runs and how long
 * a picture takes. The loop runs on real frames instead, and the test polls until it has drawn
 * often enough.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { animate } from './livePicture.ts'
import { scheduleStillRender } from './stillRenders.ts'

afterEach(() => void vi.restoreAllMocks())

test('renders waiting pictures in order until a frame is full, even if one fails or is cancelled', async () => {
  const frames: (() => void)[] = []
  let now = 0
  vi.spyOn(performance, 'now').mockImplementation(() => now)
  vi.spyOn(window, 'requestAnimationFrame').mockImplementation((step) => frames.push(() => step(now)))
  // Frame ids are the array's length after the push, so they start at 1, and cancelling one leaves
  // a hole at `frame - 1`.
  vi.spyOn(window, 'cancelAnimationFrame').mockImplementation((frame) => void delete frames[frame - 1])
  const rendered: string[] = []
  const schedule = (name: string, ms: number, mayShareFrame = true) =>
    scheduleStillRender(() => {
      rendered.push(name)
      now += ms
    }, mayShareFrame)
  scheduleStillRender(() => {
    throw new Error('one fails')
  })
  const cancel = schedule('gone', 0)
  schedule('quick', 1)
  schedule('slow', 20)
  schedule('next', 1)
  cancel()
  expect(frames).toHaveLength(1)
  expect(frames[0]).toThrow('one fails')
  // `quick` ends at 1 ms, within the budget of 6 ms, so `slow` may start. It ends at 21 ms, so
  // `next` has to wait.
  frames[1]!()
  expect(rendered).toEqual(['quick', 'slow'])
  frames[2]!()
  expect([rendered, frames.length]).toEqual([['quick', 'slow', 'next'], 3])

  schedule('large', 0, false)
  schedule('large too', 0, false)
  frames[3]!()
  expect(rendered.at(-1)).toBe('large')
  frames[4]!()
  expect(rendered.at(-1)).toBe('large too')

  schedule('taken back', 0)()
  schedule('later', 0)
  // Cancelling the only waiting picture also cancels its frame, which leaves the hole at 5.
  // `later` then requests a new one.
  expect(Object.keys(frames)).toEqual(['0', '1', '2', '3', '4', '6'])
  frames[6]!()
})

test.each([0, 20])('draws repeatedly with an interval of %i ms', async (intervalMs) => {
  const draw = vi.fn()
  const canvas = document.createElement('canvas')
  document.body.append(canvas)
  const stop = animate(canvas, draw, intervalMs)
  await expect.poll(() => draw.mock.calls.length).toBeGreaterThan(2)
  stop()
  canvas.remove()
})
