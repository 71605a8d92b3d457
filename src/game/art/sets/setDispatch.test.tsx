/*
 * Checks which ids the holiday and zodiac functions accept, how a silhouette is mirrored and
 * narrowed, and which year the New Year's items show. For pixel art, a recording callback replaces
 * the real plot, so the tests compare the requested cells instead of painted pixels.
 */
import { expect, test } from 'vitest'
import { holidayItem, holidayPixEmblem, holidayTrail } from './holidays.ts'
import { mirrorPlot } from './mirrorPlot.ts'
import { newYearDigits } from './setKit.ts'
import { zodiacItem, zodiacTrail } from './signs.ts'

const ctx = document.createElement('canvas').getContext('2d')!

test('returns true on every layer for pieces of its own kind of set, and false for all others', () => {
  const claims = ['back', 'front'].flatMap((layer) => [
    holidayItem(ctx, 'h_arraia', layer as 'back', 0, false),
    zodiacItem(ctx, 'z_leo', layer as 'back', 0, 0, true),
  ])
  expect(claims).toEqual([true, true, true, true])
  expect(holidayItem(ctx, 'z_leo', 'front', 0, false)).toBe(false)
  // Object literals inherit `constructor`, so a lookup by object key could mistake this id for a
  // set.
  expect(holidayItem(ctx, 'h_constructor', 'front', 0, false)).toBe(false)
  expect(zodiacItem(ctx, 'cape', 'front', 0, 0, false)).toBe(false)
  expect(holidayTrail(ctx, 'trail_z_leo', 0, 0, 4, 1, 0, 0)).toBe(false)
  expect(zodiacTrail(ctx, 'trail_z_leo', 0, 0, 4, 1, 0, 0)).toBe(true)
})

test('puts an emblem on the back of holiday outfits only', () => {
  const widths = (id: string) => {
    const plotted: number[] = []
    holidayPixEmblem((_x, _y, w) => plotted.push(w), id)
    return plotted
  }
  expect([widths('hr_elf'), widths('hr_turkey').length, widths('zr_leo')]).toEqual([[2, 4, 2], 7, []])
})

test('mirrors and narrows a silhouette as it turns', () => {
  const cells: number[][] = []
  const { P, row } = mirrorPlot((x, y, w, h) => cells.push([x, y, w, h]), -0.2)
  P(1, 10, -8, 4, 2, 'red')
  // The half-width of 10 shrinks to 4 and the shift of 2 changes sides, so the row spans -6 to 2.
  row(-3, 10, 'red', 2)
  expect(cells).toEqual([
    [-5, -8, 1, 2],
    [-6, -3, 8, 1],
  ])
})

// The current year counts in January while the event is active. By 2 January it is over, so 2027
// gives 28.
test.each([
  ['2027-03-10T12:00:00Z', '28'],
  ['2027-01-01T15:00:00Z', '27'],
  ['2027-01-02T15:00:00Z', '28'],
])('on %s, celebrates the year %s', (now, digits) => {
  expect(newYearDigits(new Date(now))).toBe(digits)
})
