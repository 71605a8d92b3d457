/*
 * Checks the vibration patterns, the interruption rule and the gamepad timing against the real
 * pattern table. Fake timers drive the clock, and a stubbed `navigator` records the calls.
 */
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { setVibration } from '#game/model/settings/vibration.ts'
import { HAPTIC_PATTERNS, type HapticEvent } from './haptics.data.ts'
import { haptic, vibrationPattern } from './haptics.ts'

const vibrate = vi.fn<(pattern: VibratePattern) => boolean>()
const playEffect = vi.fn<GamepadHapticActuator['playEffect']>()

beforeAll(() => void vi.useFakeTimers())
afterAll(() => void vi.useRealTimers())
beforeEach(() => {
  // `haptics.ts` remembers the last event between tests, so this moves the clock past its 180 ms
  // of protection.
  vi.advanceTimersByTime(1000)
  vi.stubGlobal('navigator', {
    vibrate,
    // Only the last of these gamepads can rumble; the empty slot and the missing actuator must be
    // skipped.
    getGamepads: () => [null, { vibrationActuator: null }, { vibrationActuator: { playEffect } }],
  })
})
afterEach(() => {
  // Plays the remaining rumble steps while this test's stubs are still in place.
  vi.runAllTimers()
  vi.unstubAllGlobals()
  vi.resetAllMocks()
  setVibration(true)
})

test('turns strengths into lengths and pulses', () => {
  expect(
    (['jump', 'hit', 'rocket', 'over'] as const).map((event) => vibrationPattern(HAPTIC_PATTERNS[event])),
  ).toEqual([
    [7],
    [70, 30, 6, 8, 6],
    [47, 10, 73, 10, 140],
    [90, 20, 57, 15, 44, 15, 33, 20, 6, 8, 6, 25, 16],
  ])
})

// `rocket` and `record` both have priority 6, and equals may interrupt each other.
test.each<[first: HapticEvent, second: HapticEvent, after: number, played: number]>([
  ['hit', 'jump', 100, 1],
  ['hit', 'jump', 200, 2],
  ['jump', 'hit', 10, 2],
  ['rocket', 'record', 100, 2],
])('%s, then %s after %i ms: %i are felt', (first, second, after, played) => {
  haptic(first)
  vi.advanceTimersByTime(after)
  haptic(second)
  expect(vibrate).toHaveBeenCalledTimes(played)
})

test('rumbles step by step, even if a gamepad refuses', async () => {
  playEffect.mockRejectedValue(new Error('busy'))
  haptic('hit')
  vi.advanceTimersByTime(99)
  expect(playEffect.mock.calls).toEqual([
    ['dual-rumble', { startDelay: 0, duration: 70, strongMagnitude: 1, weakMagnitude: 0.6 }],
  ])
  // The second step of `hit` starts at 70 + 30 = 100 ms, despite the first one's rejection.
  await vi.advanceTimersByTimeAsync(1)
  expect(playEffect).toHaveBeenCalledTimes(2)
})

test('is silent when switched off, and works without any motor', () => {
  setVibration(false)
  haptic('over')
  expect(vibrate).not.toHaveBeenCalled()
  setVibration(true)
  // Without `getGamepads`, the lookup throws and must count as no gamepads.
  vi.stubGlobal('navigator', {})
  expect(() => haptic('over')).not.toThrow()
})
