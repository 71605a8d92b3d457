/*
 * Checks that withdrawn items are paid back once, whatever shape the stored lists have. Most tests
 * seed the wardrobe and the wallet as raw JSON, run the refund and compare the raw balances left
 * in local storage. The markers matter as much as the balances, because they decide whether a
 * later call pays again.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { gemsKey, starsKey, wardrobeKey } from './keys.ts'
import { applyLegacyRefund, refundMarkers } from './legacyRefund.ts'
import { addCoins, getWardrobe } from './wardrobe.ts'

beforeEach(() => localStorage.clear())
afterEach(() => {
  vi.restoreAllMocks()
  globalThis.__ZORBO_SKIP_REFUND__ = undefined
})

function store(owned: unknown, skins: unknown = []) {
  localStorage.setItem(wardrobeKey, JSON.stringify({ coins: 100, owned }))
  localStorage.setItem(gemsKey, JSON.stringify({ ruby: '2', diamond: 'x', skins }))
}

/**
 * Reads storage directly, because `getWardrobe` can itself pay a pending refund, as the last test
 * shows.
 */
function storedBalances() {
  const { coins } = JSON.parse(localStorage.getItem(wardrobeKey)!)
  const { ruby, emerald, diamond } = JSON.parse(localStorage.getItem(gemsKey)!)
  return { coins, ruby, emerald, diamond, stars: localStorage.getItem(starsKey) }
}

/**
 * Matches what `store` writes, down to ruby as the text '2'. A refund that includes gems rewrites
 * them all as numbers: '2' plus 20 becomes 22, and the unreadable 'x' becomes 0.
 */
const untouched = { coins: 100, ruby: '2', emerald: undefined, diamond: 'x', stars: null }

// The crown is worth 2500 carrots, the pirate 3000 and 20 rubies. Repeated within a list or across
// both, they still count once: 100 + 5500 = 5600.
test.each([
  ['nothing withdrawn', ['jetpack', 'daily_tide'], [], false, untouched],
  ['shop items', ['crown', 'trail_void'], [], false, { ...untouched, coins: 6000, stars: '15' }],
  [
    'an item listed twice',
    ['crown', 'crown', 'pirate', 7],
    ['pirate'],
    false,
    { ...untouched, coins: 5600, ruby: 22, emerald: 0, diamond: 0 },
  ],
  [
    'seasonal items',
    ['s_pumpkin', 's_ghost'],
    [],
    false,
    { coins: 4100, ruby: 2, emerald: 15, diamond: 12, stars: null },
  ],
  ['the pyjamas', [], ['carrot_pjs'], false, { ...untouched, coins: 3600, ruby: 14, emerald: 0, diamond: 0 }],
  ['the pyjamas in the shop that gives them to everybody', [], ['carrot_pjs'], true, untouched],
  ['malformed lists', 'crown', null, false, untouched],
])('pays once for %s', (_, owned, skins, isItch, paid) => {
  store(owned, skins)
  applyLegacyRefund(isItch)
  applyLegacyRefund(isItch)
  expect(storedBalances()).toEqual(paid)
  expect(refundMarkers.map((marker) => localStorage.getItem(marker))).toEqual(['1', '1'])
})

test('refunds each list separately, and neither if the page turns refunds off', () => {
  store(['crown', 's_pumpkin'])
  globalThis.__ZORBO_SKIP_REFUND__ = true
  applyLegacyRefund()
  expect(storedBalances()).toEqual(untouched)
  globalThis.__ZORBO_SKIP_REFUND__ = false
  localStorage.setItem(refundMarkers[0]!, '1')
  applyLegacyRefund()
  // Adds only the seasonal 4000, because the shop marker already holds "1".
  expect(storedBalances().coins).toBe(4100)
})

test('waits until the wardrobe and the wallet can both be read', () => {
  store(['crown'])
  // With this cut-off JSON, setting a marker would forfeit any outfits listed in the wallet.
  localStorage.setItem(gemsKey, '{"skins":')
  applyLegacyRefund()
  expect(refundMarkers.map((marker) => localStorage.getItem(marker))).toEqual([null, null])
  localStorage.setItem(gemsKey, '{}')
  applyLegacyRefund()
  expect(storedBalances().coins).toBe(2600)
})

test('still refunds items if the wardrobe was saved before the refund could be stored', () => {
  store(['crown'])
  const write = Storage.prototype.setItem
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(function (this: Storage, key, text) {
    if (refundMarkers.includes(key)) throw new Error('quota')
    write.call(this, key, text)
  })
  addCoins(5)
  expect(getWardrobe()).toMatchObject({ coins: 105, owned: expect.not.arrayContaining(['crown']) })
  vi.restoreAllMocks()
  // The crown was hidden from the list but kept in storage, so this read pays 105 + 2500.
  expect(getWardrobe().coins).toBe(2605)
  expect(storedBalances().coins).toBe(2605)
})
