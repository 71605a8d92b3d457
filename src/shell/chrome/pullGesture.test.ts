/*
 * Drives the gesture with plain coordinates instead of touch events. Each test calls `start`,
 * `move` and then `end` or `cancel`, and reads the result from the mocked `show` and `refresh`.
 */
import { expect, test, vi } from 'vitest'
import { createPullGesture, pullIndicator } from './pullGesture.ts'

function setUp(blocked = false) {
  const environment = { isBlocked: () => blocked, show: vi.fn(), refresh: vi.fn() }
  return { ...environment, gesture: createPullGesture(environment) }
}

// The indicator moves half the travel: 139 / 2 = 69.5 just misses the limit of 70, 140 / 2 reaches
// it, and 400 / 2 = 200 is capped at 110.
test.each([
  { travel: 139, shown: 69.5, refreshes: 0 },
  { travel: 140, shown: 70, refreshes: 1 },
  { travel: 400, shown: 110, refreshes: 1 },
])('a pull of $travel px shows $shown px and refreshes $refreshes times', ({ travel, shown, refreshes }) => {
  const { gesture, show, refresh } = setUp()
  // Starts at 10, so that using `y` itself as the travel would fail.
  gesture.start(10, 0, null)
  gesture.move(10 + travel, 0)
  expect(show).toHaveBeenLastCalledWith(shown)
  gesture.end()
  expect(refresh).toHaveBeenCalledTimes(refreshes)
  expect(show).toHaveBeenLastCalledWith(refreshes ? 70 : 0)
})

test('a page is not refreshed if it is scrolled down, starts scrolling or blocks the pull', () => {
  // A pull of 300 px is far enough, so only the named condition can prevent the refresh.
  for (const [scrollAtStart, scrollLater, blocked] of [
    [5, 0, false],
    [0, 5, false],
    [0, 0, true],
  ] as const) {
    const { gesture, refresh } = setUp(blocked)
    gesture.start(0, scrollAtStart, null)
    gesture.move(300, scrollLater)
    gesture.end()
    expect(refresh).not.toHaveBeenCalled()
  }
})

test('a pull that the system interrupts hides the indicator and refreshes nothing', () => {
  const { gesture, show, refresh } = setUp()
  gesture.start(0, 0, null)
  gesture.move(300, 0)
  gesture.cancel()
  expect(show).toHaveBeenLastCalledWith(0)
  gesture.end()
  expect(refresh).not.toHaveBeenCalled()
})

test('the indicator appears above 4 px and turns into a refresh sign', () => {
  expect(pullIndicator(4)).toBeNull()
  expect(pullIndicator(50)).toEqual({ sign: '↓', offsetPixels: 10, degrees: 200 })
  expect(pullIndicator(70)?.sign).toBe('↻')
})
