/*
 * Expects no fault from random histories, nor from two written ones that are parsed from text and
 * replayed.
 */
import { expect, test } from 'vitest'
import { findFailingHistory, readHistory, seedRange } from '#game/model/histories.fixture.ts'
import { playHistory, stepNames } from './gameHistories.fixture.ts'

test('random sequences of steps reveal no fault', async () => {
  expect(await findFailingHistory(playHistory, { names: stepNames, ...seedRange(500) })).toBeUndefined()
})

/** Regression tests: sequences of steps that once revealed a fault. */
test.each([
  [
    'a mouse after the screen was rotated',
    'press play 0, wait 0.9, wait 0.5, move the mouse 0.46, turn the screen 0.4, move the mouse 0.45',
  ],
  [
    'a finger after a mouse',
    'press play 0, touch down 0.9, wait 0.9, wait 0.5, move the mouse 0.64, touch move 0.76',
  ],
])('works for %s', async (_, history) => {
  // The seed matters for a written history too, because the first game mode and the news after a
  // run are drawn from it.
  expect(await playHistory(readHistory(history), 5)).toBeUndefined()
})
