/*
 * Passes raw lists to `loadCustomCards`, which fills the shared `cardTable` and the effects that
 * `powersFromCards` uses, and calls the normalizer directly for invalid input. The results are
 * read back from the deck, the card texts and the powers.
 */
import { afterEach, expect, test } from 'vitest'
import { builtInCards } from './cards.data.ts'
import { cardDescText, cardDrawbackText, cardTable, findCard } from './cards.ts'
import { hasCustomCardLevels, loadCustomCards, newCustomCard, normalizeCustomCard } from './customCards.ts'
import { powersFromCards } from './runPowers.ts'

// The deck is shared by the tests in this module, so custom rows would otherwise remain after a
// test.
afterEach(() => loadCustomCards(null))

const card = (id: string, changes = {}) => ({ ...newCustomCard(id), ...changes })
const id = 'c_abcdef'
const builtIn = builtInCards.length

test('adds the enabled and valid cards among the first 30 to the built-in deck, replacing earlier ones', () => {
  const forty = Array.from({ length: 40 }, (_, i) => card(`c_number${i}`))
  loadCustomCards(forty)
  expect(cardTable.slice(builtIn).map((row) => row.id)).toEqual(forty.slice(0, 30).map((row) => row.id))

  // The list is cut to 30 before entries are checked, so the null and the disabled card use up two
  // places and 28 remain.
  loadCustomCards([null, card(id, { enabled: false }), ...forty])
  expect(cardTable).toHaveLength(builtIn + 28)
  loadCustomCards(undefined)
  expect(cardTable).toHaveLength(builtIn)
})

test("shows its texts at every level, and another card's icon", () => {
  const badText = { pt: 'Ruim' }
  // Cards load in order, so the second can borrow the icon that the first took from `rocket`. An
  // unknown source falls back to the first row of the deck.
  loadCustomCards([
    card(id, { iconFrom: 'rocket', badText }),
    card('c_second', { iconFrom: id, bad: { power: 'none', pct: 5 } }),
    card('c_third0', { iconFrom: 'nobody', badText: undefined }),
  ])
  const [first, second, third] = cardTable.slice(builtIn)
  expect([first, second, third].map((row) => row!.icon)).toEqual(
    ['rocket', 'rocket', 'spring'].map((source) => findCard(source)!.icon),
  )
  expect(cardDescText(first!, 2).es).toBe('Salto +5% por nivel')
  expect(cardDrawbackText(first!, 2)).toEqual({ pt: 'Ruim', en: 'Ruim', es: 'Ruim' })
  // An invalid drawback power drops the whole drawback, including its text.
  expect(cardDrawbackText(second!, 0)).toBeUndefined()
  expect(cardDrawbackText(third!, 0)?.en).toBe('Ônus')
})

// After the prefix, an id needs 6 to 40 characters.
test.each([
  ['c_abcde', false],
  ['c_Abcdef', false],
  ['d_abcdef', false],
  [`c_${'a'.repeat(40)}`, true],
  [`c_${'a'.repeat(41)}`, false],
])('accepts the id %s: %s', (value, valid) => {
  expect(normalizeCustomCard(card(value)) !== null).toBe(valid)
})

test('refuses unknown categories and powers, and clamps numbers to their limits', () => {
  expect(normalizeCustomCard(card(id, { cat: 'constructor' }))).toBeNull()
  expect(normalizeCustomCard(card(id, { good: { power: 'toString', pct: 5 } }))).toBeNull()
  const pct = (value: unknown) =>
    normalizeCustomCard(card(id, { good: { power: 'jump', pct: value } }))!.good.pct
  // The object can't be converted to a number, which would throw in a plain conversion, yet it
  // must give the minimum.
  expect([0, undefined, 'abc', { valueOf: 1, toString: 1 }, 70, 2.5].map(pct)).toEqual([1, 1, 1, 1, 50, 3])
  const max = (value: unknown) => normalizeCustomCard(card(id, { max: value }))!.max
  expect([0, undefined, 2.6, 7].map(max)).toEqual([1, 1, 3, 3])
  const long = normalizeCustomCard(card(id, { name: { pt: 'x'.repeat(99), en: 5 }, desc: null }))!
  // Languages without a usable string take the Portuguese text, after it is cut to 60 characters.
  expect(long.name).toEqual({ pt: 'x'.repeat(60), en: 'x'.repeat(60), es: 'x'.repeat(60) })
  expect(long.desc.es).toBe('Poder')
})

// Multipliers change by percent times level: 5% at level 3 gives 1.15. A 150% reduction stops at
// 0.1. The magnet adds half the percentage, and `Math.round` takes 2.5 to 3 but -2.5 to -2.
test.each([
  // effect, level, changed power, expected value. The card's other effect changes a different power.
  [{ good: ['jump', 5] }, 3, 'jumpMul', 1.15],
  [{ bad: ['air', 5] }, 3, 'airMul', 0.85],
  [{ good: ['softHits', 50] }, 3, 'recoilMul', 0.1],
  [{ bad: ['slowFall', 20] }, 3, 'fallMul', 1.6],
  [{ good: ['magnet', 5] }, 1, 'magnet', 3],
  [{ bad: ['magnet', 5] }, 1, 'magnet', -2],
  [{ good: ['jump', 5] }, 0, 'jumpMul', 1],
] as const)('%o at level %i makes %s %f', (effects, level, field, value) => {
  // A card without a valid main effect is refused, so the unused side gets a small score effect,
  // which leaves the checked field alone.
  const effect = ([power, pct]: readonly [string, number] = ['score', 1]) => ({ power, pct })
  const { good, bad } = { good: undefined, bad: undefined, ...effects }
  loadCustomCards([card(id, { good: effect(good), bad: effect(bad) })])
  expect(powersFromCards({ [id]: level, constructor: 1 })[field]).toBeCloseTo(value)
})

test('recognises a run that had a custom card', () => {
  expect(hasCustomCardLevels({ spring: 3, [id]: 0 })).toBe(false)
  expect(hasCustomCardLevels({ [id]: 1 })).toBe(true)
})
