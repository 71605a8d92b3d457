import { expect, test } from 'vitest'
import { wardrobeKey } from '#game/model/progress/keys.ts'
import { addCoins, readWardrobe } from '#game/model/progress/wardrobe.ts'
import { addToMissedWrite } from './missedWrites.ts'

test('leaves nothing of a purse that another tab has wiped while somebody earned something here', () => {
  const full = '{"coins":900}'
  const wipe = { key: wardrobeKey, oldValue: full, newValue: null }
  localStorage.setItem(wardrobeKey, full)
  addCoins(5)
  addToMissedWrite(wipe)
  expect(localStorage.getItem(wardrobeKey)).toBeNull()
  // Heard late, the same wipe takes nothing that was earned after it.
  addCoins(5)
  addToMissedWrite(wipe)
  expect(readWardrobe().coins).toBe(5)
})
