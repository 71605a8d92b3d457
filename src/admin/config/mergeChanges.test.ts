/*
 * Checks the three-way merge that combines an operator's edits with a version someone else may
 * have saved meanwhile, and the content comparison it rests on. Each table row supplies three
 * plain documents and the expected merge, and one shared body runs them all. The rows cover the
 * ways of matching list entries (by id, by position, by similarity) and the values that are
 * replaced as a whole. Nothing is shared between cases, so their order doesn't matter.
 */
import { expect, test } from 'vitest'
import { sameContent } from '#shell/sameJson.ts'
import { mergeChanges } from './mergeChanges.ts'

/**
 * Has no id, so lists of topics are matched by similarity. Changing only `text` keeps 3 of 4
 * values, a share of 0.75, which is above the limit of 0.5 and counts as the same topic. Topics
 * that differ only in `pt` share 2 of 4, exactly 0.5, and stay separate.
 */
const topic = (pt: string, text = 'text') => ({ adv: true, title: { pt }, text: { pt: text, en: pt } })
/**
 * The string id is what makes lists match by id; `more` marks an entry as edited without changing
 * its identity.
 */
const withId = (id: string, more: object = {}) => ({ id, ...more })

// Columns after the title: base, changed (this operator's), newest (the others'), expected.
test.each([
  ["keeps other people's changes", { a: 1, b: 1 }, { a: 2, b: 1 }, { a: 1, b: 3 }, { a: 2, b: 3 }],
  [
    'merges nested properties too',
    { a: { x: 1, y: 1 } },
    { a: { x: 2, y: 1 } },
    { a: { x: 1, y: 1, z: 1 } },
    { a: { x: 2, y: 1, z: 1 } },
  ],
  [
    'removes what was removed here',
    { a: { x: 1, y: 1 } },
    { a: { y: 1 } },
    { a: { x: 1, y: 1 }, b: 1 },
    { a: { y: 1 }, b: 1 },
  ],
  ['does not restore what others have removed', { a: 1, b: 1 }, { a: 1, b: 2 }, { b: 1 }, { b: 2 }],
  ['if both changed the same value, the later save wins', { a: 1 }, { a: 2 }, { a: 3 }, { a: 2 }],
  [
    "keeps another operator's new enemy",
    { list: [withId('a'), withId('b')] },
    { list: [withId('a', { on: true }), withId('mine')] },
    { list: [withId('a'), withId('b'), withId('theirs')] },
    { list: [withId('a', { on: true }), withId('theirs'), withId('mine')] },
  ],
  [
    'keeps the two ends of a range together',
    { daily: [1, 2] },
    { daily: [1, 3] },
    { daily: [0, 2] },
    { daily: [1, 3] },
  ],
  [
    'merges daily rewards day by day',
    { days: [{ coins: 1 }, { ruby: 2, star: 0 }, {}] },
    { days: [{ coins: 5 }, { ruby: 2 }, {}] },
    { days: [{ coins: 1 }, { ruby: 3 }, { star: 1 }] },
    { days: [{ coins: 5 }, { ruby: 3 }, { star: 1 }] },
  ],
  [
    'merges topics one by one, although they have no ids',
    { extra: [topic('a'), topic('b'), topic('c')] },
    { extra: [topic('b', 'mine'), topic('c'), topic('new here')] },
    { extra: [topic('a'), topic('b'), topic('c', 'theirs'), topic('new there')] },
    { extra: [topic('b', 'mine'), topic('c', 'theirs'), topic('new there'), topic('new here')] },
  ],
  [
    'merges the prizes of a rotation one by one',
    { rotation: ['cap', 'crown', 'cap'] },
    { rotation: ['cap', 'halo', 'cap'] },
    { rotation: ['cap', 'crown', 'cap', 'wings'] },
    { rotation: ['cap', 'halo', 'cap', 'wings'] },
  ],
  [
    'keeps an order that was changed here',
    { list: [withId('a'), withId('b')] },
    { list: [withId('b'), withId('a')] },
    { list: [withId('a', { on: true }), withId('b'), withId('theirs')] },
    { list: [withId('b'), withId('a', { on: true }), withId('theirs')] },
  ],
  [
    'replaces a drawing as a whole, or it would get the colours of another one',
    { cap: { w: 2, palette: ['#111111'], data: 'a.' } },
    { cap: { w: 2, palette: ['#111111'], data: 'aa' } },
    { cap: { w: 2, palette: ['#222222'], data: '.a' } },
    { cap: { w: 2, palette: ['#111111'], data: 'aa' } },
  ],
  [
    'replaces a price as a whole, or players would pay both',
    { cap: { off: true } },
    { cap: { off: true, cost: { ruby: 5 } } },
    { cap: { cost: { coins: 300 } } },
    { cap: { cost: { ruby: 5 } } },
  ],
  [
    'restores only the changed entries of a collection that others have removed, but single things as a whole',
    {
      howto: { extra: [topic('a'), topic('b')] },
      cards: { x: { pt: 'x' }, y: {} },
      notice: { on: true, text: 'a' },
    },
    {
      howto: { extra: [topic('a'), topic('b', 'c')] },
      cards: { x: { pt: 'z' }, y: {} },
      notice: { on: true, text: 'b' },
    },
    {},
    { howto: { extra: [topic('b', 'c')] }, cards: { x: { pt: 'z' } }, notice: { on: true, text: 'b' } },
  ],
  ['merges changes to an empty document', {}, { a: { x: 1 } }, { a: { y: 1 } }, { a: { x: 1, y: 1 } }],
])('%s', (_, base, changed, newest, expected) => {
  // `toEqual` checks the order of list entries but ignores properties that are undefined.
  expect(mergeChanges<unknown>(base, changed, newest)).toEqual(expected)
})

test('compares documents regardless of the order of their properties', () => {
  // An undefined property equals a missing one.
  expect(sameContent({ a: 1, b: [{ c: 1, d: 2 }] }, { b: [{ d: 2, c: 1 }], a: 1, e: undefined })).toBe(true)
  // List order counts: the merge compares lists of keys this way to detect reordering.
  expect(sameContent({ a: [1, 2] }, { a: [2, 1] })).toBe(false)
})
