/*
 * Runs the accessory painters on a recording canvas and checks what they leave behind. The first
 * test gathers faults as text over all combinations and compares the list once at the end, so a
 * single run names each faulty drawing with its layer, time and style. The second checks which ids
 * the season pass painter accepts.
 */
import { expect, test } from 'vitest'
import { createRecordingCanvas } from '#game/art/paint/recordingCanvas.fixture.ts'
import { PASS_HEAD_ITEMS } from '#game/model/pass/passPieces.ts'
import { accessories } from './accessories.ts'
import { drawPassAccessory } from './passAccessories.ts'

const moments = [
  { time: 0, vy: 0 },
  { time: 0.37, vy: -300 },
  { time: 1.9, vy: 250 },
  { time: 1234.5, vy: -900 },
]

test('draws every accessory at any moment and speed, in both styles', () => {
  const faults: string[] = []
  const look = (name: string, paint: (ctx: CanvasRenderingContext2D) => void) => {
    const canvas = createRecordingCanvas(128, 128)
    canvas.ctx.save()
    paint(canvas.ctx)
    canvas.ctx.restore()
    if (!canvas.paintedBox()) faults.push(`${name} is empty`)
    faults.push(...canvas.brokenCalls().map((call) => `${name}: ${call}`))
    faults.push(...Object.keys(canvas.unrestoredSettings()).map((left) => `${name} leaves ${left}`))
  }
  for (const pixel of [false, true]) {
    for (const { time, vy } of moments) {
      const when = `at ${time}${pixel ? ' in pixels' : ''}`
      // Scales upward speed to 0 to 1: a `vy` of -300 gives 0.43, -900 is capped at 1, and falling
      // at 250 gives 0.
      const rise = Math.min(1, Math.max(0, -vy / 700))
      for (const [id, art] of accessories) {
        for (const layer of ['back', 'front'] as const) {
          const paint = art[layer]
          if (paint) look(`${layer} of ${id} ${when}`, (ctx) => paint(ctx, time, rise, pixel, vy))
        }
      }
      for (const id of PASS_HEAD_ITEMS) {
        look(`${id} ${when}`, (ctx) => drawPassAccessory(ctx, id, 'front', time, pixel))
      }
    }
  }
  expect(faults).toEqual([])
})

// The result tells whether the id is known, not whether anything was painted: the crown returns
// true for the back layer, yet no call is recorded.
test('recognises the accessories of the season pass on both layers, and no others', () => {
  const { ctx, calls } = createRecordingCanvas()
  expect(drawPassAccessory(ctx, 'pass_ocean_crown', 'back', 0, false)).toBe(true)
  expect(drawPassAccessory(ctx, 'pass_ocean', 'front', 0, false)).toBe(false)
  expect(calls).toEqual([])
})
