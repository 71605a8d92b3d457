/*
 * Checks when a trail point is recorded, when it expires and how the list is capped.
 */
import { expect, test } from 'vitest'
import { pushTrailPoint, type TrailPoint } from './trailRecorder.ts'

/**
 * Keeps y at 0, so x alone decides the distance moved.
 */
function record(...steps: [x: number, time: number][]): TrailPoint[] {
  const points: TrailPoint[] = []
  for (const [x, time] of steps) pushTrailPoint(points, x, 0, time)
  return points
}

test.each([
  ['too soon', [9, 0.02], 1],
  ['soon, but hardly moved', [5, 0.04], 1],
  ['soon and moved', [5.1, 0.04], 2],
  ['later, at rest', [0, 0.07], 2],
  ['before the newest point', [50, -1], 1],
] as const)('records a second point or not: %s', (_case, [x, time], count) => {
  expect(record([0, 0], [x, time])).toHaveLength(count)
})

test('drops points once they are older than 1.3 seconds', () => {
  // A point aged exactly 1.3 seconds still stays.
  expect(record([0, 0], [0, 1.3]).map((point) => point.t)).toEqual([0, 1.3])
  expect(record([0, 0], [0, 1.31]).map((point) => point.t)).toEqual([1.31])
})

test('keeps the newest 90 points, and numbers points uniquely across trails', () => {
  const points = Array.from({ length: 100 }, (_, x): TrailPoint => ({ x, y: 0, t: 0, n: 0 }))
  // The 101st point pushes out the oldest 11, leaving x from 11 to 100. At age 1 none has expired,
  // so only the cap applies.
  pushTrailPoint(points, 100, 0, 1)
  expect([points.length, points[0]?.x, points.at(-1)?.x]).toEqual([90, 11, 100])
  expect(record([0, 0])[0]?.n).toBe(points.at(-1)!.n + 1)
})
