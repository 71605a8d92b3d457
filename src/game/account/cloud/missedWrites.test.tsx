import { expect, test } from 'vitest'
import { starsKey, wardrobeKey } from '#game/model/progress/keys.ts'
import { addStars, getStars } from '#game/model/progress/records.ts'
import { addCoins, readWardrobe } from '#game/model/progress/wardrobe.ts'
import { addToMissedWrite } from './missedWrites.ts'

test('removes a purse that another tab wiped while carrots were being earned in this one', () => {
  const full = '{"coins":900}'
  const wipe = { key: wardrobeKey, oldValue: full, newValue: null }
  localStorage.setItem(wardrobeKey, full)
  addCoins(5)
  addToMissedWrite(wipe)
  expect(localStorage.getItem(wardrobeKey)).toBeNull()
  // A late event about the same wipe must not remove carrots earned since then.
  addCoins(5)
  addToMissedWrite(wipe)
  expect(readWardrobe().coins).toBe(5)
})

test('adds nothing to what other tabs stored while the page slept', () => {
  localStorage.setItem(starsKey, '1')
  addStars(8)
  document.dispatchEvent(new Event('freeze'))
  // While this page was frozen, another tab spent and earned stars, ending at the same total. Chromium delivers the
  // events once the page wakes.
  for (const [oldValue, newValue] of [
    ['9', '1'],
    ['1', '5'],
    ['5', '9'],
  ] as const) {
    addToMissedWrite({ key: starsKey, oldValue, newValue })
  }
  expect(getStars()).toBe(9)
})
