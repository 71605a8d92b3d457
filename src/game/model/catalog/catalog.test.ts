/*
 * Pins down the catalog's contents, order and prices, and how ids are looked up and classified.
 * Checking a few positions is enough to notice a row added or lost before them. The current outfit
 * is module state that lasts between calls, so its test puts on a known outfit before each id that
 * must be refused.
 */
import { expect, test } from 'vitest'
import { itemCost } from '#game/model/cost.ts'
import { DEFAULT_POWERS } from '#game/model/powers.ts'
import { CATALOG, catalogItem, itemPowers } from './catalog.ts'
import { isHatAccessory } from './hatAccessories.ts'
import { isCustomCreationId, isFurId, isTrailId } from './itemIds.ts'
import { RETIRED_ITEM_IDS } from './retired.data.ts'
import { currentSkin, setCurrentSkin, skinCatalog, skinIds } from './skins.ts'

test('lists every item and outfit once and in order, except withdrawn ones', () => {
  const ids = [...CATALOG, ...skinCatalog].map((row) => row.id)
  // `indexOf` finds the first position of an id, so whatever remains is a repeat. Items and
  // outfits are in one list because they must not share ids either.
  expect(ids.filter((id, at) => ids.indexOf(id) !== at)).toEqual([])
  expect(ids.filter((id) => RETIRED_ITEM_IDS.has(id))).toEqual([])
  // Each index starts a group: 12 pass prizes, 36 set pieces, 4 starter items and 36 zodiac prizes
  // put the first holiday piece at 88.
  expect([0, 12, 48, 52, 88].map((at) => CATALOG[at]?.id)).toEqual([
    'fur_pass_ocean',
    'fur_supernova',
    'bow_blue',
    'fur_z_capricorn',
    'fur_h_pilgrim',
  ])
  expect([0, 15, 16, 64].map((at) => skinCatalog[at]?.id)).toEqual([
    'pass_ocean',
    'celestial',
    'hr_pilgrim',
    'zr_capricorn',
  ])
})

test.each([
  ['trail_zzz', { coins: 550 }, 'basic'],
  ['magnifier', { coins: 1200, ruby: 4 }, 'style'],
  ['fur_h_turkey', { coins: 1600, ruby: 5 }, 'epic'],
  ['h_turkey', { coins: 2400, ruby: 8, emerald: 4 }, 'epic'],
  ['trail_h_jubilee', { coins: 4500, ruby: 10, diamond: 6 }, 'legend'],
  ['fur_caramel', { coins: 0 }, 'basic'],
])('sells %s for %j', (id, cost, tier) => {
  const item = catalogItem(id)!
  // Basic items have no `cost` field, only `price`. In the other tiers, `price` has to repeat the
  // coins of `cost`.
  expect([itemCost(item), item.price, item.tier]).toEqual([cost, cost.coins, tier])
})

test.each([
  ['r_atleta', { coins: 900 }, 'ruby'],
  ['r_skate', { coins: 2200, ruby: 8 }, 'ruby'],
  ['hr_noivo', { coins: 4200, ruby: 15, emerald: 8 }, 'emerald'],
  ['hr_eagle', { coins: 7000, ruby: 20, emerald: 15, diamond: 8, star: 5 }, 'diamond'],
  ['celestial', {}, 'diamond'],
])('sells the outfit %s for %j', (id, cost, gem) => {
  expect(skinCatalog.find((skin) => skin.id === id)).toMatchObject({ outfit: id, cost, gem })
})

test('only prizes of the season pass and the zodiac are never sold, and holiday items have a season', () => {
  const prizes = [...CATALOG, ...skinCatalog].filter((row) => row.daily)
  // Matches `pass_`, `z_` or `zr_` at the start of an id or after an underscore, as in
  // `fur_pass_ocean` and `zr_leo`.
  expect(prizes.map((row) => row.id).filter((id) => !/(^|_)pass_|(^|_)zr?_/.test(id))).toEqual([])
  expect([catalogItem('h_elf')?.season, catalogItem('h_jubilee')?.season]).toEqual(['natal', 'aniversario'])
})

test('finds no item by a withdrawn, unknown or missing id', () => {
  // Plain objects inherit `constructor`, so looking ids up in an object instead of a map could
  // find something for it.
  const ids = ['crown', 'pirate', 'constructor', '', null, undefined]
  expect(ids.map(catalogItem)).toEqual(ids.map(() => null))
})

test('returns powers that can be changed without affecting the catalog', () => {
  const powers = itemPowers('jetpack')
  expect(powers).toEqual(DEFAULT_POWERS)
  powers.jumpMul = 9
  // The jetpack has no powers of its own, so a shared object would carry the 9 into
  // `DEFAULT_POWERS` and show up for `null` as well.
  expect([itemPowers('jetpack').jumpMul, itemPowers(null).jumpMul]).toEqual([1, 1])
})

test('only puts on outfits from the catalog', () => {
  setCurrentSkin('zr_leo')
  expect(currentSkin()).toMatchObject({ id: 'zr_leo', L: '#ffe070', T: '#ffb020' })
  for (const id of ['pirate', 'carrot_pjs', 'constructor', null]) {
    setCurrentSkin('celestial')
    // Refusing an id takes the current outfit off instead of leaving it on.
    setCurrentSkin(id)
    expect(currentSkin()).toBeNull()
  }
  expect([skinIds.has('celestial'), skinIds.has('carrot_pjs')]).toEqual([true, false])
})

test('recognises the kind of an item by its id', () => {
  const hex = '0123456789abcdef'.repeat(2)
  const kinds = (id: string | null) =>
    [
      isFurId(id) && 'fur',
      isTrailId(id) && 'trail',
      isCustomCreationId(id) && 'custom',
      isHatAccessory(id) && 'hat',
    ]
      .filter(Boolean)
      .join(' ')
  // Custom ids need exactly 32 lower-case hex digits, with nothing but an optional `fur_` in
  // front. The rows with 31 digits, capitals and `my_` each break one of these rules. An id may be
  // of several kinds at once.
  const cases: [id: string | null, kinds: string][] = [
    ['fur_caramel', 'fur'],
    ['trail_dust', 'trail'],
    ['s_trail_smoke', 'trail'],
    ['xtrail_dust', ''],
    [`custom_${hex}`, 'custom'],
    [`fur_custom_${hex}`, 'fur custom'],
    [`custom_${hex.slice(1)}`, ''],
    [`custom_${hex.toUpperCase()}`, ''],
    [`my_custom_${hex}`, ''],
    ['crown', 'hat'],
    ['z_leo', 'hat'],
    ['z_gemini', ''],
    ['h_elf', 'hat'],
    ['pass_fairy_horn', 'hat'],
    ['pass_dino_fossil', ''],
    ['', ''],
    [null, ''],
  ]
  expect(cases.map(([id]) => [id, kinds(id)])).toEqual(cases)
})
