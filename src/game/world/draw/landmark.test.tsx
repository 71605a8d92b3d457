/*
 * Checks when landmarks get painted: in small portions while they are faint, at once when they
 * appear at full strength, and ahead of time during a warp. `frame` returns the pixels of one
 * drawing, and the mocked `paint` counts how often a picture's painter runs. Two of the tests
 * replace `performance.now` with the shared `now`, so the timing doesn't depend on the machine.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { Pen } from '#game/art/paint/pen.ts'
import { drawPicture, hasPicture } from '#game/art/paint/picture.ts'
import { seededRandom } from '#game/model/seededRandom.ts'
import { GameWorld } from '#game/world/gameWorld.ts'
import { special } from '#game/world/sim/launches.ts'
import { liftTo, withRandom } from '#game/world/sim/playedRun.fixture.ts'
import { drawLandmark } from './landmark.ts'
import { paintHaze } from './sky/haze.ts'

// Puts the real clock back, so a fake one can't leak into the next test.
afterEach(() => vi.restoreAllMocks())

const reach = [40, 40, 40, 40] as const

/** Paints a cloud with a ball on it. Both would show a seam if two strips didn't match. */
const paint = vi.fn((pen: Pen) => {
  paintHaze(pen, reach, ['#204060', '#ffffff'], (x, y) => 1 - Math.hypot(x, y) / 40)
  pen.blob(5, 5, 12, '#ff8800')
})

function frame(opacity: number, pixel: boolean, draw: (pen: Pen) => void): Uint8ClampedArray {
  const canvas = document.createElement('canvas')
  Object.assign(canvas, { width: 150, height: 150 })
  const ctx = canvas.getContext('2d', { willReadFrequently: true })!
  // The 150 pixels become 100 units, so a picture reaching 40 units around (50, 50) fits with a
  // margin of 10.
  ctx.scale(1.5, 1.5)
  ctx.globalAlpha = opacity
  draw(new Pen(ctx, pixel))
  return ctx.getImageData(0, 0, 150, 150).data
}

/**
 * Never reset, so each fake clock carries on from where the previous one stopped.
 */
let now = 1e6

test.each([false, true])('paints a landmark bit by bit while it is barely visible (pixel: %s)', (pixel) => {
  // The clock advances by a millisecond whenever it is read.
  vi.spyOn(performance, 'now').mockImplementation(() => {
    now += 1
    return now
  })
  const land = (opacity: number) => {
    now += 16
    // Clears the recorded calls but keeps the painter, so `strips` counts a single frame.
    paint.mockClear()
    const data = frame(opacity, pixel, (pen) => drawLandmark(pen, 'land', 50, 50, reach, paint))
    return { data, strips: paint.mock.calls.length, isSeen: data.some((value) => value > 0) }
  }
  const faint = Array.from({ length: 12 }, () => land(0.15))
  expect(Math.max(...faint.map(({ strips }) => strips))).toBe(2)
  // The first faint frame still shows nothing; by the twelfth the landmark is there.
  expect([faint[0]!.isSeen, faint.at(-1)!.isSeen]).toEqual([false, true])

  const { data, strips } = land(1)
  // The reference, painted outside the strip logic under its own key. `strips` was read before, so
  // these calls don't count.
  const whole = frame(1, pixel, (pen) => drawPicture(pen, 'whole', 50, 50, reach, paint))
  const difference = Math.max(...data.map((value, at) => Math.abs(value - whole[at]!)))
  // The faint frames have finished the picture, so full opacity needs no more painting.
  expect(strips).toBe(0)
  // Anti-aliasing along the ball's edge differs slightly when it is painted in strips.
  expect(difference).toBeLessThan(pixel ? 1 : 32)
})

test('shows a landmark immediately if it appears suddenly', () => {
  // This key has had no faint frames before, so nothing is prepared.
  const data = frame(1, false, (pen) => drawLandmark(pen, 'sudden', 50, 50, reach, paint))
  expect(data.some((value) => value > 0)).toBe(true)
})

test('paints the landmarks at the end of a warp while the hero sinks into its start', () => {
  const world = new GameWorld()
  // The seed makes the climb the same in every run.
  withRandom(seededRandom(3), () => liftTo(world, 1500))
  const start = world.mk(world.bx - 40, world.by, 80, 'warp')
  special(world, start)
  const canvas = document.createElement('canvas')
  Object.assign(canvas, { width: 360, height: 640 })
  const ctx = canvas.getContext('2d')!
  const isPainted = () => hasPicture(new Pen(ctx, false), 'nebula0')
  const before = isPainted()
  // Unlike above, time stands still within a frame and moves on by 16 ms between frames.
  vi.spyOn(performance, 'now').mockImplementation(() => now)
  for (let frame = 0; frame < 55; frame += 1) {
    now += 16
    world.step(1 / 60)
    world.draw(ctx, 360, 640, false)
  }
  // The 55 steps cover about 0.92 seconds. This makes sure the warp is still in its early part
  // when the picture is found.
  expect(world.warpS!.e).toBeLessThan(1)
  expect([before, isPainted()]).toEqual([false, true])
})
