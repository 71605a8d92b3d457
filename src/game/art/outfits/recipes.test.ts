/*
 * Checks the finished recipe map against the skin catalogue, then the ear rule built on it and the
 * colour mixing that shades outfits.
 */
import { expect, test } from 'vitest'
import { mixColor, shadeColor } from '#game/art/paint/colours.ts'
import { skinCatalog } from '#game/model/catalog/skins.ts'
import { OUTFIT_RECIPES, outfitHidesEars } from './recipes.ts'

test('has a recipe for every outfit, including those of the sets', () => {
  // Comparing with an empty list makes a failure show the catalogue entries that lack a recipe.
  expect(skinCatalog.filter(({ outfit }) => !OUTFIT_RECIPES.has(outfit))).toEqual([])
  expect(OUTFIT_RECIPES.get('r_imperial')).toMatchObject({ body: 'ermine', c: '#a8122e', hd: '#a8730c' })
  expect(OUTFIT_RECIPES.get('sakura')).toMatchObject({ ears: true, motif: 'petals' })
  expect(OUTFIT_RECIPES.get('zr_leo')).toMatchObject({ body: 'zodiac', hat: 'none', ears: true })
})

// `bow_blue` leaves the chef's hat on, while `cap` replaces it. `constructor` is no outfit, but
// would be found on a plain object's prototype.
test.each([
  ['chef', null, true],
  ['chef', 'bow_blue', true],
  ['chef', 'cap', false],
  ['android', null, false],
  ['hr_elf', null, false],
  ['pirate', null, false],
  ['constructor', null, false],
])('with the outfit %s and the accessory %s the hat covers the ears: %s', (outfit, accessory, hides) => {
  expect(outfitHidesEars(outfit, accessory)).toBe(hides)
})

test('rounds mixed colours half up, and keeps leading zeros', () => {
  // Each channel becomes 127.5, which rounds to 128, or `80` in hexadecimal.
  expect(mixColor('#000000', '#ffffff', 0.5)).toBe('#808080')
  expect([shadeColor('#a81203', 0), shadeColor('#000000', -1), shadeColor('#000000', 1)]).toEqual([
    '#a81203',
    '#10101c',
    '#ffffff',
  ])
})
