/*
 * Checks how typed amounts and chosen items become a gift, and that owned items are dropped from
 * it.
 */
import { expect, test } from 'vitest'
import { emptyGift, giftChoices, giftOf, removeOwnedItems } from './gifts.ts'

const player = { key: 'user:a', short: 'G-A' }

test('a gift has whole amounts, and either an accessory or a trail', () => {
  // Fractions are cut off, negative amounts and text become 0, and the dot in 1.500 separates
  // thousands.
  const typed = { ...emptyGift, coins: '2.9', ruby: '-5', emerald: 'x', star: '1.500' }
  expect(giftOf(typed)).toMatchObject({ coins: 2, ruby: 0, emerald: 0, diamond: 0, star: 1500 })
  expect(giftOf({ ...emptyGift, note: 'chamado' })).toBeNull()
  expect(giftOf({ ...typed, accessory: 'a', trail: 'b' })).toBeNull()
})

test('an item chosen for one player is not given to another who already has it', () => {
  // Index 3 of a choice holds its rows.
  const [accessory, trail] = ['accessory', 'trail'].map(
    (wanted) => giftChoices(player).find(([field]) => field === wanted)![3][0]!.id,
  )
  const form = { ...emptyGift, accessory: accessory! }
  expect(removeOwnedItems(player, form)).toEqual(form)
  // Dropping the owned accessory leaves only the trail, so the gift is valid again.
  const other = { ...player, owned: [accessory!] }
  expect(giftOf(removeOwnedItems(other, { ...form, trail: trail! }))).toMatchObject({ item: trail })
})
