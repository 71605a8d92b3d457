import { expect, test } from 'vitest'
import { starsKey, wardrobeKey } from '#game/model/progress/keys.ts'
import { addStars, getStars } from '#game/model/progress/records.ts'
import { addCoins, readWardrobe } from '#game/model/progress/wardrobe.ts'
import { restoreOverwrittenChanges } from './restoreOverwrittenChanges.ts'

test('removes a purse that another tab wiped while carrots were being earned in this one', () => {
  const full = '{"coins":900}'
  const wipe = { key: wardrobeKey, oldValue: full, newValue: null }
  localStorage.setItem(wardrobeKey, full)
  addCoins(5)
  restoreOverwrittenChanges(wipe)
  expect(localStorage.getItem(wardrobeKey)).toBeNull()
  // Earn carrots after the wipe. A late event about that wipe must not remove them.
  addCoins(5)
  restoreOverwrittenChanges(wipe)
  expect(readWardrobe().coins).toBe(5)
})

test('adds nothing to what other tabs stored while the page slept', () => {
  localStorage.setItem(starsKey, '1')
  addStars(8)
  document.dispatchEvent(new Event('freeze'))
  // Simulate another tab that spent and earned stars while this page was frozen, ending at the same total. Chromium
  // delivers the `storage` events once the page wakes.
  for (const [oldValue, newValue] of [
    ['9', '1'],
    ['1', '5'],
    ['5', '9'],
  ] as const) {
    restoreOverwrittenChanges({ key: starsKey, oldValue, newValue })
  }
  expect(getStars()).toBe(9)
})
