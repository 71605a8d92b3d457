/*
 * Checks how the wardrobe and set functions read and change the stored player. Each test starts
 * from the same stored player, calls functions that write to the wardrobe and the gem wallet, and
 * reads the result back through `wornLook` or `activeRelics`. The number of change events matters
 * as much as the result: one call announces one change, however many pieces it moves, and a call
 * that changes nothing announces none.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { getWardrobe } from '#game/model/progress/wardrobe.ts'
import { storeRichPlayer } from '#game/model/richPlayer.fixture.ts'
import { setOfPiece } from '#game/model/sets/equipmentSets.ts'
import { activeRelics, loadGemWallet } from '#game/model/wallet/gemWallet.ts'
import { canWearSet, ownedSetPieceCount, setsWithOwnedPieces, wearFullSet } from './playerSets.ts'
import {
  equipWardrobeItem,
  isWearingPieces,
  isWornItem,
  ownedWardrobeItems,
  storeAllPieces,
  type WardrobeCategory,
} from './wardrobeItems.ts'
import { wornLook } from './wornLook.ts'

const onChange = vi.fn()
window.addEventListener('zorbo-visuals-changed', onChange)

// The mock is cleared last, so that events from storing the player don't count in the test.
beforeEach(() => {
  storeRichPlayer()
  onChange.mockClear()
})

/**
 * The look the stored player starts with, which is also a complete set.
 */
const eagle = { skin: 'hr_eagle', color: 'fur_h_eagle', acc: 'h_eagle', trail: 'trail_h_eagle' }

test('owned pieces are listed by category, in the catalog’s order', () => {
  const ids = (category: WardrobeCategory) => ownedWardrobeItems(category).map(({ id }) => id)
  expect(ids('skins')).toEqual(['r_cyber', 'hr_eagle'])
  expect(ids('relics')).toEqual(['relic_dice', 'relic_star'])
  expect(ids('colors')).toEqual(['fur_caramel', 'fur_h_eagle'])
  expect(ids('trails')).toEqual(['trail_planets', 'trail_dust', 'trail_h_eagle'])
  expect(ids('accessories')).toEqual(['jetpack', 'bow_blue', 'bowtie_green', 'h_eagle'])
})

test('a piece is put on once, and only when it is owned', () => {
  expect(equipWardrobeItem('skins', 'celestial')).toBe(false)
  // The player owns this trail, but a piece is looked up only within the given category.
  expect(equipWardrobeItem('colors', 'trail_dust')).toBe(false)
  // Already worn, so the call succeeds early, before the announcement.
  expect(equipWardrobeItem('trails', 'trail_h_eagle')).toBe(true)
  expect(onChange).not.toHaveBeenCalled()

  expect(equipWardrobeItem('trails', 'trail_dust')).toBe(true)
  expect(equipWardrobeItem('accessories', null)).toBe(true)
  expect(onChange).toHaveBeenCalledTimes(2)
  expect(wornLook()).toEqual({ ...eagle, trail: 'trail_dust', acc: null })
  expect(isWornItem('accessories', null)).toBe(true)
})

test('relics are put away and taken out one by one, or all put away together', () => {
  // `relic_dice` is in use from the start. Naming a relic toggles it, so the first call adds the
  // star and the next one puts the dice away.
  equipWardrobeItem('relics', 'relic_star')
  expect(activeRelics()).toEqual(['relic_dice', 'relic_star'])
  equipWardrobeItem('relics', 'relic_dice')
  expect(activeRelics()).toEqual(['relic_star'])
  equipWardrobeItem('relics', null)
  expect([activeRelics(), isWornItem('relics', null)]).toEqual([[], true])
})

test('one call takes off everything except relics, and one call puts on a whole set', () => {
  const set = setOfPiece('h_eagle')!
  // All four pieces are owned but also worn, so there is nothing left to put on.
  expect([ownedSetPieceCount(set), canWearSet(set)]).toEqual([4, false])
  expect([storeAllPieces(), storeAllPieces(), isWearingPieces()]).toEqual([true, false, false])
  expect(activeRelics()).toEqual(['relic_dice'])

  expect(canWearSet(set)).toBe(true)
  expect(wearFullSet(set)).toBe(4)
  expect(wornLook()).toEqual(eagle)
  // One event for taking everything off and one for the set. The second `storeAllPieces` found
  // nothing worn and stayed silent.
  expect(onChange).toHaveBeenCalledTimes(2)
})

test('an incomplete set cannot be put on', () => {
  // Finds a set of which the player owns one to three pieces, since sets without owned pieces are
  // not listed.
  const set = setsWithOwnedPieces().find((other) => ownedSetPieceCount(other) < 4)!
  const before = JSON.stringify([getWardrobe(), loadGemWallet()])
  expect([canWearSet(set), wearFullSet(set)]).toEqual([false, 0])
  expect(JSON.stringify([getWardrobe(), loadGemWallet()])).toBe(before)
  expect(onChange).not.toHaveBeenCalled()
})
