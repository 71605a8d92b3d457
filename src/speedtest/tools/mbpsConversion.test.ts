/*
 * Checks the reading, converting and formatting of speeds as one chain, then number reading and
 * download times on their own.
 */
import { expect, test } from 'vitest'
import { formatNumber, gigabyteTime, readNumber, toMegabits, toMegabytes } from './mbpsConversion.ts'

// At most two decimals are kept, so 12.5 / 8 = 1.5625 becomes 1,56. Text that doesn't start with a
// number is read as NaN, which is formatted as a dash.
test.each([
  ['300', '37,5'],
  ['12 Mbps', '1,5'],
  ['12.5', '1,56'],
  ['abc', '—'],
  ['', '—'],
  ['-8', '-1'],
])('"%s" Mbps is %s MB/s', (mbps, megabytes) => {
  expect(formatNumber(toMegabytes(readNumber(mbps, 'pt')))).toBe(megabytes)
})

test('a comma in MB/s counts as a decimal point', () => {
  expect([' 1,5', '0,1'].map((text) => formatNumber(toMegabits(readNumber(text, 'pt'))))).toEqual([
    '12',
    '0,8',
  ])
})

// A separator marks thousands only after one to three digits that don't start with zero, so
// `0.125` and `1000.000` keep their decimal point in every language.
test.each([
  ['1.000', 1000, 1],
  ['1,000', 1, 1000],
  [' 1.234.567,5 Mbps', 1234567.5, 1.234],
  ['2,400.5', 2.4, 2400.5],
  ['0.125', 0.125, 0.125],
  ['0,125', 0.125, 0.125],
  ['12.5', 12.5, 12.5],
  ['1.0000', 1, 1],
  ['1000.000', 1000, 1000],
])('%s is read as %d in Portuguese and Spanish, and as %d in English', (text, pt, en) => {
  expect([readNumber(text, 'pt'), readNumber(text, 'es'), readNumber(text, 'en')]).toEqual([pt, pt, en])
})

// Seconds are rounded before they are split: 8000 / 66.9 = 119.6 gives 2 min 0 s, not 1 min 60 s.
// At 133.5 Mbps the 59.9 s are still below a minute, so they appear as 60 s.
test.each([
  [10, '13 min 20 s'],
  [66.9, '2 min 0 s'],
  [133.5, '60 s'],
  [300, '27 s'],
  [0, '—'],
  [Number.NaN, '—'],
])('1 GB at %d Mbps takes %s', (mbps, time) => {
  expect(gigabyteTime(mbps)).toBe(time)
})
