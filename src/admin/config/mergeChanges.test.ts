import { expect, test } from 'vitest'
import { sameContent } from '#shell/sameJson.ts'
import { mergeChanges } from './mergeChanges.ts'

const topic = (pt: string, text = 'text') => ({ adv: true, title: { pt }, text: { pt: text, en: pt } })
const made = (id: string, more: object = {}) => ({ id, ...more })

test.each([
  ['what others changed stays', { a: 1, b: 1 }, { a: 2, b: 1 }, { a: 1, b: 3 }, { a: 2, b: 3 }],
  [
    'members deep within too',
    { a: { x: 1, y: 1 } },
    { a: { x: 2, y: 1 } },
    { a: { x: 1, y: 1, z: 1 } },
    { a: { x: 2, y: 1, z: 1 } },
  ],
  [
    'what was taken away here goes',
    { a: { x: 1, y: 1 } },
    { a: { y: 1 } },
    { a: { x: 1, y: 1 }, b: 1 },
    { a: { y: 1 }, b: 1 },
  ],
  ['what others took away stays away', { a: 1, b: 1 }, { a: 1, b: 2 }, { b: 1 }, { b: 2 }],
  ['of one thing changed twice, the later save counts', { a: 1 }, { a: 2 }, { a: 3 }, { a: 2 }],
  [
    "another operator's new enemy survives a change here",
    { list: [made('a'), made('b')] },
    { list: [made('a', { on: true }), made('mine')] },
    { list: [made('a'), made('b'), made('theirs')] },
    { list: [made('a', { on: true }), made('theirs'), made('mine')] },
  ],
  [
    'the ends of a range belong together',
    { daily: [1, 2] },
    { daily: [1, 3] },
    { daily: [0, 2] },
    { daily: [1, 3] },
  ],
  [
    'each day of a reward stands for itself',
    { days: [{ coins: 1 }, { ruby: 2, star: 0 }, {}] },
    { days: [{ coins: 5 }, { ruby: 2 }, {}] },
    { days: [{ coins: 1 }, { ruby: 3 }, { star: 1 }] },
    { days: [{ coins: 5 }, { ruby: 3 }, { star: 1 }] },
  ],
  [
    'so does each topic, though it has no id',
    { extra: [topic('a'), topic('b'), topic('c')] },
    { extra: [topic('b', 'mine'), topic('c'), topic('new here')] },
    { extra: [topic('a'), topic('b'), topic('c', 'theirs'), topic('new there')] },
    { extra: [topic('b', 'mine'), topic('c', 'theirs'), topic('new there'), topic('new here')] },
  ],
  [
    'and each prize of a rotation',
    { rotation: ['cap', 'crown', 'cap'] },
    { rotation: ['cap', 'halo', 'cap'] },
    { rotation: ['cap', 'crown', 'cap', 'wings'] },
    { rotation: ['cap', 'halo', 'cap', 'wings'] },
  ],
  [
    'an order changed here counts',
    { list: [made('a'), made('b')] },
    { list: [made('b'), made('a')] },
    { list: [made('a', { on: true }), made('b'), made('theirs')] },
    { list: [made('b'), made('a', { on: true }), made('theirs')] },
  ],
  [
    'a drawing changes as a whole, or it would be shown in colours of another one',
    { cap: { w: 2, palette: ['#111111'], data: 'a.' } },
    { cap: { w: 2, palette: ['#111111'], data: 'aa' } },
    { cap: { w: 2, palette: ['#222222'], data: '.a' } },
    { cap: { w: 2, palette: ['#111111'], data: 'aa' } },
  ],
  [
    'a price too, or players would pay both',
    { cap: { off: true } },
    { cap: { off: true, cost: { ruby: 5 } } },
    { cap: { cost: { coins: 300 } } },
    { cap: { cost: { ruby: 5 } } },
  ],
  [
    'of a collection that others took away only what was changed here comes back, and of a thing all',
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
  ['an empty start', {}, { a: { x: 1 } }, { a: { y: 1 } }, { a: { x: 1, y: 1 } }],
])('%s', (_, base, changed, newest, expected) => {
  expect(mergeChanges<unknown>(base, changed, newest)).toEqual(expected)
})

test('documents are compared whatever the order of their members', () => {
  expect(sameContent({ a: 1, b: [{ c: 1, d: 2 }] }, { b: [{ d: 2, c: 1 }], a: 1, e: undefined })).toBe(true)
  expect(sameContent({ a: [1, 2] }, { a: [2, 1] })).toBe(false)
})
