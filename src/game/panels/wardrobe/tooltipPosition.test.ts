/*
 * Checks where a tip lands for various buttons and window sizes.
 */
import { expect, test } from 'vitest'
import { getTooltipPosition } from './tooltipPosition.ts'

/**
 * Below a button: 144 + 8 = 152 from the top, 352 − 272 = 80 from the left. Above one: 500 − 160 −
 * 8 = 332.
 */
const tip = { width: 272, height: 160 }

test.each([
  ['below its button', { top: 100, right: 352, bottom: 144 }, 360, 640, { left: 80, top: 152 }],
  ['inside a narrow window', { top: 100, right: 200, bottom: 144 }, 290, 640, { left: 8, top: 152 }],
  ['above a low button', { top: 500, right: 352, bottom: 544 }, 360, 640, { left: 80, top: 332 }],
  [
    'at the top if it fits neither below nor above',
    { top: 90, right: 352, bottom: 134 },
    360,
    180,
    { left: 80, top: 8 },
  ],
])('a tip is %s', (_, button, width, height, place) => {
  expect(getTooltipPosition(button, tip, width, height)).toEqual(place)
})
