/*
 * Checks platform drawing on a recording canvas, in the smooth and the pixel style. One helper
 * builds a platform and another draws it at a fixed time; the tests then inspect the canvas's
 * final state, its recorded calls or its pixels.
 */
import { expect, test } from 'vitest'
import { Pen } from '#game/art/paint/pen.ts'
import { createRecordingCanvas } from '#game/art/paint/recordingCanvas.fixture.ts'
import type { Platform, PlatformKind } from '#game/world/sim/types.ts'
import { drawPlatform } from './platforms.ts'

const kinds: PlatformKind[] = ['normal', 'moving', 'boost', 'double', 'orbit', 'gold', 'sling', 'warp']

/**
 * `extra` is spread last, so its values replace the defaults.
 */
function platform(kind: PlatformKind, extra: Partial<Platform> = {}): Platform {
  return {
    ...{ x: -36, y: 0, w: 72, coreW: 72, kind, vx: 0, ox: -36, oy: 0, carrot: null, star: true },
    ...{ gone: false, used: false, used2: false, puTaken: false, ground: false, branch: false },
    ...extra,
  }
}

function draw(pixel: boolean, drawn: Platform, opacity = 1) {
  const canvas = createRecordingCanvas(200, 120)
  const scale = pixel ? 0.46 : 1
  canvas.ctx.scale(scale, scale)
  // An alpha other than 1 reveals drawing code that sets it to 1 instead of restoring it.
  canvas.ctx.globalAlpha = opacity
  const scene = { cameraOffset: 0, worldWidth: 200, warpFx: 0.3, anomaly: 1 }
  drawPlatform(new Pen(canvas.ctx, pixel, 2), drawn, scene)
  return canvas
}

test('draws every platform in every state, and leaves the canvas state unchanged', () => {
  const states: Partial<Platform>[] = [
    {},
    { coreW: 40 },
    { alt: 0 },
    { alt: 1 },
    { spent: 0.5 },
    { spent: -0.1 },
  ]
  // Collects the failing combinations, so that one run reports them all.
  const faults: unknown[] = []
  for (const pixel of [false, true]) {
    for (const kind of kinds) {
      for (const state of states) {
        const { ctx, unrestoredSettings, brokenCalls } = draw(pixel, platform(kind, state), 0.5)
        // `draw` scales the context itself, so a changed transform is no fault.
        const { transform: _, ...left } = unrestoredSettings()
        const broken = brokenCalls()
        if (ctx.globalAlpha !== 0.5 || Object.keys(left).length > 1 || broken.length > 0) {
          faults.push([pixel, kind, state, left, broken])
        }
      }
    }
  }
  expect(faults).toEqual([])
})

test('marks the jumps left, until the platform is used up', () => {
  const white = (extra: Partial<Platform>) => {
    const { calls } = draw(false, platform('double', { star: false, ...extra }))
    return calls.filter(([name, value]) => name === 'fillStyle' && value === '#ffffff').length
  }
  // Without `left`, jumpMarks assumes two jumps. A used-up platform skips the marks altogether.
  expect([white({}), white({ left: 1 }), white({ left: 1, spent: 0.5 })]).toEqual([2, 1, 0])
})

test('a moving platform keeps its shape in pixel art', () => {
  const shapes = [0, 0.7, 1.4, 2.2, 3.1].map((way) => {
    // Fractional offsets would change the rounding of single edges if each part were aligned
    // separately.
    const { ctx, paintedBox } = draw(true, platform('sling', { x: -36 + way, y: way, star: false }))
    const { left, top, right, bottom } = paintedBox()!
    return String(ctx.getImageData(left + 100, top + 60, right - left, bottom - top).data)
  })
  // One distinct string means that all five positions gave identical pixels.
  expect(new Set(shapes).size).toBe(1)
})
