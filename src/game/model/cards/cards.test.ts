/*
 * Checks the deck's pictures, and the texts that `cardDescText` and `cardDrawbackText` return for
 * a card's next level. Both take the current level, which doubles as the index of the next level's
 * text in the built-in lists.
 */
import { expect, test } from 'vitest'
import {
  type CardDef,
  cardDescText,
  cardDrawbackText,
  cardIconPalette,
  cardTable,
  findCard,
} from './cards.ts'

test('each card has its own picture', () => {
  for (const known of [(card: CardDef) => card.id, (card: CardDef) => card.icon.join()]) {
    // A set drops duplicates, so its size matches the deck's only if no two cards share an id or a
    // picture.
    expect(new Set(cardTable.map(known)).size).toBe(cardTable.length)
  }
  // Inside the brackets of the pattern, the dot matches only itself.
  const colours = ['.', 'L', 'M', 'D', ...Object.keys(cardIconPalette)].join('')
  const row = new RegExp(`^[${colours}]{12}$`)
  for (const { id, icon } of cardTable) {
    expect(icon, id).toHaveLength(12)
    for (const line of icon) expect(line, id).toMatch(row)
  }
  // Ids are compared with the rows, so names inherited from `Object.prototype` find nothing.
  expect(findCard('constructor')).toBeUndefined()
})

test.each([
  // card, current level, then the description and drawback of the next level
  ['spring', 0, 'Jump +5%, springs +12%', 'Air control -5%'],
  ['spring', 1, 'Jump +10%, springs +25%', 'Air control -10%'],
  ['spring', 2, 'Jump +15%, springs +40%', 'Air control -15%; fall +5%'],
  ['shield', 3, '+1 shield (holds up to 3)', 'Fall +5% while shielded'],
  ['dice', 2, '+1 reroll and lock 1 card before rerolling', 'Reroll costs 25 carrots, doubling'],
  ['jammer', 1, 'Drones lose your trail after 1.2 s', 'Enemies +15% faster'],
  ['rocket', 1, 'Saves you from 1 fall', 'On save: combo resets, lose half carrots'],
  ['bag', 1, '+25 orange carrots', undefined],
])('%s at level %i describes the next level', (id, level, desc, bad) => {
  const card = findCard(id)!
  expect(cardDescText(card, level).en).toBe(desc)
  expect(cardDrawbackText(card, level)?.en).toBe(bad)
})

// The copy keeps the id, so level 1 still finds the built-in text for level 2, and the shared row
// stays unchanged.
test('a text that operators changed only shows at level 1', () => {
  const card = { ...findCard('legs')!, desc: { pt: 'a', en: 'b', es: 'c' } }
  expect(cardDescText(card, 0).en).toBe('b')
  expect(cardDescText(card, 1).en).toBe('Steer 30% faster')
})
