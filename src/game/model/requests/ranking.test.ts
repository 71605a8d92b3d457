/*
 * Feeds awkward input to the two readers: `sanitizeNickname` must drop or cut characters, and
 * `readRankingRows` must replace bad fields instead of throwing.
 */
import { expect, test } from 'vitest'
import { sanitizeNickname } from './nickname.ts'
import { readRankingRows } from './rankingRow.ts'

// The family emoji is five code points but one grapheme, so 20 of them fit. `#`, `1` and `*` stay
// because digits and emoji components are allowed.
test.each([
  ['João_99!', 'João99'],
  ['a\tb\nc\u00a0d e', 'abcd e'],
  ['x'.repeat(25), 'x'.repeat(20)],
  ['👨‍👩‍👧'.repeat(21), '👨‍👩‍👧'.repeat(20)],
  ['🇧🇷 #1 *', '🇧🇷 #1 *'],
])('the name %j becomes %j', (typed, name) => {
  expect(sanitizeNickname(typed)).toBe(name)
})

test('reads any response for a board, even a malformed one', () => {
  const [row, odd, ...others] = readRankingRows({
    rows: [
      {
        id: '1',
        name: 'Ana',
        height: 99.5,
        created_at: '2026-02-05T10:00:00+00:00',
        cards: { spring: 9, constructor: 1 },
      },
      { id: '2', height: 'x', created_at: 'soon', relics: 'all', style: 'neon', cards: [], skin: 5 },
      { name: 'no id' },
      null,
    ],
  })
  // Level 9 is clamped to the card's maximum, 3.
  expect(row).toMatchObject({ height: 99.5, created_at: '2026-02-05T10:00:00.000Z', cards: { spring: 3 } })
  expect(odd).toMatchObject({
    name: '',
    height: 0,
    created_at: '',
    relics: [],
    style: null,
    cards: null,
    skin: null,
  })
  // Entries without a string id become null and are filtered out.
  expect(others).toEqual([])
  expect(readRankingRows('<html>')).toEqual([])
})
