/*
 * Checks the lobby's pose calculations at chosen moments: the flight into a climb, the hop for a
 * new look, and the fade-in after the splash. The functions take times as arguments, so no clock
 * is needed.
 */
import { expect, test } from 'vitest'
import { introPose, introWeights } from './lobbyPose.ts'

test('flies from the lobby into the climb and gets ready to jump', () => {
  const start = { zoom: 2.4, cameraX: 10, cameraY: -30, hop: 20 }
  const at = (ms: number, from: typeof start | null = start) =>
    introPose(ms, 2800, 500, 7, 5000, false, ['relic_star'], from)
  expect(at(0)).toMatchObject({ ...start, progress: 0, time: 7, relics: ['relic_star'] })
  expect(at(0, null).zoom).toBe(2.6)
  expect(at(0, null).cameraY).toBeCloseTo((-500 * 0.2) / 2.6)
  // The camera reaches the playing view after four fifths of the time.
  expect(at(2240)).toMatchObject({ zoom: 1, cameraX: 0, cameraY: 0, hop: 0, progress: 1 })
  // 1960 of 2800 ms is exactly 0.7, and the squash starts only after that fraction.
  expect(at(1960).squash).toBeUndefined()
  expect(at(2800).squash).toBeCloseTo(0.45)
})

test('hops for a new look, but not with reduced motion', () => {
  const hopAfter = (ms: number, isStill = false) => introPose(0, 2800, 500, 0, ms, isStill, [], null).hop
  expect(hopAfter(360)).toBeCloseTo(36)
  // The sine of a full half-turn leaves a tiny remainder; hops below 0.5 are dropped, giving
  // exactly 0.
  expect(hopAfter(720)).toBe(0)
  expect(hopAfter(360, true)).toBe(0)
  expect(introPose(1400, 2800, 500, 0, 0, true, [], { zoom: 2 })).toMatchObject({
    zoom: 1,
    cameraX: 0,
    cameraY: 0,
  })
})

test('fades the lobby in after the splash', () => {
  expect(introWeights(Number.NEGATIVE_INFINITY, false)).toEqual({ camera: 0, controls: 0, dock: 0, logo: 0 })
  expect(introWeights(300, false)).toMatchObject({ controls: 0, logo: 1 })
  // Controls wait 2400 ms, then take 1800: 900 / 1800 is the curve's midpoint.
  expect(introWeights(3300, false).controls).toBeCloseTo(0.5)
  expect(introWeights(4200, false)).toEqual({ camera: 1, controls: 1, dock: 1, logo: 1 })
  expect(introWeights(0, true)).toEqual({ camera: 1, controls: 1, dock: 1, logo: 1 })
})
