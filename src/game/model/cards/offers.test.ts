/*
 * Checks which cards a run offers, at which altitudes picks come and what rerolls cost. Most draws
 * use a fixed random number, so the result depends only on the candidates and their weights.
 * Asking for as many cards as the table holds turns a draw into a list of everything eligible,
 * which is how the altitude and level limits are tested.
 */
import { expect, test } from 'vitest'
import { cardTable } from './cards.ts'
import { cardPickAltitude, drawCardOffer, pickableCards, rerollCost } from './offers.ts'

const everything = cardTable.length
const first = () => 0
/**
 * Stays just below 1, because `Math.random` never returns 1 itself.
 */
const last = () => 1 - 1e-12
const ids = (cards: { id: string }[]) => cards.map((card) => card.id)
const offeredAt = (altitude: number) => ids(drawCardOffer({}, first, altitude, everything))

test('picks come at 150, 300, 460, 640 and 840 metres, then every 220, and rerolls double in price', () => {
  // For n = 5 the formula takes over from the list: 840 + 220 × 1 = 1060 m, or 4240 quarter
  // metres.
  expect([0, 1, 2, 3, 4, 5, 6, 7].map(cardPickAltitude)).toEqual([
    600, 1200, 1840, 2560, 3360, 4240, 5120, 6000,
  ])
  expect([0, 1, 2, 3].map(rerollCost)).toEqual([25, 50, 100, 200])
})

test.each([
  ['grimoire', 1000],
  ['supernova', 1000],
  ['angel', 1200],
  ['chest', 1600],
  ['bastion', 2000],
  ['vault', 2400],
])('%s is offered from altitude %i on', (id, altitude) => {
  expect(offeredAt(altitude - 1)).not.toContain(id)
  expect(offeredAt(altitude)).toContain(id)
})

test('an offer draws by weight, without repeats, and ends when the deck does', () => {
  expect(ids(drawCardOffer({}, first))).toEqual(['spring', 'legs', 'feet'])
  // A drawn card leaves the candidates, so taking the last one twice gives the table's end in
  // reverse.
  expect(ids(drawCardOffer({}, last, Infinity, 2))).toEqual(ids(cardTable.slice(-2)).reverse())
  expect(new Set(ids(drawCardOffer({}, Math.random, Infinity, 100))).size).toBe(everything)

  // Only three cards can still be drawn: bag (weight 6), chest (3) and vault (1.2).
  const treasures = (random: number) =>
    ids(
      drawCardOffer(
        maxed(),
        () => random,
        Infinity,
        1,
        (id) => ['bag', 'chest', 'vault'].includes(id),
      ),
    )
  // The weights add up to 10.2, with boundaries at 6 and 9: 5.9 falls to bag, 6.1 and 8.9 to
  // chest, 9.1 to vault.
  expect([5.9, 6.1, 8.9, 9.1].map((x) => treasures(x / 10.2)[0])).toEqual(['bag', 'chest', 'chest', 'vault'])
})

test('a card at its highest level is not offered again, unless it can be taken again and the run allows it', () => {
  const again = ids(drawCardOffer(maxed(), first, Infinity, everything, () => true)).sort()
  expect(again).toEqual([
    'bag',
    'chest',
    'dice',
    'grimoire',
    'pact',
    'rocket',
    'shield',
    'supernova',
    'vault',
  ])
  expect(drawCardOffer(maxed(), first, Infinity, everything, () => false)).toEqual([])
  // Without `canOffer`, even refill and treasure cards go through the level check, which fails at
  // the maximum.
  expect(drawCardOffer(maxed(), first)).toEqual([])
})

test('the whole deck except the grimoire is sorted by category', () => {
  const deck = pickableCards({}, () => true)
  expect(deck).toHaveLength(everything - 1)
  expect(ids(deck)).not.toContain('grimoire')
  // Keeps a category only where it differs from the one before, so a category split into two
  // groups would appear twice.
  expect(deck.map((card) => card.cat).filter((cat, i, cats) => cat !== cats[i - 1])).toEqual([
    'move',
    'defense',
    'loot',
    'cosmic',
  ])
  expect(ids(deck).slice(0, 4)).toEqual(['spring', 'legs', 'feet', 'wings'])
})

function maxed() {
  return Object.fromEntries(cardTable.map((card) => [card.id, card.max]))
}
