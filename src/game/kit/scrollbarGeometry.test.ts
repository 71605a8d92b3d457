/*
 * Checks the scrollbar arithmetic, including thumbs that have no room to move.
 */
import { expect, test } from 'vitest'
import { scrollbarGeometry, scrollFromThumbDrag } from './scrollbarGeometry.ts'

test('keeps the thumb large enough to grab', () => {
  expect(scrollbarGeometry(300, 300, 200, 0)).toEqual({ max: 0, thumb: 200, travel: 0, position: 0 })
  // In proportion the thumb would be 200 * 50 / 1000 = 10, so the minimum of 24 applies and leaves
  // 176 to travel.
  expect(scrollbarGeometry(50, 1000, 200, 950)).toEqual({ max: 950, thumb: 24, travel: 176, position: 176 })
  expect(scrollbarGeometry(50, 1000, 16, -9)).toEqual({ max: 950, thumb: 16, travel: 0, position: 0 })
})

test('scrolls with the thumb, and stops at both ends', () => {
  // 88 is half the travel, so half of 950 is added: 100 + 475.
  expect(scrollFromThumbDrag(100, 88, 950, 176)).toBe(575)
  expect(scrollFromThumbDrag(100, 400, 950, 176)).toBe(950)
  expect(scrollFromThumbDrag(1200, 30, 950, 0)).toBe(950)
})
