/*
 * Checks the recording canvas first with a drawing that restores its settings, then with one that
 * doesn't.
 */
import { expect, test } from 'vitest'
import { createRecordingCanvas } from './recordingCanvas.fixture.ts'

test('reports leftover canvas state and calls with invalid numbers', () => {
  const { ctx, calls, unrestoredSettings, brokenCalls, paintedBox } = createRecordingCanvas()
  expect(paintedBox()).toBeNull()
  ctx.save()
  ctx.globalAlpha = 0.5
  ctx.translate(10, 0)
  ctx.fillStyle = '#ff0000'
  ctx.fillRect(0, -4, 3, 4)
  ctx.restore()
  expect(calls.slice(-3)).toEqual([['fillStyle', '#ff0000'], ['fillRect', 0, -4, 3, 4], ['restore']])
  // The box is relative to the middle of the canvas, and `translate` moved the rectangle from 0 to
  // 10.
  expect(paintedBox()).toEqual({ left: 10, top: -4, right: 13, bottom: 0 })
  expect([unrestoredSettings(), brokenCalls()]).toEqual([{}, []])

  ctx.save()
  ctx.globalAlpha = 0.2
  ctx.setLineDash([2, 3])
  ctx.arc(0, Number.NaN, 5, 0, 1)
  // Two `save` calls and one `restore` leave one unrestored.
  expect(unrestoredSettings()).toEqual({ globalAlpha: 0.2, lineDash: '2,3', unrestored: 1 })
  expect(brokenCalls()).toEqual(['arc(0, NaN, 5, 0, 1)'])
})
